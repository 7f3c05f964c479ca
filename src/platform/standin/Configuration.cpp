// Remote configuration and A/B groups, from files.
#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/platform/Device.h"
#include "platform/standin/Plugin.h"
#include "platform/standin/StandIn.h"

namespace quillora::platform::standin {

namespace {

std::string Configuration(engine::Value config) {
    if (!config.find("config_app_version")) config.set("config_app_version", engine::app().settings().version);
    return engine::Value::object({{"config", config.text()}}).text();
}

std::string AbGroups(engine::Value groups) {
    return groups.text();
}

/// Tells whether a file of the device may have changed, without reading it or taking memory.
class FileWatch {
public:
    explicit FileWatch(const std::string& name) {
        for (const auto& folder : engine::app().settings().assets) _places.push_back({folder / "device" / name});
    }

    bool HasChanged() const {
        return std::ranges::any_of(_places, [](const Place& place) { return place.Seen != WriteTime(place.Path); });
    }
    /// Just before the file is read.
    void MarkSeen() {
        for (Place& place : _places) {
            const Time written = WriteTime(place.Path), now = Time::clock::now();
            const bool isFresh = written > now - ClockTick && written <= now;
            place.Seen = isFresh ? std::nullopt : std::optional(written);
        }
    }

private:
    using Time = std::filesystem::file_time_type;
    /// Two writes so close together may bear the same time.
    static constexpr std::chrono::milliseconds ClockTick{20};

    struct Place {
        std::filesystem::path Path;
        std::optional<Time> Seen;
    };

    static Time WriteTime(const std::filesystem::path& path) {
        std::error_code missing;  // then the time is the earliest there is
        return std::filesystem::last_write_time(path, missing);
    }

    std::vector<Place> _places;
};

/// Sends what a file says, and again when it says something else. Without a network it is what came last.
class SentFile {
public:
    using ToData = std::string (*)(engine::Value);

    SentFile(std::string name, std::string message, ToData toData, std::string empty)
        : _name(std::move(name)), _message(std::move(message)), _toData(toData), _empty(std::move(empty)) {}

    void Begin() {
        _isBegun = true;
        IsOnline() ? Look() : SendMessage(_message, Remembered(_message, _empty));
    }
    void Look() {
        if (!_isBegun || !_watch.HasChanged() || !IsOnline()) return;
        _watch.MarkSeen();
        try {
            const std::string data = _toData(ReadFile(_name));
            if (std::exchange(_sent, data) == data) return;
            Remember(_message, data);
            SendMessage(_message, data);
        } catch (const std::exception& error) {  // perhaps somebody is writing the file just now
            if (std::exchange(_fault, error.what()) != error.what()) engine::Log::exception(error);
        }
    }

private:
    static bool IsOnline() { return engine::app().device().reachability() != engine::Reachability::None; }

    std::string _name, _message, _sent, _fault;
    FileWatch _watch{_name};
    ToData _toData;
    std::string _empty;
    bool _isBegun = false;
};

class SentFiles : public engine::Component {
public:
    SentFile config{"remote_config.jsonc", "VConfigReceived", Configuration, R"({"config":"{}"})"};
    SentFile groups{"ab_groups.jsonc", "VABTestUpdated", AbGroups, "{}"};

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
