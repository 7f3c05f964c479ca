/*
 * Works out from a segment's ordered levels which of them lead to which reward and which items are
 * on the scene after a given level, and checks the balance. Nothing is cached: each answer is
 * derived from Levels again, so their order matters. FindErrors goes from event to segment to
 * level and puts the index before each inner text, while FindErrorsOnField needs the caller to say
 * which ids the field knows.
 */
#include "modules/events_preparation/balance/EventBalance.h"

#include "modules/events_core/toolkit/ErrorTexts.h"

namespace quillora::preparation {

using events::ErrorTexts;

namespace {

/// Reports the position of each empty id, such as "hide_item_0_id_null".
void FindEmptyIds(ErrorTexts& errors, const std::vector<std::string>& ids, std::string_view format) {
    // The format is known only at run time, so it isn't checked during compilation. It has to take
    // one index.
    for (std::size_t i = 0; i < ids.size(); ++i)
        if (ids[i].empty()) errors.Add(fmt::format(fmt::runtime(format), i));
}

std::string FindErrorsIn(const LevelBalance& level, bool canLevelIdBeEmpty, bool isLast) {
    ErrorTexts errors;
    if (!canLevelIdBeEmpty && level.LevelId.empty()) errors.Add("level_id_null");
    FindEmptyIds(errors, level.HideItemIds, "hide_item_{}_id_null");
    FindEmptyIds(errors, level.ShowItemIds, "show_item_{}_id_null");
    // Earlier levels may leave the scene as it is; the last has to hide or show something.
    // FinalHideItemIds don't count for that.
    if (isLast && level.HideItemIds.empty() && level.ShowItemIds.empty()) errors.Add("last_level_no_items");
    FindEmptyIds(errors, level.FinalHideItemIds, "final_hide_item_{}_id_null");
    return errors.Joined();
}

// Takes out one match for each id and ignores unknown ids: removing "a" from a, b, a leaves b, a.
void Remove(std::vector<std::string>& items, const std::vector<std::string>& ids) {
    for (const std::string& id : ids)
        if (const auto found = std::ranges::find(items, id); found != items.end()) items.erase(found);
}

}  // namespace

// Each reward covers the levels since the one before it. With rewards on levels 1 and 4 of five,
// the ranges are 0 to 1 and 2 to 4. Levels after the last reward are in no range.
std::vector<RewardInfo> SegmentBalance::RewardsInfo() const {
    std::vector<RewardInfo> rewards;
    int from = 0;
    for (int i = 0; i < static_cast<int>(Levels.size()); ++i) {
        if (!Levels[i].HasReward()) continue;
        rewards.push_back({static_cast<int>(rewards.size()), from, i});
        from = i + 1;
    }
    return rewards;
}

std::optional<RewardInfo> SegmentBalance::GetRewardInfoByLevelIndex(int levelIndex) const {
    const std::vector<RewardInfo> rewards = RewardsInfo();
    if (rewards.empty()) return std::nullopt;
    // The first range that ends at or after the level. With ends at 1 and 4, level 2 gives the
    // second reward, and so does level 6, which lies past both.
    const auto found = std::ranges::find_if(rewards, [=](auto& reward) { return reward.LevelIndexTo >= levelIndex; });
    return found == rewards.end() ? rewards.back() : *found;
}

bool SegmentBalance::IsLastReward(const RewardInfo& reward) const {
    // The reward has to come from this segment, or the start could lie beyond the end. For a
    // reward on the last level the range is empty and the answer is true.
    return std::ranges::none_of(Levels.begin() + reward.LevelIndexTo + 1, Levels.end(), &LevelBalance::HasReward);
}

// An index of -1 gives the scene before the first level, and one past the end counts as the last
// level.
std::vector<std::string> SegmentBalance::ItemsAfter(int levelIndex) const {
    // An item that is hidden before anything showed it must have been there from the start, so it
    // is added to the start items. With a at the start, b hidden and c shown by level 0 and c
    // hidden by level 1, the scene goes from a, b to a, c and then to a.
    std::vector<std::string> items = StartItemIds, seen = StartItemIds;
    for (const LevelBalance& level : Levels) {
        for (const auto* hidden : {&level.HideItemIds, &level.FinalHideItemIds})
            for (const std::string& id : *hidden)
                if (std::ranges::count(seen, id) == 0) items.push_back(id);
        // Added after the level's hides, matching the replay below, which hides before it shows.
        std::ranges::copy(level.ShowItemIds, std::back_inserter(seen));
    }
    for (int i = 0; i <= levelIndex && i < static_cast<int>(Levels.size()); ++i) {
        Remove(items, Levels[i].HideItemIds);
        Remove(items, Levels[i].FinalHideItemIds);
        std::ranges::copy(Levels[i].ShowItemIds, std::back_inserter(items));
    }
    return items;
}

std::string SegmentBalance::FindErrors(bool canLevelIdBeEmpty) const {
    ErrorTexts errors;
    if (Levels.empty()) errors.Add("balances_null");
    for (std::size_t i = 0; i < Levels.size(); ++i) {
        const std::string inner = FindErrorsIn(Levels[i], canLevelIdBeEmpty, i + 1 == Levels.size());
        // An empty id on the third level gives "balance_2_level_id_null".
        if (!inner.empty()) errors.Add(fmt::format("balance_{}_{}", i, inner));
        // Starting at i + 1 compares each pair once. Where ids may be empty the comparison is left
        // out, because all empty ones would count as the same.
        for (std::size_t j = i + 1; j < Levels.size() && !canLevelIdBeEmpty; ++j)
            if (Levels[i].LevelId == Levels[j].LevelId) errors.Add(fmt::format("balance_same_level_id_{}_{}", i, j));
    }
    FindEmptyIds(errors, StartItemIds, "start_item_id_{}_empty");
    return errors.Joined();
}

std::string SegmentBalance::FindErrorsOnField(const std::function<bool(const std::string&)>& isOnField) const {
    ErrorTexts errors;
    for (std::size_t i = 0; i < Levels.size(); ++i) {
        ErrorTexts inner;
        const auto check = [&](const std::vector<std::string>& ids, const char* list) {
            // Empty ids are passed over here, since FindErrors reports them.
            for (std::size_t j = 0; j < ids.size(); ++j)
                if (!ids[j].empty() && !isOnField(ids[j])) inner.Add(fmt::format("{}_item_{}_id_invalid", list, j));
        };
        check(Levels[i].HideItemIds, "hide");
        check(Levels[i].ShowItemIds, "show");
        check(Levels[i].FinalHideItemIds, "final_hide");
        if (!inner.Joined().empty()) errors.Add(fmt::format("balance_{}_{}", i, inner.Joined()));
    }
    return errors.Joined();
}

std::string EventBalance::FindErrors() const {
    ErrorTexts errors;
    // Catches numbers beyond the enum. That works only while AnyLevel, and ByTime below, have the
    // highest value in their enums.
    if (LevelsMode > stages::LevelsMode::AnyLevel) errors.Add("wrong_levels_mode");
    if (FinishEventMode > preparation::FinishEventMode::ByTime) errors.Add("wrong_finish_event_mode");
    for (std::size_t i = 0; i < SegmentsBalance.size(); ++i) {
        // In AnyLevel mode levels may lack an id, which also switches off the search for
        // duplicates.
        const std::string inner = SegmentsBalance[i].FindErrors(LevelsMode == stages::LevelsMode::AnyLevel);
        if (!inner.empty()) errors.Add(fmt::format("segment_{}_{}", i, inner));
    }
    return errors.Joined();
}

}  // namespace quillora::preparation
