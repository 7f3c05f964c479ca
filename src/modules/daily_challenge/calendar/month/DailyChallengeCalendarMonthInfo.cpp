/*
 * Writes a month's title and its count of completed days, and shows either the star or the picture
 * icon beside the count. The count's parent is fitted to the text, and the icon changes sides with
 * the direction of the language.
 */
#include "modules/daily_challenge/calendar/month/DailyChallengeCalendarMonthInfo.h"

#include <fmt/format.h>

#include "modules/common/text/LabelText.h"

namespace quillora::daily {

void DailyChallengeCalendarMonthInfo::UpdateProgress(core::DateTime month, int completedDays,
                                                     bool useCustomImageForDays) {
    modules::ShowTranslated(*_textMonth, fmt::format("month_{:02}_year", month.Month()), month.Year());

    const int days = core::DateTime::DaysInMonth(month.Year(), month.Month());
    widgets::ShowText(*_textProgress, fmt::format("{}/{}", std::clamp(completedDays, 0, days), days));
    // Measured after the new text is set. A width of 40 puts the parent at -20.
    const float width = _textProgress->preferredSize().x;
    _progressTextParent->setSizeDelta({width, 0});
    _progressTextParent->setAnchoredPosition({-width / 2, 0});

    _starProgress->object().setActive(!useCustomImageForDays);
    _imageProgress->object().setActive(useCustomImageForDays);
    PlaceIcons();
}

// Calls `onComplete` before it returns, so a caller must be ready for that.
void DailyChallengeCalendarMonthInfo::UpdateProgressWithAnimation(core::DateTime month, int completedDays,
                                                                  bool useCustomImageForDays,
                                                                  const std::function<void()>& onComplete) {
    UpdateProgress(month, completedDays, useCustomImageForDays);
    if (onComplete) onComplete();
}

/// Before the count, as the language is read.
void DailyChallengeCalendarMonthInfo::PlaceIcons() {
    // Stores the new direction and compares the old one with it. The offsets are negated below, so
    // a second pass in the same language would turn them back.
    if (std::exchange(_areIconsMirrored, widgets::IsArabic()) == widgets::IsArabic()) return;
    const float side = _areIconsMirrored ? 1 : 0;
    for (const auto& icon : {_starProgress, _imageProgress}) {
        icon->setAnchors({side, 0.5f}, {side, 0.5f});
        icon->setPivot({1 - side, 0.5f});
        icon->setAnchoredPosition(-icon->anchoredPosition());
    }
}

}  // namespace quillora::daily
