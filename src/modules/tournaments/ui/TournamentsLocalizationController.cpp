/*
 * Supplies the module's translated texts and its running countdowns. When the tournament's content
 * is loaded, its text files join the game's localization as an additional provider under the
 * module's name, and they leave it when the content is unloaded.
 */
#include "modules/tournaments/ui/TournamentsLocalizationController.h"

#include "localization/texts/AdditionalLocalizationTextFileProvider.h"
#include "modules/tournaments/Constants.h"
#include "ui/widgets/common/Texts.h"

namespace quillora::tournaments {

TournamentsLocalizationController::TournamentsLocalizationController(const modules::TimeStampController& clock,
                                                                     TournamentsResourceLoader& content)
    : _localization(localization::LocalizationControllerBase::Instance()), _clock(clock) {
    content.Loaded.subscribe(this, [this](TournamentsBundleData& data) { AddProvider(*data.Localization); });
    content.Unloading.subscribe(this, [this](TournamentsBundleData&) { TryRemoveProvider(); });
}

std::string TournamentsLocalizationController::GetTranslation(std::string_view key, bool withFix) const {
    const std::string text = widgets::Translate(key);
    return withFix ? widgets::Shaped(text) : text;
}

std::string TournamentsLocalizationController::FormatTime(core::TimeSpan span) const {
    _formatter.Reset();  // the language may be another, and it would keep back a text that another label has got
    std::string text;
    _formatter.Format(span, text);
    return text;
}

engine::Routine TournamentsLocalizationController::TimerCoroutine(std::int64_t target,
                                                                  engine::Ref<engine::Label> label) const {
    // `left` starts at 1 only to enter the loop. Each pass asks the clock again and doesn't count
    // down by itself, so a late wake-up adds no drift: with a target of 1000 and a clock at 997, 3
    // seconds are left. Zero is still written to the label before the loop ends, and the label is
    // tested again after each wait because it may be gone by then.
    for (std::int64_t left = 1; label && left > 0;) {
        left = std::max<std::int64_t>(0, target - _clock.ServerTimeStamp());
        label->object().setActive(true);
        widgets::ShowText(*label, FormatTime(core::TimeSpan::FromSeconds(static_cast<double>(left))));
        co_await engine::seconds(1);
    }
}

void TournamentsLocalizationController::AddProvider(localization::LocalizationTextFiles& files) {
    const std::string name(Module.Name);
    const auto provider = std::make_shared<localization::AdditionalLocalizationTextFileProvider>(name, name, &files, 0);
    provider->Initialize(_localization->GetActual());
    _localization->TryAddAdditionalProvider(provider);
}

void TournamentsLocalizationController::TryRemoveProvider() {
    const std::string name(Module.Name);
    // The same name as in `AddProvider` finds the provider again.
    if (_localization->HasProvider(name)) _localization->TryRemoveProvider(name);
}

}  // namespace quillora::tournaments
