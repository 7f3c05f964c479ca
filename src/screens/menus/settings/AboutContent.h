/*
 * Splits the about page into a view, which owns the widgets and the click subscriptions, and a
 * controller, which decides what a click does. The view shares ownership of the controller, and
 * the controller reaches back to the view through Content() to read the addresses. A click runs
 * from a button to an On... handler, then to OpenLink with that button's lock and address.
 */
#pragma once

#include <memory>

#include "engine/assets/Asset.h"
#include "engine/base/Subscriptions.h"
#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "screens/menus/settings/content/ContentControllerBase.h"
#include "shell/utils/BoolWrapper.h"
#include "ui/framework/banners/AbstractWindowContent.h"

namespace quillora::menus {

// Declared ahead because the two classes need each other: the page holds a pointer to the
// controller, whose base takes the page as its template argument.
class AboutContentController;

/// The addresses of the maker's pages.
class AboutLinks : public engine::Settings {
public:
    // A new address needs an entry in REFLECT below as well as a handler that passes its member
    // pointer to OpenLink.
    std::string StoreLink, QuilloraLink, FacebookLink, TermsLink, PrivacyPolicyLink, LicenseLink;

    REFLECT(AboutLinks, (engine::Settings), StoreLink, QuilloraLink, FacebookLink, TermsLink, PrivacyPolicyLink,
            LicenseLink)
};

/// The page with the game's version and the maker's links.
class AboutContent : public ui::AbstractWindowContent {
public:
    // Dereferenced without a check, so the asset has to be set before a link is clicked.
    const AboutLinks& Links() const { return *_links; }

    /// Takes a `std::shared_ptr<AboutContentController>`, or makes its own.
    void OnInit(const std::any& data) override;
    void OnSubscribe() override;
    // Ends all the clicks together, which also lets go of the controller shares that they hold.
    void OnUnsubscribe() override { _clicks.end(); }
    void ShowLogic() override;
    void HideLogic() override { object().setActive(false); }
    void OnUnload() override {}
    void OnOrientationChanged() override {}

protected:
    void onCreated() override { _iconImage->setSprite(_androidIcon); }

private:
    engine::Ref<engine::Label> _versionText;
    engine::Ref<engine::Button> _moreGamesButton, _visitQuilloraButton, _facebookButton, _termsButton,
        _privacyPolicyButton, _licensesButton;
    engine::Ref<engine::Image> _iconImage;
    engine::Ref<engine::Sprite> _iosIcon, _androidIcon;
    engine::Ref<AboutLinks> _links;

    // Set by OnInit; null until then.
    std::shared_ptr<AboutContentController> _contentController;
    engine::Subscriptions _clicks;

    REFLECT(AboutContent, (ui::AbstractWindowContent), _versionText, _moreGamesButton, _visitQuilloraButton,
            _facebookButton, _termsButton, _privacyPolicyButton, _licensesButton, _iconImage, _iosIcon, _androidIcon,
            _links)
};

// Works on the page given to its constructor, whether the page itself or a window created it.
class AboutContentController : public ContentControllerBase<AboutContent> {
public:
    using ContentControllerBase::ContentControllerBase;

    void OnInit() override {}
    std::string GetVersionText() const;

    void OnMoreGamesButton() { OpenLink(_moreGamesLock, &AboutLinks::StoreLink); }
    void OnVisitQuilloraButton() { OpenLink(_visitLock, &AboutLinks::QuilloraLink); }
    void OnFacebookButton() { OpenLink(_followLock, &AboutLinks::FacebookLink); }
    void OnTermsButton() { OpenLink(_termsLock, &AboutLinks::TermsLink); }
    void OnPrivacyPolicyButton() { OpenLink(_policyLock, &AboutLinks::PrivacyPolicyLink); }
    void OnLicensesButton() { OpenLink(_licensesLock, &AboutLinks::LicenseLink); }
    /// The page itself has no button for it.
    void OnPrivacySettingsButton();

private:
    // `link` names the field to read from the page's AboutLinks, so one method serves all the
    // addresses.
    void OpenLink(const shell::BoolWrapper& lock, std::string AboutLinks::* link);

    // One lock for each button, so that a pending tap on one link doesn't swallow a tap on
    // another.
    shell::BoolWrapper _moreGamesLock, _visitLock, _followLock, _termsLock, _policyLock, _licensesLock, _privacyLock;
};

}  // namespace quillora::menus
