/*
 * Plays clips on a pool of audio sources that grows when none is free. Play takes a source, marks
 * it with a new play number and lists it as playing; StopAudioSource clears that number and puts
 * the source back. Routines that wait or fade run over many frames, in which their source may be
 * stopped and given to another sound. Each therefore remembers the play number it began with and
 * leaves the source alone once the number differs.
 */
#include "sound/BaseMixerController.h"

#include "engine/app/Application.h"

namespace quillora::sound {

float AudioClipModel::GetRandomPitchBetweenMinAndMax() const {
    // When the maximum isn't above the minimum, the pitch is fixed at the minimum.
    return MaxPitch > MinPitch ? engine::app().random().between(MinPitch, MaxPitch) : MinPitch;
}

void BaseMixerController::Play(const std::string& soundId, const AudioClipModel& audioClipModel, bool muted,
                               AudioCategory audioCategory, float firstPlayDelaySeconds, unsigned repeatTime,
                               std::function<void()> onPlaySoundFinished, float fadeInDurationSeconds) {
    const Source source = GetAvailableAudioSource();
    source->SoundId = soundId;
    source->AudioCategory = audioCategory;
    // A fresh number for each play tells this use of the source from earlier ones, even with the
    // same sound id.
    source->play = ++_lastPlay;
    _playingSounds.push_back(source);

    engine::AudioSource& audio = *source->AudioSource;
    audio.setClip(audioClipModel.AudioClip);
    // A repeatTime of 0 loops until something stops the sound. Such a sound gets no
    // WaitSoundPlayed below, so its onPlaySoundFinished isn't called.
    audio.setLoop(repeatTime == 0);
    audio.setPitch(audioClipModel.GetRandomPitchBetweenMinAndMax());
    audio.setVolume(audioClipModel.VolumeFactor);
    audio.setMute(muted);
    // The routine is kept with the source so that a stop or a fade-out can end it early.
    if (fadeInDurationSeconds > 0)
        source->fadeIn = start(ChangeVolume(source, 0, audioClipModel.VolumeFactor, fadeInDurationSeconds));
    audio.play(firstPlayDelaySeconds);
    if (repeatTime != 0) start(WaitSoundPlayed(source, std::move(onPlaySoundFinished)));
}

BaseMixerController::Source BaseMixerController::GetAvailableAudioSource() {
    if (_availableAudioSources.empty()) {
        auto source = std::make_shared<ExtendedAudioSource>();
        // The component is added to this controller's own object and stays there; a stopped source
        // is reused, not removed.
        source->AudioSource = &object().add<engine::AudioSource>();
        return source;
    }
    Source source = std::move(_availableAudioSources.back());
    _availableAudioSources.pop_back();
    return source;
}

engine::Routine BaseMixerController::WaitSoundPlayed(Source source, std::function<void()> onPlaySoundFinished) {
    const std::uint64_t play = source->play;
    do {
        co_await engine::nextFrame();
    } while (source->play == play && source->AudioSource->isPlaying());
    // A stop from elsewhere has already put the source back, and the finish callback is left out.
    if (source->play != play) co_return;  // it was stopped
    // Comes before the callback, so a sound that the callback starts can already use this source.
    StopAudioSource(source);
    if (onPlaySoundFinished) onPlaySoundFinished();
}

engine::Routine BaseMixerController::ChangeVolume(Source source, float startVolume, float targetVolume,
                                                  float durationSeconds) {
    const std::uint64_t play = source->play;
    const auto setVolume = [&](float volume) {
        // Without the check, a fade left over from a stopped sound would change the volume of the
        // next one on this source.
        if (source->play == play) source->AudioSource->setVolume(volume);
    };
    for (float elapsed = 0; elapsed < durationSeconds; elapsed += engine::app().clock().deltaTime()) {
        // A straight line over time: from 0 to 0.8 in 2 seconds, the volume at 0.5 seconds is 0.2.
        setVolume(startVolume + elapsed / durationSeconds * (targetVolume - startVolume));
        co_await engine::nextFrame();
    }
    // The loop ends before it reaches the full duration, so the exact target is set here. With a
    // duration of 0 this is the only step.
    setVolume(targetVolume);
}

engine::Routine BaseMixerController::FadeOut(Source source, float durationSeconds, std::function<void()> callback) {
    const std::uint64_t play = source->play;
    // Otherwise the fade-in would go on setting the volume against this fade.
    source->fadeIn.stop();
    // Begins at the present volume, so a sound caught in its fade-in doesn't jump.
    co_await ChangeVolume(source, source->AudioSource->volume(), 0, durationSeconds);
    if (source->play == play) StopAudioSource(source);
    // Runs even when the sound was stopped during the fade, unlike the finish callback of
    // WaitSoundPlayed.
    if (callback) callback();
}

// Takes the pointer by value on purpose: StopLast hands in an element of _playingSounds, and a
// reference to it would not survive the erase.
void BaseMixerController::StopAudioSource(Source source) {
    source->fadeIn.stop();
    // Makes the routines still waiting on this play see that it is over.
    source->play = 0;
    source->AudioSource->stop();
    source->AudioSource->setClip(nullptr);
    std::erase(_playingSounds, source);
    _availableAudioSources.push_back(std::move(source));
}

void BaseMixerController::StopLast(const std::string& soundId) {
    // New sounds are added at the end, so searching backwards finds the one started last.
    const auto last = std::find_if(_playingSounds.rbegin(), _playingSounds.rend(),
                                   [&](const Source& source) { return source->SoundId == soundId; });
    if (last != _playingSounds.rend()) StopAudioSource(*last);
}

namespace {

/// A copy, as stopping changes the list.
template <class List, class Condition>
List Those(const List& list, Condition condition) {
    List kept;
    std::copy_if(list.begin(), list.end(), std::back_inserter(kept), condition);
    return kept;
}

}  // namespace

void BaseMixerController::StopAll(const std::string& soundId) {
    for (const Source& source : Those(_playingSounds, [&](auto& one) { return one->SoundId == soundId; }))
        StopAudioSource(source);
}

void BaseMixerController::StopAll(AudioCategory audioCategory) {
    for (const Source& source : Those(_playingSounds, [&](auto& one) { return one->AudioCategory == audioCategory; }))
        StopAudioSource(source);
}

void BaseMixerController::StopAll(const std::string& soundId, float fadeDurationSeconds,
                                  std::function<void()> callback) {
    // Each matching sound gets its own fade and its own call of the callback: three sounds call it
    // three times, none not at all. Until its fade ends, a sound still counts as playing.
    for (const Source& source : Those(_playingSounds, [&](auto& one) { return one->SoundId == soundId; }))
        start(FadeOut(source, fadeDurationSeconds, callback));
}

int BaseMixerController::GetPlayingSounds(const std::string& soundId) const {
    return static_cast<int>(std::count_if(_playingSounds.begin(), _playingSounds.end(),
                                          [&](const Source& source) { return source->SoundId == soundId; }));
}

void BaseMixerController::SetCategoryMute(AudioCategory audioCategory, bool mute) {
    // Reaches only the sounds playing now; a later one follows the muted argument of its Play
    // call.
    for (const Source& source : _playingSounds)
        if (source->AudioCategory == audioCategory) source->AudioSource->setMute(mute);
}

}  // namespace quillora::sound
