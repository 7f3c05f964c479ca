#pragma once

#include <map>
#include <memory>

#include "engine/motion/Routine.h"
#include "engine/sound/AudioSource.h"
#include "sound/SoundEngineSettings.h"

namespace quillora::sound {

enum class AudioCategory : std::uint8_t { Sound, Music };
ENUM_NAMES(AudioCategory, Sound, Music)

/// Plays clips under ids, any number at a time.
class BaseMixerController : public engine::Component {
public:
    /// `repeatTime` 0 repeats the clip until it is stopped, anything else plays it once. Only then, and unless it is
    /// stopped before, `onPlaySoundFinished` is called.
    void Play(const std::string& soundId, const AudioClipModel& audioClipModel, bool muted, AudioCategory audioCategory,
              float firstPlayDelaySeconds, unsigned repeatTime, std::function<void()> onPlaySoundFinished,
              float fadeInDurationSeconds);

    void StopLast(const std::string& soundId);
    void StopAll(const std::string& soundId);
    void StopAll(AudioCategory audioCategory);
    /// Calls back once for each clip that was playing, after its end.
    void StopAll(const std::string& soundId, float fadeDurationSeconds, std::function<void()> callback);

    int GetPlayingSounds(const std::string& soundId) const;
    void SetCategoryMute(AudioCategory audioCategory, bool mute);

private:
    /// A source is used again and again; each time is another play.
    struct ExtendedAudioSource {
        engine::Ref<engine::AudioSource> AudioSource;
        std::string SoundId;
        sound::AudioCategory AudioCategory = sound::AudioCategory::Sound;
        std::uint64_t play = 0;  ///< 0 while it is free
        engine::RoutineHandle fadeIn;
    };
    using Source = std::shared_ptr<ExtendedAudioSource>;

    Source GetAvailableAudioSource();
    void StopAudioSource(Source source);
    engine::Routine WaitSoundPlayed(Source source, std::function<void()> onPlaySoundFinished);
    engine::Routine ChangeVolume(Source source, float startVolume, float targetVolume, float durationSeconds);
    engine::Routine FadeOut(Source source, float durationSeconds, std::function<void()> callback);

    std::vector<Source> _availableAudioSources;  // the last one is taken first
    std::vector<Source> _playingSounds;          // in the order they were started
    std::uint64_t _lastPlay = 0;

    REFLECT(BaseMixerController, (engine::Component))
};

}  // namespace quillora::sound
