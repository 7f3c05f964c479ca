#pragma once

#include <filesystem>
#include <string>

#include "core/json/Json.h"
#include "engine/object/Object.h"

namespace quillora::platform::standin {

/// Delivers a message to the game as if a plug-in had sent it, on the main thread at the start of the next frame. Any
/// name and data will do, also what no plug-in would say.
void SendMessage(std::string message, std::string data = "{}");
/// The same now, for the last words before the application ends.
void DeliverMessage(const std::string& message, const std::string& data);

/// The data of a message about a state: {"state":"closed"}.
template <class State>
std::string StateData(State state) {
    return fmt::format(R"({{"state":"{}"}})", engine::enumName(state));
}

/// Holds the parts of the plug-ins that live with the application, each a component.
engine::Object& LivingObject();
template <class T>
T& Living() {
    return LivingObject().getOrAdd<T>();
}

/// A file of "assets/device" as it is now.
engine::Value ReadFile(const std::string& name);
/// From "assets/device/facts.jsonc"; none when it doesn't say.
engine::Value Fact(std::string_view name);
template <class T>
T Fact(std::string_view name, T otherwise) {
    const engine::Value fact = Fact(name);
    if (!fact.isNull()) json::FromValue(fact, otherwise);
    return otherwise;
}

/// In the device's language, as far as "assets/device/texts.jsonc" knows it.
std::string Translated(const std::string& english);

/// From now on, pages that the game opens go to the journal and to a sheet, and not to this computer's browser.
void ShowOutsidePages();

/// What the plug-ins remember from run to run, apart from the game's own data. What is damaged is forgotten.
engine::Value Remembered(std::string_view name);
template <class T>
T Remembered(std::string_view name, T otherwise) {
    const engine::Value value = Remembered(name);
    if (value.isNull()) return otherwise;
    try {
        T remembered{};
        json::FromValue(value, remembered);
        return remembered;
    } catch (const engine::ValueError&) {
        return otherwise;
    }
}
void Remember(const std::string& name, engine::Value value);

}  // namespace quillora::platform::standin
