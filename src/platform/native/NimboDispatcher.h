#pragma once

#include <string>
#include <string_view>

#include "engine/base/Event.h"

namespace quillora::platform {

/// Takes the name and the payload of a plug-in's message.
using NimboNativeMessageDelegate = engine::Callback<void(const std::string&, const std::string&)>;

/// Hands the messages of the native plug-ins to everyone who listens. Each listener gets all of them, in the order of
/// registration, and ignores those it doesn't know. Register first, then start the plug-in: so no answer is missed.
class NimboDispatcher {
public:
    /// Of this layer.
    static constexpr std::string_view WrapperVersion = "2.11.1";
    /// Of the plug-ins.
    static std::string ModuleVersion();

    /// Ends with its owner. A second registration of the same method does nothing.
    template <class Owner>
    static void RegisterListener(Owner* owner,
                                 void (Owner::*method)(const std::string& message, const std::string& data)) {
        Register(owner, NimboNativeMessageDelegate(owner, method));
    }
    template <class Owner>
    static void UnregisterListener(Owner* owner,
                                   void (Owner::*method)(const std::string& message, const std::string& data)) {
        Unregister(NimboNativeMessageDelegate(owner, method));
    }

private:
    static void Initialize();
    static void Register(engine::Ref<const engine::Tracked> owner, NimboNativeMessageDelegate listener);
    static void Unregister(const NimboNativeMessageDelegate& listener);
    static void OnMessage(const std::string& message, const std::string& data);
};

}  // namespace quillora::platform
