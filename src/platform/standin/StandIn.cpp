#include "platform/standin/StandIn.h"

#include <fstream>

#include "engine/app/Application.h"
#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "platform/standin/Journal.h"
#include "platform/standin/Plugin.h"

namespace quillora::platform::standin {

namespace {

// The game registers once for the whole process.
core::NativeBridge::Listener& MessageHandler() {
    // Being local to the function, the handler is built at first use and doesn't depend on the
    // order in which the static objects of different files are set up.
    static core::NativeBridge::Listener handler;
    return handler;
}

const Plugin wrapper =
    Plugin(AndroidModule::WrapperAndroid)
        .On("SetGameboxMessageHandler",
            [](const std::string&, const core::NativeBridge::Listener& handler) { MessageHandler() = handler; });
// One fact serves both volume calls, whatever stream is asked for: a "stream_volume" of 0 makes
// the stream mute, and without the fact the volume is 10.
const Plugin gamebox = Plugin(AndroidModule::GameboxPlugin)
                           .On("GetModuleVersion", [] { return std::string("Stand-in plug-ins 1.0"); })
                           .On("ShowStatusBar", [] {})
                           .On("HideStatusBar", [] {})
                           .On("isStreamMute", [](int) { return Fact("stream_volume", 10) == 0; })
                           .On("getStreamVolume", [](int) { return Fact("stream_volume", 10); });

std::filesystem::path MemoryFile() {
    return engine::app().settings().data / "native.json";
}

// A missing or empty file gives an empty object, the same as a device that has nothing to remember
// yet.
engine::Value Memory() {
    std::ifstream file(MemoryFile());
    const std::string text(std::istreambuf_iterator<char>(file), {});
    try {
        return text.empty() ? engine::Value::object() : engine::Value::object(engine::Value::parse(text).members());
    } catch (const engine::ValueError&) {
        engine::Log::warning("The stand-in device forgets what it knew, as " + MemoryFile().string() + " is damaged");
        std::error_code ignored;
        // With the damaged file gone, the next read finds none and starts empty instead of warning
        // again.
        std::filesystem::remove(MemoryFile(), ignored);
        return engine::Value::object();
    }
}

}  // namespace

void DeliverMessage(const std::string& message, const std::string& data) {
    // The entry is written before the handler runs, so it stands ahead of the calls that the game
    // makes in response.
    Journal::Write({{"message", message}, {"data", Journal::Readable(data)}});
    // Until the game has registered its handler, a message goes to the journal alone.
    if (MessageHandler()) MessageHandler()("onMessage", {message, data});
}

void SendMessage(std::string message, std::string data) {
    engine::app().post([message = std::move(message), data = std::move(data)] { DeliverMessage(message, data); });
}

// The object is made at the first request, and made anew if the earlier one has been destroyed,
// which empties the reference.
engine::Object& LivingObject() {
    static engine::Ref<engine::Object> object;
    if (!object) {
        object = &engine::Object::create("Native plug-ins");
        object->keepAcrossScenes();
    }
    return *object;
}

engine::Value ReadFile(const std::string& name) {
    const auto bytes = engine::app().assets().files().read("device/" + name);
    // A file that isn't there reads as an empty object, so callers find no entries in it and fall
    // back to their defaults.
    if (!bytes) return engine::Value::object();
    try {
        return engine::Value::parse({reinterpret_cast<const char*>(bytes->data()), bytes->size()});
    } catch (const engine::ValueError& error) {
        throw std::runtime_error(fmt::format("device/{}:{}: {}", name, error.line, error.what()));
    }
}

engine::Value Fact(std::string_view name) {
    const engine::Value facts = ReadFile("facts.jsonc");
    const engine::Value* fact = facts.find(name);
    return fact ? *fact : engine::Value();
}

engine::Value Remembered(std::string_view name) {
    const engine::Value memory = Memory();
    const engine::Value* value = memory.find(name);
    return value ? *value : engine::Value();
}

// The new text goes to "native.new" first and then takes the place of "native.json" by a rename,
// so a write that breaks off leaves the old memory whole.
void Remember(const std::string& name, engine::Value value) {
    engine::Value memory = Memory();
    memory.set(name, std::move(value));
    const auto fresh = MemoryFile().replace_extension("new");
    std::ofstream file(fresh);
    std::error_code error;
    std::filesystem::permissions(fresh, std::filesystem::perms(0600), error);  // the player's ids are in it
    file << memory.text();
    // Closing flushes what is still buffered, so a full disk may show up only here; the stream is
    // therefore checked after it and before the rename.
    file.close();
    if (file) std::filesystem::rename(fresh, MemoryFile(), error);
    if (!file || error) engine::Log::warning("The stand-in device can't remember \"" + name + '"');
}

}  // namespace quillora::platform::standin
