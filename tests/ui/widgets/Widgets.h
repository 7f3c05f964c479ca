/*
 * Gives the widget tests a running app with a host window, scripted ads and config, and a rewarded
 * manager whose popups open in the same window stack. The assets are written before the app is
 * made, as its settings depend on them; then the constructor sets up the device, texts, themes,
 * windows and rewards in that order. Tests steer it through `ads`, `config` and `setOnline`, and
 * look at the result through labels and the journal.
 */
#pragma once

#include "core/data/PlayerPrefsDataProvider.h"
#include "engine/base/Log.h"
#include "engine/platform/Device.h"
#include "localization/Languages.h"
#include "platform/ads/AdsManager.h"
#include "platform/config/NimboConfig.h"
#include "platform/standin/Journal.h"
#include "ui/framework/Windows.h"
#include "ui/framework/themes/ThemeManager.h"
#include "ui/framework/windows/BackButtonListener.h"
#include "ui/widgets/rewarded/RewardedPopupVc.h"

namespace quillora::widgets {

using platform::standin::Journal;

struct ScriptedConfig : platform::NimboConfig {
    // A missing key leaves the reader uncalled and answers false. Values are looked up at each
    // read, so a test can change them midway.
    bool Read(const std::string& key, const Reader& reader) const override {
        if (values.contains(key)) reader(values.at(key));
        return values.contains(key);
    }
    std::map<std::string, engine::Value> values;
};

struct ScriptedAds : platform::AdsManager {
    bool IsRewardedReady(const std::string&) override { return isReady; }
    // Tells whether the ad could start but raises no events; the test does that with `Play`.
    bool ShowRewardedVideo(const std::string&) override { return isReady; }
    // Raises the events in the order of a real ad, leaving out `completed` when it is skipped. It
    // asks neither whether an ad is ready nor whether one was requested, so tests can also use it
    // for events that nobody waits for.
    void Play(bool toItsEnd) {
        RewardedStateChanged().raise(platform::AdState::shown);
        if (toItsEnd) RewardedStateChanged().raise(platform::AdState::completed);
        RewardedStateChanged().raise(platform::AdState::closed);
    }
    bool isReady = true;
};

/// A host window with the game's texts and themes, over which the widgets' windows open. Errors in the log fail.
class WidgetsTest : protected ui::WrittenAssets, public LanguagesTest {
protected:
    using Files = std::map<std::string, std::string>;  ///< further assets, by name
    explicit WidgetsTest(const char* device = "phone", const Files& files = {}) : LanguagesTest(Settings(files)) {
        // Device and network are set before Start, so the game begins under the conditions of the
        // test.
        engine::app().device().use(engine::DeviceProfile::named(device));
        setOnline(true);
        screen.add<engine::CanvasScaler>();
        Start();
        StartFonts();
        themes.Init(&store, asset<ui::ThemesCatalog>("themes/themes"));
        screen.add<ui::DefaultBackButtonListener>();
        // Made here and not with the other members, because it has to come after Start and before
        // the windows that receive its address.
        listener.emplace();
        windows.Initialize(
            {asset<ui::UiSceneSettingsBase>("catalog"), asset<ui::UiSceneSettingsBase>("widgets/windows")}, &*listener);
        host = windows.Open<ui::SingleWindow>();
        rewarded.Init({&ads, &config, std::make_shared<Adapter>(windows)}, asset<RewardedManagerSettings>("rewards"));
        // Subscribed last, so what is logged during the set-up above isn't counted.
        // `expectsErrors` is read at each entry and can be set in the middle of a test.
        _log = engine::Log::onEntry().subscribe([this](const engine::LogEntry& entry) {
            const bool isError = entry.type == engine::LogType::Error || entry.type == engine::LogType::Exception;
            if (isError && !expectsErrors) ADD_FAILURE() << entry.message << "\n" << entry.stackTrace;
        });
    }
    // Stops listening before the members are destroyed, so their end can't fail a test.
    ~WidgetsTest() override { _log.end(); }

