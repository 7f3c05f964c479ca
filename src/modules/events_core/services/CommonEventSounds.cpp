/*
 * Registers an event's sounds with the player as copies whose ids end in the event's marker, so
 * equal ids of two events don't clash. `_settings` owns the copies, and the player is given plain
 * pointers to them.
 */
#include "modules/events_core/services/CommonEventSounds.h"

#include "sound/PlaybackController.h"

namespace quillora::events {

using sound::PlaybackController;

CommonEventSoundsControllerBase::~CommonEventSoundsControllerBase() = default;

void CommonEventSoundsControllerBase::SoundClick() const {
    PlaybackController::PlaySound(_clickId);
}

void CommonEventSoundsControllerBase::Add(const std::string& marker, const sound::ISoundEngineSettings& settings) {
    std::vector<sound::SoundModel> sounds = settings.SoundsModels();
    // With the marker "_12", "flip" becomes "flip_12".
    for (sound::SoundModel& model : sounds) model.Id += marker;
    // Has to precede the assignment below, which would otherwise destroy the old copy while it is
    // still registered.
    Remove(marker);
    auto& marked = _settings[marker];
    marked = std::make_unique<sound::SoundEngineSettingsDynamic>(std::move(sounds), settings.Playlists(),
                                                                 settings.Priority());
    PlaybackController::AddSettings(marked.get());
}

void CommonEventSoundsControllerBase::Remove(const std::string& marker) {
    // The extracted node keeps the settings alive until the player has let go of them. An unknown
    // marker does nothing.
    if (const auto removed = _settings.extract(marker)) PlaybackController::RemoveSettings(removed.mapped().get());
}

// Compares with the marker added, as the ids are stored that way.
bool CommonEventSoundsControllerBase::Has(const std::string& marker, std::string_view soundId) const {
    const auto settings = _settings.find(marker);
    return settings != _settings.end() && std::ranges::count(settings->second->SoundsModels(),
                                                             std::string(soundId) + marker, &sound::SoundModel::Id) > 0;
}

}  // namespace quillora::events
