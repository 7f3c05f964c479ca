/*
 * Builds the localization controller and a fonts controller that points to it, starts them in
 * order, then switches to the asked language. The whole set is held by a static pointer inside the
 * function, so it outlasts the call and is dropped when the application quits.
 */
#include "Language.h"

#include "engine/app/Application.h"
#include "engine/assets/Assets.h"
#include "localization/LocalizationController.h"
#include "localization/fonts/TmpFontsController.h"
#include "localization/texts/LocalizationTextFileProvider.h"

namespace gallery {

using namespace quillora::localization;

namespace {

/// The device's own languages don't matter here.
struct NoPreference : engine::Tracked, ILanguageDetector {
    std::vector<std::string> GetLocalizationCodes() const override { return {}; }
    std::vector<LocalizationLanguage> GetLanguages() const override { return {}; }
};

template <class T>
engine::Ref<T> asset(const char* name) {
    return &engine::app().assets().get<T>(name);
}

struct Texts {
    // Keep this order: the provider takes the detector's address and the fonts take the
    // controller's, so each must exist first.
    NoPreference detector;
    LocalizationController controller{std::make_unique<LocalizationTextFileProvider>(
        &detector, asset<LocalizationTmpFiles>("localization/files"), asset<CultureInfoConfig>("localization/cultures"),
        LocalizationSettingsChecker(asset<TmpFontsControllerSettings>("localization/fonts")))};
    TmpFontsController fonts{&controller, asset<TmpFontsControllerSettings>("localization/fonts"), {}};
};

}  // namespace

void Speak(const std::string& language) {
    static std::unique_ptr<Texts> texts;
    engine::app().onQuitting.subscribe([] { texts.reset(); });
    texts = std::make_unique<Texts>();
    texts->controller.Provider().Initialize();
    texts->controller.Initialize();
    texts->fonts.Initialize();
    // Without a code, the language that Initialize settled on stays.
    if (!language.empty()) texts->controller.SetLanguage(language);
}

}  // namespace gallery