    template <class T>
    static engine::TemplateOf<T> templateOf(std::string_view name) {
        return engine::TemplateOf<T>(asset<engine::Template>(name));
    }
    static void setOnline(bool online) {
        engine::app().device().setReachability(online ? engine::Reachability::LocalNetwork
                                                      : engine::Reachability::None);
    }
    /// None when no label that is switched on says so.
    engine::Label* label(const std::string& text) {
        // Looks through the whole screen for exactly this text and answers the first match. A
        // label covered by another window is found as well.
        for (engine::Label* label : screen.allInChildren<engine::Label>())
            if (label->isActiveAndEnabled() && label->text() == text) return label;
        return nullptr;
    }
    void tapText(const std::string& text) {
        // A failed ASSERT leaves this method only; the test that called it goes on.
        ASSERT_TRUE(label(text)) << text;
        tap(label(text));
    }
    // Both are needed: a host that is on top but not subscribed again doesn't count.
    bool isHostOnTop() { return windows.GetTop() == host && host->IsSubscribed(); }

    data_management::PlayerPrefsDataProvider store{std::make_shared<json::CorvaneJsonProvider>()};
    ui::ThemeManager themes;
    std::optional<LocalizationListener> listener;
    // Owned by `screen`; the fixture keeps a reference.
    ui::WindowsManager& windows = screen.add<ui::WindowsManager>();
    ui::SingleWindow* host = nullptr;
    ScriptedAds ads;
    ScriptedConfig config;
    // Holds the addresses of `ads` and `config`, so it is declared after them and destroyed before
    // them.
    RewardedManager rewarded;
    bool expectsErrors = false;

private:
    // Lets the manager open and close its popup in the fixture's window stack.
    struct Adapter : IRewardedUiAdapter {
        explicit Adapter(ui::IWindowsManager& manager) : windows(manager) {}
        void OpenPopup(const RewardedPopupVcSettings& settings) override {
            windows.Open<RewardedPopupVc>(settings, true);
        }
        void PopupClose() override { windows.Close<RewardedPopupVc>(); }
        void PopupBack() override {}
        ui::IWindowsManager& windows;
    };

    // Called for the argument of the LanguagesTest base, when WrittenAssets already exists but the
    // members of this class don't. It must not use them.
    engine::ApplicationSettings Settings(const Files& files) const {
        // Static, so the registration is made once however many tests run.
        static const engine::Registered<ui::SingleWindow> hostWindow;
        for (const auto& [name, text] : files) Write(name, text);
        Write("host", R"({ "name": "Host", "rect": { "stretch": "all" }, "Raycaster": {}, "SingleWindow": {},
            "VerticalLayoutGroup": { "padding": [16, 16, 300, 0], "childForceExpandWidth": true } })");
        Write("catalog", R"({ "type": "UiSceneSettings", "phone": { "ViewControllers": ["host"] } })");
        Write("panel", R"({ "name": "Panel", "TestPanel": {} })");
        // FreeAfter is the number of failed attempts after which the reward is given without an
        // ad; "strict" has none and gives nothing that way. ShowPopup opens the popup even when an
        // ad is ready. "broken" names templates that don't exist. The tests rely on these numbers,
        // down to the button text "Price: 5 for 3".
        Write("rewards", R"({ "type": "RewardedManagerSettings", "rewardedItems": [
            { "Key": "direct", "FreeAfter": 2, "CountRewards": 2 },
            { "Key": "lenient", "FreeAfter": 1, "CountRewards": 2 },
            { "Key": "strict" },
            { "Key": "broken", "ShowPopup": true, "IsCustomContent": true, "CustomContent": "nowhere", "SpecialButton": "nowhere",
              "ButtonCancelKey": "noads_cancel_button" },
            { "Key": "offer", "ShowPopup": true, "FreeAfter": 1, "CountRewards": 2,
              "ButtonOkKey": "rewarded_watch_button", "ButtonCancelKey": "noads_cancel_button",
              "SpecialButton": "widgets/rewarded/special_button_sample", "SpecialPrice": 5, "SpecialCountReward": 3 } ] })");
        return WrittenAssets::Settings();
    }

    engine::Subscription _log;
};

}  // namespace quillora::widgets
