// Has the gallery speak the game's languages.

#include "engine/app/Application.h"
#include "engine/assets/Assets.h"
#include "engine/base/Registration.h"
#include "engine/motion/Routine.h"
#include "localization/fonts/TmpFontsController.h"
#include "localization/texts/LocalizationTextFileProvider.h"
#include "platform/utils/NimboUtils.h"

namespace gallery {

using namespace engine;
using namespace quillora::localization;

/// Changes the language again and again.
class LanguageTour : public Component {
protected:
    void onCreated() override {
        auto& assets = app().assets();
        auto& fontsSettings = assets.get<TmpFontsControllerSettings>("localization/fonts");
        auto provider = std::make_unique<LocalizationTextFileProvider>(
            &_detector, &assets.get<LocalizationTmpFiles>("localization/files"),
            &assets.get<CultureInfoConfig>("localization/cultures"), LocalizationSettingsChecker(&fontsSettings));
        provider->Initialize();
        _texts = std::make_unique<LocalizationController>(std::move(provider));
        _texts->Initialize();
        _fonts = std::make_unique<TmpFontsController>(_texts.get(), &fontsSettings, TmpFontsControllerSetup());
        _fonts->Initialize();
    }
    void onStarted() override {
        start([this]() -> Routine {
            while (true)
                for (const std::string& code : _texts->GetLanguagesListUnique()) {
                    _texts->SetLanguage(code);
                    co_await seconds(_seconds);
                }
        });
    }

private:
    float _seconds = 2;
    quillora::platform::NimboUtils _device;
    LanguageDetector _detector{&_device};
    std::unique_ptr<LocalizationController> _texts;
    std::unique_ptr<TmpFontsController> _fonts;

    REFLECT(LanguageTour, (Component), _seconds)
};
const Registered<LanguageTour> languageTour;

}  // namespace gallery
