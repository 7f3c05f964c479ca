/*
 * Answers the rate-us questions from the device: the times come from counters in the shared base
 * class, and the Android variant reaches the store through static calls to a Java helper.
 */
#include "ui/widgets/rate_us/NativeRateUsProvider.h"

#include "core/native/NativeBridge.h"
#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/platform/Device.h"

namespace quillora::widgets {

namespace {

// Looked up by name at run time, so it must match the helper class exactly.
constexpr char HelperClass[] = "com.quillora.gamebox.RateUsHelper";

core::TimeSpan Ago(std::int64_t seconds) {
    constexpr std::int64_t Never = -1;
    // Without this case -1 would become a span of minus one second; 90 becomes a minute and a
    // half.
    return seconds == Never ? core::TimeSpan() : core::TimeSpan::FromSeconds(static_cast<double>(seconds));
}

}  // namespace

core::TimeSpan NativeRateUsProviderMock::GetLastAnrDateTime() {
    return Ago(_utils->SecondsFromLastAnr());
}

core::TimeSpan NativeRateUsProviderMock::GetLastCrashDateTime() {
    return Ago(_utils->SecondsFromLastCrash());
}

// The delay is ignored here, and the dialog is requested at once.
void NativeRateUsProviderAndroid::ShowRateDialog(int) {
    core::NativeBridge::CallStatic(HelperClass, "ShowRateUsDialog");
}

bool NativeRateUsProviderAndroid::OpenAppInPlayStore() {
    try {
        core::NativeBridge::CallStatic(HelperClass, "OpenAppInPlayStore",
                                       {engine::Value(engine::app().settings().identifier)});
        // True means that the helper returned without an exception.
        return true;
    } catch (const core::NativeException& error) {
        engine::Log::warning(std::string("The store didn't open: ") + error.what());
        return false;
    }
}

bool NativeRateUsProviderIos::OpenAppInPlayStore() {
    return engine::app().device().reachability() != engine::Reachability::None;
}

}  // namespace quillora::widgets
