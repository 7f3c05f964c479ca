// Remote configuration and A/B groups, from files.
#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/platform/Device.h"
#include "platform/standin/Plugin.h"
#include "platform/standin/StandIn.h"

namespace quillora::platform::standin {

namespace {

std::string Configuration() {
    engine::Value config = ReadFile("remote_config.jsonc");
    if (!config.find("config_app_version")) config.set("config_app_version", engine::app().settings().version);
    return engine::Value::object({{"config", config.text()}}).text();
}

std::string AbGroups() {
    return ReadFile("ab_groups.jsonc").text();
}

/// Sends what a file says, and again when it says something else. Without a network it is what came last.
class SentFile {
public:
    SentFile(std::string message, std::string (*read)(), std::string empty)
        : _message(std::move(message)), _read(read), _empty(std::move(empty)) {}

    void Begin() {
        _isBegun = true;
        IsOnline() ? Look() : SendMessage(_message, Remembered(_message, _empty));
    }
    void Look() {
        if (!_isBegun || !IsOnline()) return;
        try {
            const std::string data = _read();
            if (std::exchange(_sent, data) == data) return;
            Remember(_message, data);
            SendMessage(_message, data);
        } catch (const std::exception& error) {  // perhaps somebody is writing the file just now
            if (std::exchange(_fault, error.what()) != error.what()) engine::Log::exception(error);
        }
    }

private:
    static bool IsOnline() { return engine::app().device().reachability() != engine::Reachability::None; }

    std::string _message, _sent, _fault;
    std::string (*_read)();
    std::string _empty;
    bool _isBegun = false;
};

class SentFiles : public engine::Component {
public:
    SentFile config{"VConfigReceived", Configuration, R"({"config":"{}"})"};
    SentFile groups{"VABTestUpdated", AbGroups, "{}"};

protected:
    void onUpdate() override {
        if (engine::app().clock().realTime() < _nextLook) return;
        _nextLook = engine::app().clock().realTime() + 1;
        config.Look();
        groups.Look();
    }

private:
    double _nextLook = 0;
};

const Plugin config = Plugin(AndroidModule::Config).On("ConfigInit", [] { Living<SentFiles>().config.Begin(); });
const Plugin groups = Plugin(AndroidModule::Ab).On("AbTestInit", [] { Living<SentFiles>().groups.Begin(); });

}  // namespace

}  // namespace quillora::platform::standin
