/*
 * Models a device's screen and services from a DeviceProfile, with SDL, ICU and the system's
 * network list behind some of the answers. How the device is held, which orientation is wanted and
 * which are allowed come together in follow(), which settles the orientation and tells listeners
 * when it changes. Screen size and safe area are computed from that orientation at each call.
 * Clipboard, browser and screen saver calls reach SDL only while its video part is initialised, so
 * the rest also works without a window.
 */
#include "engine/platform/Device.h"

#include <SDL2/SDL.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <unicode/calendar.h>

#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/input/Input.h"

namespace engine {

namespace {

constexpr float StatusBarPoints = 24;
constexpr float GestureBarPoints = 16;

bool isUpright(ScreenOrientation orientation) {
    return orientation == ScreenOrientation::Portrait || orientation == ScreenOrientation::PortraitUpsideDown;
}

bool hasWindow() {
    return SDL_WasInit(SDL_INIT_VIDEO) != 0;
}

/// What the machine's network cards promise; nothing is sent.
Reachability machineReachability() {
    ifaddrs* cards = nullptr;
    if (getifaddrs(&cards) != 0) return Reachability::None;
    Reachability best = Reachability::None;
    for (const ifaddrs* card = cards; card; card = card->ifa_next) {
        // An entry may come without an address, so the pointer is tested before its family is
        // read.
        const bool usable = card->ifa_addr && (card->ifa_flags & IFF_RUNNING) && !(card->ifa_flags & IFF_LOOPBACK) &&
                            (card->ifa_addr->sa_family == AF_INET || card->ifa_addr->sa_family == AF_INET6);
        if (!usable) continue;
        // Linux names mobile broadband cards with this prefix, such as wwan0; eth0 or wlan0 count
        // as local network.
        const bool carrier = std::string_view(card->ifa_name).starts_with("ww");
        // The order of the enum's values decides which card wins when several are usable.
        best = std::max(best, carrier ? Reachability::CarrierData : Reachability::LocalNetwork);
    }
    freeifaddrs(cards);
    return best;
}

}  // namespace

const std::vector<DeviceProfile>& DeviceProfile::all() {
    // Sizes are given upright, even for the tablet held sideways, because screenSize() swaps them.
    // The list is static, so references into it stay valid.
    static const std::vector<DeviceProfile> profiles = {
        {"phone", {1080, 2340}, 420, 80},
        {"small phone", {720, 1280}, 320, 0},
        {"tablet", {1600, 2560}, 280, 0},
        {"tablet sideways", {1600, 2560}, 280, 0, ScreenOrientation::LandscapeLeft},
        {"narrow phone", {640, 1136}, 320, 0},   // 320 points wide
        {"wide phone", {1290, 2796}, 480, 140},  // 430
    };
    return profiles;
}

const DeviceProfile& DeviceProfile::named(std::string_view name) {
    for (const DeviceProfile& profile : all())
        if (profile.name == name) return profile;
    std::string known;
    for (const DeviceProfile& profile : all()) known += "\n  " + profile.name;
    throw std::invalid_argument(fmt::format("There is no device \"{}\", but:{}", name, known));
}

Device::Device(const ApplicationSettings& settings) : _languages{{"en", "US", ""}} {
    const Vec2i size = settings.size;
    // Size and density must both match, and the first match wins: 1600 x 2560 at 280 is the
    // upright tablet. A wide size such as 2560 x 1600 matches none and ends in the last branch,
    // which stores it upright and holds it sideways.
    const auto known = std::find_if(
        DeviceProfile::all().begin(), DeviceProfile::all().end(),
        [&](const DeviceProfile& profile) { return profile.size == size && profile.density == settings.density; });
    if (known != DeviceProfile::all().end())
        use(*known);
    else if (size.x <= size.y)
        use({"device", size, settings.density});
    else
        use({"device", {size.y, size.x}, settings.density, 0, ScreenOrientation::LandscapeLeft});
    // Without a window the answer is fixed, so it doesn't depend on the network of the machine the
    // program runs on.
    if (!settings.window) _reachability = Reachability::LocalNetwork;
}

Vec2i Device::screenSize() const {
    return isUpright(_orientation) ? _profile.size : Vec2i{_profile.size.y, _profile.size.x};
}

float Device::keyboardHeight() const {
    return app().input().focus() ? _profile.keyboard : 0;
}

Rect Device::safeArea() const {
    // The status and gesture bars keep to the top and bottom of the screen as it is turned, while
    // the cutout moves with the device. Where a bar and the cutout share an edge the larger one
    // counts, not the sum: a bar of 60 pixels and a cutout of 80 take 80.
    const Vec2i size = screenSize();
    Insets taken{0, 0, std::round(pixels(StatusBarPoints)), std::round(pixels(GestureBarPoints))};
    switch (_orientation) {
        case ScreenOrientation::PortraitUpsideDown:
            taken.bottom = std::max(taken.bottom, _profile.cutout);
            break;
        case ScreenOrientation::LandscapeLeft:
            taken.left = _profile.cutout;
            break;
        case ScreenOrientation::LandscapeRight:
            taken.right = _profile.cutout;
            break;
        default:
            taken.top = std::max(taken.top, _profile.cutout);
    }
    return Rect::between({taken.left, taken.bottom}, {size.x - taken.right, size.y - taken.top});
}

void Device::setOrientation(ScreenOrientation orientation) {
    _wanted = orientation;
    follow();
}

void Device::allowOrientation(ScreenOrientation orientation, bool allowed) {
    _allowed[static_cast<int>(orientation)] = allowed;
    follow();
}

// A wanted orientation other than Auto is taken without asking _allowed. For Auto the order is: as
// held, as it is now, then the first allowed one.
void Device::follow() {
    ScreenOrientation next = _wanted;
    if (_wanted == ScreenOrientation::Auto) {
        const auto allowed = [&](ScreenOrientation o) { return _allowed[static_cast<int>(o)]; };
        next = allowed(_held) ? _held : _orientation;
        for (int o = 1; o <= 4 && !allowed(next); ++o) next = static_cast<ScreenOrientation>(o);
        // The loop leaves after its fourth try without testing it, so that is done here; if
        // nothing is allowed, the screen stays as it is.
        if (!allowed(next)) next = _orientation;
    }
    // The new value is stored before the event goes out, so handlers already read the new screen
    // size.
    if (std::exchange(_orientation, next) != next) onScreenChanged.raise();
}

void Device::use(const DeviceProfile& profile) {
    _profile = profile;
    _held = profile.held;
    const ScreenOrientation before = _orientation;
    follow();
    // A new profile may change size or density without a turn. follow() has raised the event if
    // the orientation changed, so it is raised here only if it did not.
    if (before == _orientation) onScreenChanged.raise();
}

// onTurned is raised even when the screen keeps its orientation, and after follow(), so its
// handlers find the screen already settled.
void Device::turn(ScreenOrientation held) {
    if (std::exchange(_held, held) == held) return;
    follow();
    onTurned.raise(held);
}

int Device::firstDayOfWeek() const {
    if (_languages.empty()) return 0;
    UErrorCode status = U_ZERO_ERROR;
    const icu::Locale locale(_languages[0].code.c_str(), _languages[0].country.c_str());
    const std::unique_ptr<icu::Calendar> calendar(icu::Calendar::createInstance(locale, status));
    // ICU counts days from Sunday as 1; here Sunday is 0 and Monday 1. A failure in either ICU
    // call shows in status and gives 0.
    const int first = calendar ? calendar->getFirstDayOfWeek(status) - UCAL_SUNDAY : 0;
    return U_SUCCESS(status) ? first : 0;
}

int Device::memoryMegabytes() const {
    return SDL_GetSystemRAM();
}
Reachability Device::reachability() const {
    // A value set beforehand wins; otherwise the network cards are looked at anew on each call.
    return _reachability ? *_reachability : machineReachability();
}

void Device::openUrl(const std::string& url) {
    // Whoever listens stands in for the browser.
    if (hasWindow() && !onUrlOpened.hasHandlers() && SDL_OpenURL(url.c_str()) != 0)
        Log::warning(fmt::format("Can't open {}: {}", url, SDL_GetError()));
    // Raised in every case, also without a window or after SDL has failed to open the address.
    onUrlOpened.raise(url);
}

void Device::setClipboard(std::string text) {
    _clipboard = std::move(text);
    // Takes the member, as the parameter has been moved from.
    if (hasWindow()) SDL_SetClipboardText(_clipboard.c_str());
}

void Device::keepAwake(bool on) {
    _keptAwake = on;
    if (!hasWindow()) return;
    if (on)
        SDL_DisableScreenSaver();
    else
        SDL_EnableScreenSaver();
}

}  // namespace engine
