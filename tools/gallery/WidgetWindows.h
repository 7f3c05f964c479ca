#pragma once

#include "localization/LocalizationController.h"
#include "ui/framework/windows/WindowsManager.h"

namespace gallery {

/// Base of the scenes that open a window of the widgets, and again a second after it was closed.
class WidgetWindowScene : public engine::Component {
protected:
    virtual void Open() = 0;
    void onStarted() override;

    engine::Ref<quillora::ui::WindowsManager> _manager;

private:
    quillora::localization::LocalizationListener _listener;

    REFLECT(WidgetWindowScene, (engine::Component), _manager)
};

}  // namespace gallery
