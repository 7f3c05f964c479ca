#pragma once

#include "ui/kit/Services.h"
#include "ui/kit/buttons/NimboButton.h"

namespace quillora::kit {

/// Gives a page's back and done buttons their click, between `OnSubscribe` and `OnUnsubscribe`.
class NavigationContent : public engine::Component {
public:
    void OnSubscribe() {
        for (const auto& button : {_backButton, _doneButton})
            if (button) button->Subscribe(_click);
    }
    virtual void OnUnsubscribe() {
        for (const auto& button : {_backButton, _doneButton})
            if (button) button->Unsubscribe(_click);
    }

private:
    engine::Ref<NimboButton> _backButton, _doneButton;  ///< each may be missing
    engine::Ref<NimboButton> _backgroundBackButton;     ///< stays silent
    NimboButton::Handler _click = [] { PlayButtonClick(); };

    REFLECT(NavigationContent, (engine::Component), _backButton, _doneButton, _backgroundBackButton)
};

}  // namespace quillora::kit
