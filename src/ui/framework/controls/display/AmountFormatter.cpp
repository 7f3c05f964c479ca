/*
 * Shortens an amount to a whole number, at most one decimal digit and a unit, and sets it into a
 * localized mask. `GetAmountLocalized` fetches the mask and units, `GetCounterValuesFormatted`
 * splits the amount, and `GetCounterFormatted` puts the parts together.
 */
#include "ui/framework/controls/display/AmountFormatter.h"

#include "engine/base/Pattern.h"
#include "localization/LocalizationController.h"
#include "localization/arabic/ArabicFixer.h"
#include "ui/framework/controls/settings/UiElementsController.h"

namespace quillora::ui {

std::string AmountFormatter::GetAmountLocalized(int rewardAmount, bool withPlus) const {
    const auto texts = localization::LocalizationControllerBase::Instance();
    // Without a localization controller the result is an empty string, not a bare number.
    if (!texts) return {};
    const auto unit = [&](std::string_view key) {
        const std::string text = texts->GetValueByKey(key);
        return texts->IsArabic() ? localization::ArabicFixer::Fix(text) : text;
    };
    return GetCounterFormatted(rewardAmount, texts->GetValueByKey(Constants::CounterMask), unit(Constants::CounterK),
                               unit(Constants::CounterM), withPlus);
}

AmountFormatter::CounterValues AmountFormatter::GetCounterValuesFormatted(int value, std::string_view symbolK,
                                                                          std::string_view symbolM) const {
    constexpr int Thousand = 1000, Million = 1'000'000;
    if (value < Thousand) return {value, 0, false, {}};
    // The remainder is divided down to one digit without rounding: 1999 gives 1 and 999 / 100 = 9,
    // so 1.9K, and 999999 gives 999.9K. Negative amounts are below `Thousand` and stay whole.
    if (value < Million) return {value / Thousand, value % Thousand / (Thousand / 10), true, symbolK};
    return {value / Million, value % Million / (Million / 10), true, symbolM};
}

std::string AmountFormatter::GetCounterFormatted(int amount, std::string_view mask, std::string_view symbolK,
                                                 std::string_view symbolM, bool withPlus) const {
    // `Suffix` only views the caller's unit text, which must outlive `values`.
    const CounterValues values = GetCounterValuesFormatted(amount, symbolK, symbolM);
    const std::string number =
        values.Decimal != 0 ? FormatDecimal(values.Integer, values.Decimal) : std::to_string(values.Integer);
    return engine::fillPattern(mask, std::string(withPlus ? "+" : ""), number, std::string(values.Suffix));
}

std::string AmountFormatter::FormatDecimal(int first, int second) const {
    const auto texts = localization::LocalizationControllerBase::Instance();
    const std::string separator =
        texts ? texts->Provider().GetSeparator(localization::SeparatorType::NumberDecimalSeparator) : "";
    // A point stands in when there is no controller or its separator is empty.
    return fmt::format("{}{}{}", first, separator.empty() ? "." : separator, second);
}

}  // namespace quillora::ui
