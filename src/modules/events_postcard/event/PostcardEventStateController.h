#pragma once

#include "modules/events_core/conditions/CommonEventStartConditions.h"
#include "modules/events_core/conditions/CommonEventTerminator.h"
#include "modules/events_postcard/event/PostcardEventFinishConditions.h"

namespace quillora::postcard {

class PostcardEvent;

/// Leads an event through its life:
///
/// - *Idle* until its start conditions are reached and its banner is there;
/// - *Active* until its time is over or its last postcard is done; the screen needs all four packages;
/// - *Finished* until its last popup has been seen, for two days at most;
/// - then it is terminated and leaves the processor. One that the player never saw goes without a popup.
class PostcardEventStateController : public engine::Tracked {
public:
    explicit PostcardEventStateController(PostcardEvent& ev);

    /// Goes on from the saved state.
    void Initialize();
    /// Whenever a package has been registered.
    void TryLaunch();
    void OnConfigChanged();
    /// Data from another device has been merged into an event whose record was `before`.
    void OnSynchronized(const PostcardEventMetaBase& before);
    /// Takes the event out of the game, whatever its state. Only the first call counts.
    void Terminate();

    bool IsTerminated() const { return _isTerminated || _terminator.IsTerminated(); }
    bool IsCanShowBanner() const { return _isCanShowBanner; }
    bool IsCanShowFullUi() const { return _isCanShowFullUi; }

    // What the views tell it.
    void OnBannerShown();
    void OnBannerHide();
    void SetOpenState(bool isScreenOpen) { _isOpen = isScreenOpen; }
    void OnFinishPopupOpen();
    void OnFinishPopupClosed();

private:
    PostcardEventMetaData& Meta() const;
    void Save() const;
    events::StartConditionList ConfiguredConditions() const;
    bool IsImpossibleToLaunch() const;

    void InitializeIdle();
    void InitializeFinished();
    void OnConditionsReached();
    void AfterConditionsReached(bool isOnInitialize);
    void Activate();
    void LaunchFullUi();
    void Finish(PostcardFinishReason reason);
    void ReportFinishedState() const;
    void OnFinishReached(PostcardFinishReason reason);
    void OnTerminated();
    void FinishWithoutPopup();

    PostcardEvent& _ev;
    events::CommonEventStartConditions _startConditions;
    PostcardEventFinishConditions _finishConditions;
    events::CommonEventTerminator _terminator;
    bool _isCanShowBanner = false, _isCanShowFullUi = false;
    bool _isOpen = false, _isOpenFinishPopup = false, _isTerminated = false;
};

}  // namespace quillora::postcard
