#pragma once

#include "sound/BaseMixerController.h"

namespace quillora::sound {

/// Sound effects on the mixer.
class BaseSoundController {
public:
    BaseSoundController(BaseMixerController& mixer, bool mute) : _mixer(mixer), _mute(mute) {}

    /// Any of the sound's clips. Nothing happens while the sound plays as often as it may.
    void PlaySound(const SoundModel& soundModel, float firstPlayDelaySeconds, unsigned repeatTime,
                   std::function<void()> onPlaySoundFinished);
    void StopLast(const std::string& soundId) { _mixer.StopLast(soundId); }
    void StopAll(const std::string& soundId) { _mixer.StopAll(soundId); }
    void StopAll() { _mixer.StopAll(AudioCategory::Sound); }
    int GetPlayingSounds(const std::string& soundId) const { return _mixer.GetPlayingSounds(soundId); }
    void UpdateMute(bool mute);

private:
    BaseMixerController& _mixer;
    bool _mute;
};

}  // namespace quillora::sound
