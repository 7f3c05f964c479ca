#pragma once

#include <cstdint>

#include "modules/common/links/Deeplink.h"
#include "modules/common/links/LinkTexts.h"

namespace quillora::events {

/// A link to an event, such as "abc://postcard?eventid=12".
struct EventDeeplink : modules::Deeplink {
    using Deeplink::Deeplink;

    std::optional<std::uint32_t> IsEventIdParameter() const {
        return modules::ParseUnsigned(IsParameter("eventid").value_or(""));
    }
};

}  // namespace quillora::events
