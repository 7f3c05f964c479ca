/*
 * Answers questions about the device, mostly from the facts, with the real device or a fixed value
 * as the fallback. PreferredLanguages() serves both the game and Translated(), so the test sheets
 * speak the language that the game is told. Deeplink() and ResetDeeplink share the used link in
 * Launch.
 */
#include "engine/platform/Device.h"
#include "engine/app/Application.h"
#include "platform/standin/Journal.h"
#include "platform/standin/Plugin.h"
#include "platform/standin/Sheet.h"
#include "platform/standin/StandIn.h"

namespace quillora::platform::standin {

namespace {

engine::Value LanguageRecord(const std::string& code, const std::string& country, const std::string& script) {
    return engine::Value::object({{"Code", code}, {"Country", country}, {"Variant", ""}, {"Script", script}});
}

std::string PreferredLanguages() {
    auto languages = engine::Value::array();
    for (const auto& text : Fact("languages", std::vector<std::string>())) {
        std::stringstream parts(text);
        std::string code, country, script;
        // Splits at the underscores: "zh_TW_Hant" gives the code zh, the country TW and the script
        // Hant. With "de" alone the later reads fail and leave the country and the script empty.
        std::getline(std::getline(std::getline(parts, code, '_'), country, '_'), script);
        languages.add(LanguageRecord(code, country, script));
    }
    // The device's own languages count only when the facts name none; the two lists are never
    // mixed.
    if (languages.items().empty())
        for (const auto& language : engine::app().device().languages())
            languages.add(LanguageRecord(language.code, language.country, language.script));
    return engine::Value::object({{"Languages", languages}}).text();
}

std::int64_t FreeDiskBytes() {
    // The data folder must exist: the space is measured even when a fact replaces it, and
    // std::filesystem::space throws on failure.
    return Fact("free_disk_bytes",
                static_cast<std::int64_t>(std::filesystem::space(engine::app().settings().data).available));
}

/// A link counts once; another one in the facts has opened the game again.
struct Launch : engine::Component {
    std::string usedLink;
};

std::string Deeplink() {
    const auto link = Fact("deeplink", std::string());
    // The link is compared as text: after a reset of "a" the answer is empty until the facts hold
    // something else, such as "b".
    return link == Living<Launch>().usedLink ? "" : link;
}

const Plugin utils =
    Plugin(AndroidModule::NimboUtils)
        .On("GetIsDarkMode", [] { return Fact("dark_mode", false); })
        .On("GetDeviceScale", [] { return engine::app().device().pixels(1); })
        .On("GetLaunchParameters", [] { return Fact("launch_parameters", engine::Value::object()).text(); })
        .On("GetDeeplink", Deeplink)
        .On("ResetDeeplink", [] { Living<Launch>().usedLink = Fact("deeplink", std::string()); })
        .On("GetPreferredLanguages", PreferredLanguages)
        .On("SetStatusBarStyle", [](bool) {})
        .On("RequestNotificationPermission", [] {
            // The result comes as a message, not as the answer to the call.
            SendMessage("VPermissionRequestResult",
                        engine::Value::object({{"permission", "android.permission.POST_NOTIFICATIONS"},
                                               {"result", Fact("notifications_allowed", true)}})
                            .text());
        });
// Shares the used link with the plug-in above, so a reset there empties this answer too.
const Plugin links = Plugin("com.quillora.gamebox.GameboxUtils").On("GetDeepLink", Deeplink);
const Plugin haptics = Plugin("com.quillora.haptics.Haptics")
                           .On("IsSupported", [] { return Fact("haptics", true); })
                           .On("Play", [](const std::string&) {});
const Plugin stability = Plugin(AndroidModule::Stability).On("GetAvailableDiskMemoryBytes", FreeDiskBytes);
// Takes the identifier from default settings, since no running application can be counted on
// during static initialization.
const Plugin buildConfig =
    Plugin(engine::ApplicationSettings().identifier + ".BuildConfig").On("DEBUG", [] { return false; });

}  // namespace

void ShowOutsidePages() {
    // Call it once for an application: each call adds a subscription, and a page would then be
    // written down and shown twice.
    engine::app().device().onUrlOpened.subscribe([](const std::string& url) {
        Journal::Write({{"call", "Device.OpenUrl"}, {"arguments", engine::Value::array({url})}});
        Sheet::Show("Outside page", Translated("Here the device would open:") + "\n" + url,
                    {Sheet::WayBack("Back to the game")});
    });
}

// The English text is the key, and also the result wherever a translation is lacking. Only the
// first language counts: with "de" before "fr", a text that has only "fr" stays English.
std::string Translated(const std::string& english) {
    const engine::Value languages = engine::Value::parse(PreferredLanguages()).at("Languages");
    const engine::Value texts = ReadFile("texts.jsonc");
    const engine::Value* translations = texts.find(english);
    if (!translations || languages.items().empty()) return english;
    const engine::Value* text = translations->find(languages.items().front().at("Code").asString());
    return text ? text->asString() : english;
}

}  // namespace quillora::platform::standin
