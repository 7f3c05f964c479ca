#pragma once

#include "modules/events_core/ui/EventsAlert.h"
#include "platform/support/NimboZendesk.h"
#include "ui/framework/popups/NimboPopupData.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::events {

struct NimboPopupUtils {
    /// An alert as the game's common popup shows it; none for a type that doesn't exist.
    static std::optional<ui::NimboPopupData> GetNimboPopupData(const EventsAlert& alert,
                                                               const EventWindowSettings& window,
                                                               ui::IWindowsManager& windows,
                                                               engine::Ref<platform::INimboZendesk> zendesk);
    /// Its name in analytics.
    static EventScreenType ScreenOf(EventsAlertPopupType popupType);
};

}  // namespace quillora::events
