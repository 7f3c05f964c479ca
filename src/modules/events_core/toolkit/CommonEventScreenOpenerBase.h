#pragma once

#include "engine/base/Subscriptions.h"
#include "engine/motion/Motion.h"
#include "modules/events_core/config/SubControllerNetwork.h"
#include "modules/events_core/toolkit/ICommonEventInstance.h"
#include "modules/events_core/ui/EventsAlert.h"

namespace quillora::events {

/// The four ways on that a request for an event's screen may take. The first three answer whether their window has
/// opened. `CommonEventPopups::OpenerActions` makes the usual ones.
struct ScreenOpenerActions {
    using Action = std::function<void()>;

    std::function<bool(const std::string& placement)> OpenEventScreen;
    std::function<bool(Action onClosed)> OpenLoadingScreen;
    std::function<bool(const EventsAlert& alert, const std::string& placement)> ShowAlertPopup;
    Action OpenStartScreen;
};

/// Decides what the player gets who asks for an event's screen: the screen, the loading screen until the event's
/// packages are there, or an alert.
class CommonEventScreenOpenerBase : public engine::Tracked {
public:
    explicit CommonEventScreenOpenerBase(ICommonEventInstance& ev) : _ev(ev) {}

    /// True when one of the three has opened.
    bool TryOpen(ScreenOpenerActions actions, std::string placement);
    /// A player who waits on the loading screen is sent to the start screen.
    void OnTerminated();

    /// Whether the event's state allows its screen at all.
    bool IsCanTryOpenEventScreen() const { return ReasonToRefuse().empty(); }
    /// Why it doesn't; empty when it does.
    virtual std::string_view ReasonToRefuse() const = 0;

protected:
    /// How downloads have ended so far.
    struct DownloadInfo {
        bool HasOfflineError = false, HasSpaceError = false, HasOtherError = false, IsAllFinished = false;
    };

    virtual bool IsHasValidationError() const = 0;
    virtual bool IsHasCrossValidationError() const = 0;
    virtual DownloadInfo GetDownloadInfo() const = 0;
    virtual bool IsHaveSpaceToDownload() const { return true; }
    virtual void ResetFailsAndRestartDownload() = 0;
    /// Adds its subscriptions to `waiting`, which ends them. Validations and cross validations share one handler.
    virtual void SubscribeToFails(engine::Subscriptions& waiting,
                                  std::function<void(PackageCallbackReason)> downloadFail,
                                  std::function<void()> validationFail) = 0;

private:
    bool ListenDownload();
    bool RestartDownload();
    /// False when it wasn't waiting.
    bool StopWaiting();
    void OnReady();
    void OnFailed(EventsAlertPopupType popupType);
    /// The ways on from an alert: back to where the player asked, or to the start screen.
    enum class After { Back, StartScreen };
    bool ShowAlert(EventsAlertPopupType popupType, After after) const;

    ICommonEventInstance& _ev;
    ScreenOpenerActions _actions;
    std::string _placement;
    bool _isWaitOnLoadingScreen = false;
    engine::Subscriptions _waiting;
    engine::Animation _patience{this};
};

}  // namespace quillora::events
