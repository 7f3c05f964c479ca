// The popups that the live events have in common, with the pictures and texts that ship with them.

#include "WidgetWindows.h"
#include "core/time/VTime.h"
#include "engine/app/Application.h"
#include "engine/base/Registration.h"
#include "modules/events_core/toolkit/CommonEventPopups.h"
#include "modules/events_core/ui/components/CommonAvatarBadge.h"
#include "modules/events_core/ui/components/CommonUiTimer.h"
#include "modules/events_core/ui/popups/CommonAvatarPopups.h"
#include "modules/events_core/ui/popups/CommonFinishPopupVc.h"
#include "modules/events_core/ui/popups/CommonPagedPopups.h"
#include "modules/events_core/ui/popups/CommonPromoPopups.h"

namespace gallery {

using namespace quillora::events;

// Opens one of the popups shared by the live events, chosen by the _popup string. Open first gives
// the catalog to the processor and then passes to a builder. Most builders get settings from
// _popups by text key, add templates loaded by asset name, and open the popup with them. The
// avatar popups have no settings: their controller is fetched and prepared, then opened.
// AvatarBadgeExample stands apart and plays the motions of a single badge.
class EventPopupScene : public WidgetWindowScene {
protected:
    void Open() override {
        _processor.Initialize(*_catalog);
        if (_popup == "tutorial") return OpenTutorial();
        if (_popup.starts_with("reward")) return OpenReward();
        // Has to be tested before the prefix below, which would match this name too and open the
        // plain promo. The avatar names begin differently and pass both.
        if (_popup == "promo_gradient") return OpenPromoWithGradient();
        if (_popup.starts_with("promo")) return OpenPromo();
        if (_popup == "avatar_promo") return OpenAvatar<CommonAvatarPromotionPopupVc>();
        if (_popup == "avatar_reward") return OpenAvatar<CommonAvatarRewardPopupVc>();
        // Every name not matched above ends here, "win" among them.
        OpenFinish();
    }

private:
    template <class T>
    static engine::TemplateOf<T> Load(std::string_view name) {
        // Takes the address of the template that the assets hold, so no second template is made
        // here.
        return engine::TemplateOf<T>(&engine::app().assets().get<engine::Template>(name));
    }

    void OpenTutorial() {
        auto settings = _popups.Tutorial("events_tutorial_title", "common_continue", "common_ok");
        for (const char* page : {"gallery/events/page_play", "gallery/events/page_gifts"})
            settings.PagesPrefabs.push_back(Load<CommonTutorialSliderPage>(page));
        _manager->Open<CommonTutorialPopupVc>(settings, true);
    }
    void OpenReward() {
        auto settings = _popups.Reward("events_reward_title", "common_continue", "common_ok");
        // Only the exact name adds the counted page, giving two pages with "+12" and 1. Any other
        // name that begins with "reward" shows the award page alone. Pages and their objects are
        // matched by position, so both lists must grow together.
        if (_popup == "reward") {
            settings.PagesPrefabs = {Load<CommonRewardSliderPage>("events/popups/page_counted")};
            settings.SpecificPagesObjects = {std::string("+12")};
        }
        settings.PagesPrefabs.push_back(Load<CommonRewardSliderPage>("events/popups/page_award"));
        // The type is spelled out because the list takes values of different types: a bare 1 would
        // arrive as an int.
        settings.SpecificPagesObjects.emplace_back(std::uint32_t(1));
        _manager->Open<CommonRewardPopupVc>(settings, true);
    }
    void OpenFinish() {
        // Only the winning popup goes without a timer text; the others name one as a fourth key.
        auto settings = _popup == "win"
                            ? _popups.Finish("events_win_title", "events_win_text", "common_ok")
                            : _popups.Finish("events_over_title", "events_over_text", "common_ok", "events_over_timer");
        // The name of the popup is part of the asset's name: "win" loads content_win. A new value
        // of _popup therefore needs a content template to match.
        settings.PopupContentPrefab = Load<CommonFinishPopupContent>("events/popups/content_" + _popup);
        _manager->Open<CommonFinishPopupVc>(settings, true);
    }
    void OpenPromo() {
        auto settings =
            _popups.Promo("events_promo_title", "events_promo_text", "events_promo_play", _finish, _timerKeys);
        settings.PopupContentPrefab = Load<CommonPromoPopupContent>("events/popups/content_gift");
        _manager->Open<CommonPromoPopupVc>(settings, true);
    }
    void OpenPromoWithGradient() {
        auto settings = _popups.PromoWithGradient("events_promo_title", "events_promo_text", "events_promo_play");
        // The same asset as in the plain promo, but loaded as the content type that this popup
        // expects.
        settings.PopupContentPrefab = Load<CommonPromoPopupWithGradientContent>("events/popups/content_gift");
        settings.GradientColorTop = {0.11f, 0.16f, 0.42f};
        settings.GradientColorBottom = {0.18f, 0.37f, 0.7f};
        settings.ButtonShadowColor = {0.05f, 0.1f, 0.3f, 0.5f};
        _manager->Open<CommonPromoPopupWithGradientVc>(settings, true);
    }
    template <class Popup>
    void OpenAvatar() {
        // The controller is fetched before the popup is opened, so that its event, timers and
        // buttons are ready by the time it shows.
        engine::Object& popup = _manager->GetController<Popup>()->object();
        BindToEvent(popup, 0, 0);
        for (auto* timer : popup.allInChildren<CommonUiTimer>()) {
            // Each timer is given its keys before it starts. All of them run to the same _finish.
            timer->Initialize(0, 0, _timerKeys);
            timer->StartTimer({.Finish = _finish, .ZerosOnFinish = true});
        }
        // Every button below the popup goes back, whichever one is pressed.
        for (auto* button : popup.allInChildren<engine::Button>())
            button->onClick.subscribe(this, [this] { _manager->Back(); });
        _manager->Open<Popup>(true);
    }

    engine::Ref<EventCoreSettingsSceneScriptable> _catalog;
    std::string _popup = "win";

    EventsUiSceneSettingsProcessor _processor;
    // Fixed when the scene is created, 53.5 hours ahead, so timers begin near 2 days, 5 hours and
    // 30 minutes.
    const quillora::core::DateTime _finish = quillora::core::VTime::Now().AddHours(53.5);
    const TimerKeys _timerKeys{"um_timer_d", "um_timer_h", "um_timer_m", "um_timer_s"};
    const CommonEventPopups _popups{.Meta = {"gallery", 1, "gallery", "1"}, .Sorting = std::pair(false, 0)};

    REFLECT(EventPopupScene, (WidgetWindowScene), _catalog, _popup)
};
const engine::Registered<EventPopupScene> eventPopupScene;

// Shows the badge, starts its promo motion, and answers a click with the click motion; nothing is
// called when that ends.
class AvatarBadgeExample : public engine::Component {
protected:
    void onStarted() override {
        auto* badge = get<CommonAvatarBadge>();
        badge->Show(0.6f);
        badge->DoPromoAnimation(1);
        badge->Subscribe([badge] { badge->DoAnimateClick(nullptr); });
    }

    REFLECT(AvatarBadgeExample, (engine::Component))
};
const engine::Registered<AvatarBadgeExample> avatarBadgeExample;

}  // namespace gallery
