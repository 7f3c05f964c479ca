#include "platform/native/NimboDispatcher.h"

#include <map>

#include "core/log/VLog.h"
#include "platform/native/AndroidInvoker.h"

namespace quillora::platform {

namespace {

const log::Tag Tag{"[vapp]"};

struct Listener {
    engine::Ref<const engine::Tracked> owner;
    NimboNativeMessageDelegate call;
};
struct State {
    // Recursive, as listeners register others and call out while a message is delivered.
    std::recursive_mutex mutex;
    bool isInitialized = false;
    std::string moduleVersion;
    // By order of registration, so that a delivery can go on whatever its listeners add or remove.
    std::map<std::uint64_t, Listener> listeners;
    std::uint64_t registrations = 0;
};
State& state() {
    static State state;
    return state;
}

}  // namespace

void NimboDispatcher::Initialize() {
    std::lock_guard lock(state().mutex);
    if (std::exchange(state().isInitialized, true)) return;
    state().moduleVersion = AndroidInvoker::GetModuleVersion(AndroidModule::GameboxPlugin);
    const core::NativeBridge::Listener handler = [](const std::string& method,
                                                    const std::vector<engine::Value>& arguments) {
        if (method == "onMessage") OnMessage(arguments.at(0).asString(), arguments.at(1).asString());
    };
    AndroidInvoker::CallStatic(AndroidModule::WrapperAndroid, "SetGameboxMessageHandler", Tag,
                               AndroidInvoker::LogsOption(log::VLog::IsLog(Tag)), handler);
}

std::string NimboDispatcher::ModuleVersion() {
    Initialize();
    return state().moduleVersion;
}

void NimboDispatcher::Register(engine::Ref<const engine::Tracked> owner, NimboNativeMessageDelegate listener) {
    Initialize();
    std::lock_guard lock(state().mutex);
    auto& listeners = state().listeners;
    std::erase_if(listeners, [](const auto& entry) { return !entry.second.owner; });
    for (const auto& [place, known] : listeners)
        if (known.call == listener) return;
    listeners.emplace(++state().registrations, Listener{std::move(owner), std::move(listener)});
}

void NimboDispatcher::Unregister(const NimboNativeMessageDelegate& listener) {
    Initialize();
    std::lock_guard lock(state().mutex);
    std::erase_if(state().listeners, [&](const auto& entry) { return entry.second.call == listener; });
}

void NimboDispatcher::OnMessage(const std::string& message, const std::string& data) {
    std::lock_guard lock(state().mutex);
    const auto& listeners = state().listeners;
    for (auto next = listeners.begin(); next != listeners.end();) {
        const auto [place, listener] = *next;
        if (listener.owner) listener.call(message, data);
        next = listeners.upper_bound(place);
    }
}

}  // namespace quillora::platform
