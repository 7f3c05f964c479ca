#pragma once

#include <string>
#include <string_view>

namespace quillora::ui {

/// Writes an amount as short as a badge needs it.
class IAmountFormatter {
public:
    virtual ~IAmountFormatter() = default;
    virtual std::string GetAmountLocalized(int rewardAmount, bool withPlus) const = 0;
};

/// In the current language: 999, 1.5K, +2M. What doesn't fit is cut off, so that nobody is promised more than there is.
class AmountFormatter : public IAmountFormatter {
public:
    std::string GetAmountLocalized(int rewardAmount, bool withPlus) const override;
    /// The mask's places are the sign, the number and the unit.
    virtual std::string GetCounterFormatted(int amount, std::string_view mask, std::string_view symbolK,
                                            std::string_view symbolM, bool withPlus) const;

    struct CounterValues {
        int Integer, Decimal;
        bool HasSuffix;
        std::string_view Suffix;
    };
    virtual CounterValues GetCounterValuesFormatted(int value, std::string_view symbolK,
                                                    std::string_view symbolM) const;
    virtual std::string FormatDecimal(int first, int second) const;
};

}  // namespace quillora::ui
