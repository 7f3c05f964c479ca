/*
 * Shows the main menu and turns its clicks into the actions the controller supplies. Buttons are
 * wired once at creation, but each click reads the current `_actions`, which `Subscribe` fills and
 * `OnUnsubscribe` empties. On each showing, `ShowLogic` sets the tab bar, the choice of buttons
 * and the banners; the first time it also rebuilds the layout and measures a frame later whether
 * the menu must scroll. `PlayShow` and `PlayHide` wrap that logic in fades of the main canvas
 * group.
 */
#include "screens/menus/MainMenuWindowView.h"

#include "engine/app/Application.h"
#include "engine/motion/Tween.h"
#include "game/analytics/DudurazarAnalytics.h"
#include "game_data/saves/SaveDataManager.h"
#include "screens/menus/TabBarManager.h"
#include "shell/Constants.h"
#include "ui/kit/NumberedLevelsVisual.h"
#include "ui/kit/Services.h"
#include "ui/kit/layout/Rectangles.h"
#include "ui/kit/motion/CoroutineUtils.h"

namespace quillora::menus {

using kit::FindService;
using kit::CoroutineUtils::DoAfterFrames;

namespace {

constexpr float FadeDuration = 0.2f, ButtonsRestDuration = 1;
constexpr int MaxLevelsForPlayWithFriendsButton = 10;

// Once it has been offered, it stays.
bool OffersPlayWithFriend() {
    const auto friends = FindService<IMultiplayerMenu>();
    if (!friends || !friends->IsFeatureAvailable()) return false;
    if (friends->IsMainMenuButtonDisplayed()) return true;
    // The matches are counted only until the button has been offered; from then on the saved flag
    // answers above.
    const int matches = kit::NumberedLevelsVisual::GetTotalMatchCount(FindService<game::UserProfileManager>()->Locale(),
                                                                      *FindService<game::SaveDataManager>());
    // Nine matches are not enough and ten are. At ten the flag is saved as true, so a later, lower
    // count would not take the button away.
    const bool isDue = matches >= MaxLevelsForPlayWithFriendsButton;
    friends->SetMainMenuButtonDisplayed(isDue);
    return isDue;
}

}  // namespace

bool MainMenuWindowView::HasSavedGame() {
    return FindService<game::SaveDataManager>()->GamesInProgress.Default.Data().HasSavedData();
}

void MainMenuWindowView::onCreated() {
    Wire(*_settingsButton, &Actions::OnSettings, "settings");
    Wire(*_newMatchBlueButton, &Actions::OnStart, "new_game");
    Wire(*_newMatchWhiteButton, &Actions::OnStart);
    Wire(*_continueMatchButton, &Actions::OnContinue, "continue_game");
    // No report is passed here because the controller's handler sends its own.
    Wire(*_playWithFriendButton, &Actions::OnPlayWithFriend);
}

// Takes a pointer to the member rather than the action itself, as the actions do not exist yet at
// creation and change with each subscription. With empty actions a click runs nothing, though it
// still starts the rest and sends its report.
void MainMenuWindowView::Wire(engine::Button& button, Action Actions::* action, std::string report) {
    button.onClick.subscribe(this, [this, action, report] {
        // All four match buttons rest for a second after a click on any wired button, so a quick
        // second tap cannot start another action while the first is opening something. The
        // settings button itself stays active.
        SetMatchButtonsInteractable(false);
        _buttonsRest.play(engine::sequence()
                              .wait(ButtonsRestDuration)
                              .call([this] { SetMatchButtonsInteractable(true); })
                              .unscaled());
        if (const Action run = _actions.*action) run();  // a copy, as it may unsubscribe the window
        if (!report.empty())
            FindService<game::DudurazarAnalytics>()->SendScreenAction(shell::Constants::ScreenId::MainScreen, report);
    });
}

void MainMenuWindowView::SetMatchButtonsInteractable(bool interactable) {
    for (const auto& button : {_newMatchBlueButton, _continueMatchButton, _newMatchWhiteButton, _playWithFriendButton})
        button->setInteractable(interactable);
}

// Needed before the first showing. The save events are tied to the view and not to `Subscribe`, so
// the buttons also change when progress is cleared while the window is unsubscribed.
void MainMenuWindowView::Setup() {
    game::GamesInProgressManager& games = FindService<game::SaveDataManager>()->GamesInProgress;
    games.Default.OnClearProgress.subscribe(this, &MainMenuWindowView::UpdateVisual);
    games.OnClearAllProgress.subscribe(this, &MainMenuWindowView::UpdateVisual);
    _zendeskBadge->Init();
    if (_bannersManager) _bannersManager->Initialize();
}

void MainMenuWindowView::Subscribe(Actions actions) {
    _actions = std::move(actions);
    _tabBarController->Subscribe(_actions.OnTabBarClick, kit::PlayButtonClick);
    if (_bannersManager) _bannersManager->Subscribe();
}

void MainMenuWindowView::OnUnsubscribe() {
    _actions = {};
    _tabBarController->Unsubscribe();
    if (_bannersManager) _bannersManager->Unsubscribe();
}

engine::RectTransform* MainMenuWindowView::DcPlayButtonRectTransform() const {
    return _bannersManager ? _bannersManager->DcPlayButtonRectTransform() : nullptr;
}

void MainMenuWindowView::UpdateVisual() {
    const bool isSaved = HasSavedGame();
    // Without a save only the blue new-game button is offered. With one, the continue button takes
    // its place and the white button starts a new game.
    _newMatchBlueButton->object().setActive(!isSaved);
    _continueMatchButton->object().setActive(isSaved);
    _newMatchWhiteButton->object().setActive(isSaved);
    _playWithFriendButton->object().setActive(OffersPlayWithFriend());
}

void MainMenuWindowView::ShowTabBar() {
    const auto tabs = FindService<TabBarManager>()->GetTabs();
    // A single tab leads nowhere else, so the bar is hidden and its space is switched off with it;
    // `FitScroll` then counts no height for the bar.
    const bool leadsAnywhere = tabs.size() > 1;
    _tabBarController->SetButtons(tabs, ui::TabBarButtonType::Main);
    leadsAnywhere ? _tabBarController->Show() : _tabBarController->Hide();
    _tabBarSpace->setActive(leadsAnywhere);
}

void MainMenuWindowView::ShowLogic(Action onComplete) {
    // The base gets no callback, so that `onComplete` runs only at the end, when the content is in
    // place.
    AbstractWindowView::ShowLogic(nullptr);
    _mainCanvasGroup->setAlpha(1);
    ShowTabBar();
    UpdateVisual();
    if (_bannersManager) _bannersManager->ShowAll();
    // `std::exchange` clears the flag as it is read, so the rebuild and the measuring happen once
    // in the view's life. The measuring waits a frame after the rebuild.
    if (std::exchange(_isFirstShowing, false)) {
        engine::Layout::rebuildNow(_contentVerticalLayout->object());
        DoAfterFrames(this, 1, [this] { FitScroll(); });
    }
    if (onComplete) onComplete();
}

// The menu scrolls only where its last button would be cut off, or lie beneath the tab bar.
void MainMenuWindowView::FitScroll() {
    const engine::Object& column = _buttonsRectTransform->object();
    // Inactive buttons are passed over, because which ones show depends on the save and the
    // friends offer. With no active child the column itself is measured.
    const engine::Object* last = &column;
    for (std::size_t i = 0; i < column.childCount(); ++i)
        if (column.child(i).active()) last = &column.child(i);
    const float bar = _tabBarSpace->active() ? _tabBarSpace->rect().height() : 0;
    // Compares lower edges in the scroll view's space. If the view ends at -500 and the bar is 120
    // high, the limit is -380: a last button ending at -400 overflows, one ending at -350 does
    // not.
    const bool overflows =
        kit::GetRectIn(last->rect(), _scrollView->rect()).y < _scrollView->rect().rectangle().y + bar;
    _scrollView->setVertical(overflows);
    if (!overflows) return;
    _scrollView->setNormalizedPosition({1, 1});
    _contentSizeFitter->setEnabled(true);
    // The picture stays as small as it can be, so that the buttons are seen at once.
    _contentSizeFitter->setVerticalFit(engine::ContentSizeFitter::Fit::MinSize);
}

void MainMenuWindowView::HideLogic(Action onComplete) {
    _tabBarController->Hide();
    if (_bannersManager) _bannersManager->HideAll();
    // Not in the middle of a change of windows, whose callers hold assets.
    engine::app().post([] { engine::app().assets().freeUnused(); });
    AbstractWindowView::HideLogic(std::move(onComplete));
}

void MainMenuWindowView::PlayShow(Action showLogic, Action onComplete) {
    // `ShowLogic` sets the alpha to 1, so it has to run before the alpha is set to 0 for the fade.
    // An old fade is stopped in between, or it would go on changing the alpha.
    showLogic();
    _fade.stop();
    _mainCanvasGroup->setAlpha(0);
    DoAfterFrames(this, 1, [this, onComplete] {
        // A hide that began during the waiting frame already uses `_fade`. Returning leaves it
        // alone, and `onComplete` of this showing is then not called.
        if (_fade.isActive()) return;  // it is leaving again
        _fade.play(engine::fade(_mainCanvasGroup, 1).over(FadeDuration).onCompleted(onComplete));
    });
}

void MainMenuWindowView::PlayHide(Action hideLogic, Action onComplete) {
    // The content is taken down only once it has faded out, so the player does not see it vanish
    // piece by piece.
    _fade.play(engine::fade(_mainCanvasGroup, 0).over(FadeDuration).onCompleted([hideLogic, onComplete] {
        hideLogic();
        if (onComplete) onComplete();
    }));
}

void MainMenuWindowView::OnOrientationChanged(ui::NimboScreenOrientation orientation) {
    AbstractWindowView::OnOrientationChanged(orientation);
    if (!_bannersManager) return;
    // The banners are told twice for one turn, after one frame and again after three, so their
    // handler has to bear repetition.
    for (const int frames : {1, 3}) DoAfterFrames(this, frames, [this] { _bannersManager->OnOrientationChanged(); });
}

}  // namespace quillora::menus
