#pragma once

#include <functional>
#include <string>

#include "engine/base/Event.h"
#include "engine/base/Reflect.h"
#include "sound/SoundEngineSettings.h"

namespace quillora::sound {

/// Everything that is heard starts here. Sounds and playlists have ids; modules register theirs with `AddSettings`. An
/// id may be a text or a member of an enumeration, which stands for its name:
///
///     PlaybackController::PlaySound(SoundType::ButtonClick);
class PlaybackController {
public:
    /// An id as text.
    class Id {
    public:
        Id(std::string text) : _text(std::move(text)) {}
        Id(std::string_view text) : _text(text) {}
        Id(const char* text) : _text(text) {}
        template <class E>
            requires std::is_enum_v<E>
        Id(E value) : _text(engine::enumName(value)) {}
        operator const std::string&() const { return _text; }

    private:
        std::string _text;
    };

    /// Of equal ids, the settings with the higher priority count. The settings stay their owner's.
    static void AddSettings(engine::Ref<ISoundEngineSettings> settings);
    static void RemoveSettings(const engine::Ref<ISoundEngineSettings>& settings);

    /// An unknown id does nothing. `repeatTime` 0 repeats the sound until it is stopped, anything else plays it once;
    /// only then `onPlaySoundFinished` is called, unless the sound is stopped before.
    static void PlaySound(const Id& id, float firstPlayDelaySeconds = 0, unsigned repeatTime = 1,
                          std::function<void()> onPlaySoundFinished = nullptr);
    static void StopLastSound(const Id& id);
    static void StopAllSounds(const Id& id);
    /// Music goes on.
    static void StopAllSounds();
    static int GetPlayingSounds(const Id& id);

    /// In place of the playlist that plays now.
    static void PlayPlaylist(const Id& id);
    static void StopCurrentMusicPlaylist();

    // Sounds, or music, are mute as long as there is a reason. They play on unheard.
    static void AddSoundMuteReason(const std::string& reason);
    static void RemoveSoundMuteReason(const std::string& reason);
    static void AddMusicMuteReason(const std::string& reason);
    static void RemoveMusicMuteReason(const std::string& reason);
    static bool SoundMute();
    static bool MusicMute();
    static engine::Event<bool>& OnSoundMuteChanged();
    static engine::Event<bool>& OnMusicMuteChanged();
};

}  // namespace quillora::sound
