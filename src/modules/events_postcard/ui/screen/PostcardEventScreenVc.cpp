/*
 * Takes the event screen through its life. Open ties its parts to one event, ShowLogic fills and
 * reveals it, HideLogic takes it down and onDestroyed releases what it made. ShowLogic can run
 * more than once after a single Open, when a full window has covered the screen, so cards, layout
 * and news are set up there. SelectLevelView keeps the stored progress, the highlighted card and
 * the preview in step.
 */
#include "modules/events_postcard/ui/screen/PostcardEventScreenVc.h"

#include "engine/app/Application.h"
#include "engine/assets/Assets.h"
#include "modules/events_core/ui/components/EventBinding.h"
#include "modules/events_postcard/PostcardAnalytics.h"
#include "modules/events_postcard/PostcardController.h"
#include "modules/events_postcard/event/PostcardEvent.h"
#include "modules/events_postcard/ui/SubControllerUi.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::postcard {

PostcardEventProgressController& PostcardEventScreenVc::Progress() const {
    return Ev().Progress();
}

int PostcardEventScreenVc::CurrentStage() const {
    return static_cast<int>(Progress().CurrentStageIndex());
}

bool PostcardEventScreenVc::IsOneOff() const {
    // The start screen can open on top of this one, which may then still count as opened; _isLeft
    // ends it all the same.
    return _isLeft || !Manager().IsOpened<PostcardEventScreenVc>();
}

void PostcardEventScreenVc::Open(const PostcardEventScreenSettings& settings) {
    // Comes first, because Ev() and Progress() read from it.
    _settings = settings;
    Ev().StateController().SetOpenState(true);
    // Both are kept as they were at opening, so RunSelectedLevel still starts a level for a player
    // whose time runs out with the screen open.
    _wasActive = Ev().MetaData().IsActive();
    _isComplete = Progress().IsComplete();

    events::BindToEvent(object(), Constants::EventTypeId, Ev().EventId());
    _dynamicConfigurator->Init(settings.EventScreenSettings.DynamicConfiguratorSettings);
    _timer->Initialize(Ev());
    _gradient->Initialize(Ev().EventId());
    _playButton->Initialize(Ev().EventId());
    _viewer->Open([this] { Click(); }, settings.EventScreenSettings.PostcardStageViewPrefab);
    // An event without previews gives a null controller, and the screen goes on calling _preview
    // in the same way.
    _preview = PostcardLevelPreview(Progress().IsPreview() ? Ev().Controller().LevelPreviewController() : nullptr);
}

void PostcardEventScreenVc::ShowLogic(std::function<void()> onComplete) {
    _wasVisible = false;
    Ev().StateController().SetOpenState(true);  // again, when a full window has covered it
    // With a fade the cover is opaque before the window appears, and LaunchHide lifts it near the
    // end, when cards and layout are in place.
    _fader->PrepareToHide(_settings.WithFade);
    Ev().Onboarding().OpenEventScreen();
    PostcardAnalytics::OnScreenShow(Ev(), ScreenId(), _settings.Placement);
    // Gets no callback, because onComplete is to run at the very end of this method.
    AbstractWindowViewController::ShowLogic(nullptr);

    _isComplete ? _timer->ManualHide() : _timer->OnShow();
    if (SafeArea()) SafeArea()->Apply();
    // Has to precede ShowPostcards, which takes the card size from the configurator.
    _dynamicConfigurator->Configure();
    _playButtonWidth->Configure();
    if (!_isComplete) _preview.OnScreenShow(Ev().EventId(), rect());
    ShowPostcards();
    // Needs the cards from ShowPostcards, since a celebration animates one of them.
    ShowNews();
    if (!Ev().MetaData().HasFlag(PostcardEventFlags::ScreenShown)) {
        Ev().MetaData().SetFlag(PostcardEventFlags::ScreenShown);
        Ev().Controller().CommonData().SaveCommon();
    }
    if (_settings.WithFade) _fader->LaunchHide();
    if (SafeArea()) _whileShown = {SafeArea()->Applied.subscribe(this, &PostcardEventScreenVc::LayOut)};
    if (onComplete) onComplete();
}

