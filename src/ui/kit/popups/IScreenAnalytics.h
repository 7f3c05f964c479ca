#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/Reflect.h"

namespace quillora::kit {

/// What the common popups need of the game's analytics.
class IScreenAnalytics {
public:
    /// Those with an empty value are left out.
    using Extras = std::vector<std::pair<std::string, std::string>>;

    virtual ~IScreenAnalytics() = default;
    virtual void SendScreen(std::string_view screen, std::string_view placement, const Extras& extras) = 0;
    virtual void SendScreenAction(std::string_view screen, std::string_view action, const Extras& extras) = 0;

    REFLECT(IScreenAnalytics, ())
};

}  // namespace quillora::kit
