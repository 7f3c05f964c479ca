/*
 * Translates between the service's headers and plain values: BuildHeaders writes a request's
 * description and the application's data, and Number reads whole numbers from a response.
 */
#include "modules/tournaments/backend/Request.h"

#include <fmt/ranges.h>

#include <charconv>

namespace quillora::tournaments {

net::Headers HeadersInfo::BuildHeaders(const AppInfoProvider& app) const {
    net::Headers headers;
    const auto add = [&](const char* name, std::string value) {
        if (!value.empty()) headers.emplace_back(name, std::move(value));
    };
    add("X-Nimbo-Quid", AuthToken);
    add("X-Nimbo-Qaid", app.Qaid());
    add("X-Nimbo-Version", app.AppVersion());
    add("user-agent", app.Qaid() + "/" + app.AppVersion());
    add("connection", "keep-alive");
    add("keep-alive", "timeout=600, max=1000");
    add("X-Nimbo-Ab", fmt::format("{}", fmt::join(app.ActualGroups(), ",")));
    add(ResponseHeaders::State, LastState);
    // The reason empty would otherwise be sent by its name; as an empty text it is left out by
    // add.
    add("X-Nimbo-Action", Reason == RequestReason::empty ? "" : std::string(engine::enumName(Reason)));
    add("X-Nimbo-Tournament", TournamentId);
    // Code 502 gives "502", or "502,Bad gateway" with that message; the initial -1 sends nothing.
    if (LastErrorCode > 0)
        add("X-Nimbo-Last-Error", LastErrorMessage.empty() ? std::to_string(LastErrorCode)
                                                           : fmt::format("{},{}", LastErrorCode, LastErrorMessage));
    return headers;
}

std::optional<std::int64_t> ResponseHeaders::Number(const engine::WebHeaders& headers, const char* name) {
    const auto header = headers.find(name);
    if (header == headers.end()) return std::nullopt;
    const std::string& text = header->second;
    std::int64_t number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The whole text has to be the number: "12" gives 12, while "12a", " 12", "+12", an empty text
    // and a number beyond 64 bits give none.
    return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

}  // namespace quillora::tournaments
