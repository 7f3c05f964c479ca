#include "platform/config/NimboConfig.h"

#include "core/extensions/Delays.h"
#include "core/time/Updaters.h"
#include "engine/app/Application.h"
#include "platform/analytics/QuilloraAnalytics.h"
#include "platform/app/INimboAppController.h"
#include "platform/native/AndroidInvoker.h"
#include "platform/native/NativeMessage.h"
#include "platform/native/NimboDispatcher.h"
#include "platform/wrappers/WrapperContext.h"

namespace quillora::platform {

namespace {
constexpr float WaitSeconds = 3;
}

void ConfigDataUpdaterAndroid::OnInitialize() {
    NimboDispatcher::RegisterListener(this, &ConfigDataUpdaterAndroid::OnNativeMessage);
    AndroidInvoker::CallStatic(AndroidModule::Config, "ConfigInit", NimboConfig::Tag);
}

void ConfigDataUpdaterAndroid::OnNativeMessage(const std::string& message, const std::string& data) {
    if (message == "VConfigReceived") OnDataReceived(ReadText(data, "config").value_or(""));
}

void ConfigTimeoutHandler::Start(float timeout) {
    const auto finish = [self = engine::Ref(this)] {
        if (!self) return;
        self->_isFinished = true;
        self->TimeoutReached.raise();
    };
    _wait = extensions::InvokeAction(*core::CoroutineManager::Instance(), finish, timeout, true);
}

void ConfigTimeoutHandler::Stop() {
    _wait.stop();
    _isFinished = true;
}

NimboConfig::NimboConfig() {
    DependOn<INimboAppController>();
    WrapperContext::Bind<IConfigController>(*this);
    WrapperContext::Bind<ConfigTimeoutHandler>(_timeoutHandler);
    _timeoutHandler.TimeoutReached.subscribe(this, &NimboConfig::InvokeConfigUpdate);
    _timeoutHandler.Start(WaitSeconds);
}

void NimboConfig::OnInitialize() {
    _implementation.Initialize([this](const std::string& data) { OnConfigUpdated(data); });
}

void NimboConfig::OnConfigUpdated(const std::string& data) {
    _configJson = data;
    _config = {};
    if (data.empty()) {
        QuilloraAnalytics::WrappersException(Tag, HandledExceptionReason::no_data, {}, "empty config json from module");
    } else {
        try {
            _config = engine::Value::parse(data);
            _config.members();  // says so when it is no object
        } catch (const engine::ValueError& error) {
            QuilloraAnalytics::WrappersException(Tag, HandledExceptionReason::parse_error, "_configJson", error.what());
            _config = {};
            _configJson.clear();
        }
    }
    _isConfigLoaded = true;
    const engine::Value* version = _config.find("config_app_version");
    if (version && version->isString() && version->asString() == engine::app().settings().version)
        _timeoutHandler.Stop();
    InvokeConfigUpdate();
}

void NimboConfig::InvokeConfigUpdate() {
    if (!IsConfigLoaded()) return;
    if (!IsInitialized()) SetInitialized();
    _configUpdated.raise();
}

bool NimboConfig::Read(const std::string& key, const Reader& reader) const {
    if (!IsInitialized()) throw NimboInitializationException("Wait for ConfigUpdated event");
    const engine::Value* value = _config.find(key);
    if (!value || value->isNull()) return false;
    try {
        reader(*value);
        return true;
    } catch (const std::exception& error) {
        QuilloraAnalytics::WrappersException(Tag, HandledExceptionReason::parse_error, key, error.what());
        return false;
    }
}

}  // namespace quillora::platform
