#include "modules/common/links/Deeplink.h"

#include "localization/languages/Codes.h"
#include "modules/common/links/LinkTexts.h"

namespace quillora::modules {

namespace {
constexpr std::string_view UrlSplitter = "://";
}

Deeplink::Deeplink(std::string deeplink) : OriginalDeeplink(std::move(deeplink)), IsValid(Validate(OriginalDeeplink)) {
    if (!IsValid) return;
    const std::string text = localization::ToLower(OriginalDeeplink);
    UrlScheme = SplitAt(text, ':').first;
    const auto [target, query] = SplitAt(std::string_view(text).substr(UrlScheme.size() + UrlSplitter.size()), '?');
    Target = target;
    if (query) Parameters = GetDeeplinkParameters(*query);
}

bool Deeplink::Validate(std::string_view text) {
    const auto isOfAWord = [](unsigned char letter) { return std::isalnum(letter) || letter == '_' || letter >= 0x80; };
    for (auto at = text.find(UrlSplitter); at != text.npos; at = text.find(UrlSplitter, at + 1)) {
        const std::string_view rest = text.substr(at + UrlSplitter.size());
        if (rest.empty() || rest[0] == '\n') continue;
        // A scheme that is spelt with the letters of "https" alone counts as the web's.
        for (auto before = at; before > 0 && isOfAWord(text[before - 1]); --before)
            if (std::string_view("htps").find(text[before - 1]) == text.npos) return true;
    }
    return false;
}

Deeplink::ParameterMap Deeplink::GetDeeplinkParameters(std::string_view query) {
    ParameterMap parameters;
    for (std::optional<std::string_view> left = query; left;) {
        const auto [piece, rest] = SplitAt(*left, '&');
        const auto [key, value] = SplitAt(piece, '=');
        if (!key.empty()) parameters.add(std::string(key), value.value_or(""));
        left = rest;
    }
    return parameters;
}

std::optional<std::string> Deeplink::IsParameter(const std::string& key) const {
    const std::string* value = Parameters.find(key);
    return value ? std::optional(*value) : std::nullopt;
}

std::string Deeplink::Text() const {
    std::string text = UrlScheme + std::string(UrlSplitter) + Target;
    for (char before = '?'; const auto& [key, value] : Parameters)
        text += std::exchange(before, '&') + key + '=' + value;
    return text;
}

}  // namespace quillora::modules
