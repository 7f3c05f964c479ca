/*
 * Adapts the general localization classes to the rating window. The provider reads the texts that
 * the window downloads, and the controller serves them; the facade pairs it with fonts or falls
 * back on the game's own controllers. The listener and the text field make nothing themselves:
 * they pass on whichever controllers they were given. Both therefore have to be set before the
 * window reads them.
 */
#pragma once

#include "localization/LocalizationController.h"
#include "localization/components/LocalizedTmpTextField.h"
#include "localization/texts/LocalizationTextFileProvider.h"

namespace quillora::widgets {

/// The window's own languages. Their fonts come later, so none is refused for want of one.
class RateUsLocalizationTextFileProvider : public localization::LocalizationTextFileProvider {
public:
    // The base takes the detector before the files, the reverse of the order here.
    RateUsLocalizationTextFileProvider(engine::Ref<localization::ILocalizationFiles> files,
                                       engine::Ref<localization::ILanguageDetector> languageDetector,
                                       engine::Ref<localization::CultureInfoConfig> cultureInfoConfig)
        : LocalizationTextFileProvider(std::move(languageDetector), std::move(files), std::move(cultureInfoConfig),
                                       localization::LocalizationSettingsChecker(nullptr)) {}

protected:
    // The language codes come from the device alone; the preferred language is put before them
    // later, in `RateUsLocalizationFacade::SelectModuleLanguage`.
    void ChooseLanguageOf(const localization::ILanguageDetector& device) override {
        ParseLanguageCodes(device.GetLocalizationCodes());
    }
    // Whether the fonts are there is asked when the window opens, through `IsFontReady`.
    bool HasFontForCode(const std::string&) const override { return true; }
};

// Adds no behaviour to its base, only a reflected type of its own.
class RateUsLocalizationController : public localization::LocalizationControllerBase {
public:
    using LocalizationControllerBase::LocalizationControllerBase;

    REFLECT(RateUsLocalizationController, (localization::LocalizationControllerBase))
};

/// Tells the window of the language that it was opened in, and never of a change.
class RateUsLocalizationListener : public engine::Tracked, public localization::ILocalizationListener {
public:
    // Swaps the source without raising the event, so a window that is already open keeps what it
    // has read.
    void SetLocalizationController(engine::Ref<localization::LocalizationControllerBase> controller) {
        _controller = std::move(controller);
    }

    engine::Event<const std::string&>& LocalizationChanged() override { return _localizationChanged; }
    // With no controller the codes are empty and the text isn't Arabic, so the listener can be
    // asked at any time.
    std::string GetLanguageCode() const override { return _controller ? _controller->GetActual() : ""; }
    std::string GetDefaultLanguageCode() const override { return _controller ? _controller->GetDefault() : ""; }
    bool IsArabic() const override { return _controller && _controller->IsArabic(); }

private:
    engine::Ref<localization::LocalizationControllerBase> _controller;
    // Here because the interface has to return an event; nothing in this class raises it.
    engine::Event<const std::string&> _localizationChanged;

    REFLECT(RateUsLocalizationListener, (engine::Tracked, localization::ILocalizationListener))
};

/// A text field that is given its texts and fonts, before it starts.
class RateUsLocalizedTmpTextField : public localization::LocalizedTmpTextField {
public:
    void SetLocalization(engine::Ref<localization::LocalizationControllerBase> texts,
                         engine::Ref<localization::TmpFontsControllerBase> fonts) {
        // These fields belong to the base. The two methods below hand back the same controllers
        // instead of creating any, so without this call they return none.
        _localizationController = std::move(texts);
        _fontsController = std::move(fonts);
    }

protected:
    engine::Ref<localization::LocalizationControllerBase> CreateLocalizationController() override {
        return _localizationController;
    }
    engine::Ref<localization::TmpFontsControllerBase> CreateFontsController() override { return _fontsController; }

    REFLECT(RateUsLocalizedTmpTextField, (localization::LocalizedTmpTextField))
};

}  // namespace quillora::widgets
