/*
 * Turns a remaining time into a short label text, and a counter's climb into a list of values. The
 * timer keeps the last period, numbers and unit texts, and Format builds a string only when
 * FormatDate finds that these have changed. Reset has to come first, as it loads the unit texts
 * and the language flags.
 */
#include "ui/widgets/common/Formatters.h"

#include <fmt/format.h>

#include "localization/LocalizationController.h"
#include "localization/arabic/ArabicFixer.h"
#include "ui/widgets/common/Texts.h"

namespace quillora::widgets {

TimerFormatter::TimerFormatter(std::string_view keyDay, std::string_view keyHour, std::string_view keyMinute,
                               std::string_view keySecond)
    : KeyDay(keyDay), KeyHour(keyHour), KeyMinute(keyMinute), KeySecond(keySecond) {}

void TimerFormatter::Reset() {
    // No time span yields None, so the next Format can't count as unchanged and writes its text
    // with the new units.
    LastPeriod = Period::None;
    IsArabic = widgets::IsArabic();
    // IsArabic is true only when there is a controller, so the short circuit also keeps a null one
    // from being used.
    UseHindu = IsArabic && localization::LocalizationControllerBase::Instance()->UseHindu();
    TranslateDay = Shaped(Translate(KeyDay));
    TranslateHour = Shaped(Translate(KeyHour));
    TranslateMinute = Shaped(Translate(KeyMinute));
    TranslateSecond = Shaped(Translate(KeySecond));
}

bool TimerFormatter::FormatDate(core::TimeSpan timeSpan) {
    const auto show = [this](Period period, int first, const std::string& firstText, int second,
                             const std::string& secondText) {
        if (period == LastPeriod && first == First && second == Second) return true;
        std::tie(LastPeriod, First, FirstText, Second, SecondText) =
            std::tie(period, first, firstText, second, secondText);
        return false;
    };
    if (timeSpan.Days() > 0) return show(Period::Days, timeSpan.Days(), TranslateDay, timeSpan.Hours(), TranslateHour);
    if (timeSpan.Hours() > 0)
        return show(Period::Hours, timeSpan.Hours(), TranslateHour, timeSpan.Minutes(), TranslateMinute);
    // The last case takes zero as well: 90 seconds give 1 and 30, and 7 seconds give 0 and 7.
    return show(Period::Minutes, timeSpan.Minutes(), TranslateMinute, timeSpan.Seconds(), TranslateSecond);
}

bool TimerFormatter::Format(core::TimeSpan timeSpan, std::string& text) {
    text.clear();
    if (timeSpan < core::TimeSpan()) return false;
    if (FormatDate(timeSpan)) return true;
    const auto digits = [this](const std::string& number) {
        return UseHindu ? localization::ArabicSupport::Fix(number) : number;
    };
    const std::string first = digits(fmt::format("{}", First)), second = digits(fmt::format("{:02}", Second));
    // The Arabic units are already in visual order, so the whole is put together from right to
    // left, with the larger unit last in the string.
    text = IsArabic ? SecondText + second + " " + FirstText + first : first + FirstText + " " + second + SecondText;
    return false;
}

std::vector<int> FragmentsSlicer::GetFragments(int startValue, int endValue, int limit) {
    // From 0 to 10 with a limit of 4 the values are 2, 5, 7 and 10, as fractions are cut off. When
    // the end isn't above the start, or the limit isn't positive, the list is empty.
    const int way = endValue - startValue, count = std::min(way, limit);
    std::vector<int> values;
    for (int i = 1; i < count; ++i)
        values.push_back(startValue +
                         static_cast<int>(static_cast<float>(i) / static_cast<float>(count) * static_cast<float>(way)));
    if (count > 0) values.push_back(endValue);
    return values;
}

}  // namespace quillora::widgets
