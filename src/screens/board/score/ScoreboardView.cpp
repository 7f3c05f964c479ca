/*
 * Keeps the score of both sides and plays its changes on their labels. Points of a move run from
 * AddScore, which sums them unclamped, to SetScore, which records the new score at once and lets
 * the label catch up by a tween. Each side has one running count, so both can animate at the same
 * time.
 */
#include "screens/board/score/ScoreboardView.h"

#include <charconv>

#include "core/di/ProjectContext.h"
#include "engine/motion/Tween.h"
#include "ui/kit/DesignConstants.h"

namespace quillora::board {

using namespace engine;
using game::PlayerType;

namespace {

constexpr PlayerType Players[] = {PlayerType::User, PlayerType::Opponent};

/// 0 for a text that is none.
int ShownNumber(const Label& label) {
    // from_chars leaves the number alone when it finds no digits, so this start value is the
    // result for such a text.
    int number = 0;
    std::from_chars(label.text().data(), label.text().data() + label.text().size(), number);
    return number;
}

}  // namespace

void ScoreboardView::Initialize(BoardDependencies& dependencies) {
    _dependencies = &dependencies;
    for (const PlayerType player : Players) ViewOf(player).Initialize(dependencies);
}

void ScoreboardView::Setup() {
    // Immediate, so a new game doesn't count down from the last one's score.
    for (const PlayerType player : Players) SetScore(player, 0, true);
    HighlightPlayer(PlayerType::User);
    UpdatePlayerNames();
}

AbstractScoreView& ScoreboardView::ViewOf(PlayerType player) const {
    if (player == PlayerType::User) return *_playerScoreView;
    return *_opponentScoreView;
}

void ScoreboardView::SetScore(PlayerType player, int score, bool immediately) {
    _currentScore[player] = score;
    AbstractScoreView& view = ViewOf(player);
    Label* label = &view.ScoreText();
    // Finish the earlier count before the label is read or written, so that two sequences don't
    // compete for it.
    _counting[player].complete();
    if (immediately) return label->setText(std::to_string(score));

    // The pop takes 0.1 s, the count runs from 0.1 to 0.6 s, and the return to normal size and
    // colour ends at 0.7 s.
    constexpr float PopSeconds = 0.1f, CountSeconds = 0.5f, SettleAt = PopSeconds + CountSeconds;
    constexpr Ease Standard = kit::DesignConstants::MainCurve_25_01_25_1;
    const int old = ShownNumber(*label);
    // Rounding up shows a falling count's last value only at its end: from 13 to 10, a value of
    // 10.2 still reads 11.
    const auto show = [label](float value) { label->setText(std::to_string(static_cast<int>(std::ceil(value)))); };
    _counting[player] =
        sequence()
            .insert(0, scale(label, 1.2f).from(1.f).over(PopSeconds))
            .insert(0, tint(label, score < old ? _failColor : _successColor).over(PopSeconds).ease(Standard))
            .insert(PopSeconds, tween(static_cast<float>(old), score, show).over(CountSeconds).ease(linear))
            .insert(SettleAt, scale(label, 1.f).over(PopSeconds))
            .insert(SettleAt, tint(label, view.TextColor()).over(PopSeconds).ease(Standard))
            .onCompleted([label, &view] { label->setColor(view.TextColor()); })  // the turn may have changed meanwhile
            .play(this);
}

void ScoreboardView::AddScore(PlayerType player, int points) {
    // The raw sum is kept apart from the shown one. From 5, steps of -8 and +6 give -3 and 3,
    // shown as 0 and 3; clamping the sum itself would end at 6.
    _moveScore[player] += points;
    SetScore(player, std::max(0, _moveScore[player]), false);
}

void ScoreboardView::HighlightPlayer(PlayerType targetPlayer) {
    // Both views are told on each call, so the side that loses the turn is switched off by the
    // same loop.
    for (const PlayerType player : Players) ViewOf(player).SetIsVisuallyActive(player == targetPlayer);
}

void ScoreboardView::UpdatePlayerNames() {
    // Stays null outside multiplayer, or when no names are bound; the views then get the fallback
    // text.
    Ref<IMultiplayerNames> names;
    if (_dependencies->GameInstance->Setup.GameMode == game::GameMode::Multiplayer)
        core::ProjectContext::TryGetInstance(names);
    _playerScoreView->UpdatePlayerName(names ? names->PlayerName() : "");
    _opponentScoreView->UpdatePlayerName(names ? names->OpponentName() : "");
}

}  // namespace quillora::board
