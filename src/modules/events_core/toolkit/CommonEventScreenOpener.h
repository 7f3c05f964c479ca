/*
 * Answers, from the state of one packages controller, what the base class asks while it chooses
 * between an event's screen, the loading screen and an alert. The base reads the error state once
 * per request; if it then waits, the fail events subscribed here can end that wait. The controller
 * is held by reference and must outlive the opener.
 */
#pragma once

#include "modules/events_core/packages/CommonEventPackagesController.h"
#include "modules/events_core/toolkit/CommonEventScreenOpenerBase.h"

namespace quillora::events {

/// The opener of an event whose packages a `CommonEventPackagesController` keeps. Its type adds only when the screen
/// may open, `ReasonToRefuse`.
class CommonEventScreenOpener : public CommonEventScreenOpenerBase {
public:
    CommonEventScreenOpener(ICommonEventInstance& ev, CommonEventPackagesController& packages)
        : CommonEventScreenOpenerBase(ev), _packages(packages) {}

protected:
    bool IsHasValidationError() const override { return _packages.ValidatorsHaveInvalid(); }
    bool IsHasCrossValidationError() const override { return _packages.CrossValidatorsHaveInvalid(); }
    DownloadInfo GetDownloadInfo() const override {
        using enum PackageCallbackReason;
        // By position: offline, space, other error, all finished. A bad file and a general error
        // share the third, so both end in the same alert.
        return {_packages.IsAnyMissingFor(NoInternet), _packages.IsAnyMissingFor(NoSpace),
                _packages.IsAnyMissingFor(BadFile) || _packages.IsAnyMissingFor(Error),
                _packages.IsAllDownloadRequestFinished()};
    }
    void ResetFailsAndRestartDownload() override {
        const engine::Ref packages(&_packages);  // whoever hears of a package may end the event
        packages->RestartDownload();
        // The Ref is empty if the restart has destroyed the controller, so ask it and not
        // _packages.
        if (packages) packages->ForceRunLastAttempt();  // the player waits
    }
    void SubscribeToFails(engine::Subscriptions& waiting, std::function<void(PackageCallbackReason)> downloadFail,
                          std::function<void()> validationFail) override {
        waiting.add(_packages.DownloadFailReceived.subscribe(this, downloadFail));
        waiting.add(_packages.ValidationFailReceived.subscribe(this, validationFail));
        waiting.add(_packages.CrossValidationFailReceived.subscribe(this, validationFail));
    }

private:
    CommonEventPackagesController& _packages;
};

}  // namespace quillora::events
