/*
 * Plays sounds and music through the mixer and judges them by what comes out. Each test clip is a
 * sine tone of known pitch; the fixture records the mixed samples, and the strength of one pitch
 * in them tells how many clips of it are sounding. Time moves only when a test steps the
 * application, and listening takes time as well. The music tests drive a controller with a mixer
 * of their own instead of PlaybackController.
 */
#include <gtest/gtest.h>

#include <numbers>

#include "engine/app/Application.h"
#include "engine/assets/Assets.h"
#include "engine/sound/Audio.h"
#include "sound/BaseMusicController.h"
#include "sound/PlaybackController.h"

namespace {

using namespace quillora::sound;
using engine::AudioClip;

/// Listens to the mix. Every clip is a tone of its own, so that each can be told from the others.
class SoundsTest : public testing::Test {
protected:
    SoundsTest() {
        application.audio().onMixed.subscribe(
            [this](std::span<const float> mix) { heard.insert(heard.end(), mix.begin(), mix.end()); });
    }

    // The model holds a bare pointer and clips owns the sound, so a tone has to stay in clips for
    // as long as anything may play it. The peak of 3000 out of 32768 lets several tones add up
    // without reaching the limit.
    AudioClipModel Tone(float frequency, float seconds) {
        std::vector<std::int16_t> samples(static_cast<std::size_t>(seconds * engine::Audio::Frequency));
        for (std::size_t i = 0; i < samples.size(); ++i)
            samples[i] = static_cast<std::int16_t>(
                3000 * std::sin(2 * std::numbers::pi * frequency * i / engine::Audio::Frequency));
        clips.push_back(AudioClip::create(samples, 1, engine::Audio::Frequency));
        return {.AudioClip = clips.back().get()};
    }
    /// How many of that tone are heard at the end of the next seconds.
    float Listen(float frequency, float seconds = 0.1f) {
        application.stepFor(seconds - 0.05f, 0.01f);
        heard.clear();
        application.stepFor(0.05f, 0.01f);
        return Loudness(frequency);
    }
    float Loudness(float frequency) const {
        // Compares one channel of the interleaved stereo mix with a sine and a cosine, so the
        // phase of the tone doesn't matter. Two clips in step peak at 6000 / 32768, and divided by
        // the 3000 / 32768 of a single clip that gives 2. The angle uses pi and not 2 pi because i
        // is twice the frame number.
        double sine = 0, cosine = 0;
        for (std::size_t i = 0; i < heard.size(); i += 2) {
            const double angle = std::numbers::pi * frequency * static_cast<double>(i) / engine::Audio::Frequency;
            sine += heard[i] * std::sin(angle);
            cosine += heard[i] * std::cos(angle);
        }
        return static_cast<float>(2 * std::hypot(sine, cosine) / (heard.size() / 2.0) / (3000 / 32768.0));
    }
    void Use(std::vector<SoundModel> sounds, std::vector<MusicPlaylist> playlists = {}, std::uint8_t priority = 100) {
        settings.push_back(
            std::make_unique<SoundEngineSettingsDynamic>(std::move(sounds), std::move(playlists), priority));
        PlaybackController::AddSettings(settings.back().get());
    }

