/*
 * Draws the banner for one of three states: untouched, begun or solved. The base class calls
 * UpdateView with today's date and progress, at Show and after each change it listens to.
 * UpdateView sets every part that depends on the state, so it can follow any earlier state, and
 * ends by fitting the button to the translated text.
 */
#include "modules/daily_challenge/banner/DailyChallengeBannerController.h"

#include "localization/fonts/TmpFontsControllerBase.h"
#include "modules/daily_challenge/Constants.h"
#include "modules/daily_challenge/DayInDate.h"
#include "modules/daily_challenge/settings/ThemeSettingsDaily.h"
#include "ui/framework/themes/ThemeManager.h"

namespace quillora::daily {

namespace {

constexpr float ContentOffset = 8;  // between the banner's edge and the widest button

engine::Color Themed(DailyThemeColorKey key) {
    return ui::ThemeManager::GetColorStatic(key);
}

}  // namespace

void DailyChallengeBannerController::Show() {
    // Switched on before the base runs, because without the module the base calls Hide, which must
    // have the last word.
    _contentParent->object().setActive(true);
    DailyChallengeAbstractBanner::Show();
}

void DailyChallengeBannerController::Hide() {
    DailyChallengeAbstractBanner::Hide();
    _contentParent->object().setActive(false);
}

void DailyChallengeBannerController::UpdateView(core::DateTime today, float progress) {
    using enum DailyThemeColorKey;
    const bool isCompleted = IsDayComplete(progress);
    _star->setColor(Themed(isCompleted ? banner_star_unlocked : banner_star_locked));
    _completedBackground->setActive(isCompleted);
    _progressRing->object().setActive(!isCompleted);
    // Capped, so a nearly finished puzzle doesn't draw a ring beyond the limit set for the banner.
    _progressRing->SetProgress(std::min(progress, Constants::BannerProgressBarMaxProgressValue));
    for (const auto& graphic : _progressBarGraphics) graphic->setEnabled(progress > 0);

    // The month goes into the key as two digits and the day into the text: 5 March gives "03" and
    // "5".
    const std::string dateKey = engine::fillPattern(Constants::MonthForBannerAndWinScreen, today.Format("MM"));
    modules::ShowTranslated(*_dateLabel, dateKey, DayInDate(today));

    const std::string_view openKey = progress > 0 ? Constants::BannerContinue : Constants::BannerPlay;
    _buttonImage->object().setActive(!isCompleted);
    _buttonLabel->setColor(Themed(isCompleted ? dc_banner_button_text_completed : text_banner_default));
    // An earlier layout may have left automatic sizing on. It is turned off and the font set
    // before the text is measured, so that the width is that of the full size.
    _buttonLabel->setAutoSize(false);
    UpdateButtonFont();
    UpdateButtonLayout(modules::ShowTranslated(*_buttonLabel, isCompleted ? Constants::BannerCompleted : openKey).x);
}

void DailyChallengeBannerController::UpdateButtonFont() {
    const auto fonts = localization::TmpFontsControllerBase::Instance();
    const localization::ITmpFont* font = fonts ? fonts->GetFont(PlayButtonFontStyle) : nullptr;
    // Without fonts the label keeps the one it has.
    if (!font) return;
    _buttonLabel->setFont(font->Asset);
    _buttonLabel->setCharacterSpacing(font->CharSpace);
    _buttonLabel->setLineSpacing(font->LineSpace);
    _buttonLabel->setFontSize(font->FontSize);
    _buttonLabel->setMaxSize(font->FontSize);
}

// The button grows with its text as far as the banner allows; then the text shrinks.
void DailyChallengeBannerController::UpdateButtonLayout(float textWidth) {
    // With a preferred width of 300 and the default offsets, room is 284 and padding 20. A text of
    // 40 gets the minimal button of 72, one of 100 a button of 120. One of 280 is cut to a label
    // of 264 that shrinks its text, in a button of 284.
    const float room = _contentSize->Value().preferredWidth - 2 * ContentOffset;
    const float padding = 2 * _buttonTextAndContentOffset;
    const float labelWidth = std::min(textWidth, room - padding);
    _buttonLabel->rect().setSizeDelta({labelWidth, _buttonTextHeight});
    _buttonLabel->setAutoSize(labelWidth < textWidth);
    _buttonImage->rect().setWidth(std::min(room, std::max(_minimalButtonSize, textWidth + padding)));
}

}  // namespace quillora::daily
