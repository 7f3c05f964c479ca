// How the screen answers the player.

#include "modules/events_postcard/PostcardAnalytics.h"
#include "modules/events_postcard/PostcardController.h"
#include "modules/events_postcard/event/PostcardEvent.h"
#include "modules/events_postcard/ui/SubControllerUi.h"
#include "modules/events_postcard/ui/screen/PostcardEventScreenVc.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::postcard {

using Screen = PostcardEventScreenVc;

// While news is pending only the escape handler is set. It asks IsWaiting at the moment of the key
// press, and RegainControls comes here again for the rest once a wait is over.
void Screen::OnSubscribe() {
    // Without a handler, the back key would close the screen under its news.
    Manager().SetOnEscape([this] {
        if (!IsWaiting()) OnBackClick();
    });
    if (IsWaiting()) return;
    _controls = {_backButton->onClick.subscribe(this, &Screen::OnBackClick),
                 _infoButton->onClick.subscribe(this, &Screen::OnInfoClick),
                 _playButton->OnClick().subscribe(this, &Screen::OnPlayClick),
                 _paginator->OnPaginatorClick.subscribe(this, &Screen::OnPaginatorClick),
                 _viewer->OnMove.subscribe(this, &Screen::OnMove)};
    _viewer->Subscribe();
    _preview.Subscribe([this] { RunSelectedLevel(); });
    // ShowLogic clears _wasVisible and OnUnsubscribe sets it, so this is for input that comes back
    // within one showing, not for the first time the screen appears.
    if (_selectedLevelView && _wasVisible && Progress().IsUnwatchedReward()) _preview.Show(true);
    if (!_avatarBadge) return;
    // RegainControls can lead here without an OnUnsubscribe in between, so the badge's former
    // handler is dropped first.
    _avatarBadge->Unsubscribe();
    _avatarBadge->Subscribe([this] { OnAvatarBadgeClick(); });
}

void Screen::OnUnsubscribe() {
    _wasVisible = true;
    _viewer->Unsubscribe();
    _controls.end();
    _preview.Unsubscribe();
    if (_avatarBadge) _avatarBadge->Unsubscribe();
}

// Goes straight to OnSubscribe, as an earlier call during the wait has left the buttons unwired.
void Screen::RegainControls() {
    if (WantsInput()) OnSubscribe();
}

void Screen::Click() const {
    PostcardController::Instance()->Sounds().SoundClick();
}

void Screen::Report(events::ScreenActionType action) const {
    PostcardAnalytics::OnScreenAction(Ev(), ScreenId(), action);
}

void Screen::OnBackClick() {
    Click();
    Report(events::ScreenActionType::back);
    _settings.IsFromWinScreen ? Ev().Controller().Ui().ReturnToWinScreen() : LeaveForStartScreen();
}

void Screen::OnInfoClick() {
    Click();
    Report(events::ScreenActionType::tutorial);
    Ev().Controller().Ui().OpenTutorialPopup(Ev(), {});
}

void Screen::OnPlayClick() {
    Click();
    const int shown = _viewer->SelectedSlideIndex(), playable = _viewer->PlayableCardIndex();
    // The button leads towards the playable card and starts a level only on it. With card 2
    // playable, slide 0 moves to 1, slide 4 goes back to 2, and slide 2 runs the selected level.
    // In a completed event it just moves one slide on.
    if (_isComplete || shown < playable) return _viewer->SlideTo(shown + 1);
    shown > playable ? _viewer->SlideTo(playable) : RunSelectedLevel();
}

void Screen::RunSelectedLevel() {
    // An event that wasn't active when the screen opened needs the last chance for this. One that
    // was active then may run out meanwhile and still passes.
    if (!_selectedLevelView || (!_wasActive && !Progress().IsLastChance)) return;
    RunLevel(_selectedLevelView->Level(), &_playButton->rect());
}

void Screen::OnPlayRequest(const PostcardLevelProgressData& level,
                           const engine::Ref<engine::RectTransform>& playButton) {
    Click();
    RunLevel(level, playButton);
}

void Screen::RunLevel(const PostcardLevelProgressData& level, const engine::Ref<engine::RectTransform>& playButton) {
    Report(events::ScreenActionType::play);
    Ev().RequestStartLevel(level.GlobalLevelIndex, level.StageIndex, level.LocalLevelIndex, playButton);
}

void Screen::OnPaginatorClick(bool isForward) {
    Click();
    _viewer->SlideTo(_viewer->SelectedSlideIndex() + (isForward ? 1 : -1));
}

void Screen::OnMove(int index, bool animated) {
    _paginator->Select(index);
    Progress().IsComplete() ? _playButton->SetWon() : _playButton->SetCurrentIndex(index);
    _preview.OnMove(index, animated);
}

void Screen::OnLevelClick(PostcardLevelView& view) {
    Click();
    // Asked before SelectLevelView changes the selection, or any click would look like a second
    // one on the same level.
    const bool wasSelected = &view == SelectedLevelView();
    SelectLevelView(&view);
    _preview.OnLevelClick(view, wasSelected);
}

void Screen::OnAvatarBadgeClick() {
    // Input stays off during the badge's animation. It comes back here if no promotion popup has
    // opened and the screen is still shown.
    Unsubscribe();
    Click();
    _avatarBadge->DoAnimateClick([this] {
        if (IsShown() && !OpenAvatarPromotion()) Subscribe();
    });
}

}  // namespace quillora::postcard
