/*
 * Answers questions about the screen from one lazily made state, and controls how the screen may
 * turn. Aspect and device type are computed together in `Init` and kept until the screen or the
 * type detector changes; the events tell only of real differences. Native reports of a turn are
 * held back until the screen's height has changed, then passed on through `OrientationChanged`.
 * The orientation manager picks its settings by device type and suspends them while somebody holds
 * a lock.
 */
#include "core/screen/ScreenUtils.h"

#include "core/native/NativeBridge.h"
#include "core/screen/SafeArea.h"
#include "core/time/Updaters.h"
#include "engine/app/Application.h"
#include "engine/motion/Routine.h"

namespace quillora::core {

using engine::ScreenOrientation;

namespace {

constexpr float SmallestAspectChange = 0.000001f;
constexpr char OrientationListenerClass[] = "com.quillora.core.OrientationListener";

struct State {
    bool isInitialized = false;
    float aspect = -1, inverseAspect = -1;
    // Empty until the first `Init`, so that the first type found always counts as a change.
    std::optional<TypeOfMobileDevice> deviceType;
    std::shared_ptr<IDeviceTypeDetector> detector = std::make_shared<DeviceTypeDetectorCommon>();
    std::shared_ptr<ISafeAreaDetector> safeAreaDetector;
    engine::Event<TypeOfMobileDevice> deviceTypeChanged;
    engine::Event<float> aspectChanged;
    engine::Event<ScreenOrientation> orientationChanged;
    bool listensToOrientation = false;
    engine::RoutineHandle turn;  // that the screen has yet to follow
    // The height at the last turn that was passed on, or when listening began; a turn is complete
    // once the screen's height differs from it.
    int lastHeight = 0;
    // A turn changes neither aspect nor type, but the desktop's window may become another device.
    engine::Subscription screenChanged = engine::app().device().onScreenChanged.subscribe([this] {
        isInitialized = false;
        ScreenUtils::DeviceType();  // tells of a new one
    });
};
/// Of the application that runs now, until the last of its parts has ended: some ask for the screen even then.
State& state() {
    static std::unique_ptr<State> state;
    if (!state) {
        state = std::make_unique<State>();
        // A shared pointer runs its deleter even for a null pointer. The handler below does
        // nothing when called; it only holds a copy, so the state goes when the event lets go of
        // its handler, not when quitting is announced.
        const std::shared_ptr<void> whileItLives(nullptr, [](void*) { state.reset(); });
        engine::app().onQuitting.subscribe([whileItLives] {});
    }
    return *state;
}

engine::Device& device() {
    return engine::app().device();
}

// Takes the orientation by value, because the routine lives on after its caller has returned.
engine::Routine passOnWhenResized(ScreenOrientation orientation) {
    co_await engine::until([] { return ScreenUtils::ScreenSize().y != state().lastHeight; });
    // The new height is stored before the handlers run, so that the next native report is compared
    // with the present screen.
    state().lastHeight = ScreenUtils::ScreenSize().y;
    state().orientationChanged.raise(orientation);
}

void callOrientationListener(const char* method);

/// The native side may tell of a turn before the screen has its new size, and of many that a locked screen won't
/// follow.
void onNativeOrientation(int orientation) {
    if (!state().orientationChanged.hasHandlers()) {
        // Clearing the flag lets the next call of `OrientationChanged` register the native
        // listener again.
        state().listensToOrientation = false;
        return callOrientationListener("RemoveHandler");
    }
    // The native side's 1 means upright; every other number is passed on as `LandscapeLeft`.
    const auto turned = orientation == 1 ? ScreenOrientation::Portrait : ScreenOrientation::LandscapeLeft;
    // Only the newest turn may wait. If a locked screen reports landscape and then portrait, the
    // wait for landscape ends here and can't be raised later.
    state().turn.stop();
    // The same height as before means that the screen has yet to follow, so a routine waits for
    // it.
    if (ScreenUtils::ScreenSize().y == state().lastHeight) {
        state().turn = CoroutineManager::Instance()->StartCor(passOnWhenResized(turned));
        return;
    }
    state().lastHeight = ScreenUtils::ScreenSize().y;
    state().orientationChanged.raise(turned);
}

// Both the start and the end of listening go through here; the first argument of each native call
// is the orientation.
void callOrientationListener(const char* method) {
    const NativeBridge::Listener listener = [](const std::string&, const std::vector<engine::Value>& arguments) {
        onNativeOrientation(static_cast<int>(arguments.at(0).asInteger()));
    };
    NativeBridge::CallStatic(OrientationListenerClass, method, {listener});
}

}  // namespace

TypeOfMobileDevice DeviceTypeDetectorCommon::GetDeviceType(float aspect) const {
    const engine::Vec2i size = device().screenSize();
    // The sides become floats before they are multiplied, so that large screens don't overflow an
    // int. A screen of 1080 by 2400 with density 400 has a diagonal of about 6.6.
    const float diagonal =
        std::sqrt(static_cast<float>(size.x) * size.x + static_cast<float>(size.y) * size.y) / device().density();
    // The tablet test comes first, so a large diagonal wins over a long shape. Otherwise 2400 by
    // 1080 (2.22) is a `PhoneX`, 1334 by 750 (1.7787) a `Phone`, and 1920 by 1080 (1.7778) a
    // `Phone5`.
    if (aspect <= 1.5f || diagonal >= 7.8f) return TypeOfMobileDevice::Tablet;
    if (aspect > 1.9f) return TypeOfMobileDevice::PhoneX;
    return static_cast<double>(aspect) > 1.778 ? TypeOfMobileDevice::Phone : TypeOfMobileDevice::Phone5;
}

TypeOfMobileDevice DeviceTypeDetectorIos::GetDeviceType(float aspect) const {
    // The model decides before the aspect is looked at, so an iPad of any shape is a tablet.
    if (device().model().find("iPad") != std::string::npos) return TypeOfMobileDevice::Tablet;
    if (aspect > 1.9f) return TypeOfMobileDevice::PhoneX;
    return aspect > 1.778f ? TypeOfMobileDevice::Phone : TypeOfMobileDevice::Phone5;
}

void ScreenUtils::Init() {
    State& now = state();
    if (now.isInitialized) return;
    // The old values are kept to tell below whether anything really changed.
    const float oldAspect = now.aspect;
    const auto oldType = now.deviceType;
    now.aspect = static_cast<float>(MaxDimension()) / static_cast<float>(MinDimension());
    now.inverseAspect = 1 / now.aspect;
    now.deviceType = now.detector->GetDeviceType(now.aspect);
    // Set before the events are raised: a handler that asks for the aspect or type gets the new
    // values instead of entering `Init` again.
    now.isInitialized = true;
    if (now.deviceType != oldType) now.deviceTypeChanged.raise(*now.deviceType);
    // The aspect starts at -1, so the first run raises this event too.
    if (std::fabs(now.aspect - oldAspect) > SmallestAspectChange) now.aspectChanged.raise(now.aspect);
}

float ScreenUtils::ScreenAspect() {
    Init();
    return state().aspect;
}
float ScreenUtils::InverseScreenAspect() {
    Init();
    return state().inverseAspect;
}
TypeOfMobileDevice ScreenUtils::DeviceType() {
    Init();
    return *state().deviceType;
}
engine::Vec2i ScreenUtils::ScreenSize() {
    return device().screenSize();
}
bool ScreenUtils::IsLandscape() {
    return ScreenSize().x > ScreenSize().y;
}
int ScreenUtils::MinDimension() {
    return std::min(ScreenSize().x, ScreenSize().y);
}
int ScreenUtils::MaxDimension() {
    return std::max(ScreenSize().x, ScreenSize().y);
}

std::shared_ptr<IDeviceTypeDetector> ScreenUtils::DeviceTypeDetector() {
    return state().detector;
}
void ScreenUtils::SetDeviceTypeDetector(std::shared_ptr<IDeviceTypeDetector> detector) {
    if (state().detector == detector) return;
    // `Init` calls the new detector right away, so it must not be null.
    state().detector = std::move(detector);
    state().isInitialized = false;
    Init();
}

float ScreenUtils::GetScaleForExpandMode(engine::Vec2 referenceResolution) {
    float aspect = referenceResolution.y / referenceResolution.x;
    // Brings the reference to long side over short side, the form that `ScreenAspect` has.
    if (aspect < 1) aspect = 1 / aspect;
    // Picks the side that limits the scale. For a reference of 375 by 667, a screen of 1125 by
    // 2436 is the longer shape and gives 1125 / 375 = 3, while 1536 by 2048 gives 2048 / 667,
    // about 3.07.
    return aspect > ScreenAspect() ? ScreenSize().y / referenceResolution.y : ScreenSize().x / referenceResolution.x;
}

engine::Event<TypeOfMobileDevice>& ScreenUtils::DeviceTypeChanged() {
    return state().deviceTypeChanged;
}
engine::Event<float>& ScreenUtils::AspectChanged() {
    return state().aspectChanged;
}

engine::Event<ScreenOrientation>& ScreenUtils::OrientationChanged() {
    // The native listener starts with the first who wants to know, and ends at the first turn that nobody waits for.
    if (!std::exchange(state().listensToOrientation, true)) {
        // The height is noted before the native listener starts, as its first report is compared
        // with it.
        state().lastHeight = ScreenSize().y;
        callOrientationListener("SetHandler");
    }
    return state().orientationChanged;
}

ISafeAreaDetector& ScreenUtils::SafeAreaDetector() {
    constexpr int BottomPoints = 16, FrameInterval = 60;
    auto& detector = state().safeAreaDetector;
    // The default is made on first use only, so a detector set earlier stays in place; after a
    // null one was set, the default is made again.
    if (!detector)
        detector = std::make_shared<SafeAreaMinSizeDetector>(
            std::make_shared<SafeAreaDetectorAndroid>(BottomPoints, FrameInterval));
    return *detector;
}
void ScreenUtils::SetSafeAreaDetector(std::shared_ptr<ISafeAreaDetector> detector) {
    // References taken from `SafeAreaDetector` before this may end with the old detector.
    state().safeAreaDetector = std::move(detector);
}
void ScreenUtils::SetAndroidBottomSafeArea(int points) {
    SetSafeAreaDetector(std::make_shared<SafeAreaDetectorAndroid>(points, 60));
}
engine::Rect ScreenUtils::SafeArea() {
    return SafeAreaDetector().SafeArea(false);
}
engine::Rect ScreenUtils::SafeAreaForce() {
    return SafeAreaDetector().SafeArea(true);
}
engine::Rect ScreenUtils::ScaledSafeArea(engine::Vec2 size) {
    const engine::Rect area = SafeArea();
    // For a size of 375 by 800 on a screen of 1125 by 2400 both factors are 1/3, so a bottom edge
    // at 48 pixels becomes 16.
    const float x = size.x / ScreenSize().x, y = size.y / ScreenSize().y;
    return {area.x * x, area.y * y, area.width * x, area.height * y};
}

std::string CoreDeviceOrientationManager::DeviceSettings::ToString() const {
    const auto text = [](bool value) { return value ? "True" : "False"; };
    return fmt::format("{{\"p\":{},\"pud\":{},\"le\":{},\"lr\":{}}}", text(Portrait), text(PortraitUpsideDown),
                       text(LandscapeLeft), text(LandscapeRight));
}

void CoreDeviceOrientationManager::SetCurrentSettings(const DeviceSettings& settings) {
    (ScreenUtils::IsTablet() ? _tabletSettings : _phoneSettings) = settings;
    ApplySettings();
}

void CoreDeviceOrientationManager::ApplySettings() const {
    const DeviceSettings& settings = CurrentSettings();
    device().allowOrientation(ScreenOrientation::LandscapeLeft, settings.LandscapeLeft);
    device().allowOrientation(ScreenOrientation::LandscapeRight, settings.LandscapeRight);
    device().allowOrientation(ScreenOrientation::Portrait, settings.Portrait);
    device().allowOrientation(ScreenOrientation::PortraitUpsideDown, settings.PortraitUpsideDown);
    // Automatic turning needs at least two allowed ways. With the default settings, which allow
    // `Portrait` alone, the orientation isn't set here.
    if (settings.IsAnyRotations()) device().setOrientation(ScreenOrientation::Auto);
}

void CoreDeviceOrientationManager::LockOrientation(const void* owner) {
    if (!IsOrientationLocked()) {
        // Only the first owner fixes the screen as it stands now; later ones just join the list.
        device().setOrientation(device().orientation());
        OrientationLocked.raise(true);
    }
    // An owner is listed once however often it locks, so a single unlock releases it. The pointer
    // serves only as an identity and is never followed.
    if (std::find(_orientationLockers.begin(), _orientationLockers.end(), owner) == _orientationLockers.end())
        _orientationLockers.push_back(owner);
}

void CoreDeviceOrientationManager::UnlockOrientation(const void* owner) {
    std::erase(_orientationLockers, owner);
    // If two owners hold the lock, the first to leave changes nothing for the screen; the settings
    // return with the last.
    if (IsOrientationLocked()) return;
    ApplySettings();
    OrientationLocked.raise(false);
}

void CoreDeviceOrientationManager::onStarted() {
    ScreenUtils::DeviceTypeChanged().subscribe(this, [this](TypeOfMobileDevice) {
        // A change of type during a lock is left alone, because the unlock applies the settings
        // for the type of that moment.
        if (!IsOrientationLocked()) ApplySettings();
    });
    ApplySettings();
}

}  // namespace quillora::core
