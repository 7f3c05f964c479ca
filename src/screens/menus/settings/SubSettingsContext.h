#pragma once

#include <stdexcept>
#include <string_view>

#include "shell/Constants.h"

namespace quillora::menus {

/// Where a page is shown: in the profile window, or in a window of the settings.
enum class SubSettingsContextType { Me, Options };

struct SubSettingsWindowSettings {
    SubSettingsContextType ContextType = SubSettingsContextType::Me;

    /// The context's name in analytics.
    std::string_view Placement() const {
        switch (ContextType) {
            case SubSettingsContextType::Me:
                return shell::Constants::ScreenId::MeWindow;
            case SubSettingsContextType::Options:
                return shell::Constants::ScreenId::Options;
        }
        throw std::out_of_range("ContextType");
    }
};

}  // namespace quillora::menus
