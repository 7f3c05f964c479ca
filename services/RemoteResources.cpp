/*
 * Answers two requests with JSON: which hosts carry the content, and which of the client's
 * resources have changed.
 */
#include "engine/base/Value.h"
#include "services/Content.h"

namespace services {

using engine::Value;

namespace {
constexpr int SecondsUntilExpired = 30 * 86400;
}

HttpAnswer answerCoord(const Hosts& hosts) {
    auto cdn = Value::array();
    for (const std::string& host : hosts) cdn.add(host);
    return {.body = Value::object(
                        {{"errors", Value::array()}, {"success", true}, {"content", Value::object({{"cdn", cdn}})}})
                        .text()};
}

HttpAnswer answerResources(const Content& content, const HttpRequest& request) {
    auto changed = Value::array();
    const Value known = Value::parse(request.body);
    // The client sends ids with the tags it has, and the answer grows from these alone, so a
    // resource that the client doesn't name is left out.
    for (const auto& [id, tag] : known.members()) {
        const std::string name = "resources/" + id;
        const auto file = content.read(name);
        // A missing file is skipped like an unchanged one: the client isn't told that it is gone.
        if (!file || Content::tagOf(*file) == tag.asString()) continue;
        changed.add(Value::object({{"resource_id", id},
                                   {"etag", Content::tagOf(*file)},
                                   {"url", name},
                                   {"expiration_time", SecondsUntilExpired}}));
    }
    return {.body = changed.text()};
}

}  // namespace services
