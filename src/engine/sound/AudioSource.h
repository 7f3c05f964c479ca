#pragma once

#include "engine/object/Component.h"

namespace engine {

class AudioClip;

/// Plays one clip at a time. It falls silent when it is switched off or its clip is gone.
class AudioSource : public Component {
public:
    ~AudioSource() override;

    const Ref<AudioClip>& clip() const { return _clip; }
    void setClip(Ref<AudioClip> clip);  ///< ends what is playing
    bool loop() const { return _loop; }
    void setLoop(bool loop);
    /// Speed and height together: 2 is an octave up in half the time.
    float pitch() const { return _pitch; }
    void setPitch(float pitch);
    float volume() const { return _volume; }  ///< 0 to 1
    void setVolume(float volume);
    bool isMute() const { return _mute; }
    void setMute(bool mute);

    /// From the beginning, after that many seconds of real time.
    void play(float delay = 0);
    void stop();
    /// From `play` to the clip's end, the delay included.
    bool isPlaying() const;

protected:
    void onDisabled() override { stop(); }

private:
    friend class Audio;
    void apply();

    Ref<AudioClip> _clip;
    float _volume = 1, _pitch = 1;
    bool _loop = false, _mute = false;
    unsigned _voice = 0;  // in the sound library; made for the first play and kept
    const AudioClip* _played = nullptr;
    float _delay = 0;
    bool _waiting = false;  // for the delay to pass

    REFLECT(AudioSource, (Component), _clip, _volume, _pitch, _loop)
};

}  // namespace engine
