#pragma once

#include "modules/events_core/themes/EventThemesProviders.h"

namespace quillora::events {

struct WantedColor {
    engine::Color& Field;
    std::string_view Key;
    std::string_view Name = Key;  ///< in a report
};

/// Fills a record such as `EventWinScreenData` from an event's theme. Answers the names of the colours that it lacks.
inline std::vector<std::string> ReadColors(const IFastThemesAccess& theme, std::initializer_list<WantedColor> colors) {
    std::vector<std::string> missing;
    for (const WantedColor& color : colors)
        if (!theme.GetColor(color.Key, color.Field)) missing.emplace_back(color.Name);
    return missing;
}

}  // namespace quillora::events