    engine::Application application;
    std::vector<std::unique_ptr<AudioClip>> clips;
    std::vector<std::unique_ptr<SoundEngineSettingsDynamic>> settings;
    std::vector<float> heard;
};

constexpr float A = 440, B = 660, C = 880, D = 1100;  // a whole number of waves in 0.05 seconds
// Each use moves the clock on by 0.1 seconds, so adding, removing or reordering checks shifts all
// that follows in the test.
#define EXPECT_HEARD(frequency, count) EXPECT_NEAR(Listen(frequency), count, 0.15f)

TEST_F(SoundsTest, ClipsEndAndLoopsLoop) {
    Use({{.Id = "once", .AudioClipModels = {Tone(A, 0.5f)}}, {.Id = "loop", .AudioClipModels = {Tone(B, 0.3f)}}});
    int finished = 0;
    // The delay of 0.2 seconds ends after the first two checks, when the time scale is already 0,
    // and the clip still starts, ends and reports it. A count of 0 loops without end, and neither
    // stopping such a loop nor asking for an unknown name runs the callback.
    PlaybackController::PlaySound("once", 0.2f, 1, [&] { ++finished; });
    PlaybackController::PlaySound("loop", 0, 0, [&] { ADD_FAILURE(); });
    PlaybackController::PlaySound("unknown", 0, 1, [&] { ADD_FAILURE(); });
    EXPECT_HEARD(A, 0);  // it waits
    EXPECT_HEARD(B, 1);
    application.clock().setTimeScale(0);  // a paused game still hears
    EXPECT_HEARD(A, 1);
    EXPECT_EQ(PlaybackController::GetPlayingSounds("once"), 1);
    application.stepFor(0.5f);
    EXPECT_HEARD(A, 0);
    EXPECT_EQ(finished, 1);
    EXPECT_EQ(PlaybackController::GetPlayingSounds("once"), 0);
    application.stepFor(3);
    EXPECT_HEARD(B, 1);
    PlaybackController::StopAllSounds("loop");
    EXPECT_HEARD(B, 0);
}

TEST_F(SoundsTest, ASoundPlaysNoMoreOftenThanItMay) {
    Use({{.Id = "two", .MaxCountSameTime = 2, .AudioClipModels = {Tone(A, 0.5f)}},
         {.Id = "any", .AudioClipModels = {Tone(B, 0.5f)}}});
    for (int i = 0; i < 3; ++i) {
        PlaybackController::PlaySound("two");
        PlaybackController::PlaySound("any");
    }
    EXPECT_HEARD(A, 2);
    EXPECT_HEARD(B, 3);
    PlaybackController::StopLastSound("two");
    EXPECT_HEARD(A, 1);
    // It starts about 0.3 seconds, or 132 waves of 440, after the one still playing. The two are
    // thus in step and add up to 2 instead of cancelling each other.
    PlaybackController::PlaySound("two");
    EXPECT_HEARD(A, 2);
    application.stepFor(0.6f);
    PlaybackController::PlaySound("two");
    EXPECT_HEARD(A, 1);
}

TEST_F(SoundsTest, EveryReasonToBeMuteMustGo) {
    Use({{.Id = "loop", .AudioClipModels = {Tone(A, 0.3f)}}}, {{.Id = "music", .AudioClipModels = {Tone(B, 0.3f)}}});
    std::vector<bool> told;
    PlaybackController::OnSoundMuteChanged().subscribe([&](bool mute) { told.push_back(mute); });
    PlaybackController::PlaySound("loop", 0, 0);
    PlaybackController::PlayPlaylist("music");
    // Reasons are kept by name, so one that was added twice goes with one removal, and removing a
    // name that was never added changes nothing. Listeners hear only real changes: true once and
    // false once.
    PlaybackController::AddSoundMuteReason("advertisement");
    PlaybackController::AddSoundMuteReason("advertisement");
    PlaybackController::AddSoundMuteReason("settings");
    PlaybackController::RemoveSoundMuteReason("advertisement");
    PlaybackController::RemoveSoundMuteReason("another");
    // Muting silences a sound but doesn't refuse it: this loop starts unheard and joins the first
    // one when the last reason goes, hence the 2 below.
    PlaybackController::PlaySound("loop", 0, 0);
    EXPECT_HEARD(A, 0);
    EXPECT_HEARD(B, 1);
    PlaybackController::RemoveSoundMuteReason("settings");
    EXPECT_FALSE(PlaybackController::SoundMute());
    EXPECT_HEARD(A, 2);
    EXPECT_EQ(told, (std::vector<bool>{true, false}));
    PlaybackController::StopAllSounds();
    PlaybackController::AddMusicMuteReason("settings");
    EXPECT_HEARD(A, 0);
    EXPECT_HEARD(B, 0);
    PlaybackController::RemoveMusicMuteReason("settings");
    EXPECT_HEARD(B, 1);
}

TEST_F(SoundsTest, TheSettingsWithTheHigherPriorityCount) {
    const auto sound = [&](float frequency) {
        return std::vector{SoundModel{.Id = "click", .AudioClipModels = {Tone(frequency, 0.2f)}}};
    };
    Use(sound(A), {}, 200);
    Use(sound(B), {}, 100);
    PlaybackController::PlaySound("click");
    EXPECT_HEARD(A, 1);
    PlaybackController::RemoveSettings(settings[0].get());
    PlaybackController::StopAllSounds();
    PlaybackController::PlaySound("click");
    EXPECT_HEARD(B, 1);
    settings.clear();  // a module that leaves without a word
    Use(sound(C));
    PlaybackController::PlaySound("click");
    EXPECT_HEARD(C, 1);
}

TEST_F(SoundsTest, PlaylistsGoOnAndTheLastOfManyStays) {
    Use({}, {{.Id = "songs", .AudioClipModels = {Tone(A, 0.5f), Tone(B, 0.5f)}},
             {.Id = "other", .AudioClipModels = {Tone(C, 0.5f)}}});
    PlaybackController::PlayPlaylist("songs");
    // A round takes 0.51 seconds against clips of 0.5, so the window drifts by only 0.01 each
    // time. In the fourth round it begins 0.23 seconds into its clip, well away from both ends.
    for (const float frequency : {A, B, A, B}) {
        EXPECT_NEAR(Listen(frequency, 0.25f), 1, 0.15f);
        application.stepFor(0.26f, 0.01f);
    }
    // Each change comes 0.05 seconds after the one before. The last i is 19, which is odd, so
    // songs must be what stays, begun again from its first tone.
    for (int i = 0; i < 20; ++i) {
        PlaybackController::PlayPlaylist(i % 2 ? "songs" : "other");
        application.stepFor(0.05f);
    }
    EXPECT_HEARD(A, 1);
    EXPECT_NEAR(Loudness(B) + Loudness(C), 0, 0.2f);
    EXPECT_EQ(PlaybackController::GetPlayingSounds("songs") + PlaybackController::GetPlayingSounds("other"), 1);
    PlaybackController::StopCurrentMusicPlaylist();
    EXPECT_HEARD(A, 0);
}

class MusicTest : public SoundsTest {
protected:
    MusicPlaylist Playlist(const char* id, float frequency) {
        return {.Id = id, .AudioClipModels = {Tone(frequency, 0.4f)}};
    }
    using enum SwitchPlaylistsTransitionType;

