#pragma once

#include "platform/app/INimboAppController.h"
#include "shell/services/ZendeskWrapper.h"
#include "shell/utils/BoolWrapper.h"

namespace quillora::app {

/// The entries that lead out of the game. Each acts a moment after its tap, and ignores more taps until then.
class MeWindowActionsController {
public:
    MeWindowActionsController(engine::Ref<shell::ZendeskWrapper> zendeskWrapper,
                              engine::Ref<platform::INimboAppController> appController)
        : _zendeskWrapper(std::move(zendeskWrapper)), _appController(std::move(appController)) {}

    void OpenHelpCenter() const;
    void OpenTickets() const;
    void OpenPrivacyRights() const;
    void OpenPrivacyPreferences() const;

private:
    engine::Ref<shell::ZendeskWrapper> _zendeskWrapper;
    engine::Ref<platform::INimboAppController> _appController;
    shell::BoolWrapper _actionLockForHelpButton, _actionLockForNewMessageButton, _actionLockForPrivacyRightsButton,
        _actionLockForPrivacyPreferencesButton;
};

}  // namespace quillora::app
