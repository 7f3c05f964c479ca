// Has the gallery speak the game's languages.

#include "engine/base/Registration.h"
#include "engine/motion/Routine.h"
#include "localization/LocalizationController.h"

namespace gallery {

using namespace engine;
using namespace quillora::localization;

/// Changes the language again and again.
class LanguageTour : public Component {
protected:
    void onStarted() override {
        start([this]() -> Routine {
            while (true)
                for (const std::string& code : _texts->GetLanguagesListUnique()) {
                    _texts->SetLanguage(code);
                    co_await seconds(_seconds);
                }
        });
    }
    void onDestroyed() override {
        // Puts back the language found at the start, so that the tour's last one doesn't stay
        // behind.
        if (_texts) _texts->SetLanguage(_before);
    }

private:
    float _seconds = 2;
    const Ref<LocalizationController> _texts = LocalizationController::Instance();
    // Read through _texts, so it must stay declared after it.
    const std::string _before = _texts->GetActual();

    REFLECT(LanguageTour, (Component), _seconds)
};
const Registered<LanguageTour> languageTour;

}  // namespace gallery
