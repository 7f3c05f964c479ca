// The rewarded popup and the request for a rating.

#include "WidgetWindows.h"

#include "core/extensions/Delays.h"
#include "engine/app/Application.h"
#include "engine/base/Registration.h"
#include "engine/platform/Device.h"
#include "platform/ads/AdsManager.h"
#include "platform/config/IConfigController.h"
#include "ui/widgets/rate_us/RateUsWindow.h"
#include "ui/widgets/rewarded/RewardedPopupVc.h"

namespace gallery {

using namespace quillora;
using namespace quillora::widgets;

void WidgetWindowScene::onStarted() {
    _manager->Initialize(&_listener);
    // BackWindow is defined inside another source file, so it is found by its registered name. The
    // result is dereferenced at once: the name must match that class.
    _manager->Open(*engine::findType("BackWindow"), false);
    _manager->WindowClosed().subscribe(this, [this](ui::IWindowController& window) {
        // "back" is the id of the window underneath. Closing that one opens nothing; closing any
        // other calls the subclass's Open after the delay.
        if (window.ScreenId() != "back") extensions::InvokeAction(*this, [this] { Open(); }, 1);
    });
    Open();
}

/// Asks for a reward where there never is an advertisement.
class RewardedScene : public WidgetWindowScene {
protected:
    void Open() override {
        engine::app().device().setReachability(_offline ? engine::Reachability::None
                                                        : engine::Reachability::LocalNetwork);
        // Open runs again after each close, but the manager is set up only while the context holds
        // none.
        if (!RewardedManagerContext::GetInstance<RewardedManager>())
            _rewarded.Init({&_ads, &_config, std::make_shared<Adapter>(_manager)}, _settings);
        _rewarded.GetReward(_key, nullptr, false, 0);
    }

private:
    // With both answers false, the rewarded manager finds no advertisement ready and can't show
    // one.
    struct NoAds : platform::AdsManager {
        bool IsRewardedReady(const std::string&) override { return false; }
        bool ShowRewardedVideo(const std::string&) override { return false; }
    };
    // Counts as loaded from the start, yet finds no value for any key.
    struct NoConfig : core::VInitializeBase, platform::IConfigController {
        void OnInitialize() override {}
        engine::Event<>& ConfigUpdated() override { return updated; }
        bool IsConfigLoaded() const override { return true; }
        std::string GetParamDictionaryJson() const override { return {}; }
        bool Read(const std::string&, const Reader&) const override { return false; }

        engine::Event<> updated;
    };
    // Lets the rewarded manager open and close its popup without knowing the windows manager.
    struct Adapter : IRewardedUiAdapter {
        explicit Adapter(engine::Ref<ui::WindowsManager> manager) : windows(std::move(manager)) {}
        void OpenPopup(const RewardedPopupVcSettings& settings) override {
            windows->Open<RewardedPopupVc>(settings, true);
        }
        void PopupClose() override { windows->Back(); }
        void PopupBack() override {}

        engine::Ref<ui::IWindowsManager> windows;
    };

    engine::Ref<RewardedManagerSettings> _settings;
    std::string _key;
    bool _offline = false;
    // The rewarded manager gets the addresses of these two. Declared before it, they are destroyed
    // after it.
    NoAds _ads;
    NoConfig _config;
    RewardedManager _rewarded;

    REFLECT(RewardedScene, (WidgetWindowScene), _settings, _key, _offline)
};

class RateUsScene : public WidgetWindowScene {
protected:
    void Open() override {
        // Either answer only closes the window, which in turn makes the base open it again. The
        // lambda captures just the scene, so its copies may outlive this call.
        const auto close = [this](RateUsAnalytics::Placement) { _manager->Back(); };
        _manager->Open<RateUsWindowController>(
            RateUsWindowSettings{.OnYes = close, .OnNo = close, .LocalizationFacade = &_texts}, true);
    }

private:
    // The window gets this object's address, so it is a member and not a local. It reads both
    // localization instances when the scene is created, so they must be set up by then.
    RateUsLocalizationFacade _texts{{.ProjectLocalization = localization::LocalizationControllerBase::Instance(),
                                     .ProjectFonts = localization::TmpFontsControllerBase::Instance()}};

    REFLECT(RateUsScene, (WidgetWindowScene))
};

const engine::Registered<WidgetWindowScene> widgetWindowScene;
const engine::Registered<RewardedScene> rewardedScene;
const engine::Registered<RateUsScene> rateUsScene;

}  // namespace gallery
