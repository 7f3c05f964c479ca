// The daily challenge's result screens and tutorial, and the paged popup that the modules share.

#include "WidgetWindows.h"
#include "core/time/VTime.h"
#include "engine/app/Application.h"
#include "engine/assets/Assets.h"
#include "engine/base/Registration.h"
#include "modules/daily_challenge/results/DailyChallengeLoseScreen.h"
#include "modules/daily_challenge/results/DailyChallengeWinScreen.h"
#include "modules/daily_challenge/tutorial/DailyChallengeTutorialPopupVc.h"
#include "ui/widgets/standard/NimboBaseWidgetController.h"
#include "ui/widgets/standard/NimboPromoWidgetContent.h"

namespace gallery {

using namespace quillora;
using namespace quillora::daily;
using namespace quillora::widgets;

// Each scene overrides Open to bring up one window through the inherited _manager. The result
// scene builds one set of settings from its progress and chooses the winning or losing screen by
// it. The tutorial scene passes on its pages and a start index. PagedPopupExample is itself a
// popup, which PagedPopupScene opens by type; it measures its pages and title to find its own
// size. Where a handler is given for leaving a window, it simply goes back.
class DailyResultScene : public WidgetWindowScene {
protected:
    void Open() override {
        DailyChallengeLoseScreenSettings settings;
        // Three of the flags follow the result and one is on either way: a progress of 0.4 gives
        // false, false, true, false, and a progress of 1 gives true for all four.
        settings.Ui = {_progress, IsWon(), IsWon(), true, IsWon()};
        settings.Month = core::DateTime(2026, 9, 24);
        settings.OpenDailyChallengeCalendar = [this](const auto&) { _manager->Back(); };
        settings.OnRestart = [this] { _manager->Back(); };
        // Makes one widget for each icon. They share the template and texts and differ in the
        // picture; with no icons the list stays empty.
        for (const auto& icon : _widgetIcons) settings.Widgets.push_back({0, _widget, Promo(icon)});
        if (IsWon())
            _manager->Open<DailyChallengeWinScreen>(settings, false);
        else
            _manager->Open<DailyChallengeLoseScreen>(settings, false);
    }

private:
    // Reaching 1 counts as won, so 0.99 still opens the losing screen.
    bool IsWon() const { return _progress >= 1; }
    std::shared_ptr<NimboBaseWidgetData> Promo(const engine::Ref<engine::Sprite>& icon) const {
        const auto promo = std::make_shared<NimboPromoWidgetContentData>(NimboWidgetId(), 66.f, false);
        promo->Sprite = icon;
        promo->Background = &engine::app().assets().get<engine::Sprite>("gallery/widgets/promo_back");
        promo->Title = Shaped(Translate("rewarded_streak_title"));
        promo->Text = Shaped(Translate("rewarded_streak_text"));
        // The content is wrapped with its template, timer and button. The timer ends 53.5 hours
        // after this call, so it starts at 2 days, 5 hours and 30 minutes whenever the scene is
        // opened. The button has a label but a null action.
        return std::make_shared<NimboBaseWidgetData>(
            NimboWidgetId(), NimboWidgetContentDataPair{_content, promo},
            NimboWidgetTimerData{core::VTime::Now().AddHours(53.5)},
            NimboWidgetButtonData(Shaped(Translate("common_continue")), nullptr), NimboWidgetAnalyticsData());
    }

    float _progress = 1;
    std::vector<engine::Ref<engine::Sprite>> _widgetIcons;
    engine::TemplateOf<AbstractWidgetController> _widget;
    engine::TemplateOf<NimboAbstractWidgetContent> _content;

    REFLECT(DailyResultScene, (WidgetWindowScene), _progress, _widgetIcons, _widget, _content)
};

class DailyTutorialScene : public WidgetWindowScene {
protected:
    void Open() override { _manager->Open<DailyChallengeTutorialPopupVc>({_pages, _startIndex}, true); }

private:
    engine::Ref<DailyChallengeTutorialPages> _pages;
    int _startIndex = 0;

    REFLECT(DailyTutorialScene, (WidgetWindowScene), _pages, _startIndex)
};

/// The least that makes a paged popup.
class PagedPopupExample : public modules::PopupVcBase {
public:
    std::string ScreenId() const override { return "pages"; }

protected:
    void OnInit() override {
        // Made in OnInit, apart from the pager's own subscriptions, which come and go with
        // OnSubscribe and OnUnsubscribe.
        _pager->DonePressed.subscribe(this, [this] { Manager().Back(); });
    }
    void ShowLogic(std::function<void()> onComplete) override {
        // The base takes over onComplete here; it has been moved from and must not be used below.
        PopupVcBase::ShowLogic(std::move(onComplete));
        // Serves both the pages and the button labels. Pages need the Arabic flag along with the
        // shaped text, whereas the buttons take just the text.
        const auto translate = [](const std::string& key) {
            return modules::PageText{Shaped(Translate(key)), IsArabic()};
        };
        // The order matters: the width comes from the parent, the pager lays out its pages for
        // that width and returns their height, and only then can the popup's height be set from
        // the title and the pages.
        _scaler->ConfigureWidth(rect().parent());
        _pager->SetButtonTexts(translate("common_continue").Text, translate("common_done").Text);
        const float height = _pager->Show({_pages, translate}, _scaler->Width(), 1);
        _scaler->ConfigureHeight(modules::ShowTranslated(*_title, "restart_popup_title").y, height);
    }
    void OnSubscribe() override { _pager->Subscribe(); }
    void OnUnsubscribe() override { _pager->Unsubscribe(); }

private:
    engine::Ref<engine::Label> _title;
    engine::Ref<modules::Pager> _pager;
    engine::Ref<modules::TutorialPopupScaler> _scaler;
    std::vector<engine::TemplateOf<modules::SliderPage>> _pages;

    REFLECT(PagedPopupExample, (modules::PopupVcBase), _title, _pager, _scaler, _pages)
};

class PagedPopupScene : public WidgetWindowScene {
    void Open() override { _manager->Open<PagedPopupExample>(true); }
    REFLECT(PagedPopupScene, (WidgetWindowScene))
};

const engine::Registered<DailyResultScene> dailyResultScene;
const engine::Registered<DailyTutorialScene> dailyTutorialScene;
const engine::Registered<PagedPopupExample> pagedPopupExample;
const engine::Registered<PagedPopupScene> pagedPopupScene;

}  // namespace gallery
