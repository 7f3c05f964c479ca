/*
 * Tests small services of the shell, each on its own: locks, settings read from JSON, the choice
 * of a locale, scene changes, a timer and index helpers. Where order matters, a string collects
 * what the callbacks report, so one comparison proves both which of them ran and in what order.
 * Tests that need assets, scenes or passing time get a new application each.
 */
#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "engine/assets/Assets.h"
#include "shell/config/ConfigExtensions.h"
#include "shell/config/ProxyConfigController.h"
#include "shell/locales/LocaleProvider.h"
#include "shell/locks/Locker.h"
#include "shell/scenes/SceneHelper.h"
#include "shell/utils/Extensions.h"
#include "shell/utils/Timer.h"

namespace quillora::shell {
namespace {

TEST(LockerTest, OpensWhenTheLastHoldHasGone) {
    Locker locker("test");
    std::string heard;
    locker.OnLock.subscribe([&] { heard += "shut "; });
    locker.OnUnlock.subscribe([&] { heard += "open "; });

    engine::AtEnd first = locker.Hold(), second = locker.Hold();
    second.end();
    first = locker.Hold();  // before the old one goes
    EXPECT_EQ(heard, "shut ");
    first.end();
    EXPECT_EQ(heard, "shut open ");
    first = locker.Hold();
    // Clear drops the holds at once and raises OnUnlock. A hold handed out before it must then
    // have no effect, or first.end() would open the lock that second has just shut.
    locker.Clear();
    second = locker.Hold();
    first.end();  // forgotten already
    EXPECT_TRUE(locker.IsLocked());
    EXPECT_EQ(heard, "shut open shut open shut ");
}

struct Config : core::VInitializeBase, platform::IConfigController {
    explicit Config(std::string_view json) : values(engine::Value::parse(json)) {}
    engine::Event<>& ConfigUpdated() override { return updated; }
    bool IsConfigLoaded() const override { return true; }
    std::string GetParamDictionaryJson() const override { return values.text(); }
    bool Read(const std::string& key, const Reader& reader) const override {
        const auto* value = values.find(key);
        if (value) reader(*value);
        return value;
    }
    void OnInitialize() override { SetInitialized(); }

