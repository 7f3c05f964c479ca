/*
 * Connects the buttons of the about page with its controller, and lets the controller fill in the
 * version and leave the game for a link. OnInit has to come first, since both OnSubscribe and
 * ShowLogic use the controller that it sets.
 */
#include "screens/menus/settings/AboutContent.h"

#include "engine/app/Application.h"
#include "engine/platform/Device.h"
#include "localization/ILocalizationController.h"
#include "platform/app/INimboAppController.h"
#include "screens/menus/settings/SettingsActions.h"
#include "ui/kit/Services.h"

namespace quillora::menus {

using Controller = AboutContentController;

void AboutContent::OnInit(const std::any& data) {
    // The pointer form of any_cast gives null for an empty or different content instead of
    // throwing, and the page then makes its own controller.
    const auto* given = std::any_cast<std::shared_ptr<Controller>>(&data);
    _contentController = given ? *given : std::make_shared<Controller>(*this);
}

void AboutContent::OnSubscribe() {
    // Each handler holds its own share of the controller, which therefore lives at least as long
    // as the subscription.
    const auto wire = [this](const engine::Ref<engine::Button>& button, void (Controller::*handler)()) {
        return button->onClick.subscribe(std::bind_front(handler, _contentController));
    };
    _clicks = {wire(_moreGamesButton, &Controller::OnMoreGamesButton),
               wire(_visitQuilloraButton, &Controller::OnVisitQuilloraButton),
               wire(_facebookButton, &Controller::OnFacebookButton),
               wire(_termsButton, &Controller::OnTermsButton),
               wire(_privacyPolicyButton, &Controller::OnPrivacyPolicyButton),
               wire(_licensesButton, &Controller::OnLicensesButton)};
}

void AboutContent::ShowLogic() {
    _versionText->setText(_contentController->GetVersionText());
    object().setActive(true);
}

std::string AboutContentController::GetVersionText() const {
    // The format is a translated text known only at run time, hence fmt::runtime. With "v{}" and
    // version 1.2 the result is "v1.2"; a malformed translation throws here.
    const std::string format =
        kit::FindService<localization::ILocalizationController>()->GetValueByKey("about_app_version");
    return fmt::format(fmt::runtime(format), engine::app().settings().version);
}

void AboutContentController::OpenLink(const shell::BoolWrapper& lock, std::string AboutLinks::* link) {
    // The address is copied at the click, so the delayed action doesn't need the page any more.
    LeaveTheGame(lock, [address = Content().Links().*link] { engine::app().device().openUrl(address); });
}

void AboutContentController::OnPrivacySettingsButton() {
    LeaveTheGame(_privacyLock, [] { kit::FindService<platform::INimboAppController>()->ShowPrivacyRights(); });
}

}  // namespace quillora::menus
