/*
 * Holds a flag and three counters in one save record, with a manager to read and change them.
 * Getters read the record directly, while setters go through `Change`, which sets the dirty flag
 * only if the value differs. The new values reach the file when `Save` is called.
 */
#pragma once

#include "game_data/saves/LocalDataManagerBase.h"

namespace quillora::game {

struct GameProgressAnalyticsData {
    bool FirstMoveAfterTutorialMade = false;
    std::uint32_t UserMovesAmount = 0, TotalMatches = 0, TotalLevelAttempts = 0;

    // The placeholders are filled by position, so the names in the text and the arguments after it
    // must stay in the same order.
    std::string ToString() const {
        return fmt::format(
            "GameProgressAnalyticsData(FirstMoveAfterTutorialMade={}, UserMovesAmount={}, TotalMatches={}, "
            "TotalLevelAttempts={})",
            FirstMoveAfterTutorialMade, UserMovesAmount, TotalMatches, TotalLevelAttempts);
    }

    // Members are listed by hand here and in `ToString`, so a new one has to be added in both
    // places. Each has its own field number.
    static constexpr auto record = describe(ContainerId{14}, ClassId{25}, "GameProgressAnalyticsData",
                                            field<1>(&GameProgressAnalyticsData::FirstMoveAfterTutorialMade),
                                            field<2>(&GameProgressAnalyticsData::UserMovesAmount),
                                            field<3>(&GameProgressAnalyticsData::TotalMatches),
                                            field<4>(&GameProgressAnalyticsData::TotalLevelAttempts));
};

/// Counts over all games, for analytics, advertisements and the live events.
class GameProgressAnalyticsDataManager : public LocalDataManagerBase<GameProgressAnalyticsData> {
    using Record = GameProgressAnalyticsData;

public:
    bool FirstMoveAfterTutorialMade() const { return Data().FirstMoveAfterTutorialMade; }
    void SetFirstMoveAfterTutorialMade(bool made) { Change(&Record::FirstMoveAfterTutorialMade, made); }
    /// Moves that the player has submitted.
    std::uint32_t UserMovesAmount() const { return Data().UserMovesAmount; }
    // Takes the new total and not a step: to count one more move after 41, the caller passes 42.
    void SetUserMovesAmount(std::uint32_t amount) { Change(&Record::UserMovesAmount, amount); }
    /// Finished games.
    std::uint32_t TotalMatches() const { return Data().TotalMatches; }
    void SetTotalMatches(std::uint32_t matches) { Change(&Record::TotalMatches, matches); }
    /// Started games.
    std::uint32_t TotalLevelAttempts() const { return Data().TotalLevelAttempts; }
    void SetTotalLevelAttempts(std::uint32_t attempts) { Change(&Record::TotalLevelAttempts, attempts); }
};

}  // namespace quillora::game
