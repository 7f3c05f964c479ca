#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace quillora::events {

struct LocalizationUtils {
    static constexpr std::string_view MainPart = "main";

    /// Under which an event's texts are registered: "um_events_107_12".
    static std::string GetProviderName(std::uint32_t eventType, std::uint32_t eventId);
    static std::string GetProviderPart(std::string_view part) { return std::string(part.empty() ? MainPart : part); }

    /// An amount in short, cut and not rounded: "1.9K" for 1999. The mask has "{0}" for the plus, "{1}" for the number
    /// and "{2}" for the symbol of thousands or millions.
    static std::string GetCounterFormatted(int amount, std::string_view mask, std::string_view symbolK,
                                           std::string_view symbolM, bool withPlus);
    /// With the decimal mark of the current language.
    static std::string FormatDecimal(int whole, int tenths);
};

}  // namespace quillora::events
