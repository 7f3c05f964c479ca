/*
 * Tests sound by listening to the mixed samples instead of a device. WAV files are built in
 * memory, turned into clips and played by a source, while the fixture keeps the loudest sample
 * that the application mixes. Time passes only through the application's steps, so the ends of
 * clips can be checked to a few hundredths of a second.
 */
#include <gtest/gtest.h>

#include <numbers>

#include "engine/app/Application.h"
#include "engine/assets/Assets.h"
#include "engine/object/Object.h"
#include "engine/platform/Files.h"
#include "engine/sound/Audio.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"

namespace {

using namespace engine;

using Content = std::vector<std::byte>;

// Appends as many bytes as T has, in the order of the machine. The type of the argument therefore
// decides how wide a field of the file becomes, which is why the callers cast.
template <class T>
void append(Content& file, T value) {
    const auto bytes = std::as_bytes(std::span(&value, 1));
    file.insert(file.end(), bytes.begin(), bytes.end());
}

/// A tone at half loudness as a WAV file.
Content wav(int coding, int bits, int channels, float seconds) {
    // count covers all channels: half a second in stereo makes 22050 * 2 = 44100 samples.
    const int count = static_cast<int>(seconds * 44100) * channels, width = bits / 8;
    Content file;
    for (const char c : std::string("RIFF????WAVEfmt ")) append(file, c);
    append(file, 16u);
    append(file, static_cast<std::uint16_t>(coding));
    append(file, static_cast<std::uint16_t>(channels));
    append(file, 44100u);
    append(file, 44100u * channels * width);
    append(file, static_cast<std::uint16_t>(channels * width));
    append(file, static_cast<std::uint16_t>(bits));
    // A chunk the reader has to skip. Its length of 3 is odd, so a filling byte follows that the
    // length doesn't count. The explicit 16 is needed because the text contains zeros.
    for (const char c : std::string("LIST\3\0\0\0odd\0data", 16)) append(file, c);
    append(file, static_cast<unsigned>(count * width));
    for (int i = 0; i < count; ++i) {
        // i / channels gives all channels of a moment the same value. At 441 Hz a wave takes
        // exactly 100 of them.
        const double tone = 0.5 * std::sin(2 * std::numbers::pi * 441 * (i / channels) / 44100.0);
        if (coding == 3) {
            append(file, static_cast<float>(tone));
            continue;
        }
        // The tone is scaled to 32 bits, and only its upper bytes are written, the lowest of them
        // first: 16 bits take bytes 2 and 3. WAV files keep 8 bits without a sign, hence the 128.
        const auto whole = static_cast<std::int32_t>(tone * 2147483647.0);
        for (int byte = 4 - width; byte < 4; ++byte)
            append(file, static_cast<std::uint8_t>((whole >> (8 * byte)) + (bits == 8 ? 128 : 0)));
    }
    return file;
}

struct SoundTest : testing::Test {
    SoundTest() {
        application.audio().onMixed.subscribe([this](std::span<const float> mix) {
            for (const float sample : mix) loudest = std::max(loudest, std::fabs(sample));
        });
    }
    /// How loud the next seconds are.
    float listen(float seconds) {
        // Forgets what was heard before, so that the result belongs to these seconds alone.
        loudest = 0;
        application.stepFor(seconds, 0.01f);
        return loudest;
    }

