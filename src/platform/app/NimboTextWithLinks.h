#pragma once

#include <string>
#include <vector>

#include "engine/base/Reflect.h"

namespace quillora::platform {

struct NimboUrl {
    std::string key;    ///< where the link leads
    std::string value;  ///< the words that show it

    REFLECT(NimboUrl, (), key, value)
};

/// A text of the consent screens with links in it.
struct NimboTextWithLinks {
    std::string message;
    std::vector<NimboUrl> urls;

    /// With each link's words between <a> and </a>, where they first stand.
    std::string Message() const;
    std::vector<std::string> Urls() const;

    REFLECT(NimboTextWithLinks, (), message, urls)
};

}  // namespace quillora::platform
