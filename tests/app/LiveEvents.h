#pragma once

#include "app/StandIns.h"
#include "app/features/ModuleInterfaces.h"
#include "core/di/ProjectContext.h"

namespace quillora::app {

/// In place of the module, for as long as it lives.
struct LiveEvents : engine::Tracked, ILiveEvents {
    LiveEvents() {
        context.Bind<ILiveEvents>(*this);
        registerStandIns(context);
    }
    ~LiveEvents() override { core::ProjectContext::UnregisterContext(context); }

    bool IsEnabled() const override { return true; }
    bool IsVisible() const override { return isVisible; }
    std::vector<EventNotificationData> GetNotifications() override { return notifications; }
    // The comma records the link and then yields true, so a test can read from opened which links
    // arrived.
    bool TryOpenByDeeplink(const std::string& deeplink) override { return opened.push_back(deeplink), true; }

    bool isVisible = true;
    std::vector<EventNotificationData> notifications;
    std::vector<std::string> opened;
    core::ContextBase context;

    REFLECT(LiveEvents, (engine::Tracked, ILiveEvents))
};

}  // namespace quillora::app