    Application application;
    float loudest = 0;
    std::unique_ptr<AudioClip> tone = AudioClip::fromWav(wav(1, 16, 1, 1));
    AudioSource& source = Object::create("sound").add<AudioSource>();
};

TEST_F(SoundTest, FilesSoundAsTheyWereMade) {
    const std::pair<const char*, std::unique_ptr<AudioClip>> clips[] = {
        {"8 bits", AudioClip::fromWav(wav(1, 8, 1, 0.5f))},
        {"16 bits, stereo", AudioClip::fromWav(wav(1, 16, 2, 0.5f))},
        {"24 bits", AudioClip::fromWav(wav(1, 24, 1, 0.5f))},
        {"32 bits", AudioClip::fromWav(wav(1, 32, 2, 0.5f))},
        {"float", AudioClip::fromWav(wav(3, 32, 1, 0.5f))},
        {"ogg", AudioClip::fromOgg(*readFile("tests/engine/data/tone.ogg"))},
    };
    for (const auto& [name, clip] : clips) {
        EXPECT_NEAR(clip->length(), 0.5f, 0.001f) << name;
        source.setClip(clip.get());
        source.play();
        // Listens for 0.4 of the 0.5 seconds, so the clip can't end meanwhile. Each format has to
        // give back the 0.5 that wav() put in.
        EXPECT_NEAR(listen(0.4f), 0.5f, 0.03f) << name;
        source.stop();
    }
}

TEST_F(SoundTest, AClipEndsOnTimeByTheFrames) {
    source.setClip(tone.get());
    // Brackets the end: still playing 0.02 s before the expected time, over 0.02 s after it.
    const auto playsFor = [&](float expected) {
        EXPECT_TRUE(source.isPlaying());
        application.stepFor(expected - 0.02f, 0.01f);
        EXPECT_TRUE(source.isPlaying());
        application.stepFor(0.04f, 0.01f);
        EXPECT_FALSE(source.isPlaying());
    };
    source.play();
    playsFor(1);
    source.setPitch(2);
    source.play(0.3f);
    EXPECT_EQ(listen(0.28f), 0);
    // At double pitch the second takes 0.5 s. Of the delay of 0.3 s, 0.28 have passed in silence,
    // which leaves 0.02 + 0.5.
    playsFor(0.52f);
    source.setPitch(1);
    source.setMute(true);
    source.play();
    EXPECT_EQ(listen(0.5f), 0);
    // A muted clip runs on unheard, so half of it is left.
    playsFor(0.5f);
    source.setMute(false);
    source.setLoop(true);
    source.play();
    application.stepFor(5);
    EXPECT_GT(listen(0.1f), 0.4f);
}

TEST_F(SoundTest, VolumeFollowsWhileItPlaysAndPausingHoldsTheClip) {
    source.setClip(tone.get());
    source.setVolume(0.5f);
    source.play();
    // The tone's 0.5 times the volume of 0.5.
    EXPECT_NEAR(listen(0.3f), 0.25f, 0.01f);
    application.setPaused(true);
    // Three seconds are longer than the clip. It can only be heard afterwards if the pause held
    // it.
    EXPECT_EQ(listen(3), 0);
    application.setPaused(false);
    source.setVolume(1);
    // Not checked, which gives the new volume a moment to take hold.
    listen(0.05f);
    EXPECT_NEAR(listen(0.3f), 0.5f, 0.01f);
}

TEST_F(SoundTest, AClipOrAnObjectThatGoesEndsTheSound) {
    source.setClip(tone.get());
    source.play();
    application.step();
    // The clip goes while it plays. The source has to notice, and a later play() must not start
    // anything either.
    tone.reset();
    EXPECT_FALSE(source.isPlaying());
    source.play();
    EXPECT_FALSE(source.isPlaying());

    tone = AudioClip::fromWav(wav(1, 16, 1, 1));
    source.setClip(tone.get());
    source.play();
    source.object().setActive(false);
    EXPECT_FALSE(source.isPlaying());
    source.object().setActive(true);
    source.play();
    source.object().destroy();
    listen(0.01f);  // it may fade out, which spares the player a click
    EXPECT_EQ(listen(0.1f), 0);
}

TEST_F(SoundTest, DamagedFilesAreRefused) {
    const Content good = wav(1, 16, 1, 0.01f);
    // 56 bytes are everything before the first sample: 16 + 4 + 16 + 16 + 4. A file cut anywhere
    // in there must be refused.
    for (std::size_t size = 0; size < 56; ++size)
        EXPECT_THROW(AudioClip::fromWav(std::span(good).first(size)), std::runtime_error) << size;
    Content ogg = *readFile("tests/engine/data/tone.ogg");
    for (std::size_t place = 0; place < ogg.size(); place += 7) {
        Content damaged = ogg;
        damaged[place] ^= std::byte(0xff);
        // Damage and cut grow together: place 70 flips byte 70 and drops the last 35 bytes.
        // Whether the rest still gives a clip is left open, but nothing other than a runtime_error
        // may come out.
        damaged.resize(damaged.size() - place / 2);
        try {
            AudioClip::fromOgg(damaged);
        } catch (const std::runtime_error&) {
        }
    }
}

}  // namespace
