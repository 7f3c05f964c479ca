/*
 * Owns the OpenAL device and context and starts the sources whose delay has passed. Where no
 * device can be used, a loopback device takes its place, so sources behave alike in both cases,
 * but its time advances only as `render` pulls samples. `step` drives both the delays and that
 * rendering, and does nothing while paused.
 */
#include "engine/sound/Audio.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <alsa/asoundlib.h>

#include "engine/base/Log.h"
#include "engine/sound/AudioSource.h"

namespace engine {

namespace {

template <class Function>
Function extension(ALCdevice* device, const char* name) {
    return reinterpret_cast<Function>(alcGetProcAddress(device, name));
}

void ignoreMessage(const char*, int, const char*, int, const char*, ...) {}

/// Where there is no sound card, its library would say so in a dozen lines. Where there is one, they say why it fails.
void hushWithoutCard() {
    int card = -1;
    // Leaves -1 when there is no card at all.
    snd_card_next(&card);
    if (card < 0) snd_lib_error_set_handler(ignoreMessage);
}

}  // namespace

Audio::Audio(bool useDevice) {
    if (useDevice) {
        hushWithoutCard();
        _device = alcOpenDevice(nullptr);
        _context = _device ? alcCreateContext(static_cast<ALCdevice*>(_device), nullptr) : nullptr;
        if (!_context) Log::warning("There is no sound device");
    }
    if (!_context) openSilent();
    alcMakeContextCurrent(static_cast<ALCcontext*>(_context));
}

void Audio::openSilent() {
    // The device may have opened although its context failed; it is closed before the pointer is
    // replaced.
    if (_device) alcCloseDevice(static_cast<ALCdevice*>(_device));
    _silent = true;
    ALCdevice* device = extension<LPALCLOOPBACKOPENDEVICESOFT>(nullptr, "alcLoopbackOpenDeviceSOFT")(nullptr);
    // Pairs of name and value, ended by 0. `render` relies on two float channels at `Frequency`.
    const ALCint format[] = {ALC_FORMAT_CHANNELS_SOFT,
                             ALC_STEREO_SOFT,
                             ALC_FORMAT_TYPE_SOFT,
                             ALC_FLOAT_SOFT,
                             ALC_FREQUENCY,
                             Frequency,
                             ALC_OUTPUT_LIMITER_SOFT,
                             ALC_FALSE,
                             ALC_HRTF_SOFT,
                             ALC_FALSE,
                             0};
    _device = device;
    _context = alcCreateContext(device, format);
    if (!_context) throw std::runtime_error("The sound library can't be started");
}

Audio::~Audio() {
    // A context should not be current when it is destroyed, and it must go before its device.
    alcMakeContextCurrent(nullptr);
    alcDestroyContext(static_cast<ALCcontext*>(_context));
    alcCloseDevice(static_cast<ALCdevice*>(_device));
}

void Audio::setPaused(bool paused) {
    _paused = paused;
    // The loopback device needs no pausing: `step` stops rendering, and its time stands still.
    if (_silent) return;
    auto* device = static_cast<ALCdevice*>(_device);
    extension<LPALCDEVICEPAUSESOFT>(device, paused ? "alcDevicePauseSOFT" : "alcDeviceResumeSOFT")(device);
}

void Audio::step(float unscaledSeconds) {
    if (_paused) return;
    for (AudioSource* source : _sources) {
        if (!source->_waiting) continue;
        if (source->_delay > 0) {
            // The sound starts in the step after the delay is used up: 0.03 s with steps of 0.02 s
            // goes to 0.01, then -0.01, and plays in the third.
            source->_delay -= unscaledSeconds;
        } else {
            source->_waiting = false;
            alSourcePlay(source->_voice);
        }
    }
    if (_silent) render(unscaledSeconds);
}

void Audio::silence(const AudioClip& clip) {
    for (AudioSource* source : _sources)
        if (source->_played == &clip) source->stop();
}

void Audio::render(double seconds) {
    constexpr std::size_t Block = 4096;
    static const auto renderSamples = extension<LPALCRENDERSAMPLESSOFT>(nullptr, "alcRenderSamplesSOFT");
    // The fraction of a frame is carried over, so the sound doesn't drift from the game's time:
    // 0.0167 s is 736.47 frames, of which 736 are rendered now and 0.47 later.
    _owedFrames += seconds * Frequency;
    auto frames = static_cast<std::size_t>(_owedFrames);
    _owedFrames -= static_cast<double>(frames);
    _mix.resize(2 * Block);
    while (frames > 0) {
        const std::size_t count = std::min(frames, Block);
        renderSamples(static_cast<ALCdevice*>(_device), _mix.data(), static_cast<ALCsizei>(count));
        // The last block is usually shorter, so listeners get only the part just filled, two
        // floats a frame.
        onMixed.raise(std::span(_mix).first(2 * count));
        frames -= count;
    }
}

}  // namespace engine
