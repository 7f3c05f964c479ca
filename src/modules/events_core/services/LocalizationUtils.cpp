/*
 * Composes provider names from an event's two ids and shortens counter amounts in integer
 * arithmetic, leaving only the decimal text to the localization's number formatter.
 */
#include "modules/events_core/services/LocalizationUtils.h"

#include "engine/base/Pattern.h"
#include "localization/LocalizationController.h"

namespace quillora::events {

std::string LocalizationUtils::GetProviderName(std::uint32_t eventType, std::uint32_t eventId) {
    return fmt::format("um_events_{}_{}", eventType, eventId);
}

std::string LocalizationUtils::GetCounterFormatted(int amount, std::string_view mask, std::string_view symbolK,
                                                   std::string_view symbolM, bool withPlus) {
    constexpr int Thousand = 1000, Million = Thousand * Thousand;
    const int unit = amount >= Million ? Million : amount >= Thousand ? Thousand : 1;
    // For 1999 the unit is 1000, whole is 1 and tenths is 999 * 10 / 1000 = 9. 999999 gives 999
    // and 9, so it never turns into 1000 thousands. Amounts below 1000, negative ones too, have
    // the unit 1 and so no tenths.
    const int whole = amount / unit, tenths = amount % unit * 10 / unit;
    const std::string symbol(unit == Million ? symbolM : unit == Thousand ? symbolK : "");
    const std::string number = tenths == 0 ? std::to_string(whole) : FormatDecimal(whole, tenths);
    return engine::fillPattern(mask, std::string(withPlus ? "+" : ""), number, symbol);
}

std::string LocalizationUtils::FormatDecimal(int whole, int tenths) {
    return localization::LocalizationControllerBase::Instance()->NumberFormatter().FormatNumber(whole + tenths / 10.0,
                                                                                                "0.0");
}

}  // namespace quillora::events
