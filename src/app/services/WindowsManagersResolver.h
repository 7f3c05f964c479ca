#pragma once

#include "core/time/Updaters.h"
#include "platform/app/INimboAppController.h"
#include "platform/utils/NimboUtils.h"
#include "screens/board/input/BackButtonListener.h"
#include "screens/board/input/InputController.h"

namespace quillora::app {

/// Follows the window that was opened last, in whichever scene: the plug-ins hear its screen id, and its manager hears
/// the back key. A manager with a `DefaultBackButtonListener` hears that by itself.
class WindowsManagersResolver : public core::VInitializeBase, public core::IVUpdate {
public:
    WindowsManagersResolver(engine::Ref<platform::INimboAppController> appController,
                            engine::Ref<platform::INimboUtils> utils,
                            engine::Ref<board::InputController> inputController)
        : _nimboAppController(std::move(appController)),
          _nimboUtils(std::move(utils)),
          _inputController(std::move(inputController)) {}
    ~WindowsManagersResolver() override;

    /// It is reported again whenever the game comes to the front.
    void SetActiveScreenToModule(std::string screenId);
    void VUpdate() override;

protected:
    void OnInitialize() override;

private:
    engine::Ref<platform::INimboAppController> _nimboAppController;
    engine::Ref<platform::INimboUtils> _nimboUtils;
    engine::Ref<board::InputController> _inputController;
    engine::Ref<board::BackButtonListener> _actualBackButtonListener;
    engine::Ref<core::VUpdater> _updater;
    std::string _lastRegisteredScreenId;

    REFLECT(WindowsManagersResolver, (core::VInitializeBase))
};

}  // namespace quillora::app
