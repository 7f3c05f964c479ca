/*
 * Failures and state changes of resources become events that are sent from a posted task, not
 * inside the call. Failures are sent whatever the configuration says, whereas state changes pass a
 * switch that starts as off. Init reads the switch from the configuration and subscribes to
 * updates, so it must run before states can be sent.
 */
#include "net/resources/Analytics.h"

#include <atomic>

#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "net/HandledFailure.h"

namespace quillora::qgas {

engine::Ref<platform::IConfigController> Analytics::_ConfigController;

namespace {
// Atomic, as states may be reported on one thread while the configuration is applied on another.
std::atomic<bool> sendingResourceState = false;
}

void Analytics::Init(engine::Ref<platform::IConfigController> configController) {
    _ConfigController = std::move(configController);
    sendingResourceState = false;
    _ConfigController->ConfigUpdated().subscribe(&UpdateResourceStateAnalyticsEnabledParam);
    UpdateResourceStateAnalyticsEnabledParam();
}

void Analytics::UpdateResourceStateAnalyticsEnabledParam() {
    // Exactly 1 turns it on; 0, 2 or a missing value turn it off. Until the configuration is
    // initialized the former state stays.
    if (_ConfigController && _ConfigController->IsInitialized())
        sendingResourceState = _ConfigController->GetConfigValue("qgas_dev_analytics_enabled", 0) == 1;
}

void Analytics::SendGameHandledException(GameHandledException reason, std::string object, std::string message) {
    engine::app().post([reason, object = std::move(object), message = std::move(message)] {
        net::HandledFailure{ModuleShortName, PackageVersion, ModuleShortName, engine::enumName(reason), object, message}
            .Send();
    });
}

void Analytics::ReportError(GameHandledException reason, std::string object, std::string message) {
    engine::Log::error(fmt::format("Remote resources: {} of \"{}\": {}", engine::enumName(reason), object, message));
    // Comes last, because it moves away the strings that the log line still reads.
    SendGameHandledException(reason, std::move(object), std::move(message));
}

void Analytics::SendResourceStateChanged(std::string resourceId, ResourceState state) {
    if (!sendingResourceState) return;
    engine::app().post([resourceId = std::move(resourceId), state] {
        platform::QuilloraAnalytics::Create("qgas_resource_state")
            .AddParam("module_ver", PackageVersion)
            .AddParam("version", engine::app().settings().version)
            .AddParam("object", resourceId)
            .AddParam("state", state)
            .Send(false, "SendResourceStateChanged");
    });
}

}  // namespace quillora::qgas
