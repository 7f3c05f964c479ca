#pragma once

#include "platform/analytics/QuilloraAnalytics.h"

namespace kelda::vexa {

// The two events of the game's catalogue that are sent from below it.

inline void SendLevelsUpdateNeeded(std::string_view fileName) {
    quillora::platform::QuilloraAnalytics::Create("g_levels_update_needed")
        .AddParam("file_name", fileName)
        .Send(false, __func__);
}

inline void SendLevelsUpdateCompleted(std::string_view fileName) {
    quillora::platform::QuilloraAnalytics::Create("g_levels_update_completed")
        .AddParam("file_name", fileName)
        .Send(false, __func__);
}

}  // namespace kelda::vexa