void PostcardEventScreenVc::ShowPostcards() {
    const PostcardStageSetup setup{.Ev = Ev(),
                                   .LevelViewPrefab = _settings.EventScreenSettings.PostcardLevelViewPrefab,
                                   .OnLevelClick = [this](PostcardLevelView& view) { OnLevelClick(view); },
                                   .OnMissClick = [this] { _preview.Hide(true); }};
    // The viewer hands back the card to select, and SelectLevelView also accepts null for none.
    SelectLevelView(_viewer->Show(setup, _dynamicConfigurator->CardSize()));
    _viewer->SetPlayableCardIndex(CurrentStage());
    _viewer->JumpTo(CurrentStage());
    // An empty id means that no newly won level is waiting to be uncovered.
    if (const std::string& won = Progress().UnwatchedLevelId(); !won.empty())
        _viewer->StageViews().at(CurrentStage())->DropCover(won);
    _paginator->Configure(static_cast<int>(Progress().StagesCount()));
    _paginator->Select(CurrentStage());
    _playButton->SetPlayIndex(CurrentStage());
    _isComplete ? _playButton->SetWon() : _playButton->SetCurrentIndex(CurrentStage());
}

void PostcardEventScreenVc::SelectLevelView(PostcardLevelView* view) {
    // Stored before the early return, so the progress gets the level even when the same view is
    // chosen again.
    Progress().SetSelectedLevel(view ? std::optional(view->Level()) : std::nullopt);
    if (view == SelectedLevelView()) return;
    if (_selectedLevelView) _selectedLevelView->Select(false);
    _selectedLevelView = view;
    if (!view) return _preview.Hide(false);
    view->Select(true);
    _preview.SetLevel(*view, Progress());
}

void PostcardEventScreenVc::LayOut() {
    _dynamicConfigurator->Configure();
    _playButtonWidth->Configure();
    // The card size is read after the configurator has adapted to the new layout.
    _viewer->OnOrientationChanged(_dynamicConfigurator->CardSize());
}

void PostcardEventScreenVc::OnOrientationChanged(ui::NimboScreenOrientation orientation) {
    AbstractWindowViewController::OnOrientationChanged(orientation);
    LayOut();
}

void PostcardEventScreenVc::LeaveForStartScreen() {
    // Set before the start screen opens, so that IsOneOff already answers true if asked during the
    // opening.
    _isLeft = true;
    Ev().Controller().Ui().OpenStartScreen();
}

void PostcardEventScreenVc::HideLogic(std::function<void()> onComplete) {
    // Ends the delayed rewards, tutorial and promotion, which would otherwise open their popups
    // over a hidden screen.
    stopRoutines();
    _whileShown.end();
    _timer->OnHide();
    _viewer->Hide();
    _preview.OnScreenHide();
    if (_particleMaker) _particleMaker->StopRender();
    Ev().StateController().SetOpenState(false);
    if (!_settings.WithFade) return AbstractWindowViewController::HideLogic(std::move(onComplete));
    // The window itself is hidden once the cover is opaque, so its disappearance isn't seen.
    _fader->LaunchShow([this, onComplete] { AbstractWindowViewController::HideLogic(onComplete); });
}

void PostcardEventScreenVc::onDestroyed() {
    // HideLogic has done this for a screen that was closed; this is for one destroyed while shown.
    // The event is null if Open never ran.
    if (_settings.Ev && IsShown()) Ev().StateController().SetOpenState(false);
    if (_particleMaker) _particleMaker->object().destroy();
    if (_avatarBadge) _avatarBadge->DoFinalize();
    _preview.DoFinalize();
    // The prefab references go first, because assets still referenced from here would count as
    // used in the next call.
    _settings.EventScreenSettings = {};
    engine::app().assets().freeUnused();  // the postcards are large
}

}  // namespace quillora::postcard
