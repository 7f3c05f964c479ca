#include "engine/base/Registration.h"
#include "engine/motion/Routine.h"
#include "localization/LocalizationController.h"

namespace gallery {

using quillora::localization::LocalizationController;

/// Shows its scene in one of the game's languages after the other.
class LanguageTour : public engine::Component {
protected:
    void onStarted() override {
        start([this]() -> engine::Routine {
            while (true)
                for (const std::string& code : _texts->GetLanguagesListUnique()) {
                    _texts->SetLanguage(code);
                    co_await engine::seconds(_seconds);
                }
        });
    }
    void onDestroyed() override { _texts->SetLanguage(_before); }

private:
    float _seconds = 2;
    const engine::Ref<LocalizationController> _texts = LocalizationController::Instance();
    const std::string _before = _texts->GetActual();

    REFLECT(LanguageTour, (engine::Component), _seconds)
};
const engine::Registered<LanguageTour> languageTour;

}  // namespace gallery
