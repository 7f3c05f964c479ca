#pragma once

#include "engine/base/Subscriptions.h"
#include "engine/motion/Routine.h"
#include "screens/menus/MainMenuWindowView.h"
#include "ui/framework/windows/AbstractWindowController.h"

namespace quillora::menus {

/// The home tab, where ordinary games start. `TabBarManager` opens it.
class MainMenuWindowController : public ui::AbstractWindowController<MainMenuWindowView> {
public:
    std::string ScreenId() const override;
    /// From where the calendar grows when it opens; may be none.
    engine::RectTransform* DcPlayButtonRectTransform() const {
        return GetView() ? View().DcPlayButtonRectTransform() : nullptr;
    }

protected:
    void OnInit() override { View().Setup(); }
    void OnSubscribe() override;
    void OnUnsubscribe() override;
    void AfterShow() override { ProcessInNextFrame(); }

private:
    // What the modules and the advertising service show over the menu.
    void ProcessInNextFrame();
    void PopupsAndCrossPromoProcessing();
    bool TryShowPopups();
    bool TryShowCrossPromo();
    bool HasThePlayer() const;

    engine::Subscriptions _requests;
    engine::RoutineHandle _processing;

    REFLECT(MainMenuWindowController, (ui::AbstractWindowControllerBase))
};

}  // namespace quillora::menus
