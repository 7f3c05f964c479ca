/*
 * Keeps each player's awards in a document of their own, adds to it on a POST and answers any
 * other method with what changed since the client's mark. With each change keep raises the
 * player's mark and stamps it on the award, and answerSince compares these stamps with the mark
 * that the client sends.
 */
#include "core/json/Json.h"
#include "modules/awards/Constants.h"
#include "modules/awards/backend/ServiceRecords.h"
#include "services/AwardIds.h"
#include "services/Bodies.h"
#include "services/awards/Awards.h"

namespace services {

using namespace quillora::awards;
namespace json = quillora::json;

namespace {

struct KeptAward {
    std::uint64_t obtainedAt = 0;
    std::map<std::uint16_t, std::uint32_t> params;
    std::int64_t mark = 0;  ///< of its last change

    REFLECT(KeptAward, (), obtainedAt, params, mark)
};

struct PlayerAwards {
    /// Counts the changes, as the clock may be moved back. To clients 0 means none.
    std::int64_t mark = 1;
    std::map<std::uint32_t, KeptAward> awards;

    REFLECT(PlayerAwards, (), mark, awards)
};

PlayerAwards playerIn(const engine::Value& document) {
    PlayerAwards player;
    json::FromValue(document, player);
    return player;
}

AwardBackendType typeOf(std::uint32_t id) {
    if (isCupId(id)) return AwardBackendType::dc;
    return isTournamentMedalId(id) ? AwardBackendType::tournaments : AwardBackendType::liveops;
}

/// An award keeps the time at which it came first, and takes only more parameters than it has.
void keep(PlayerAwards& player, const UserClaimedAwardModel& claimed) {
    const auto [place, isNew] = player.awards.try_emplace(claimed.Id, KeptAward{claimed.ObtainedAt});
    KeptAward& award = place->second;
    // A repeated claim without more parameters leaves the mark alone, so clients aren't sent the
    // award again. With more, the new set replaces the old one; the two aren't merged.
    if (!isNew && claimed.AdditionalParams.size() <= award.params.size()) return;
    award.params.clear();
    for (const auto& [key, value] : claimed.AdditionalParams) award.params[key] = value;
    award.mark = ++player.mark;
}

// With the player's mark at 5, a client at 3 gets the awards stamped 4 and 5, one at 5 gets a 304,
// and one at 9 gets everything.
HttpAnswer answerSince(const PlayerAwards& player, std::int64_t from) {
    if (from == player.mark) return {.status = 304};
    if (from > player.mark) from = 0;  // not a mark from here
    UserAwardsResponseModel answer{.Timestamp = player.mark};
    for (const auto& [id, award] : player.awards) {
        if (award.mark <= from) continue;
        answer.Awards.push_back({id, std::string(engine::enumName(typeOf(id))), award.obtainedAt});
        for (const auto& [key, value] : award.params) answer.Awards.back().AdditionalParams[key] = value;
    }
    return answerWith(answer);
}

// The id becomes part of a document name, so slashes and dots are refused.
bool isUserId(std::string_view id) {
    const auto isAllowed = [](unsigned char c) { return std::isalnum(c) || c == '-' || c == '_'; };
    return !id.empty() && std::ranges::all_of(id, isAllowed);
}

}  // namespace

HttpAnswer answerUserAwards(Store& store, const HttpRequest& request) {
    const std::string user(request.header(Constants::QuidHeader));
    if (!isUserId(user)) return {.status = 401, .body = "The request names no user"};
    const std::string name = "awards/" + user;
    if (request.method != "POST") {
        const std::string from(request.header(Constants::FromHeader));
        // An empty mark counts as 0 and asks for everything; stoll throws when the text doesn't
        // begin with a number.
        return answerSince(playerIn(store.read(name)), from.empty() ? 0 : std::stoll(from));
    }
    const auto claimed = recordOf<UserClaimedAwardsModel>(request);
    // Reading and writing happen inside one change, so two POSTs at once can't lose each other's
    // awards.
    store.change(name, [&](engine::Value& document) {
        PlayerAwards player = playerIn(document);
        for (const UserClaimedAwardModel& award : claimed.Awards) keep(player, award);
        document = json::ToValue(player);
    });
    return answerWith(claimed);
}

}  // namespace services
