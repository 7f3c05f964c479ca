/*
 * Checks the tournament records at three places: the bytes of a request, the order of a
 * leaderboard and the change from an older saved progress to the present one. Each test builds its
 * own data and shares nothing with the others.
 */
#include <gtest/gtest.h>

#include "core/extensions/Json.h"
#include "modules/tournaments/event/LeaderboardData.h"
#include "modules/tournaments/migration/LegacyRecords.h"
#include "storage/record/GeneratedContainer.h"

using namespace quillora;
using namespace quillora::tournaments;

TEST(TournamentRecords, ARequestHasTheBytesThatTheServiceReads) {
    const TournamentsRequestData request{.TimeZone = 3, .Games = {{1700000000, 120}}};
    std::string hex;
    for (const std::byte byte : storage::GeneratedContainer<TournamentsRequestData>::SerializeContainer(request))
        hex += fmt::format("{:02X}", static_cast<int>(byte));
    // The second number of the content, 9CFFFFFF, is -100 and comes from the record's default, as
    // the request sets no more than the time zone and the games.
    EXPECT_EQ(hex,
              "01"
              "16000100130000000F002200000016000000"  // the header
              "170301CC02CC03D10A"
              "0A0201CE02CC"  // what the records hold
              "17"
              "030000009CFFFFFF010000F153650000000078000000");
}

TEST(TournamentRecords, EqualScoresRankByTimeAndZerosAsTheyCame) {
    const auto row = [](const char* name, int score, std::int64_t time) {
        return TournamentsResponseTournamentLeaderboardData{.U = name, .Ts = score, .Tt = time};
    };
    // Both fives go by the smaller time, so 10 comes before 20. The zeros ignore it: "first" stays
    // ahead with 5 against 1. Positions count from 0.
    const LeaderboardData board(LeaderboardType::total_score,
                                {row("late", 5, 20), row("early", 5, 10), row("first", 0, 5), row("second", 0, 1)});
    std::string names;
    for (const LeaderboardUserData& user : board.Data) names += user.Name() + std::to_string(user.Pos) + " ";
    EXPECT_EQ(names, "early0 late1 first2 second3 ");
}

TEST(TournamentRecords, AnOlderProgressBecomesThePresentOne) {
    auto old = extensions::ParseJsonCorvane<TournamentsEventProgress>(
        R"({"SeenPlayerRanks": [3, 7], "PendingScore": 5,
            "CustomValues": [{"Key": "A", "Value": "1"}, {"Key": "A", "Value": "2"}]})");
    // Replaces the rank at index 1, so {3, 7} becomes {3, 4}.
    old.ModifySeenData(1, 4, 100);
    EXPECT_TRUE(old.TrySetCustomValue("B", "3"));
    EXPECT_FALSE(old.TrySetCustomValue("B", "3"));

    const TournamentsEventProgressData data = old.ToTournamentsEventProgressData("this one");
    EXPECT_EQ(data.SeenPlayerRanks, (std::vector{3, 4}));
    EXPECT_EQ(data.PendingScore, 5);
    // Of two entries with one key, the later wins.
    EXPECT_EQ(data.TryGetCustomValue("A"), "2");
    EXPECT_EQ(data.TryGetCustomValue("B"), "3");
    EXPECT_EQ(data.TournamentId, "this one");
}
