/*
 * Checks a list of book levels and works out which chapter and which picture piece each level
 * belongs to. Two flags carry the structure: OpenPiece uncovers a piece and OpenChapter ends a
 * page, so chapters are found by walking the list in playing order. Prepare writes its results
 * into the levels and counts from 1, while GetLevelInChapterInfo computes a place on demand and
 * counts from 0.
 */
#include "modules/events_book_story/balance/SegmentBalance.h"

#include "modules/events_book_story/Constants.h"
#include "modules/events_core/toolkit/ErrorTexts.h"

namespace quillora::book {

using events::ErrorTexts;

// Refuses whatever compares above AnyLevel, so a mode added after it in the enum needs a change
// here.
std::string EventBalance::FindErrors() const {
    return LevelsMode > stages::LevelsMode::AnyLevel ? "levels_mode_wrong_value" : "";
}

namespace {

std::string FindErrorsIn(const std::vector<EventBalanceReward>& rewards) {
    ErrorTexts errors;
    std::set<std::uint8_t> types;
    for (std::size_t i = 0; i < rewards.size(); ++i) {
        if (rewards[i].Amount == 0) errors.Add(fmt::format("reward_{}_reward_amount_zero", i));
        types.insert(rewards[i].RewardType);
    }
    // The set keeps one of each type: rewards of types 1, 1 and 2 leave two entries for three
    // rewards, which is an error.
    if (types.size() < rewards.size()) errors.Add("rewards_have_duplicate_type");
    return errors.Joined();
}

}  // namespace

std::string SegmentBalance::FindErrors(bool canLevelIdBeEmpty, std::optional<int> chapters) const {
    ErrorTexts errors;
    errors.Add(FindErrorsIn(Rewards));
    if (Levels.empty()) {
        errors.Add("levels_null");
        return errors.Joined();
    }
    int finished = 0, levels = 0, pieces = 0;
    for (std::size_t i = 0; i < Levels.size(); ++i) {
        const LevelBalance& level = Levels[i];
        if (level.LevelId.empty() && !canLevelIdBeEmpty) {
            errors.Add(fmt::format("level_{}_level_id_null", i));
            // The skipped level adds nothing to the counters and its OpenChapter isn't seen, so
            // one empty id can also bring errors about its chapter.
            continue;
        }
        ++levels;
        pieces += level.OpenPiece;
        if (!level.OpenChapter) continue;
        if (!level.OpenPiece) errors.Add(fmt::format("level_{}_open_piece_false", i));
        ++finished;
        if (pieces != Constants::PicturePiecesCount)
            errors.Add(fmt::format("wrong_pieces_number_in_chapter_{}", finished));
        if (levels < Constants::MinLevelsInChapterCount)
            errors.Add(fmt::format("wrong_levels_number_in_chapter_{}", finished));
        // Both counts are per chapter. Levels after the last OpenChapter never reach the checks
        // above; the test of the last level below reports them.
        levels = pieces = 0;
    }
    if (chapters && *chapters != finished) errors.Add("wrong_chapters_number");
    if (!Levels.back().OpenChapter) errors.Add("last_level_open_chapter_false");
    return errors.Joined();
}

std::string SegmentBalance::CompareStructure(const SegmentBalance& other) const {
    if (Levels.size() != other.Levels.size()) return "wrong_length";
    const bool isSame = std::ranges::equal(Levels, other.Levels, [](const LevelBalance& a, const LevelBalance& b) {
        return a.OpenPiece == b.OpenPiece && a.OpenChapter == b.OpenChapter;
    });
    return isSame ? "" : "wrong_structure";
}

void SegmentBalance::Prepare() {
    std::uint8_t chapter = 1;
    std::uint32_t stage = 1;
    for (LevelBalance& level : Levels) {
        level.Chapter = chapter;
        level.Stage = stage;
        // Added after the level got its stage, so the level that uncovers a piece still belongs to
        // that piece. OpenPiece of no, yes, no, yes gives stages 1, 1, 2, 2.
        stage += level.OpenPiece;
        if (!level.OpenChapter) continue;
        ++chapter;
        stage = 1;
    }
}

std::vector<SegmentBalance::Chapter> SegmentBalance::Chapters() const {
    std::vector<Chapter> chapters;
    for (auto first = Levels.begin(); first != Levels.end();) {
        auto last = std::find_if(first, Levels.end(), [](const LevelBalance& level) { return level.OpenChapter; });
        // The search stops on the closing level, which belongs to this chapter, so the end moves
        // past it. Levels without a closing one form a last chapter. The spans point into `Levels`
        // and hold only while it is unchanged.
        if (last != Levels.end()) ++last;
        chapters.emplace_back(first, last);
        first = last;
    }
    return chapters;
}

std::optional<LevelPlace> SegmentBalance::GetLevelInChapterInfo(int levelIndex) const {
    if (levelIndex < 0 || levelIndex >= static_cast<int>(Levels.size())) return std::nullopt;
    LevelPlace place;
    for (const LevelBalance& level : std::span(Levels).first(levelIndex)) {
        ++place.Level;
        // Only levels before the asked one are walked. With three levels in the first chapter,
        // index 2 gives {0, 2} and index 3 gives {1, 0}.
        if (level.OpenChapter) place = {place.Chapter + 1, 0};
    }
    return place;
}

}  // namespace quillora::book
