// Widgets as modules would fill them, and the small graphic pieces.

#include "WidgetWindows.h"
#include "core/time/VTime.h"
#include "engine/app/Application.h"
#include "engine/assets/Assets.h"
#include "engine/base/Registration.h"
#include "engine/platform/Device.h"
#include "ui/framework/themes/ThemeManager.h"
#include "ui/widgets/color_space/ColorSpace.h"
#include "ui/widgets/common/Texts.h"
#include "ui/widgets/effects/ParticleSystemScaleSetter.h"
#include "ui/widgets/profile/MeWindowController.h"
#include "ui/widgets/rewarded/RewardedManager.h"
#include "ui/widgets/standard/NimboBaseWidgetController.h"
#include "ui/widgets/standard/NimboPromoWidgetContent.h"
#include "ui/widgets/wallets/NimboWalletsWidgetController.h"

namespace gallery {

using namespace quillora;
using namespace quillora::widgets;

namespace {

// Gives the named template the component type that the caller expects. Nothing here checks that
// the template has such a component.
template <class T>
engine::TemplateOf<T> templateOf(const std::string& name) {
    return engine::TemplateOf<T>(&engine::app().assets().get<engine::Template>(name));
}

engine::Ref<engine::Sprite> picture(const std::string& name) {
    return &engine::app().assets().get<engine::Sprite>(name);
}

// Translation comes first, since shaping works on the letters that will be drawn. The result is a
// plain string: a later change of language doesn't reach it.
std::string text(std::string_view key) {
    return Shaped(Translate(key));
}

}  // namespace

// Shows three promo widgets at once: one with a long timer, one whose timer runs out while you
// watch, and one with neither timer nor button.
class StandardWidgetsScene : public engine::Component {
protected:
    void onStarted() override {
        // Read once, so that both timers count from the same moment.
        const core::DateTime now = core::VTime::Now();
        const NimboWidgetButtonData button(text("common_continue"), nullptr);
        // 53.5 hours are 2 days, 5 hours and 30 minutes, so this timer starts with whole days
        // left.
        Add("plane", "rewarded_streak_title", "rewarded_streak_text", NimboWidgetTimerData{now.AddHours(53.5)}, button);
        Add("coin", "rewarded_hint_title", "rewarded_watch_button", NimboWidgetTimerData{now.AddSeconds(20)}, button);
        Add("gem", "rate_us_title", "rate_us_description", std::nullopt, std::nullopt);
    }

private:
    // Fills the content first, then hands it to the widget together with the template that draws
    // it. An empty timer or button is passed on as it is.
    void Add(const std::string& icon, const char* titleKey, const char* textKey,
             std::optional<NimboWidgetTimerData> timer, std::optional<NimboWidgetButtonData> button) {
        const auto promo = std::make_shared<NimboPromoWidgetContentData>(NimboWidgetId(), 66.f, false);
        promo->Sprite = picture("gallery/widgets/" + icon);
        promo->Background = picture("gallery/widgets/promo_back");
        promo->Title = text(titleKey);
        promo->Text = text(textKey);
        auto& widget = templateOf<AbstractWidgetController>("widgets/standard/widget").instantiate(&object());
        widget.Initialize(std::make_shared<NimboBaseWidgetData>(
            NimboWidgetId(),
            NimboWidgetContentDataPair{templateOf<NimboAbstractWidgetContent>("widgets/standard/promo"), promo}, timer,
            button, NimboWidgetAnalyticsData()));
        // The widget has its data by now; it is subscribed and shown only after Initialize.
        widget.Subscribe();
        widget.Show();
    }

    REFLECT(StandardWidgetsScene, (engine::Component))
};

class WalletsScene : public WidgetWindowScene {
protected:
    void Open() override {
        // Open can run many times. The old host goes with the widget inside it, so there is one
        // widget at a time.
        if (_host) _host->destroy();
        _host = &engine::app().assets().get<engine::Template>("gallery/widgets/host").instantiate(&object());
        _host->setAsFirstSibling();
        // On the first run the top window is the back one, which the base has just opened. Only
        // its view is switched off; the manager still counts it as open.
        _manager->GetTop()->GetView()->setActive(false);
        // Done once: later calls find the manager in the context and keep its free status.
        if (_doubles && !RewardedManagerContext::GetInstance<RewardedManager>()) MakeDoublingFree();

        auto data = std::make_shared<NimboWalletsWidgetData>(
            NimboWidgetId(), Wallets(), NimboWalletWidgetRewardedData{&_rewarded, Reward}, nullptr,
            NimboWidgetAnalyticsData(), [this] { return _manager.get(); }, nullptr, rect().width(), false, 0);
        data->EnableForceAnimationKillLogic = true;
        // The widget is made inside the host, which is how the next Open gets rid of it.
        auto& widget = templateOf<AbstractWidgetController>("widgets/wallets/widget").instantiate(_host.get());
        widget.Initialize(data);
        widget.Show();
        widget.LaunchAnimation(nullptr);
    }

private:
    // The widget's data and MakeDoublingFree must use the same key, or the status would be set for
    // a reward that the widget doesn't ask for.
    static constexpr char Reward[] = "game_swap";

