#pragma once

#include <optional>
#include <string>

#include "storage/record/Dictionary.h"

namespace quillora::modules {

/// A link from outside, such as "abc://tournaments?from=mail", in lower case. No text makes it throw.
struct Deeplink {
    /// A key may have the empty value. Of a key that is given twice, the first value counts.
    using ParameterMap = Dictionary<std::string, std::string>;

    explicit Deeplink(std::string deeplink);

    /// It has a scheme that isn't the web's, and something after it.
    static bool Validate(std::string_view text);
    static ParameterMap GetDeeplinkParameters(std::string_view query);

    std::optional<std::string> IsParameter(const std::string& key) const;
    /// Put together again from the parts below.
    std::string Text() const;

    std::string OriginalDeeplink;
    bool IsValid = false;
    std::string UrlScheme, Target;
    ParameterMap Parameters;
};

}  // namespace quillora::modules
