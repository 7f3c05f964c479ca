// Stands in for the native classes that tell of the device's screen and its owner's hand.

#include <cstdlib>

#include "core/native/NativeBridge.h"
#include "engine/app/Application.h"
#include "engine/platform/Device.h"

namespace quillora::core {

namespace {

using Arguments = std::vector<NativeBridge::Argument>;

engine::Device& device() {
    return engine::app().device();
}

// The one handler for turns of the screen. The subscription's callback reads it from here, so
// setting another replaces it.
struct OrientationListener {
    NativeBridge::Listener handler;
    engine::Subscription turned;
} orientation;

// Registers the methods while statics are initialised. The app and its device are looked up only
// when a method is called, so they needn't exist yet.
const bool registered = [] {
    const char* utils = "com.quillora.core.CoreGameboxUtils";
    NativeBridge::Register(utils, "GetStatusBarHeight", [](const Arguments&) {
        // What the safe area leaves free above it: a height of 2400 less a yMax of 2300 gives 100.
        return engine::Value(static_cast<int>(device().screenSize().y - device().safeArea().yMax()));
    });
    NativeBridge::Register(utils, "PointsToPixels", [](const Arguments& arguments) {
        const auto points = std::get<engine::Value>(arguments.at(0)).asNumber();
        return engine::Value(static_cast<int>(device().pixels(static_cast<float>(points))));
    });

    NativeBridge::Register("com.quillora.DeviceHelper", "getNativeScale", [](const Arguments&) {
        return engine::Value(static_cast<double>(device().density() / 160));
    });

    const char* listener = "com.quillora.core.OrientationListener";
    NativeBridge::Register(listener, "SetHandler", [](const Arguments& arguments) {
        // The old subscription ends before the handler changes, so a turn is reported once and to
        // the new handler only.
        orientation.turned.end();
        orientation.handler = std::get<NativeBridge::Listener>(arguments.at(0));
        orientation.turned = device().onTurned.subscribe([](engine::ScreenOrientation turned) {
            orientation.handler("OnOrientationChanged", {engine::Value(static_cast<int>(turned))});
        });
        return engine::Value();
    });
    NativeBridge::Register(listener, "RemoveHandler", [](const Arguments&) {
        // Only the subscription ends; the handler stays stored but is no longer called.
        orientation.turned.end();
        return engine::Value();
    });

    const char* activity = "com.quillora.core.Activity";
    NativeBridge::Register(activity, "moveTaskToBack", [](const Arguments&) {
        engine::app().goToBackground();
        return engine::Value();
    });
    // abort doesn't return, so the return type must be written out for the lambda to fit Method.
    NativeBridge::Register(activity, "crash", [](const Arguments&) -> engine::Value { std::abort(); });
    return true;
}();

}  // namespace

}  // namespace quillora::core
