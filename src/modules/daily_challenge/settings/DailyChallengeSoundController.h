/*
 * Plays the module's sounds through the shared playback controller, the click by a text id and the
 * others by enum value. The constructor only stores the table of sounds; `Initialize` registers
 * it, so call that before playing from it.
 */
#pragma once

#include "sound/PlaybackController.h"

namespace quillora::daily {

/// The names are the ids in the module's table of sounds.
enum class DailyChallengeSoundType { StarFlyAnimation, CalendarMonthAnimation, CupScreenAnimation };
// A value renamed here without its entry in the table would no longer match a sound.
ENUM_NAMES(DailyChallengeSoundType, StarFlyAnimation, CalendarMonthAnimation, CupScreenAnimation)

class DailyChallengeSoundController : public engine::Tracked {
public:
    DailyChallengeSoundController(engine::Ref<sound::ISoundEngineSettings> settings, std::string clickId)
        : _settings(std::move(settings)), _clickId(std::move(clickId)) {}

    void Initialize() { sound::PlaybackController::AddSettings(_settings); }
    void PlayClick() const { sound::PlaybackController::PlaySound(_clickId); }
    void PlaySound(DailyChallengeSoundType type) const { sound::PlaybackController::PlaySound(type); }

private:
    engine::Ref<sound::ISoundEngineSettings> _settings;
    std::string _clickId;
};

}  // namespace quillora::daily
