/*
 * Starts sound effects on the mixer, one random clip for each play, and keeps to the limit of each
 * sound.
 */
#include "sound/BaseSoundController.h"

#include "engine/app/Application.h"

namespace quillora::sound {

void BaseSoundController::PlaySound(const SoundModel& soundModel, float firstPlayDelaySeconds, unsigned repeatTime,
                                    std::function<void()> onPlaySoundFinished) {
    const auto count = static_cast<float>(GetPlayingSounds(soundModel.Id));
    // With a limit of 2, a third call while two play returns here, and its callback is never
    // called.
    if (soundModel.MaxCountSameTime != 0 && soundModel.MaxCountSameTime <= count) return;
    const auto& clips = soundModel.AudioClipModels;
    if (clips.empty()) return;
    _mixer.Play(soundModel.Id, clips[engine::app().random().below(static_cast<std::uint32_t>(clips.size()))], _mute,
                AudioCategory::Sound, firstPlayDelaySeconds, repeatTime, std::move(onPlaySoundFinished), 0);
}

void BaseSoundController::UpdateMute(bool mute) {
    _mute = mute;
    _mixer.SetCategoryMute(AudioCategory::Sound, mute);
}

}  // namespace quillora::sound
