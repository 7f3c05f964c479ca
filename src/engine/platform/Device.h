#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Math.h"
#include "engine/base/Reflect.h"

namespace engine {

struct ApplicationSettings;

/// How the screen's picture is turned. `Auto` follows the way the device is held.
enum class ScreenOrientation { Portrait = 1, PortraitUpsideDown, LandscapeLeft, LandscapeRight, Auto };
ENUM_NAMES(ScreenOrientation, Portrait, PortraitUpsideDown, LandscapeLeft, LandscapeRight, Auto)

enum class Reachability { None, CarrierData, LocalNetwork };
ENUM_NAMES(Reachability, None, CarrierData, LocalNetwork)

/// One of the languages that the device's owner prefers, such as zh, CN, Hans.
struct DeviceLanguage {
    std::string code, country, script;
};

/// A kind of phone or tablet.
struct DeviceProfile {
    std::string name;
    Vec2i size;           ///< of the screen, in pixels, upright
    float density = 420;  ///< dots per inch
    float cutout = 0;     ///< what a camera takes from the upper edge, in pixels
    ScreenOrientation held = ScreenOrientation::Portrait;
    float keyboard = 0;  ///< height of its soft keyboard, in pixels; 0 for one with keys

    /// "phone", "small phone", "tablet" and "tablet sideways".
    static const std::vector<DeviceProfile>& all();
    static const DeviceProfile& named(std::string_view name);
};

/// What the program runs on. Everything may change while it runs.
class Device {
public:
    explicit Device(const ApplicationSettings& settings);

    /// In pixels, as the screen is turned now.
    Vec2i screenSize() const;
    float density() const { return _profile.density; }  ///< dots per inch
    /// Of a length in the points of Android: 160 to the inch.
    float pixels(float points) const { return points * _profile.density / 160; }
    /// What bars and cut-outs leave free, in pixels from the lower left.
    Rect safeArea() const;
    /// What the soft keyboard covers at the lower edge now, in pixels: it shows while a text field has the focus.
    float keyboardHeight() const;
    /// The size, the density or the safe area is another one.
    Event<> onScreenChanged;

    // Turning. The screen follows the player's hand as long as it is set to `Auto`, to the ways that are allowed.
    ScreenOrientation orientation() const { return _orientation; }  ///< never `Auto`
    void setOrientation(ScreenOrientation orientation);
    void allowOrientation(ScreenOrientation orientation, bool allowed);
    /// The device is held another way, whether the screen follows or not.
    Event<ScreenOrientation> onTurned;

    const std::string& model() const { return _profile.name; }
    int memoryMegabytes() const;
    const std::vector<DeviceLanguage>& languages() const { return _languages; }  ///< the preferred one first
    /// The day on which the calendar's weeks begin where the owner lives; 0 is Sunday.
    int firstDayOfWeek() const;
    Reachability reachability() const;

    // What the program asks of the system.
    void openUrl(const std::string& url);
    Event<const std::string&> onUrlOpened;
    void setClipboard(std::string text);
    const std::string& clipboard() const { return _clipboard; }
    /// The screen stays lit while nobody touches it.
    void keepAwake(bool on);
    bool isKeptAwake() const { return _keptAwake; }

    // What the window, or a test, makes of it.
    const DeviceProfile& profile() const { return _profile; }
    void use(const DeviceProfile& profile);
    void turn(ScreenOrientation held);
    void setLanguages(std::vector<DeviceLanguage> languages) { _languages = std::move(languages); }
    /// From now on in place of what the machine's network says.
    void setReachability(Reachability reachability) { _reachability = reachability; }

private:
    void follow();

    DeviceProfile _profile;
    ScreenOrientation _held = ScreenOrientation::Portrait, _wanted = ScreenOrientation::Auto,
                      _orientation = ScreenOrientation::Portrait;
    bool _allowed[5] = {false, true, true, true, true};
    std::vector<DeviceLanguage> _languages;
    std::optional<Reachability> _reachability;
    std::string _clipboard;
    bool _keptAwake = false;
};

}  // namespace engine