    engine::Value values;
    engine::Event<> updated;
};

TEST(ConfigTest, ValuesThatMakeNoSenseArePassedOver) {
    // Both ends of the range are valid: 2 and 900 are kept, while 1.5 and 901 fall back to 30.
    for (const auto& [given, expected] : {std::pair{1.5, 30}, {2, 2}, {900, 900}, {901, 30}})
        EXPECT_EQ(GetMultiplayerUpdateInterval(Config(fmt::format(R"({{"multiplayer_update_interval": {}}})", given))),
                  expected);

    // Entries are skipped when they have no date, a part too many or a date that can't be read.
    // DE-de means the same locale as de-DE, and its later entry wins, with the empty part between
    // the colons ignored. A month stands for its first day.
    const Config dates(
        R"({"dc_start_date": "en-US:2024-03; de-DE: 2024-05;;fr-FR;it:2024-01:02;es:soon;DE-de::2025-01"})");
    EXPECT_EQ(GetDailyChallengeStartDates(&dates), (StartDates{{"en-US", {2024, 3, 1}}, {"de-DE", {2025, 1, 1}}}));

    using enum game::LettersProviderType;
    // With a count of 2 the easy provider is on and the hard one off. Without a count even the
    // easy one stays off, although the switch is set.
    const Config counted(R"({"pseudorandom_refill_enabled": 1, "pseudorandom_refill_letters_count": 2})");
    EXPECT_TRUE(IsPseudorandomEnabled(counted, PseudorandomRefillEasy));
    EXPECT_FALSE(IsPseudorandomEnabled(counted, PseudorandomRefillHard));
    EXPECT_FALSE(IsPseudorandomEnabled(Config(R"({"pseudorandom_refill_enabled": 1})"), PseudorandomRefillEasy));
}

TEST(ConfigTest, AProxyPassesOnValuesAndNews) {
    Config base(R"({"playbutton_title_mode": 2})");
    ProxyConfigController proxy(base);
    int heard = 0;
    proxy.Initialized().subscribe([&](core::IVInitialize&) { ++heard; });
    proxy.ConfigUpdated().subscribe([&] { ++heard; });
    base.Initialize();
    base.updated.raise();
    EXPECT_EQ(heard, 2);
    EXPECT_TRUE(IsPlaybuttonMode2(proxy));
}

class ShellTest : public testing::Test {
protected:
    engine::Application _app;
};

TEST_F(ShellTest, ADevicesLanguageAndCountryChooseTheLocale) {
    auto& config = _app.assets().get<LocaleConfig>("locales/locales");
    // Language goes before country, so German in GB stays German. A language without a locale
    // leaves the choice to the country, as with cy in GB, and en-US is what remains if neither
    // helps.
    const std::array<const char*, 3> cases[] = {{"en", "US", "en-US"}, {"en", "AU", "en-GB"}, {"fr", "CA", "fr-FR"},
                                                {"de", "GB", "de-DE"}, {"ja", "JP", "en-US"}, {"cy", "GB", "en-GB"}};
    for (const auto& [code, country, locale] : cases)
        EXPECT_EQ(config.GetLocaleCode({{code, country, "", ""}}), locale);
    EXPECT_EQ(config.GetLocaleCode(std::nullopt), "en-US");

    const LocaleProvider locales(&config);
    EXPECT_EQ(locales.GetLocalesInLanguageGroup("en-GB"), (std::vector<std::string>{"en-US", "en-GB"}));
    EXPECT_EQ(locales.GetLocaleByIndex(locales.GetIndexOfLocale("de-DE")), "de-DE");
    EXPECT_EQ(locales.GetLocaleByIndex(4), "");
    EXPECT_THROW(locales.GetSettings("ja-JP"), std::out_of_range);
}

TEST_F(ShellTest, CallbacksWaitForTheSceneThatWasAskedForLast) {
    using enum ProjectScenes;
    for (const auto scene : {Gdpr, Bootstrap, Menu, Game}) _app.scenes().add(std::string(engine::enumName(scene)), "");
    std::string heard;
    const auto hear = [&](const char* who) {
        return
            [&heard, who] { heard += fmt::format("{} in {}, ", who, engine::enumName(SceneHelper::CurrentScene())); };
    };

    // A second request for the same scene joins the first, and both callbacks run. A request for
    // another scene, as further down, replaces the one still pending and drops its callback. A
    // callback may itself ask for the next scene.
    SceneHelper::LoadSceneAsync(Game, hear("first"));
    SceneHelper::LoadScene(Game, hear("second"));
    _app.step();
    EXPECT_EQ(std::exchange(heard, ""), "first in Game, second in Game, ");
    EXPECT_EQ(SceneHelper::PreviousScene(), Gdpr);

    SceneHelper::LoadSceneAsync(Bootstrap, hear("dropped"));
    SceneHelper::LoadScene(Menu, [&] { SceneHelper::LoadSceneAsync(Game, hear("chained")); });
    _app.stepFor(0.1f);
    EXPECT_EQ(heard, "chained in Game, ");
    EXPECT_EQ(SceneHelper::PreviousScene(), Menu);
    EXPECT_FALSE(SceneHelper::IsSceneLoading());
}

TEST_F(ShellTest, ATimerCountsTheWallClockAndNotItsPauses) {
    Timer timer(1);
    int ticks = 0;
    timer.Tick.subscribe([&](float) { ++ticks; });
    timer.Start();
    _app.stepFor(2.5f);
    timer.Pause();
    _app.stepFor(10);
    // Three ticks in 2.5 seconds are one at the start and one each after 1 and 2 seconds. The 10
    // seconds of pause add neither ticks nor time.
    EXPECT_EQ(ticks, 3);
    EXPECT_NEAR(timer.Time(), 2.5f, 0.01f);
    EXPECT_THROW(Timer(0), std::invalid_argument);
}

TEST(ExtensionsTest, IndicesWrapAtBothEndsAndEmptyLettersAreBlank) {
    const std::vector numbers = {0, 1, 2, 3, 4};
    EXPECT_EQ(GetLooped(numbers, 7), 2);
    EXPECT_EQ(GetLooped(numbers, -6), 4);
    EXPECT_EQ(GetLooped(std::vector<int>(), 3), 0);
    // The length is given because the text holds a zero character, at which a plain literal would
    // end. That character counts as blank too.
    EXPECT_TRUE(IsNullOrBlank(std::string_view(" \0\t", 3)));
    EXPECT_FALSE(IsNullOrBlank(u" é"));
}

}  // namespace
}  // namespace quillora::shell
