/*
 * Builds the engine application for one device, language and network state, names the scenes and
 * loads the first. The constructor does all the preparation but loads no scene, so a caller can
 * still change the application, such as its clock, before calling Start. The destructor uses the
 * same application once more to send the game away in good order.
 */
#include "app/Program.h"

#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/platform/Device.h"
#include "localization/languages/Codes.h"
#include "platform/standin/StandIn.h"
#include "shell/locales/LocaleConfig.h"
#include "shell/scenes/SceneHelper.h"

namespace quillora::app {

using shell::ProjectScenes;

namespace {

engine::ApplicationSettings SettingsFor(const ProgramOptions& options) {
    const auto& device = engine::DeviceProfile::named(options.Device);
    engine::ApplicationSettings settings = options.Settings;
    settings.size = device.size;
    settings.density = device.density;
    return settings;
}

// Takes a hyphen or an underscore: "en-GB" and "EN_gb" both give "en" and "GB", while "fr" gives
// "fr" and an empty region.
engine::DeviceLanguage ReadLanguage(const std::string& code) {
    auto parts = localization::Split(code, "-_");
    // Without a region there would be no second part to read below; parts after the second are
    // dropped.
    parts.resize(2);
    for (char& letter : parts[1]) letter = static_cast<char>(std::toupper(static_cast<unsigned char>(letter)));
    return {localization::ToLower(parts[0]), parts[1], ""};
}

/// Such a device is as good as any other, but whoever asks for it may expect to read its language.
void WarnOfMissingLanguage(const engine::DeviceLanguage& language) {
    const auto& locales = engine::app().assets().get<shell::LocaleConfig>("locales/locales");
    std::vector<std::string> known;
    for (const auto& group : locales.LanguageGroups()) known.push_back(group.Code);
    // Only the language is compared, so a region that the game doesn't know brings no warning.
    if (localization::Contains(known, language.code)) return;
    engine::Log::warning(fmt::format("The game doesn't speak \"{}\", but {}", language.code, fmt::join(known, ", ")));
}

}  // namespace

// Size and density go in with the settings, since they are needed before there is an application
// whose device could be asked.
Program::Program(const ProgramOptions& options) : _application(SettingsFor(options)) {
    _application.device().use(engine::DeviceProfile::named(options.Device));
    if (!options.Language.empty()) {
        _application.device().setLanguages({ReadLanguage(options.Language)});
        WarnOfMissingLanguage(_application.device().languages().front());
    }
    // All that the game talks to runs on this computer, so the computer's own network doesn't matter.
    const bool isOnline = platform::standin::Fact("online", true);
    _application.device().setReachability(isOnline ? engine::Reachability::LocalNetwork : engine::Reachability::None);
    platform::standin::ShowOutsidePages();
    for (const auto scene : {ProjectScenes::Gdpr, ProjectScenes::Bootstrap, ProjectScenes::Menu, ProjectScenes::Game}) {
        const std::string name(engine::enumName(scene));
        // ProjectScenes::Gdpr becomes "Gdpr" at "scenes/gdpr". Start asks for its scene by the
        // number of the enum value, not by this name.
        _application.scenes().add(name, "scenes/" + localization::ToLower(name));
    }
}

Program::~Program() {
    // The application is a member and so outlives this body, which lets the game still react to
    // both calls.
    _application.setFocused(false);
    _application.setPaused(true);
}

void Program::Start() {
    _application.scenes().load(static_cast<int>(ProjectScenes::Gdpr));
}

}  // namespace quillora::app
