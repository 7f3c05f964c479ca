/*
 * Passes vibration requests to the native haptics class, after checking the type, the player's
 * switch and the device.
 */
#include "shell/services/VibrationManager.h"

#include "core/native/NativeBridge.h"

namespace quillora::shell {

namespace {
constexpr char Haptics[] = "com.quillora.haptics.Haptics";
}

void VibrationManager::Vibrate(VibrationType type) {
    // Relies on None being first and HeavyImpact last in the enum; a type added after HeavyImpact
    // would be dropped here.
    if (type <= VibrationType::None || type > VibrationType::HeavyImpact) return;
    if (!_isVibrationEnabled || !IsVibrationSupported()) return;
    // The native side gets the type by name, so renaming an enum value changes the call.
    core::NativeBridge::CallStatic(Haptics, "Play", {engine::Value(std::string(engine::enumName(type)))});
}

bool VibrationManager::IsVibrationSupported() const {
    return core::NativeBridge::CallStatic(Haptics, "IsSupported").asBool();
}

}  // namespace quillora::shell
