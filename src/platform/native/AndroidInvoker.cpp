#include "platform/native/AndroidInvoker.h"

#include <regex>

#include "core/log/VLog.h"

namespace quillora::platform {

std::string AndroidInvoker::GetNativeClassName(AndroidModule module) {
    switch (module) {
        case AndroidModule::Lifecycle:
            return "com.quillora.lifecycle.gamebox.LifecyclePlugin";
        case AndroidModule::Consent:
            return "com.quillora.consent2.gamebox.ConsentPlugin";
        case AndroidModule::Ads:
            return "com.quillora.ads.gamebox.AdsPlugin";
        case AndroidModule::Ab:
            return "com.quillora.abtest.gamebox.AbTestPlugin";
        case AndroidModule::Analytics:
            return "com.quillora.analytics.gamebox.AnalyticsPlugin";
        case AndroidModule::Rate:
            return "com.quillora.rate.gamebox.RateDialogPlugin";
        case AndroidModule::CrossPromo:
            return "com.quillora.crosspromo.gamebox.CrossPromoPlugin";
        case AndroidModule::Config:
            return "com.quillora.config.gamebox.ConfigPlugin";
        case AndroidModule::GameboxPlugin:
            return "com.quillora.modules.gamebox.GameboxPlugin";
        case AndroidModule::Id:
            return "com.quillora.identification.gamebox.IdentificationPlugin";
        case AndroidModule::Stability:
            return "com.quillora.stability.gamebox.StabilityPlugin";
        case AndroidModule::NimboUtils:
            return "com.quillora.wrappers.NimboUtils";
        case AndroidModule::Zendesk:
            return "com.quillora.wrappers.ZendeskUtils";
        case AndroidModule::WrapperAndroid:
            return "com.quillora.wrappers.WrapperAndroid";
        case AndroidModule::Crashlytics:
            return "com.quillora.wrappers.Crashlytics";
        case AndroidModule::AppUpdatePlugin:
            return "com.quillora.appupdate.gamebox.AppUpdatePlugin";
        case AndroidModule::MetricsPlugin:
            return "com.quillora.metrics.gamebox.MetricsPlugin";
        case AndroidModule::GameboxUtils:
            throw std::out_of_range("androidModule: GameboxUtils has no class");
    }
    throw std::invalid_argument(fmt::format("Wrong android module type: {}", static_cast<int>(module)));
}

engine::Value AndroidInvoker::Call(AndroidModule module, const std::string& method, std::string_view logTag,
                                   std::vector<core::NativeBridge::Argument> arguments) {
    if (log::VLog::IsLog(logTag)) engine::Log::info(fmt::format("{} {}.{}", logTag, engine::enumName(module), method));
    return core::NativeBridge::CallStatic(GetNativeClassName(module), method, std::move(arguments));
}

std::string AndroidInvoker::GetModuleVersion(AndroidModule module) {
    static const std::regex version(R"(\d{1,2}\.\d{1,2}(\.\d{1,3})?)");
    const auto text = CallStatic<std::string>(module, "GetModuleVersion", "[vapp]");
    std::smatch found;
    return std::regex_search(text, found, version) ? found.str() : text;
}

std::string AndroidInvoker::LogsOption(bool isLog) {
    return isLog ? R"({"logs":True})" : R"({"logs":False})";
}

}  // namespace quillora::platform
