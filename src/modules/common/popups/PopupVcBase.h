#pragma once

#include "ui/framework/windows/AbstractWindowViewController.h"

namespace quillora::modules {

/// Base of popups that must tell being closed from being covered by another popup: `AfterHide` comes for both.
class PopupVcBase : public ui::AbstractWindowViewController {
protected:
    /// It is gone from the screen, until it is shown again.
    virtual void AfterRealHide() {}

    void HideLogic(std::function<void()> onComplete) override;
    void AfterHide() override;

private:
    bool _isRealHide = false;  ///< from the hide step until `AfterRealHide`, so that no later opening finds it set

    REFLECT(PopupVcBase, (ui::AbstractWindowViewController))
};

}  // namespace quillora::modules
