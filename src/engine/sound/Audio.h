#pragma once

#include <span>
#include <vector>

#include "engine/base/Event.h"

namespace engine {

class AudioClip;
class AudioSource;

/// Mixes what the sources play. Without a device the mix goes nowhere, but clips take their time by the frames.
class Audio {
public:
    static constexpr int Frequency = 44100;

    explicit Audio(bool useDevice);
    ~Audio();
    void step(float unscaledSeconds);
    void setPaused(bool paused);

    /// Without a device: what would be heard in the frame, left and right in turn.
    Event<std::span<const float>> onMixed;

private:
    friend class AudioClip;
    friend class AudioSource;
    void openSilent();
    void silence(const AudioClip& clip);
    void render(double seconds);

    void* _device = nullptr;
    void* _context = nullptr;
    bool _silent = false, _paused = false;
    double _owedFrames = 0;
    std::vector<float> _mix;
    std::vector<AudioSource*> _sources;  // all that have ever played
};

}  // namespace engine
