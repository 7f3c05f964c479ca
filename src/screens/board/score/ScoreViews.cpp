/*
 * Drives one side's panel of the scoreboard: its look as the side to move goes through the
 * animator, and its name area holds either a caption or an avatar. Initialize has to come first,
 * as it sets up the animator and the dependencies that the other methods use.
 */
#include "screens/board/score/ScoreViews.h"

#include "screens/board/styles/GameWindowStyleController.h"

namespace quillora::board {

void AbstractScoreView::Initialize(BoardDependencies& dependencies) {
    _dependencies = &dependencies;
    _animator.Initialize(dependencies, *_styles,
                         {&object(), _canvasGroup, _scoreText, _playerNameText, _highlightImage, _backgroundImage});
    // Plays the present state again after a style change, though the state itself is the same.
    dependencies.StyleController->OnStyleChanged.subscribe(this, [this] { SetIsVisuallyActive(_isVisuallyActive); });
}

void AbstractScoreView::SetIsVisuallyActive(bool isActive) {
    _isVisuallyActive = isActive;
    _animator.AnimateActivityStateChange(isActive);
}

void AbstractScoreView::UpdatePlayerName(const std::string& playerName) {
    const bool isMultiplayer = _dependencies->GameInstance->Setup.GameMode == game::GameMode::Multiplayer;
    _playerNameActivationLocker->SetGameObjectActive(!isMultiplayer, this);
    if (!isMultiplayer || !_multiplayerAvatarViewTemplate) return;
    // The avatar is made once, on the first multiplayer name; later calls only hand it the new
    // name.
    if (!_multiplayerAvatarView)
        _multiplayerAvatarView = &_multiplayerAvatarViewTemplate.load().instantiate<widgets::MultiplayerAvatarView>(
            &_multiplayerAvatarViewContainer->object());
    _multiplayerAvatarView->UpdateState(playerName);
}

}  // namespace quillora::board
