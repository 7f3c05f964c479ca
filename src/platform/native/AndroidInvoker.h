#pragma once

#include <string>
#include <string_view>

#include "core/json/Json.h"
#include "core/native/NativeBridge.h"

namespace quillora::platform {

/// The native plug-ins.
enum class AndroidModule {
    Lifecycle,
    Consent,
    Ads,
    Ab,
    Analytics,
    Rate,
    GameboxUtils,  ///< has no class of its own
    CrossPromo,
    Config,
    GameboxPlugin,
    Id,
    Stability,
    NimboUtils,
    Zendesk,
    WrapperAndroid,
    Crashlytics,
    AppUpdatePlugin,
    MetricsPlugin
};
ENUM_NAMES(AndroidModule, Lifecycle, Consent, Ads, Ab, Analytics, Rate, GameboxUtils, CrossPromo, Config, GameboxPlugin,
           Id, Stability, NimboUtils, Zendesk, WrapperAndroid, Crashlytics, AppUpdatePlugin, MetricsPlugin)

/// Calls static methods of the plug-ins:
///
///     AndroidInvoker::CallStatic(AndroidModule::Ads, Methods::ShowBanner, Tag, placement, "BOTTOM", inset);
///     const bool shown = AndroidInvoker::CallStatic<bool>(AndroidModule::Ads, "ShowInterstitial", Tag, placement);
///
/// A method is given by its name, or as a member of an enumeration that is named like it. What the native side throws
/// reaches the caller.
class AndroidInvoker {
public:
    /// For calls that are never traced.
    static constexpr std::string_view NoLogTag = "_";

    template <class Result = void, class Method, class... Arguments>
    static Result CallStatic(AndroidModule module, const Method& method, std::string_view logTag,
                             Arguments&&... arguments) {
        const engine::Value answer = Call(module, MethodName(method), logTag,
                                          {core::NativeBridge::Argument(std::forward<Arguments>(arguments))...});
        if constexpr (!std::is_void_v<Result>) {
            Result result{};
            json::FromValue(answer, result);
            return result;
        }
    }

    /// Such as "4.20.1".
    static std::string GetModuleVersion(AndroidModule module);
    static std::string GetNativeClassName(AndroidModule module);

    /// What the plug-ins take at their start: {"logs":False}.
    static std::string LogsOption(bool isLog);

private:
    template <class Method>
    static std::string MethodName(const Method& method) {
        if constexpr (std::is_enum_v<Method>)
            return std::string(engine::enumName(method));
        else
            return fmt::format("{}", method);
    }
    static engine::Value Call(AndroidModule module, const std::string& method, std::string_view logTag,
                              std::vector<core::NativeBridge::Argument> arguments);
};

}  // namespace quillora::platform
