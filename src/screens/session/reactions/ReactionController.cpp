/*
 * Picks a reaction to the player's move and shows it when its moment comes. BeginReaction lets the
 * rules write their choice into a shared record; the TryShow routines then compare the record's
 * type with their own moment and either return or wait out the delay and show it. Showing looks up
 * the settings for the type and gets a view for the game's style. Initialize must come first,
 * since choosing and showing both read the dependencies. The time of the last reaction shown feeds
 * back into the next choice.
 */
#include "screens/session/reactions/ReactionController.h"

#include "core/screen/ScreenUtils.h"
#include "engine/app/Application.h"
#include "engine/app/Clock.h"
#include "engine/motion/Answer.h"
#include "game/analytics/DudurazarAnalytics.h"
#include "game_data/profile/UserProfileManager.h"
#include "screens/board/grid/GridView.h"
#include "screens/session/GameInstanceDependencies.h"
#include "screens/session/ads/GsInterBehaviour.h"

namespace quillora::session {

using board::ReactionType;
using engine::Routine;

void ReactionController::Initialize(GameInstanceDependencies& dependencies) {
    _dependencies = &dependencies;
    _rules = {};
    // So low that adding the reload time still leaves it below the clock: the timer doesn't hold
    // back the first reaction.
    _reactionTime = std::numeric_limits<double>::lowest();
}

bool ReactionController::IsReactionEnabled() const {
    constexpr int Styles = 3;
    const game::GameInstanceSetup& setup = _dependencies->GameInstance->Setup;
    return setup.ReactionReloadTime >= 1 && setup.ReactionStyle >= 1 && setup.ReactionStyle <= Styles &&
           _dependencies->UserProfileManager->IsAnimatedReactions();
}

bool ReactionController::IsReactionCanBeShownByTimer() const {
    // With a reaction at 100 s and a reload time of 30 this is false up to and including 130 s.
    return _reactionTime + _dependencies->GameInstance->Setup.ReactionReloadTime < engine::app().clock().realTime();
}

// ---- Choosing

bool ReactionController::BeginReaction(const std::vector<game::MoveResult>& results) {
    // Before the early returns, so that a move without a reaction leaves no old choice for the
    // TryShow routines to find.
    _reactionData.Reset();
    if (!IsReactionEnabled()) return false;
    const game::GameInstance& game = *_dependencies->GameInstance;
    // Before the check for an advertisement: a mistake has to end the celebrated run even when the
    // move itself gets no reaction.
    _rules.NoteMove(game);
    if (WillGsInterBeShown(results)) return false;
    // The grid doesn't show the opponent's answer yet, and in a lesson it refuses most of its empty cells.
    const bool isBoardFull = !_dependencies->GridView->HasEmptySlots() && game.IsGameCompleted();
    return _rules.Choose(results, {game, isBoardFull, IsReactionCanBeShownByTimer()}, _reactionData);
}

bool ReactionController::WillGsInterBeShown(ReactionRules::Results results) const {
    const GsInterBehaviour& trigger = *_dependencies->GsInterBehaviour;
    return GsInterBehaviour::MayFollow(results) &&
           trigger.GetNeedToShowGsInter(_dependencies->GameInstance->OpenedCellsLeft()) &&
           trigger.IsInterstitialReady();
}

// ---- Its moment

Routine ReactionController::TryShowLetterReactionRoutine(float delay) {
    co_await ShowChosen(_reactionData.Type() == ReactionType::RareLetterUsed, delay);
}

Routine ReactionController::TryShowWordReactionRoutine(std::string word, float delay) {
    const auto& words = _reactionData.Words();
    const bool isTheWord = std::ranges::find(words, word) != words.end();
    co_await ShowChosen(_reactionData.Type() == ReactionType::LongestWord && isTheWord, delay);
}

Routine ReactionController::TryShowLastWordReactionRoutine(float delay) {
    const ReactionType type = _reactionData.Type();
    // The comparison takes in PlayerBecomeLeader_0 and every type with a higher value, so the
    // order of the enum decides which reactions are shown at this moment.
    co_await ShowChosen(IsWordCombo(type) || type >= ReactionType::PlayerBecomeLeader_0, delay);
}

Routine ReactionController::ShowChosen(bool isItsMoment, float delay) {
    // Asked again here because the player's setting may have changed since the move was chosen
    // for.
    if (!isItsMoment || !IsReactionEnabled()) co_return;
    const ReactionType type = _reactionData.Type();  // a short move is over, and the record reset, before the delay is
    co_await engine::tweenSeconds(delay);
    co_await ShowReactionRoutine(type, nullptr);
}

// ---- Showing

Routine ReactionController::ShowReactionRoutine(ReactionType type, std::function<void()> callback) {
    // The answer lives in the coroutine until the view's callback releases the wait. ShowReaction
    // also calls back when it has nothing to show, so this routine goes on in that case too.
    const engine::Answer<> reaction;
    ShowReaction(type, reaction.callback());
    co_await reaction.wait();
    if (callback) callback();
}

void ReactionController::ShowReaction(ReactionType type, std::function<void()> callback) {
    const ReactionConfig* config = _reactionSettingsRef ? _reactionSettingsRef.load().GetReaction(type) : nullptr;
    ReactionView* view = config ? GetOrCreateReactionView() : nullptr;
    if (!view) {
        if (callback) callback();
        return;
    }
    // The view has taken the callback and has called it itself by now. A reaction that wasn't
    // shown is neither reported nor restarts the timer.
    if (!view->Show(*config, std::move(callback))) return;
    _dependencies->DudurazarAnalytics->SendGameMessage("reaction", _dependencies->GameInstance.get(),
                                                       engine::enumName(type));
    // Taken as the reaction starts, not as it ends, so its own length counts towards the reload
    // time.
    _reactionTime = engine::app().clock().realTime();
}

ReactionView* ReactionController::GetOrCreateReactionView() {
    const Templates& templates = core::ScreenUtils::IsTablet() ? _reactionTabletPrefabRefs : _reactionPrefabRefs;
    // Style 1 gives index 0. Style 0 would give -1, which the cast turns into a huge number that
    // the size check below refuses.
    const auto index = static_cast<std::size_t>(_dependencies->GameInstance->Setup.ReactionStyle - 1);
    if (index >= templates.size() || !templates[index]) return nullptr;
    // The view is left switched off; its Begin switches it on when a reaction starts.
    const auto place = [this](ReactionView& made) {
        if (_reactionPlace) made.rect().setPosition(_reactionPlace->position());
        made.object().setActive(false);
    };
    return &_reactionView.GetFrom(templates[index].load(), _reactionContainer ? _reactionContainer->object() : object(),
                                  place);
}

}  // namespace quillora::session
