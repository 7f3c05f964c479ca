// What the screen shows by itself when it opens: a finished postcard, rewards, the tutorial, an avatar to win.

#include "modules/events_postcard/PostcardController.h"
#include "modules/events_postcard/event/PostcardEvent.h"
#include "modules/events_postcard/ui/SubControllerUi.h"
#include "modules/events_postcard/ui/screen/PostcardEventScreenVc.h"

namespace quillora::postcard {

namespace {
// In seconds, before the tutorial or the avatar promotion opens.
constexpr float PopupDelay = 0.3f;
constexpr float TimeToAdmire = 2;  ///< the finished postcard, before its rewards cover it
}  // namespace

// Rewards can be due together with the tutorial or the promotion. Each then runs in its own
// routine with its own wait flag, and the controls return once IsWaiting finds all three flags
// clear.
void PostcardEventScreenVc::ShowNews() {
    const bool hasAward = Progress().IsUnwatchedAward();
    const bool hasReward = Progress().IsUnwatchedReward() || Progress().IsUnwatchedAvatar();
    const bool needsTutorial = !Ev().Controller().CommonData().HasFlag(PostcardCommonFlags::TutorialShown);
    const bool isQuiet = !hasAward && !hasReward && !Progress().IsUnwatchedStageChange();
    _isWaitReward = hasAward || hasReward;

    // With nothing to show, the preview changes right away. AfterRewards and AfterTutorial can do
    // it later, when their popups have closed.
    if (isQuiet && !needsTutorial && !IsAvatarPromotionDue()) _preview.ChangeView();
    if (isQuiet && Progress().ProgressHasUnwatchedStep()) Progress().ApplyWatchedStep();
    // Outside a completed event the current stage has already moved past the finished postcard:
    // with stage 3 current, postcard 2 is celebrated. In a completed one it is the current stage
    // itself.
    if (hasAward)
        Celebrate(_isComplete ? CurrentStage() : CurrentStage() - 1);
    else if (hasReward)
        start(ShowRewards(engine::nextFrame(), false));

    ShowAvatarBadge();
    if (needsTutorial)
        start(ShowTutorial());
    else if (IsAvatarPromotionDue())
        start(PromoteAvatar());
}

// ---- Rewards

void PostcardEventScreenVc::Celebrate(int stage) {
    _viewer->JumpTo(stage);
    _paginator->Select(_viewer->SelectedSlideIndex());
    PlayParticles();
    Ev().Controller().Sounds().PlaySound(Ev().EventId(), PostcardCommonSoundPlacement::event_postcard_win);
    // The index is read back from the viewer after the jump, so the paginator and the animated
    // card agree with the slide on view.
    PostcardStageView& postcard = *_viewer->StageViews().at(_viewer->SelectedSlideIndex());
    postcard.StartAnimation();
    // The screen may be hidden before the animation ends, and then no rewards are started from
    // here.
    postcard.StartWinAnimation([this] {
        if (IsShown()) start(ShowRewards(engine::realSeconds(TimeToAdmire), true));
    });
}

void PostcardEventScreenVc::PlayParticles() {
    const auto& prefab = _settings.EventScreenSettings.ParticleMakerPrefab;
    if (!prefab) return;
    // Made at the first celebration and reused by later ones; onDestroyed destroys it.
    if (!_particleMaker) {
        _particleMaker = &prefab.instantiate();
        _particleMaker->object().setName("Postcard.ParticlesMaker");
        _particleMaker->SetupRawImageAndReferenceRect(_particlesImage, _particlesImage->rect().parent());
    }
    _particleMaker->RenderForSecondsFromParticles(true);
}

engine::Routine PostcardEventScreenVc::ShowRewards(engine::Wait delay, bool isAfterStage) {
    co_await delay;
    // Must be cleared before RegainControls, or OnSubscribe would stop after the escape handler.
    _isWaitReward = false;
    // The popup's callback may come when the screen is gone or hidden, so it checks its own
    // reference instead of relying on this.
    Ev().ShowRewardsPopup([self = engine::Ref(this), isAfterStage] {
        if (self && self->IsShown()) self->AfterRewards(isAfterStage);
    });
    RegainControls();
}

void PostcardEventScreenVc::AfterRewards(bool isAfterStage) {
    // With the last postcard done there is no next one to slide to, so the screen stays on it.
    if (isAfterStage && _isComplete) return;
    if (Progress().IsLastChance || Ev().MetaData().IsTimedOut()) return LeaveForStartScreen();
    if (!isAfterStage) return _preview.ChangeView();
    // The preview waits for the slide to the new stage to end, while the paginator moves at once.
    _viewer->SlideTo(CurrentStage(), [this] { _preview.ChangeView(); });
    _paginator->Select(CurrentStage());
}

// ---- The tutorial

engine::Routine PostcardEventScreenVc::ShowTutorial() {
    _isWaitTutorial = true;
    co_await engine::seconds(PopupDelay);
    _isWaitTutorial = false;
    // Set after the delay, so a screen hidden within those 0.3 seconds still owes the tutorial the
    // next time it is shown.
    Ev().Controller().CommonData().SetFlag(PostcardCommonFlags::TutorialShown);
    const auto goOn = [self = engine::Ref(this)] {
        if (self && self->IsShown()) self->AfterTutorial();
    };
    // If no popup opens, there is no closing to wait for, and the next step is taken at once.
    if (!Ev().Controller().Ui().OpenTutorialPopup(Ev(), {.OnClosed = goOn})) goOn();
    RegainControls();
}

void PostcardEventScreenVc::AfterTutorial() {
    // The promotion was held back in ShowNews while the tutorial was due, and gets its turn here.
    if (!IsAvatarPromotionDue()) return _preview.ChangeView();
    start(PromoteAvatar());
}

// ---- Avatars

bool PostcardEventScreenVc::IsAvatarPromotionDue() const {
    return Ev().IsAvatars() && !Ev().MetaData().HasFlag(PostcardEventFlags::AvatarPromotionShown);
}

engine::Routine PostcardEventScreenVc::PromoteAvatar() {
    _isWaitAvatarPromotion = true;
    co_await engine::seconds(PopupDelay);
    _isWaitAvatarPromotion = false;
    Ev().MetaData().SetFlag(PostcardEventFlags::AvatarPromotionShown);
    Ev().Controller().CommonData().SaveCommon();
    // What follows is for the case without a popup: the screen carries on by itself.
    if (OpenAvatarPromotion()) co_return;
    RegainControls();
    // ShowNews hid the badge while the promotion was due. The flag is set by now, so it can
    // appear.
    ShowAvatarBadge();
    _preview.ChangeView();
}

bool PostcardEventScreenVc::OpenAvatarPromotion() {
    const auto next = Ev().GetCurrentAvatarProgress();
    // False means that no popup has opened, either because no avatar is in progress or because the
    // call declined, and callers then give the input back.
    return next && Ev().Controller().Ui().OpenPromotionAvatarPopup(Ev(), next->AvatarId, {.Placement = ScreenId()});
}

void PostcardEventScreenVc::ShowAvatarBadge() {
    if (!_avatarBadge) return;
    // No badge while the promotion is still to come, nor when there is no avatar in progress.
    const auto next = IsAvatarPromotionDue() ? std::nullopt : Ev().GetCurrentAvatarProgress();
    _avatarBadge->object().setActive(next.has_value());
    if (next) _avatarBadge->Show(next->Progress);
}

}  // namespace quillora::postcard
