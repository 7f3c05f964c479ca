#pragma once

#include <limits>

#include "screens/board/moves/MoveEffects.h"
#include "screens/session/reactions/ReactionRules.h"
#include "screens/session/reactions/ReactionView.h"
#include "ui/kit/LazyInstance.h"

namespace quillora::session {

class GameInstanceDependencies;

/// Celebrates notable moves of the player, in the style that the game was set up with. A move that an advertisement
/// will follow gets no reaction, and one with a reaction no advertisement.
class ReactionController : public engine::Component, public board::IReactionController {
public:
    void Initialize(GameInstanceDependencies& dependencies);

    /// The game has a style and a reload time, and the player hasn't switched them off.
    bool IsReactionEnabled() const;
    bool IsReactionCanBeShownByTimer() const;

    bool BeginReaction(const std::vector<game::MoveResult>& results) override;
    engine::Routine TryShowLetterReactionRoutine(float delay) override;
    engine::Routine TryShowWordReactionRoutine(std::string word, float delay) override;
    engine::Routine TryShowLastWordReactionRoutine(float delay) override;
    void EndReaction() override { _reactionData.Reset(); }

    /// Whatever the move was. The callback, which may be none, comes at once when there is nothing to show.
    void ShowReaction(board::ReactionType type, std::function<void()> callback);
    engine::Routine ShowReactionRoutine(board::ReactionType type, std::function<void()> callback);

private:
    using Templates = std::vector<engine::LazyRef<engine::Template>>;

    bool WillGsInterBeShown(ReactionRules::Results results) const;
    engine::Routine ShowChosen(bool isItsMoment, float delay);
    ReactionView* GetOrCreateReactionView();

    Templates _reactionPrefabRefs, _reactionTabletPrefabRefs;               ///< by style, from 1
    engine::Ref<engine::RectTransform> _reactionContainer, _reactionPlace;  ///< may be missing
    engine::LazyRef<ReactionSettings> _reactionSettingsRef;

    engine::Ref<GameInstanceDependencies> _dependencies;
    kit::LazyInstance<ReactionView> _reactionView;
    ReactionRules _rules;
    board::ReactionData _reactionData;
    double _reactionTime = std::numeric_limits<double>::lowest();  // when the last was shown, in real seconds

    REFLECT(ReactionController, (engine::Component, board::IReactionController), _reactionPrefabRefs,
            _reactionTabletPrefabRefs, _reactionContainer, _reactionPlace, _reactionSettingsRef)
};

}  // namespace quillora::session