    // The services passed to Init are left empty, so there is no source of advertisements. Marking
    // the reward as free lets it be had without one.
    void MakeDoublingFree() {
        engine::app().device().setReachability(engine::Reachability::LocalNetwork);
        _rewarded.Init({}, &engine::app().assets().get<RewardedManagerSettings>("widgets/rewarded/settings"));
        _rewarded.SetFreeStatus(Reward, true);
    }

    std::vector<NimboWalletDataPair> Wallets() const {
        // Icon, start and amount. The first three gain a digit when the amount is added: 985 + 240
        // = 1225, 8 + 3 = 11, 96 + 12 = 108. The fourth starts from nothing.
        static constexpr std::tuple<const char*, int, int> Examples[] = {
            {"coin", 985, 240}, {"plane", 8, 3}, {"gem", 96, 12}, {"coin", 0, 5}};
        // Takes the first _count examples, so _count may be at most 4. With _doubles set, only
        // amounts above 10 can be doubled: 240 and 12 can, 3 and 5 can't.
        std::vector<NimboWalletDataPair> wallets;
        for (const auto& [icon, start, amount] : std::span(Examples).first(_count))
            wallets.push_back({templateOf<NimboWalletChipsBehaviour>("widgets/wallets/chip"),
                               templateOf<NimboRewardBadgeBehaviour>("widgets/wallets/badge"),
                               std::make_shared<NimboWalletData>(
                                   NimboWalletData{.Icon = picture(std::string("gallery/widgets/") + icon),
                                                   .StartAmount = start,
                                                   .Amount = amount,
                                                   .RewardedEnable = _doubles && amount > 10})});
        return wallets;
    }

    std::size_t _count = 3;
    bool _doubles = false;
    engine::Ref<engine::Object> _host;
    RewardedManager _rewarded;

    REFLECT(WalletsScene, (WidgetWindowScene), _count, _doubles)
};

// The content that opens from every button row of the profile. It has nothing to load or listen
// to, so showing and hiding just switch its object on and off.
class PanelExample : public ui::AbstractWindowContent {
public:
    void OnInit(const std::any&) override {}
    void OnSubscribe() override {}
    void OnUnsubscribe() override {}
    void ShowLogic() override { object().setActive(true); }
    void HideLogic() override { object().setActive(false); }
    void OnUnload() override {}
    void OnOrientationChanged() override {}

    REFLECT(PanelExample, (ui::AbstractWindowContent))
};

// Plays the part of the app around the profile window: it supplies the rows, and raises an event
// when the window should look at them again.
class ProfileScene : public WidgetWindowScene, public IMeWindowAppStateSender {
public:
    engine::Event<>& RequestUpdate() override { return _requestUpdate; }
    void OnTabBarClick(ui::TabBarButtonType) override {}
    void OnClickSound() override {}
    void OnBack() override {}

    MeWindowElementsSettings GetElementsSettings(MeWindowController&) override {
        Item& streak = AddButton("big_row", "rewarded_streak_title", "gallery/widgets/plane", {}, 0);
        streak.LocalizationKeySubtitile = "rewarded_streak_text";
        // Must directly follow the streak row, since it takes whatever is last in the list. Moved
        // further down, it would pick another row.
        _items.DefaultElement = _items.ElementsList.back();
        Add("space", 0).Height = 16;
        AddButton("row", "settings_title", "kit/icons/settings", {86, 107, 125}, 1);
        Add("space", 0).Height = 16;
        AddButton("row", "settings_how_to_play", "kit/icons/book", {60, 157, 155}, 2);
        Add("line", 2).Height = 1;
        AddButton("row", "settings_about", "kit/icons/info", {43, 108, 176}, 2);
        Add("line", 2).Height = 1;
        // The window gets a function and not a value, so it can ask again after each update and
        // see the current _hasHelp.
        AddButton("row", "settings_help", "kit/icons/help", {232, 121, 90}, 2).GetControlAvailabilityFunc =
            [this](auto&) { return _hasHelp; };
        return _items;
    }

protected:
    void Open() override {
        using enum ui::TabBarButtonType;
        _manager->Open<MeWindowController>({.AppStateSender = this,
                                            .TabBarPrefab = templateOf<ui::TabBarController>("controls/tab_bar"),
                                            .TabBarButtons = {Main, DailyChallenge, Me}},
                                           false);
        start(ChangeHelp());
    }

private:
    using Item = MeWindowElementSettingsBase;

