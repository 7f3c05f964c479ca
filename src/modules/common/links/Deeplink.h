#pragma once

#include <map>
#include <optional>
#include <string>

namespace quillora::modules {

/// A link from outside, such as "abc://tournaments?from=mail", in lower case. No text makes it throw.
struct Deeplink {
    /// A key may have the empty value. Of a key that is given twice, the first value counts.
    using ParameterMap = std::map<std::string, std::string, std::less<>>;

    explicit Deeplink(std::string deeplink);

    /// It has a scheme that isn't the web's, and something after it.
    static bool Validate(std::string_view text);
    static ParameterMap GetDeeplinkParameters(std::string_view query);

    std::optional<std::string> IsParameter(std::string_view key) const;

    std::string OriginalDeeplink;
    bool IsValid = false;
    std::string UrlScheme, Target;
    ParameterMap Parameters;
};

}  // namespace quillora::modules
