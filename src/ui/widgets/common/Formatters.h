#pragma once

#include <string>
#include <vector>

#include "core/time/DateTime.h"
#include "ui/framework/controls/display/AmountFormatter.h"

namespace quillora::widgets {

using ui::AmountFormatter;
using ui::IAmountFormatter;

class ITimerFormatter {
public:
    virtual ~ITimerFormatter() = default;
    /// True, and no text, when it would be the same as last time.
    virtual bool Format(core::TimeSpan timeSpan, std::string& text) = 0;
    /// Before the first use, and when the language has changed.
    virtual void Reset() = 0;
};

/// The two largest units, ready for a label: "2d 05h", "1h 00m", "0m 07s". Nothing for a time that has passed.
class TimerFormatter : public ITimerFormatter {
public:
    /// With the keys of the units' texts.
    TimerFormatter(std::string_view keyDay, std::string_view keyHour, std::string_view keyMinute,
                   std::string_view keySecond);

    void Reset() override;
    bool Format(core::TimeSpan timeSpan, std::string& text) override;

protected:
    enum class Period { None, Days, Hours, Minutes };

    /// Finds the two numbers and their units; true when they are the same as before.
    virtual bool FormatDate(core::TimeSpan timeSpan);

    std::string KeyDay, KeyHour, KeyMinute, KeySecond;
    std::string TranslateDay, TranslateHour, TranslateMinute, TranslateSecond;
    bool IsArabic = false, UseHindu = false;
    Period LastPeriod = Period::None;
    int First = 0, Second = 0;
    std::string FirstText, SecondText;
};

struct FragmentsSlicer {
    /// The values that a counter shows on its way up, evenly spread: at most `limit`, and the last is `endValue`.
    static std::vector<int> GetFragments(int startValue, int endValue, int limit);
};

}  // namespace quillora::widgets