    // The item lives behind a shared pointer, so the returned reference stays valid while the list
    // grows. Callers use it to fill in the rest.
    Item& Add(const std::string& row, int group) {
        Item& item = *_items.ElementsList.emplace_back(std::make_shared<Item>());
        item.ControlPrefab = templateOf<MeWindowControl>("widgets/profile/" + row);
        item.GroupId = group;
        // Counted after the item was added, and over the whole list rather than per group. In a
        // fresh list the streak row gets 1, the space 2 and the settings row 3.
        item.GroupOrder = static_cast<int>(_items.ElementsList.size());
        return item;
    }

    Item& AddButton(const std::string& row, const char* titleKey, const char* icon, engine::Color32 color, int group) {
        Item& item = Add(row, group);
        // One key serves both the row and the heading of the content it opens.
        item.LocalizationKeyTitle = item.LocalizationKeyContentTitle = titleKey;
        item.Sprite = picture(icon);
        item.SpriteBackColor = color;
        // The template is looked up when the window asks for it, not while the rows are built.
        item.GetContentPrefabFunc = [](auto&) {
            return templateOf<ui::AbstractWindowContent>("gallery/widgets/panel");
        };
        return item;
    }

    engine::Routine ChangeHelp() {
        while (true) {
            co_await engine::seconds(2);
            // Flip first, then raise: listeners read _hasHelp during the event. Help is there at
            // the start, gone after 2 seconds and back after 4.
            _hasHelp = !_hasHelp;
            _requestUpdate.raise();
        }
    }

    MeWindowElementsSettings _items;
    bool _hasHelp = true;
    engine::Event<> _requestUpdate;

    REFLECT(ProfileScene, (WidgetWindowScene))
};

/// Takes the next theme every two seconds, and leaves the one that it found.
class ThemeTour : public engine::Component {
protected:
    void onStarted() override { start(Tour()); }
    void onDestroyed() override { ui::ThemeManager::SetThemeStatic(_first); }

private:
    engine::Routine Tour() {
        // Starts with the theme after the one found and wraps around. With three themes and _first
        // at 2, the tour goes 0, 1, 2 and round again.
        for (int theme = _first + 1;; ++theme) {
            co_await engine::seconds(2);
            ui::ThemeManager::SetThemeStatic(theme % ui::ThemeManager::ThemeCount());
        }
    }

    // Read at construction, before the tour changes anything, so onDestroyed can put it back.
    const int _first = ui::ThemeManager::ThemeStatic();

    REFLECT(ThemeTour, (engine::Component))
};

class ConfettiScene : public engine::Component {
protected:
    void onStarted() override {
        // The scale is set before the particles start.
        get<ParticleSystemScaleSetter>()->Setup(10);
        get<ParticleSystemScaleSetter>()->PlayParticles(true);
    }

    REFLECT(ConfettiScene, (engine::Component))
};

/// Four of the game's colours in the cube of all.
class ColorSpaceScene : public engine::Component {
protected:
    void onStarted() override {
        using engine::Color32;
        // A tetrahedron has four corners, so there are four colours, one for each.
        const engine::Color colors[] = {Color32(43, 108, 176), Color32(227, 169, 43), Color32(197, 58, 58),
                                        Color32(255, 241, 207)};
        // The cube, the tetrahedron and the points all get the same 10, so that they share one
        // scale and the points fall on the corners.
        DrawUtils::CreateColorCube(10, 0.2f)->setParent(&object(), false);
        Tetrahedron::CreateTetrahedron(colors, 10, 0.12f)->object().setParent(&object(), false);
        for (const engine::Color color : colors) DrawUtils::CreatePoint(color, 0.8f, &object(), 10);
    }

    REFLECT(ColorSpaceScene, (engine::Component))
};

// The base WidgetWindowScene has its registration in WidgetWindows.cpp, so it isn't repeated here.
const engine::Registered<StandardWidgetsScene> standardWidgetsScene;
const engine::Registered<WalletsScene> walletsScene;
const engine::Registered<PanelExample> panelExample;
const engine::Registered<ProfileScene> profileScene;
const engine::Registered<ThemeTour> themeTour;
const engine::Registered<ConfettiScene> confettiScene;
const engine::Registered<ColorSpaceScene> colorSpaceScene;

}  // namespace gallery
