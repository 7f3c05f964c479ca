#pragma once

#include "core/data/DataProvider.h"
#include "core/di/Context.h"
#include "core/di/Dependencies.h"
#include "core/log/Tag.h"

namespace quillora::platform {

/// Where the services on the plug-ins find and wait for each other, apart from the project's container, which starts
/// them. Each binds itself in its constructor.
class WrapperContext {
public:
    static inline const log::Tag Tag{"[wrapper]"};

    /// Under `T` and under its own class, until it is gone.
    template <class T, class Object>
    static void Bind(Object& object) {
        Context().BindWithImplementation<T>(core::Instance::borrowed(object));
    }
    static void Bind(core::Type type, core::Instance object) { Context().Bind(type, std::move(object)); }

    /// None when nothing is bound under `T`.
    template <class T>
    static engine::Ref<T> GetInstance() {
        return Context().GetInstanceOfType(&engine::typeOf<T>()).template As<T>();
    }
    template <class T>
    static bool TryGetInstance(engine::Ref<T>& instance) {
        instance = GetInstance<T>();
        return static_cast<bool>(instance);
    }

    /// Calls once, when all services that the function's parameters name are there and ready, which may be at once:
    /// `WrapperContext::AddCallback([](IConfigController& config) { ... })`.
    template <class F>
    static std::shared_ptr<core::IStoppable> AddCallback(F callback) {
        return core::CallWhenReady(Context(), std::move(callback), false);
    }

    /// Small settings that the services share, kept in the player's preferences.
    static data_management::IDataProvider& GetDataProvider();

private:
    static core::ContextBase& Context();
};

}  // namespace quillora::platform
