/*
 * Controls one OpenAL source for a component. `play` only prepares the voice and marks it as
 * waiting; `Audio::step` counts down the delay and starts it. `_played` is set from `play` until
 * `stop`, even after the sound has run out.
 */
#include "engine/sound/AudioSource.h"

#include <AL/al.h>
#include <AL/alext.h>

#include "engine/app/Application.h"
#include "engine/sound/Audio.h"
#include "engine/sound/AudioClip.h"

namespace engine {

AudioSource::~AudioSource() {
    // A source that never played isn't in the list of `Audio` and has nothing to free.
    if (_voice == 0) return;
    stop();
    alDeleteSources(1, &_voice);
    std::erase(app().audio()._sources, this);
}

void AudioSource::setClip(Ref<AudioClip> clip) {
    stop();
    _clip = std::move(clip);
}

void AudioSource::setLoop(bool loop) {
    _loop = loop;
    apply();
}

void AudioSource::setPitch(float pitch) {
    _pitch = pitch;
    apply();
}

void AudioSource::setVolume(float volume) {
    _volume = std::clamp(volume, 0.f, 1.f);
    apply();
}

void AudioSource::setMute(bool mute) {
    _mute = mute;
    apply();
}

void AudioSource::apply() {
    if (_voice == 0) return;
    alSourcei(_voice, AL_LOOPING, _loop);
    // OpenAL accepts only a pitch above 0.
    alSourcef(_voice, AL_PITCH, std::max(_pitch, 0.01f));
    alSourcef(_voice, AL_GAIN, _mute ? 0 : _volume);
}

void AudioSource::play(float delay) {
    // Comes before the checks, so a refused play still ends the old sound. A buffer can also be
    // changed only on a stopped voice.
    stop();
    if (!_clip || !isActiveAndEnabled()) return;
    if (_voice == 0) {
        alGenSources(1, &_voice);
        alSourcei(_voice, AL_DIRECT_CHANNELS_SOFT, AL_TRUE);
        app().audio()._sources.push_back(this);
    }
    _played = _clip.get();
    alSourcei(_voice, AL_BUFFER, static_cast<ALint>(_played->_buffer));
    apply();
    _delay = delay;
    _waiting = true;
}

void AudioSource::stop() {
    // Clearing `_played` here makes a second call do nothing.
    if (!std::exchange(_played, nullptr)) return;
    _waiting = false;
    alSourceStop(_voice);
    // Detaches the buffer, without which the clip could not delete it.
    alSourcei(_voice, AL_BUFFER, 0);
}

bool AudioSource::isPlaying() const {
    if (_waiting || !_played) return _waiting;
    ALint state = AL_STOPPED;
    alGetSourcei(_voice, AL_SOURCE_STATE, &state);
    return state == AL_PLAYING;
}

}  // namespace engine
