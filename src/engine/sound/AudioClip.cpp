/*
 * Turns WAV and Ogg Vorbis bytes into 16-bit samples and hands them to the sound library as a
 * stereo buffer. Both readers end in `create`, which checks channels, frequency and size for
 * samples from any origin. Failures are thrown as exceptions with a reason. The loaders are
 * registered by file ending while the program's static variables are set up.
 */
#include "engine/sound/AudioClip.h"

#include <AL/al.h>
#include <vorbis/vorbisfile.h>

#include "engine/app/Application.h"
#include "engine/assets/Assets.h"
#include "engine/sound/Audio.h"

namespace engine {

namespace {

/// Packages come from the network, and a small file can unpack to a very long silence.
constexpr std::size_t MaxSamples = 48000u * 2 * 60 * 15;

// Copies instead of casting, since a value in a file may lie at any address. The bytes are taken
// in the machine's own order.
template <class T>
T take(std::span<const std::byte> bytes, std::size_t offset) {
    T value;
    if (offset + sizeof(T) > bytes.size()) throw std::runtime_error("the file is cut off");
    std::memcpy(&value, bytes.data() + offset, sizeof(T));
    return value;
}

std::int16_t sampleOf(std::span<const std::byte> bytes, std::size_t offset, int bits, bool isFloat) {
    // Clamped first, as float files may go beyond 1, which would not fit: 1 becomes 32767 and 1.5
    // does too.
    if (isFloat)
        return static_cast<std::int16_t>(std::lround(std::clamp(take<float>(bytes, offset), -1.f, 1.f) * 32767));
    // Samples of 8 bits are unsigned with silence at 128: 0 becomes -32768, 128 becomes 0 and 255
    // becomes 32512.
    if (bits == 8) return static_cast<std::int16_t>((std::to_integer<int>(bytes[offset]) - 128) * 256);
    // With 24 bits it skips one byte and with 32 bits two; with 16 bits it skips none.
    return take<std::int16_t>(bytes, offset + bits / 8 - 2);  // the upper half of longer ones
}

// The reader is a template argument, so each one yields a plain function of the form that the
// registry takes.
template <std::unique_ptr<AudioClip> (*read)(std::span<const std::byte>)>
AssetSource::Loaded load(AssetSource&, const std::string&, std::span<const std::byte> file) {
    AssetSource::Loaded loaded;
    loaded.push_back(read(file));
    return loaded;
}
[[maybe_unused]] const bool wav = AssetSource::registerLoader({".wav", &load<&AudioClip::fromWav>});
[[maybe_unused]] const bool ogg = AssetSource::registerLoader({".ogg", &load<&AudioClip::fromOgg>});

}  // namespace

std::unique_ptr<AudioClip> AudioClip::create(std::span<const std::int16_t> samples, int channels, int frequency) {
    // The size limit also keeps the byte count within `ALsizei`: 86,400,000 mono samples become
    // 345,600,000 bytes once doubled.
    if (channels < 1 || channels > 2 || frequency < 1000 || frequency > 192000 || samples.size() > MaxSamples)
        throw std::runtime_error(
            fmt::format("{} channels of {} samples at {} Hz can't be played", channels, samples.size(), frequency));
    std::unique_ptr<AudioClip> clip(new AudioClip);
    // Counted before a single channel is doubled. `samples` holds all channels together, so 88200
    // stereo samples at 44100 Hz last one second.
    clip->_length = static_cast<float>(samples.size()) / static_cast<float>(channels * frequency);
    // The library would place a single channel in space and change its loudness; the game wants it as it is.
    std::vector<std::int16_t> both;
    if (channels == 1) {
        both.reserve(samples.size() * 2);
        for (const std::int16_t sample : samples) both.insert(both.end(), 2, sample);
        // `samples` now looks into `both`, which therefore has to live until `alBufferData` has
        // copied it.
        samples = both;
    }
    alGenBuffers(1, &clip->_buffer);
    alBufferData(clip->_buffer, AL_FORMAT_STEREO16, samples.data(), static_cast<ALsizei>(samples.size_bytes()),
                 frequency);
    return clip;
}

AudioClip::~AudioClip() {
    if (!Application::exists()) return;  // the sound library took everything with it
    // OpenAL refuses to delete a buffer that a source still holds, so the sources let go of it
    // first.
    app().audio().silence(*this);
    alDeleteBuffers(1, &_buffer);
}

std::unique_ptr<AudioClip> AudioClip::fromWav(std::span<const std::byte> file) {
    // Four letters and the closing zero make the five. The number has the machine's byte order,
    // just as `take` reads it, so the two can be compared.
    constexpr auto name = [](const char(&text)[5]) {
        return std::bit_cast<std::uint32_t>(std::array{text[0], text[1], text[2], text[3]});
    };
    if (take<std::uint32_t>(file, 0) != name("RIFF") || take<std::uint32_t>(file, 8) != name("WAVE"))
        throw std::runtime_error("this is no WAV file");
    int coding = 0, channels = 0, frequency = 0, bits = 0;
    for (std::size_t place = 12; place + 8 <= file.size();) {
        const auto chunk = take<std::uint32_t>(file, place);
        const std::size_t size = take<std::uint32_t>(file, place + 4);
        // A chunk that claims more than is left is cut to the rest, so a shortened file still
        // plays what it has.
        const auto content = file.subspan(place + 8, std::min(size, file.size() - place - 8));
        // Chunks are padded to an even length: one of 5 bytes moves the place by 8 + 5 + 1 = 14.
        place += 8 + size + size % 2;
        if (chunk == name("fmt ")) {
            coding = take<std::uint16_t>(content, 0);
            channels = take<std::uint16_t>(content, 2);
            frequency = static_cast<int>(take<std::uint32_t>(content, 4));
            bits = take<std::uint16_t>(content, 14);
            if (coding == 0xfffe) coding = take<std::uint16_t>(content, 24);  // the extended form names it later
        } else if (chunk == name("data")) {
            // If the samples come before the format, `coding` is still 0 and the file is refused
            // here, before `bits` is used to divide.
            const bool known =
                (coding == 1 && (bits == 8 || bits == 16 || bits == 24 || bits == 32)) || (coding == 3 && bits == 32);
            if (!known)
                throw std::runtime_error(fmt::format("WAV coding {} with {} bits is not supported", coding, bits));
            const std::size_t width = bits / 8;
            // The division drops an incomplete sample at the end.
            std::vector<std::int16_t> samples(content.size() / width);
            for (std::size_t i = 0; i < samples.size(); ++i)
                samples[i] = sampleOf(content, i * width, bits, coding == 3);
            return create(samples, channels, frequency);
        }
    }
    throw std::runtime_error("the WAV file has no samples");
}

std::unique_ptr<AudioClip> AudioClip::fromOgg(std::span<const std::byte> file) {
    struct Stream {
        std::span<const std::byte> file;
        std::size_t place = 0;
    } stream{file};
    // Stands in for `fread` over memory: it gives the number of whole items, and 0 at the end of
    // the bytes.
    const auto read = [](void* to, std::size_t size, std::size_t count, void* data) {
        Stream& from = *static_cast<Stream*>(data);
        const std::size_t wanted = std::min(size * count, from.file.size() - from.place);
        std::memcpy(to, from.file.data() + from.place, wanted);
        from.place += wanted;
        return size == 0 ? 0 : wanted / size;
    };
    OggVorbis_File sound;
    // Without a function to seek, the library treats the bytes as a stream and reads them once
    // from front to back.
    if (ov_open_callbacks(&stream, &sound, nullptr, 0, {read, nullptr, nullptr, nullptr}) != 0)
        throw std::runtime_error("this is no Ogg Vorbis file");
    // Made only after opening has succeeded; it frees the decoder on every way out, exceptions
    // included.
    const std::unique_ptr<OggVorbis_File, decltype(&ov_clear)> closing(&sound, &ov_clear);
    const int channels = ov_info(&sound, -1)->channels;
    const auto frequency = static_cast<int>(ov_info(&sound, -1)->rate);

    std::vector<std::int16_t> samples;
    std::array<std::int16_t, 4096> block;
    // Decoding stops soon after the limit is passed, at most one block beyond it, and `create`
    // then refuses the sound.
    while (samples.size() <= MaxSamples) {
        int section = 0;
        const long bytes = ov_read(&sound, reinterpret_cast<char*>(block.data()), sizeof(block), 0, 2, 1, &section);
        if (bytes == OV_HOLE) continue;  // damage that the rest of the file survives
        // A further section could have other channels or another frequency than those read above,
        // so only the first is accepted.
        if (bytes < 0 || section != 0) throw std::runtime_error("the Ogg Vorbis file is damaged");
        if (bytes == 0) break;
        // `ov_read` counts bytes, and a sample has two.
        samples.insert(samples.end(), block.begin(), block.begin() + bytes / 2);
    }
    return create(samples, channels, frequency);
}

}  // namespace engine
