#include "net/queue/VNetworkHeaders.h"

#include "engine/app/Application.h"
#include "net/queue/VNetworkAnalytics.h"

namespace quillora::net {

namespace {

/// It comes from a file, which may be damaged. Without it the answer is whole, and brings a new one.
constexpr std::string_view SavedTag = "If-None-Match";

bool TrySetHeader(engine::WebRequest& request, const std::string& key, const std::optional<std::string>& value,
                  std::string_view messageOnError) {
    try {
        if (!key.empty() && value) {
            request.setHeader(key, *value);
            return true;
        }
    } catch (const std::invalid_argument&) {
        // Reported like the others.
    }
    VNetworkAnalytics::InvalidHeader(request, key, value, messageOnError);
    return false;
}

bool AssignProvidedHeaders(engine::WebRequest& request, const Headers& headers,
                           const IVNetworkHeaderStrategy& strategy) {
    for (const auto& [key, value] : headers)
        if (!TrySetHeader(request, key, value, "invalid header (client)") && !key.empty() && key != SavedTag &&
            strategy.IsNeedAbortRequest(key))
            return false;
    return true;
}

}  // namespace

bool VNetworkHeaders::AssignHeaders(engine::WebRequest& request, const Headers& headers,
                                    const platform::INimboAppController& appController,
                                    const IVNetworkHeaderStrategy& strategy) {
    if (!AssignProvidedHeaders(request, headers, strategy)) return false;
    const auto set = [&](const std::string& key, const std::string& value) {
        TrySetHeader(request, key, value, "invalid header (auto)");
    };
    set("user-agent", appController.Qaid() + "/" + engine::app().settings().version);
    set("X-NIMBO-QAID", appController.Qaid());
    set("X-NIMBO-QUID", appController.Quid());

    const std::string connection = request.header("connection");
    if (connection.empty()) set("connection", "keep-alive");
    if (connection.empty() || connection == "keep-alive") set("keep-alive", "timeout=600, max=1000");
    return true;
}

}  // namespace quillora::net
