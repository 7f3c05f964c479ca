/*
 * Puts the about page into a window whose controller makes the page's controller and hands it over
 * when the window is initialised.
 */
#pragma once

#include "screens/menus/settings/AboutContent.h"
#include "screens/menus/settings/SettingsNavigation.h"
#include "shell/Constants.h"

namespace quillora::menus {

class AboutWindowView : public ContentWindowView<AboutContent> {
    REFLECT(AboutWindowView, (ContentWindowViewBase))
};

/// The about page in a window of its own, over the settings window.
class AboutWindowController : public ui::AbstractWindowController<AboutWindowView> {
public:
    std::string ScreenId() const override { return shell::Constants::ScreenId::About; }

protected:
    // The page looks for exactly a `std::shared_ptr<AboutContentController>`. A pointer of another
    // type, even to a base, would be ignored and the page would make its own controller.
    void OnInit() override { View().Content().OnInit(std::make_shared<AboutContentController>(View().Content())); }
    void OnSubscribe() override { SettingsNavigation::Subscribe(Manager(), View(), 2); }

    REFLECT(AboutWindowController, (ui::AbstractWindowControllerBase))
};

}  // namespace quillora::menus
