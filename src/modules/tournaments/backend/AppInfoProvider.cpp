/*
 * Answers the module's questions about the application from the engine, the A/B controller and the
 * remote configuration. The two identifiers are copied once at construction, while version, groups
 * and configuration are asked for at each call.
 */
#include "modules/tournaments/backend/AppInfoProvider.h"

#include "engine/app/Application.h"
#include "platform/app/INimboAppController.h"
#include "platform/config/IConfigController.h"
#include "platform/config/NimboAbController.h"

namespace quillora::tournaments {

AppInfoProvider::AppInfoProvider(engine::Ref<TournamentsSettings> settings, const TournamentsInitializationData& data)
    : _settings(std::move(settings)),
      _abController(data.AbController),
      _configController(data.ConfigController),
      _qaid(data.AppController->Qaid()),
      _quid(data.AppController->Quid()) {}

std::string AppInfoProvider::AppVersion() const {
    return engine::app().settings().version;
}

std::vector<std::string> AppInfoProvider::ActualGroups() const {
    return _abController->ActualGroups();
}

int AppInfoProvider::NextUpdateDefaultValueInHours() const {
    constexpr int Default = 6;
    // A negative configured value becomes 0; without one, 6 hours apply, which
    // BackendControllerBase turns into 21600 seconds.
    return std::max(0, _configController->GetConfigValue("tournaments_next_update_h", Default));
}

}  // namespace quillora::tournaments
