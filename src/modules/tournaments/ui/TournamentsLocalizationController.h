#pragma once

#include "engine/motion/Routine.h"
#include "engine/text/Label.h"
#include "localization/LocalizationController.h"
#include "modules/common/time/TimeStampController.h"
#include "modules/tournaments/content/TournamentsResourceLoader.h"
#include "ui/widgets/common/Formatters.h"

namespace quillora::tournaments {

/// The module's texts: the game's, and those that come with the tournament's content.
class TournamentsLocalizationController : public engine::Tracked {
public:
    TournamentsLocalizationController(const modules::TimeStampController& clock, TournamentsResourceLoader& content);

    /// Empty for a key without a text. `withFix`: ready for a label, also in languages from right to left.
    std::string GetTranslation(std::string_view key, bool withFix) const;
    bool IsArabic() const { return _localization->IsArabic(); }
    /// The two largest units, ready for a label, as in "2d 05h"; empty for a time that has passed.
    std::string FormatTime(core::TimeSpan span) const;
    /// Shows in the label what is left until a moment on the service's clock, and ends at zero or with the label.
    engine::Routine TimerCoroutine(std::int64_t target, engine::Ref<engine::Label> label) const;

private:
    void AddProvider(localization::LocalizationTextFiles& files);
    void TryRemoveProvider();

    const engine::Ref<localization::LocalizationControllerBase> _localization;
    const modules::TimeStampController& _clock;
    mutable widgets::TimerFormatter _formatter{"tournaments_active_timer_d", "tournaments_active_timer_h",
                                               "tournaments_active_timer_m", "tournaments_active_timer_s"};

    REFLECT(TournamentsLocalizationController, (engine::Tracked))
};

}  // namespace quillora::tournaments
