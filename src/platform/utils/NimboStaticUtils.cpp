/*
 * Asks the native side for facts of the device and the launch through static calls. It keeps no
 * state, so each question goes to the platform afresh.
 */
#include "platform/utils/NimboStaticUtils.h"

#include "engine/app/Application.h"
#include "platform/native/AndroidInvoker.h"
#include "platform/utils/NimboUtils.h"

namespace quillora::platform {

namespace {

enum class Methods { GetIsDarkMode, GetDeviceScale, GetLaunchParameters, GetDeeplink, ResetDeeplink };
// The names are handed over as the native method names, so they must match the Java side to the
// letter; their order has no meaning.
ENUM_NAMES(Methods, GetIsDarkMode, GetDeviceScale, GetLaunchParameters, GetDeeplink, ResetDeeplink)

template <class Result = void>
Result Call(Methods method) {
    return AndroidInvoker::CallStatic<Result>(AndroidModule::NimboUtils, method, NimboUtils::Tag);
}

}  // namespace

bool NimboStaticUtils::IsDarkMode() {
    return Call<bool>(Methods::GetIsDarkMode);
}
float NimboStaticUtils::GetDeviceScale() {
    return Call<float>(Methods::GetDeviceScale);
}
std::string NimboStaticUtils::GetLaunchParametersJson() {
    return Call<std::string>(Methods::GetLaunchParameters);
}
std::string NimboStaticUtils::GetDeeplink() {
    return Call<std::string>(Methods::GetDeeplink);
}
void NimboStaticUtils::ResetDeeplink() {
    Call(Methods::ResetDeeplink);
}
bool NimboStaticUtils::IsDebugBuild() {
    // Reads a static field instead of calling a method. For the identifier "com.example.game" the
    // class is "com.example.game.BuildConfig".
    return core::NativeBridge::GetStatic(engine::app().settings().identifier + ".BuildConfig", "DEBUG").asBool();
}

}  // namespace quillora::platform
