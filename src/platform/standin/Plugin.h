#pragma once

#include <functional>
#include <utility>

#include "core/json/Json.h"
#include "core/native/NativeBridge.h"
#include "platform/native/AndroidInvoker.h"

namespace quillora::platform::standin {

/// Stands in for one native class, from the start of the program on:
///
///     const Plugin rate = Plugin(AndroidModule::Rate).On("RateDialogShow", [](const std::string& options) { return
///     true; });
///
/// A call whose arguments don't fit the function's parameters is an error for the caller; one of `std::optional` may be
/// left out. Every call is written to the journal.
class Plugin {
public:
    explicit Plugin(AndroidModule module) : Plugin(AndroidInvoker::GetNativeClassName(module)) {}
    explicit Plugin(std::string className) : _className(std::move(className)) {}

    template <class F>
    Plugin& On(const std::string& method, F call) {
        return On(method, std::function(std::move(call)));
    }
    template <class Result, class... Parameters>
    Plugin& On(const std::string& method, std::function<Result(Parameters...)> call) {
        Register(method, [call = std::move(call)](const Arguments& arguments) {
            if (arguments.size() > sizeof...(Parameters)) throw core::NativeException("Too many arguments");
            return [&]<std::size_t... I>(std::index_sequence<I...>) {
                if constexpr (std::is_void_v<Result>)
                    return call(Get<std::remove_cvref_t<Parameters>>(arguments, I)...), engine::Value();
                else
                    return json::ToValue<Result>(call(Get<std::remove_cvref_t<Parameters>>(arguments, I)...));
            }(std::index_sequence_for<Parameters...>());
        });
        return *this;
    }

private:
    using Arguments = std::vector<core::NativeBridge::Argument>;

    void Register(const std::string& method, core::NativeBridge::Method call) const;

    template <class T>
    static T Get(const Arguments& arguments, std::size_t index) {
        T value{};
        if constexpr (std::is_same_v<T, core::NativeBridge::Listener>)
            value = std::get<T>(arguments.at(index));
        else if (index < arguments.size() || !requires { value.has_value(); }) {
            const auto& given = std::get<engine::Value>(arguments.at(index));
            json::FromValue(given, value);
            if (!given.isNull() && json::ToValue(value).kind() != given.kind())
                throw core::NativeException("An argument is of another kind");
        }
        return value;
    }

    std::string _className;
};

}  // namespace quillora::platform::standin
