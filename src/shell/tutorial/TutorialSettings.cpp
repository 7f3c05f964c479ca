/*
 * Answers questions about the tutorial's script from data filled in through reflection: which
 * cells to highlight, which letters a hand holds at a step, what the bot plays, and which level
 * version and script apply. The lookups go through their lists in order and take the first match.
 */
#include "shell/tutorial/TutorialSettings.h"

#include "core/extensions/Unicode.h"

namespace quillora::shell {

std::vector<game::GridPosition> WordTutorialSettings::HighlightedWord() const {
    std::vector<game::GridPosition> positions;
    // The order must stay, as the tooltip and target indexes count along this list.
    for (const engine::Vec2i cell : _highlightedWord) positions.emplace_back(cell.x, cell.y);
    return positions;
}

std::optional<std::u16string> TutorialHandSettings::TryGetStepLetters(int step) const {
    const auto hand = std::ranges::find_if(_stepHands, [step](const auto& hand) { return hand.HasStep(step); });
    // No hand for the step gives no value, which differs from a hand that is listed without
    // letters.
    if (hand == _stepHands.end()) return {};
    std::u16string letters;
    for (const std::string& letter : hand->Letters) letters += extensions::ToUtf16(letter);
    return letters;
}

game::LetterMove TutorialBotMove::ToLetterMove() const {
    // Only the first UTF-16 unit of the text is used; an empty text makes at(0) throw.
    return {extensions::ToUtf16(Letter).at(0), LetterIndexInHand, {GridPosition.x, GridPosition.y}};
}

const TutorialBotStepMoveSettings* TutorialBotMoveSettings::TryGetStepMove(int step) const {
    const auto move = std::ranges::find(_stepMoves, step, &TutorialBotStepMoveSettings::Step);
    // Points into the settings' own list, so it holds only as long as that list is unchanged.
    return move == _stepMoves.end() ? nullptr : &*move;
}

std::uint32_t TutorialLevelSettings::GetTutorialLevelVersion(std::span<const std::string> groupNames) const {
    // The order of the tests decides, not that of the groups: with tests A then B, a player in
    // groups B and A gets A's version.
    for (const TutorialAbTest& test : TutorialTests)
        if (std::ranges::count(groupNames, test.GroupName) > 0) return test.TutorialLevelVersion;
    return DefaultTutorialLevelVersion;
}

engine::Ref<TutorialSettings> TutorialLevelSettings::GetTutorialLevelSettings(std::uint32_t version) const {
    for (const TutorialAbTest& test : TutorialTests)
        if (test.TutorialLevelVersion == version && test.TutorialSettings) return test.TutorialSettings;
    return TutorialSettings;
}

}  // namespace quillora::shell
