/*
 * Declares the panel that shows one side's score and name, with the whole behaviour in a shared
 * base and one empty subclass for each side. The references in the REFLECT line come from the
 * template, while the rest is filled by Initialize and later calls. ScoreboardView writes the
 * number through the label given out here; the panel itself decides only on activity and name.
 */
#pragma once

#include <string>

#include "engine/assets/Template.h"
#include "screens/board/score/ScoreViewAnimator.h"
#include "ui/kit/screen/GameObjectActivationLocker.h"
#include "ui/widgets/players/MultiplayerAvatarView.h"

namespace quillora::board {

/// One side of the scoreboard.
class AbstractScoreView : public engine::Component {
public:
    void Initialize(BoardDependencies& dependencies);

    engine::Label& ScoreText() const { return *_scoreText; }
    engine::RectTransform& TextRectTransform() const { return _scoreText->rect(); }
    // ScoreboardView tints the number back to this colour after a count.
    engine::Color TextColor() const { return _animator.CurrentScoreTextColor(); }

    /// It is shown as the side to move.
    bool IsVisuallyActive() const { return _isVisuallyActive; }
    // An unchanged value is animated too, which the style subscription in Initialize relies on.
    void SetIsVisuallyActive(bool isActive);
    /// Between two people an avatar made from the name takes the place of the side's caption.
    void UpdatePlayerName(const std::string& playerName);

private:
    engine::Ref<engine::CanvasGroup> _canvasGroup;
    engine::Ref<engine::Image> _highlightImage, _backgroundImage;  // may be none
    engine::Ref<engine::Label> _scoreText, _playerNameText;
    engine::Ref<kit::GameObjectActivationLocker> _playerNameActivationLocker;
    // May be none, in which case a multiplayer game gets no avatar.
    engine::LazyRef<engine::Template> _multiplayerAvatarViewTemplate;
    engine::Ref<engine::RectTransform> _multiplayerAvatarViewContainer;
    engine::Ref<ScoreViewStyles> _styles;

    engine::Ref<BoardDependencies> _dependencies;
    ScoreViewAnimator _animator;
    // Null until UpdatePlayerName first needs it.
    engine::Ref<widgets::MultiplayerAvatarView> _multiplayerAvatarView;
    bool _isVisuallyActive = false;

    REFLECT(AbstractScoreView, (engine::Component), _canvasGroup, _highlightImage, _backgroundImage, _scoreText,
            _playerNameText, _playerNameActivationLocker, _multiplayerAvatarViewTemplate,
            _multiplayerAvatarViewContainer, _styles)
};

// Adds nothing to the base; a type of its own tells the two sides apart in ScoreboardView.
class PlayerScoreView : public AbstractScoreView {
    REFLECT(PlayerScoreView, (AbstractScoreView))
};

class OpponentScoreView : public AbstractScoreView {
    REFLECT(OpponentScoreView, (AbstractScoreView))
};

}  // namespace quillora::board
