// Sessions and identifiers.
#include <random>

#include "engine/app/Application.h"
#include "platform/app/INimboAppController.h"
#include "platform/standin/Plugin.h"
#include "platform/standin/StandIn.h"

namespace quillora::platform::standin {

namespace {

/// A session goes on when the player comes back soon, and ends when they stay away.
class Sessions : public engine::Component {
public:
    void Begin() {
        // A repeated LifecycleInit must not start a second session or subscribe twice.
        if (std::exchange(_isBegun, true)) return;
        SendMessage("VLApplicationStateChanged", StateData(NimboAppState::foreground));
        StartSession();
        // Leave() is told how to send: with DeliverMessage at the end of the program, with
        // SendMessage at a pause.
        engine::app().onQuitting.subscribe(this, [this] { Leave(DeliverMessage); });
    }

protected:
    void onPauseChanged(bool paused) override {
        if (!_isBegun) return;
        if (paused) return Leave(SendMessage);
        // Nothing runs while the player is away, so the time is counted at the return.
        const double now = engine::app().clock().realTime();
        // Takes the time of leaving and clears it, so that the next pause is reported again. With
        // 30 seconds, leaving at 100 and returning at 130 stops the session, while 129 continues
        // it. A return without a known leaving counts as no time away.
        const bool stopped = now - std::exchange(_leftAt, {}).value_or(now) >= Fact("session_seconds", 30.0);
        if (stopped) SendMessage("VLSessionStateChanged", StateData(NimboSessionState::stopped));
        // After a long absence the order is stopped, foreground, started; after a short one it is
        // foreground, merged.
        SendMessage("VLApplicationStateChanged", StateData(NimboAppState::foreground));
        if (stopped)
            StartSession();
        else
            SendMessage("VLSessionStateChanged", StateData(NimboSessionState::merged));
    }

private:
    void StartSession() {
        // Ids rise from 1 across runs. The new one is remembered before the message, so
        // GetCurrentSessionId already agrees with it.
        const int id = Remembered("session", 0) + 1;
        Remember("session", id);
        // The doubled braces are how fmt writes single ones: id 7 gives
        // {"state":"started","id":7}.
        SendMessage("VLSessionStateChanged", fmt::format(R"({{"state":"started","id":{}}})", id));
    }
    template <class Send>
    void Leave(Send send) {
        // Quitting during a pause must not report the leaving twice or move its time.
        if (_leftAt) return;
        _leftAt = engine::app().clock().realTime();
        send("VLApplicationStateChanged", StateData(NimboAppState::background));
        send("VLSessionStateChanged", StateData(NimboSessionState::may_stop));
    }

    bool _isBegun = false;
    // Empty while the player is here.
    std::optional<double> _leftAt;
};

/// Made at the first run and the same ever after.
std::string Identifier(const std::string& name) {
    std::string id = Remembered(name, std::string());
    if (!id.empty()) return id;
    std::random_device random;
    // Keeps the top bits of a 32-bit number: part(12) shifts by 20 and leaves at most 4095, three
    // hexadecimal digits. The bits must be from 1 to 32, as a shift by the full width is
    // undefined.
    const auto part = [&](std::uint32_t bits) { return random() >> (32 - bits); };
    // The form of a random UUID, with its version 4 and variant a fixed. The last group has twelve
    // digits, more than one draw gives, so it is joined from two.
    id = fmt::format("{:08x}-{:04x}-4{:03x}-a{:03x}-{:08x}{:04x}", part(32), part(16), part(12), part(12), part(32),
                     part(16));
    Remember(name, id);
    return id;
}

std::int64_t InstallDate() {
    const engine::Value known = Remembered("installed");
    if (!known.isNull()) return known.asInteger();
    // Microseconds become milliseconds: 1500000 give 1500.
    const std::int64_t now = engine::app().clock().utcMicroseconds() / 1000;
    Remember("installed", now);
    return now;
}

const Plugin lifecycle = Plugin(AndroidModule::Lifecycle)
                             .On("LifecycleInit", [] { Living<Sessions>().Begin(); })
                             .On("GetCurrentSessionId", [] { return Remembered("session", 0); })
                             .On("GetCurrentSessionNs", [] { return Remembered("session", 0); });
const Plugin identification = Plugin(AndroidModule::Id)
                                  .On("GetQuid", [] { return Identifier("quid"); })
                                  .On("SetQuid", [](const std::string& quid) { Remember("quid", quid); })
                                  .On("GetNimboAppId", [] { return Identifier("qaid"); })
                                  .On("GetInstallationId", [] { return Identifier("installation"); })
                                  .On("GetAdvertisingId", [] { return Identifier("advertising"); });
// Adds to a module whose other methods are in Device.cpp.
const Plugin installDate = Plugin(AndroidModule::NimboUtils).On("GetInstallDate", InstallDate);

}  // namespace

}  // namespace quillora::platform::standin
