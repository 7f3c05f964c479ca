/*
 * Hosts the language page in a window whose controller owns the page's controller together with
 * the page.
 */
#pragma once

#include "screens/menus/settings/LanguageContent.h"
#include "screens/menus/settings/content/ContentWindow.h"

namespace quillora::menus {

class LanguageWindowView : public ContentWindowView<LanguageContent> {
    REFLECT(LanguageWindowView, (ContentWindowViewBase))
};

/// The page of languages in a window of its own, over that of the switches.
class LanguageWindowController : public ui::AbstractWindowController<LanguageWindowView> {
public:
    std::string ScreenId() const override { return shell::Constants::ScreenId::LanguageSettings; }

protected:
    void OnInit() override;
    void OnSubscribe() override;
    void OnShow(bool playAnimation, std::function<void()> onComplete) override;
    void OnHide(bool playAnimation, std::function<void()> onComplete) override;

private:
    // Kept as the base type on purpose: the page searches its std::any for exactly this pointer
    // type. Declared as a pointer to LanguageContentController, it wouldn't be found, and the page
    // would use a second controller.
    std::shared_ptr<SubContentController> _contentController;

    REFLECT(LanguageWindowController, (ui::AbstractWindowControllerBase))
};

}  // namespace quillora::menus
