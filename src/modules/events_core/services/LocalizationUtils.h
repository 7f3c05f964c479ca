#pragma once

#include "ui/framework/controls/display/AmountFormatter.h"

namespace quillora::events {

struct LocalizationUtils {
    static constexpr std::string_view MainPart = "main";

    /// Under which an event's texts are registered: "um_events_107_12".
    static std::string GetProviderName(std::uint32_t eventType, std::uint32_t eventId) {
        return fmt::format("um_events_{}_{}", eventType, eventId);
    }
    struct ProviderPart {
        std::string Name;
        bool IsMain;
    };
    /// The main one, unless another is named.
    static ProviderPart GetProviderPart(std::string_view part) {
        return {std::string(part.empty() ? MainPart : part), part.empty()};
    }

    /// An amount in short, cut and not rounded: "1.9K" for 1999. The mask has "{0}" for the plus, "{1}" for the number
    /// and "{2}" for the symbol of thousands or millions.
    static std::string GetCounterFormatted(int amount, std::string_view mask, std::string_view symbolK,
                                           std::string_view symbolM, bool withPlus) {
        return ui::AmountFormatter().GetCounterFormatted(amount, mask, symbolK, symbolM, withPlus);
    }
    static ui::AmountFormatter::CounterValues GetCounterValuesFormatted(int value, std::string_view symbolK,
                                                                        std::string_view symbolM) {
        return ui::AmountFormatter().GetCounterValuesFormatted(value, symbolK, symbolM);
    }
    /// With the decimal mark of the current language.
    static std::string FormatDecimal(int whole, int tenths) {
        return ui::AmountFormatter().FormatDecimal(whole, tenths);
    }
};

}  // namespace quillora::events
