#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include "engine/assets/Asset.h"

namespace engine {

/// A sound that can be played, from a WAV or Ogg Vorbis file or made from samples.
class AudioClip : public Asset {
public:
    /// Samples of the channels in turn; one or two channels.
    static std::unique_ptr<AudioClip> create(std::span<const std::int16_t> samples, int channels, int frequency);
    /// Both throw with the reason when the bytes are no such sound.
    static std::unique_ptr<AudioClip> fromWav(std::span<const std::byte> file);
    static std::unique_ptr<AudioClip> fromOgg(std::span<const std::byte> file);
    ~AudioClip() override;

    float length() const { return _length; }  ///< in seconds

private:
    friend class AudioSource;
    AudioClip() = default;

    unsigned _buffer = 0;
    float _length = 0;

    REFLECT(AudioClip, (Asset))
};

}  // namespace engine
