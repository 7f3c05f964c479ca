/*
 * Lets a test start the game's texts and fonts for a chosen list of device languages. Start builds
 * the text provider on the speaker and hands it to the controller, and StartFonts builds the fonts
 * on that controller, so Start has to come first.
 */
#pragma once

#include "MadeAssets.h"
#include "Player.h"
#include "localization/LocalizationController.h"
#include "localization/fonts/TmpFontsController.h"
#include "localization/texts/LocalizationTextFileProvider.h"

using namespace quillora;
using namespace quillora::localization;

/// A device whose owner speaks what the test says.
struct Speaker : engine::Tracked, ILanguageDetector {
    std::vector<LocalizationLanguage> languages;
    std::vector<std::string> GetLocalizationCodes() const override { return {}; }
    std::vector<LocalizationLanguage> GetLanguages() const override { return languages; }
};

/// The game's own texts and fonts, with a screen to show them on.
class LanguagesTest : public PlayerTest {
protected:
    // Without settings of its own a test gets a screen of 800 by 600.
    explicit LanguagesTest(const engine::ApplicationSettings& settings = {.size = {800, 600}}) : PlayerTest(settings) {}

    template <class T>
    static engine::Ref<T> asset(std::string_view name) {
        return &engine::app().assets().get<T>(name);
    }
    /// The game starts on a device with those languages.
    void Start(std::vector<LocalizationLanguage> languages = {{"en", "us", ""}},
               engine::Ref<ILocalizationFiles> files = asset<LocalizationTmpFiles>("localization/files")) {
        // Set before the provider is initialized, which is given the speaker to ask.
        speaker.languages = std::move(languages);
        auto provider = std::make_unique<LocalizationTextFileProvider>(
            &speaker, files, asset<CultureInfoConfig>("localization/cultures"),
            LocalizationSettingsChecker(asset<TmpFontsControllerSettings>("localization/fonts")));
        // The provider is initialized before it moves into the controller, which is initialized
        // after it.
        provider->Initialize();
        texts = std::make_unique<LocalizationController>(std::move(provider));
        texts->Initialize();
    }
    void StartFonts(
        engine::Ref<TmpFontsControllerSettings> settings = asset<TmpFontsControllerSettings>("localization/fonts"),
        TmpFontsControllerSetup setup = {}) {
        fonts = std::make_unique<TmpFontsController>(texts.get(), std::move(settings), std::move(setup));
        fonts->Initialize();
    }

    // Members are destroyed from the last to the first: the fonts before the texts they were
    // given, and the texts before the speaker that their provider was given.
    Speaker speaker;
    std::unique_ptr<LocalizationController> texts;
    std::unique_ptr<TmpFontsController> fonts;
};
