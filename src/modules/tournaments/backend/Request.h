#pragma once

#include "modules/tournaments/backend/AppInfoProvider.h"
#include "net/web/IWebRequestProvider.h"

namespace quillora::tournaments {

/// Why the service is asked; it is told by name.
enum class RequestReason {
    empty,  ///< it is time
    click,  ///< the player looks at the tournament
    game,   ///< a level was finished
    upgrade,
    relogin,
    session
};
ENUM_NAMES(RequestReason, empty, click, game, upgrade, relogin, session)

/// What a request says of itself. Empty values are left out.
struct HeadersInfo {
    std::string AuthToken;  ///< the user for whom it is
    std::string LastState;
    RequestReason Reason = RequestReason::empty;
    std::string TournamentId;
    int LastErrorCode = -1;
    std::string LastErrorMessage;

    net::Headers BuildHeaders(const AppInfoProvider& app) const;
};

struct ResponseHeaders {
    static constexpr char Time[] = "X-Nimbo-Time", Timestamp[] = "X-Nimbo-Timestamp";
    static constexpr char UpdateTime[] = "X-Nimbo-Update-Time", State[] = "X-Nimbo-State";
    static constexpr char ResponseCode[] = "responseCode";

    /// None when it is missing or no whole number.
    static std::optional<std::int64_t> Number(const engine::WebHeaders& headers, const char* name);
};

}  // namespace quillora::tournaments
