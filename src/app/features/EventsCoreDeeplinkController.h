#pragma once

#include "app/features/ModuleInterfaces.h"
#include "shell/scenes/DeeplinkHandler.h"

namespace quillora::app {

/// Leads links to the live events, which add it to the `DeeplinkHandler`.
class EventsCoreDeeplinkController : public shell::IDeeplinkController {
public:
    explicit EventsCoreDeeplinkController(engine::Ref<ILiveEvents> wrapper) : _wrapper(std::move(wrapper)) {}

    bool TryOpenDeeplink(const std::string& deeplink) override {
        return _wrapper && _wrapper->IsVisible() && _wrapper->TryOpenByDeeplink(deeplink);
    }

private:
    engine::Ref<ILiveEvents> _wrapper;
};

}  // namespace quillora::app