    BaseMixerController& mixer = engine::Object::create("Mixer").add<BaseMixerController>();
    BaseMusicController music{mixer, false};
    const MusicPlaylist a = Playlist("a", A), b = Playlist("b", B), c = Playlist("c", C), d = Playlist("d", D);
};

TEST_F(MusicTest, PlaylistsFadeIntoEachOther) {
    music.PlayPlaylist(a);
    application.step();
    music.PlayPlaylist(b, Crossfade, 0.3f, 0.3f);
    // The window runs from 0.1 to 0.15 seconds into a fade of 0.3. At its middle 0.125 / 0.3 is
    // about 0.4, so B has that share and A the other 0.6.
    EXPECT_NEAR(Listen(A, 0.15f), 0.6f, 0.15f);
    EXPECT_NEAR(Loudness(B), 0.4f, 0.15f);
    application.stepFor(0.3f);
    EXPECT_EQ(mixer.GetPlayingSounds("a"), 0);

    // Whatever is asked for meanwhile, what was there fades out and the last one comes.
    music.PlayPlaylist(c, FadeInFadeOut, 0, 1);
    application.stepFor(0.5f);  // the clip ends while it fades, and no other follows
    // After the next wait 1.1 seconds have gone since c was asked for, but only 0.6 since d. It is
    // heard by then because it takes the place of c in the change under way and needs no full
    // second of its own.
    music.PlayPlaylist(d, FadeInFadeOut, 0, 1);
    application.stepFor(0.6f);
    EXPECT_HEARD(D, 1);
    EXPECT_EQ(mixer.GetPlayingSounds("b") + mixer.GetPlayingSounds("c"), 0);

    music.PlayPlaylist(a, Crossfade, 0, 0.2f);
    music.PlayPlaylist(b, Crossfade, 0, 0.2f);
    music.PlayPlaylist(c, FadeInFadeOut, 0, 0.2f);
    application.stepFor(0.3f);
    EXPECT_HEARD(C, 1);
    EXPECT_EQ(mixer.GetPlayingSounds("a") + mixer.GetPlayingSounds("b") + mixer.GetPlayingSounds("d"), 0);

    // A stop in the middle of a change also cancels the playlist that is still to come, so d
    // doesn't start after c has gone.
    music.PlayPlaylist(d, FadeInFadeOut, 0, 0.2f);
    music.StopCurrentMusicPlaylist();
    application.stepFor(0.5f);
    EXPECT_EQ(mixer.GetPlayingSounds("c") + mixer.GetPlayingSounds("d"), 0);
}

TEST_F(MusicTest, AShuffledPlaylistPlaysEveryClipBeforeItBeginsAgain) {
    MusicPlaylist playlist{
        .Id = "mixed", .ShuffleClips = true, .AudioClipModels = {Tone(A, 0.1f), Tone(B, 0.1f), Tone(C, 0.1f)}};
    music.PlayPlaylist(playlist);
    for (int pass = 0; pass < 5; ++pass) {
        // A clip that sounds for 0.1 of the 0.33 seconds measures about 0.3, and the bound of 0.2
        // leaves room for one cut by the edge of the window. A clip left out of the pass would
        // measure near 0.
        heard.clear();
        application.stepFor(0.33f, 0.01f);
        for (const float frequency : {A, B, C}) EXPECT_GT(Loudness(frequency), 0.2f) << pass;
    }
    music.PlayPlaylist({.Id = "nothing"});
    EXPECT_HEARD(A, 0);
}

TEST_F(SoundsTest, TheGamesOwnSoundsAreThereAndAboutAsLoud) {
    for (const char* name : {"sound/project", "sound/widgets"}) {
        auto& own = application.assets().get<SoundEngineSettingsScriptable>(name);
        PlaybackController::AddSettings(&own);
        for (const SoundModel& sound : own.SoundsModels()) {
            // These aren't pure tones, so the highest sample of the mix is taken instead of
            // Loudness. Emptying the record before each sound and stopping it afterwards keeps one
            // from counting for the next.
            heard.clear();
            PlaybackController::PlaySound(sound.Id);
            application.stepFor(0.5f);
            float loudest = 0;
            for (const float sample : heard) loudest = std::max(loudest, std::fabs(sample));
            EXPECT_GT(loudest, 0.05f) << sound.Id;
            EXPECT_LT(loudest, 0.6f) << sound.Id;
            PlaybackController::StopAllSounds();
        }
    }
}

}  // namespace
