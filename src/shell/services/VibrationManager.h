/*
 * Lets game code ask for a vibration through a small interface, while the implementation also
 * holds the player's switch and answers whether the device can vibrate.
 */
#pragma once

#include "engine/base/Ref.h"
#include "engine/base/Reflect.h"

namespace quillora::shell {

// The order matters: Vibrate accepts what lies after None, up to and including HeavyImpact.
enum class VibrationType { None, Selection, Success, Warning, Failure, LightImpact, MediumImpact, HeavyImpact };
ENUM_NAMES(VibrationType, None, Selection, Success, Warning, Failure, LightImpact, MediumImpact, HeavyImpact)

class IVibrationManager {
public:
    virtual ~IVibrationManager() = default;
    /// Does nothing when the player has switched it off or the device can't.
    virtual void Vibrate(VibrationType type) = 0;

    REFLECT(IVibrationManager, ())
};

class VibrationManager : public engine::Tracked, public IVibrationManager {
public:
    void Vibrate(VibrationType type) override;
    bool IsVibrationEnabled() const { return _isVibrationEnabled; }
    void SetVibrationEnabled(bool enabled) { _isVibrationEnabled = enabled; }
    bool IsVibrationSupported() const;

private:
    // Off until SetVibrationEnabled(true) is called, so requests before that do nothing.
    bool _isVibrationEnabled = false;

    REFLECT(VibrationManager, (engine::Tracked, IVibrationManager))
};

}  // namespace quillora::shell
