/*
 * Declares a window around the page of switches. The view adds only the type of its page, and the
 * controller passes the settings from Open on to the controller it shares with the page.
 */
#pragma once

#include "screens/menus/settings/SubSettingsContent.h"
#include "screens/menus/settings/content/ContentWindow.h"

namespace quillora::menus {

// The inherited Content() casts with dynamic_cast to a reference, so a page of any other type in
// `_content` throws std::bad_cast.
class SubSettingsWindowView : public ContentWindowView<SubSettingsContent> {
    REFLECT(SubSettingsWindowView, (ContentWindowViewBase))
};

/// The page of switches in a window of its own, over the settings window.
class SubSettingsWindowController : public ui::AbstractWindowController<SubSettingsWindowView>,
                                    public ui::IOpen<SubSettingsWindowSettings> {
public:
    std::string ScreenId() const override { return shell::Constants::ScreenId::Settings; }
    void Open(const SubSettingsWindowSettings& settings) override;

protected:
    void OnInit() override;
    void OnSubscribe() override;

private:
    void OpenSubWindow(std::string_view screenId);

    // Empty until OnInit; from then on the page holds it too.
    std::shared_ptr<SubSettingsContentController> _contentController;

    REFLECT(SubSettingsWindowController, (ui::AbstractWindowControllerBase))
};

}  // namespace quillora::menus
