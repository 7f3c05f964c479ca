#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/log/Tag.h"
#include "engine/base/Event.h"
#include "engine/base/Math.h"
#include "engine/object/Component.h"
#include "engine/platform/Device.h"

namespace quillora::core {

/// The classes of device that layouts tell apart; the values are flags, so that a setting can name several.
enum class TypeOfMobileDevice { Phone = 1, Phone5 = 2, PhoneX = 4, Tablet = 8, All = 15 };
ENUM_NAMES(TypeOfMobileDevice, Phone, Phone5, PhoneX, Tablet, All)

class IDeviceTypeDetector {
public:
    virtual ~IDeviceTypeDetector() = default;
    /// `aspect` is the long side over the short one.
    virtual TypeOfMobileDevice GetDeviceType(float aspect) const = 0;
};
/// By aspect and by the length of the diagonal.
class DeviceTypeDetectorCommon : public IDeviceTypeDetector {
public:
    TypeOfMobileDevice GetDeviceType(float aspect) const override;
};
/// By the model's name.
class DeviceTypeDetectorIos : public IDeviceTypeDetector {
public:
    TypeOfMobileDevice GetDeviceType(float aspect) const override;
};

class ISafeAreaDetector;

/// What the screen is like: read by nearly every layout.
class ScreenUtils {
public:
    static inline const log::Tag Tag{"[screen]"};
    static constexpr engine::Vec2 PhoneReferenceResolution{375, 667}, TabletReferenceResolution{834, 1194};

    /// The long side over the short one, whichever way the screen is turned.
    static float ScreenAspect();
    static float InverseScreenAspect();
    static TypeOfMobileDevice DeviceType();
    static bool IsTablet() { return DeviceType() == TypeOfMobileDevice::Tablet; }
    static bool IsLandscape();
    static int MinDimension();
    static int MaxDimension();
    static engine::Vec2i ScreenSize();

    static std::shared_ptr<IDeviceTypeDetector> DeviceTypeDetector();
    /// Another detector decides anew at once.
    static void SetDeviceTypeDetector(std::shared_ptr<IDeviceTypeDetector> detector);
    /// Screen pixels for a canvas unit when a canvas of that reference size shows at least all of it.
    static float GetScaleForExpandMode(engine::Vec2 referenceResolution);

    static engine::Event<TypeOfMobileDevice>& DeviceTypeChanged();
    static engine::Event<float>& AspectChanged();
    /// Raised once the screen has its new size: `Portrait` or `LandscapeLeft`.
    static engine::Event<engine::ScreenOrientation>& OrientationChanged();

    // The part that bars and cut-outs leave free, in pixels from the lower left.
    static ISafeAreaDetector& SafeAreaDetector();
    static void SetSafeAreaDetector(std::shared_ptr<ISafeAreaDetector> detector);
    static engine::Rect SafeArea();
    /// Asks anew, also while updates are paused.
    static engine::Rect SafeAreaForce();
    /// In the units of a full-screen rectangle.
    static engine::Rect ScaledSafeArea(engine::Vec2 size);
    static engine::Rect SmallestSafeArea(engine::Vec2 size) { return ScaledSafeArea(size); }
    static void SetAndroidBottomSafeArea(int points);

private:
    static void Init();
};

/// The tablet answer as a service.
class IDeviceTypeProvider {
public:
    virtual ~IDeviceTypeProvider() = default;
    virtual bool IsTablet() const = 0;
    REFLECT(IDeviceTypeProvider, ())
};
class DeviceTypeProvider : public engine::Tracked, public IDeviceTypeProvider {
public:
    bool IsTablet() const override { return ScreenUtils::IsTablet(); }
    REFLECT(DeviceTypeProvider, (engine::Tracked, IDeviceTypeProvider))
};

/// Allows the ways to turn the screen, for phones and tablets apart, and holds the present one while anybody asks.
class CoreDeviceOrientationManager : public engine::Component {
public:
    struct DeviceSettings {
        bool Portrait = true, PortraitUpsideDown = false, LandscapeLeft = false, LandscapeRight = false;

        bool IsAnyRotations() const { return Portrait + PortraitUpsideDown + LandscapeLeft + LandscapeRight > 1; }
        std::string ToString() const;

        REFLECT(CoreDeviceOrientationManager::DeviceSettings, (), Portrait, PortraitUpsideDown, LandscapeLeft,
                LandscapeRight)
    };

    const DeviceSettings& CurrentSettings() const { return ScreenUtils::IsTablet() ? _tabletSettings : _phoneSettings; }
    void SetCurrentSettings(const DeviceSettings& settings);
    bool IsOrientationLocked() const { return !_orientationLockers.empty(); }
    void LockOrientation(const void* owner);
    void UnlockOrientation(const void* owner);
    engine::Event<bool> OrientationLocked;

protected:
    void onStarted() override;

private:
    void ApplySettings() const;

    DeviceSettings _phoneSettings, _tabletSettings;
    std::vector<const void*> _orientationLockers;

    REFLECT(CoreDeviceOrientationManager, (engine::Component), _phoneSettings, _tabletSettings)
};

}  // namespace quillora::core
