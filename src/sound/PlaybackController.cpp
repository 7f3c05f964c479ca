/*
 * Implements the static controller on one lazily created host object, which every call reaches
 * through `PlaybackHost::Get`. The host merges the registered settings into two tables by id;
 * starting a sound or playlist looks its model up there and passes it to the sound or music
 * controller, and both of these share one mixer. Mute reasons are collected separately for sounds
 * and music, and a change between none and some travels by event to the matching controller.
 */
#include "sound/PlaybackController.h"

#include <set>

#include "core/extensions/Collections.h"
#include "engine/app/Application.h"
#include "sound/BaseMusicController.h"
#include "sound/BaseSoundController.h"

namespace quillora::sound {

namespace {

/// Mute as long as there is a reason.
class Mute {
public:
    bool IsOn() const { return !_reasons.empty(); }
    // Raises only on the step from no reason to one. With "ad" and "pause" added, listeners hear
    // `true` once; removing "ad" is silent, and removing "pause" raises `false`. Adding the same
    // reason twice counts once, so a single `Remove` takes it away.
    void Add(const std::string& reason) {
        if (_reasons.insert(reason).second && _reasons.size() == 1) OnChanged.raise(true);
    }
    void Remove(const std::string& reason) {
        if (_reasons.erase(reason) > 0 && _reasons.empty()) OnChanged.raise(false);
    }
    engine::Event<bool> OnChanged;

private:
    std::set<std::string> _reasons;
};

/// The state of the static controller. It lives with the program, on an object that survives scene loads.
class PlaybackHost : public engine::Component {
public:
    static PlaybackHost& Get() {
        static engine::Ref<PlaybackHost> host;
        if (!host) {
            engine::Object& object = engine::Object::create("MixerController");
            object.keepAcrossScenes();
            // Must come before the host is added, because `onCreated` looks the mixer up on the
            // same object.
            object.add<BaseMixerController>();
            host = &object.add<PlaybackHost>();
        }
        return *host;
    }

    void OnSettingsListChanged() {
        // Has to run before the sort, whose comparison dereferences each entry.
        std::erase(settings, nullptr);  // of modules that are gone
        // Ascending order lets the later insert win: if priorities 10 and 127 both define an id,
        // the model from 127 overwrites the other. The sort is stable, so among equal priorities
        // the one further back in the list wins.
        std::stable_sort(settings.begin(), settings.end(),
                         [](const auto& a, const auto& b) { return a->Priority() < b->Priority(); });
        soundModels.clear();
        playlists.clear();
        for (const auto& source : settings) {
            for (const SoundModel& model : source->SoundsModels()) soundModels.insert_or_assign(model.Id, model);
            for (const MusicPlaylist& playlist : source->Playlists()) playlists.insert_or_assign(playlist.Id, playlist);
        }
    }

    std::vector<engine::Ref<ISoundEngineSettings>> settings;  // the highest priority last
    std::map<std::string, SoundModel> soundModels;
    std::map<std::string, MusicPlaylist> playlists;
    Mute soundMute, musicMute;
    // Optional because both need the mixer, which is only at hand in `onCreated`.
    std::optional<BaseSoundController> sounds;
    std::optional<BaseMusicController> music;

protected:
    void onCreated() override {
        auto& mixer = *get<BaseMixerController>();
        // Both controllers are built before the subscriptions below, whose handlers dereference
        // them.
        music.emplace(mixer, musicMute.IsOn());
        sounds.emplace(mixer, soundMute.IsOn());
        soundMute.OnChanged.subscribe(this, [this](bool mute) { sounds->UpdateMute(mute); });
        musicMute.OnChanged.subscribe(this, [this](bool mute) { music->UpdateMute(mute); });
    }
};

}  // namespace

void PlaybackController::AddSettings(engine::Ref<ISoundEngineSettings> settings) {
    auto& host = PlaybackHost::Get();
    if (settings && extensions::AddOnce(host.settings, settings)) host.OnSettingsListChanged();
}

// The tables are rebuilt rather than trimmed, so an id that the removed settings had overridden
// falls back to the model of a lower priority.
void PlaybackController::RemoveSettings(const engine::Ref<ISoundEngineSettings>& settings) {
    auto& host = PlaybackHost::Get();
    if (std::erase(host.settings, settings) > 0) host.OnSettingsListChanged();
}

void PlaybackController::PlaySound(const Id& id, float firstPlayDelaySeconds, unsigned repeatTime,
                                   std::function<void()> onPlaySoundFinished) {
    auto& host = PlaybackHost::Get();
    const auto model = host.soundModels.find(id);
    if (model == host.soundModels.end()) return;
    host.sounds->PlaySound(model->second, firstPlayDelaySeconds, repeatTime, std::move(onPlaySoundFinished));
}

// Stopping passes the id straight to the mixer without a lookup, so a sound can still be stopped
// after its settings were removed.
void PlaybackController::StopLastSound(const Id& id) {
    PlaybackHost::Get().sounds->StopLast(id);
}
void PlaybackController::StopAllSounds(const Id& id) {
    PlaybackHost::Get().sounds->StopAll(id);
}
void PlaybackController::StopAllSounds() {
    PlaybackHost::Get().sounds->StopAll();
}
int PlaybackController::GetPlayingSounds(const Id& id) {
    return PlaybackHost::Get().sounds->GetPlayingSounds(id);
}

// Uses the default transition, `Instant` without fades. An unknown id leaves the current music
// playing, while the id that plays already starts over.
void PlaybackController::PlayPlaylist(const Id& id) {
    auto& host = PlaybackHost::Get();
    const auto playlist = host.playlists.find(id);
    if (playlist != host.playlists.end()) host.music->PlayPlaylist(playlist->second);
}
void PlaybackController::StopCurrentMusicPlaylist() {
    PlaybackHost::Get().music->StopCurrentMusicPlaylist();
}

void PlaybackController::AddSoundMuteReason(const std::string& reason) {
    PlaybackHost::Get().soundMute.Add(reason);
}
void PlaybackController::RemoveSoundMuteReason(const std::string& reason) {
    PlaybackHost::Get().soundMute.Remove(reason);
}
void PlaybackController::AddMusicMuteReason(const std::string& reason) {
    PlaybackHost::Get().musicMute.Add(reason);
}
void PlaybackController::RemoveMusicMuteReason(const std::string& reason) {
    PlaybackHost::Get().musicMute.Remove(reason);
}
bool PlaybackController::SoundMute() {
    return PlaybackHost::Get().soundMute.IsOn();
}
bool PlaybackController::MusicMute() {
    return PlaybackHost::Get().musicMute.IsOn();
}
engine::Event<bool>& PlaybackController::OnSoundMuteChanged() {
    return PlaybackHost::Get().soundMute.OnChanged;
}
engine::Event<bool>& PlaybackController::OnMusicMuteChanged() {
    return PlaybackHost::Get().musicMute.OnChanged;
}

}  // namespace quillora::sound
