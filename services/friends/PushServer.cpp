/*
 * Stores the token from the header with the player who asks, or empties it on DELETE; any other
 * method stores, and both answer 204.
 */
#include "modules/multiplayer/Constants.h"
#include "services/friends/Servers.h"

namespace services::friends {

using Constants = quillora::multiplayer::MultiplayerConstants;

HttpAnswer answerPushServer(const Call& call) {
    if (call.path != Constants::Network::TokenApiEndpoint) return {.status = 404};
    const bool isEnd = call.request.method == "DELETE";
    call.world.players[call.user()].pushToken = isEnd ? "" : call.header(Constants::Headers::TokenHeader);
    return {.status = 204};
}

}  // namespace services::friends
