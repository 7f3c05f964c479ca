#include "platform/app/NimboTextWithLinks.h"

namespace quillora::platform {

std::string NimboTextWithLinks::Message() const {
    constexpr std::string_view WhiteSpace = " \t\r\n";
    std::string text = message;
    for (const NimboUrl& url : urls) {
        const auto first = url.value.find_first_not_of(WhiteSpace);
        if (first == std::string::npos) continue;
        const std::string words = url.value.substr(first, url.value.find_last_not_of(WhiteSpace) - first + 1);
        if (const auto place = text.find(words); place != std::string::npos)
            text.replace(place, words.size(), "<a>" + words + "</a>");
    }
    return text;
}

std::vector<std::string> NimboTextWithLinks::Urls() const {
    std::vector<std::string> targets;
    for (const NimboUrl& url : urls) targets.push_back(url.key);
    return targets;
}

}  // namespace quillora::platform
