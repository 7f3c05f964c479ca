#include "screens/session/turns/MoveCommands.h"

#include "screens/board/tiles/UserLetterHandBehaviour.h"

namespace quillora::session {

using game::PlayerType;

namespace {

constexpr PlayerType Players[] = {PlayerType::User, PlayerType::Opponent};

}  // namespace

GameBackup::GameBackup(game::GameInstance& game)
    : _game(game), _grid(game.Grid), _scores(game.Scores), _isHintActive(game.Hints.IsHintActive) {
    for (const PlayerType player : Players) _letters[player] = game.LetterHands[player].Letters();
}

void GameBackup::Restore() const {
    _game.Grid.FillFrom(_grid);
    for (const PlayerType player : Players) {
        _game.SetHandLetters(player, _letters[player]);
        _game.SetScore(player, _scores[player]);
    }
    _game.Hints.IsHintActive = _isHintActive;
}

void SubmitUserMoveCommand::Execute() {
    if (std::exchange(_isExecuted, true)) return;
    game::GameInstance& game = *_dependencies.GameInstance;
    game::LetterHandData& hand = game.LetterHands[PlayerType::User];
    _beforeSubmit.emplace(game);

    _result = game.SubmitLetterOnGrid(_userMove);
    const int total = GetTotalScore(_result, game);
    for (const game::MoveResult& result : _result)
        if (result.IsRight()) hand.Set(result.Move.LetterIndexInHand, 0);
    _dependencies.UserLetterHandBehaviour->TryRefillEmptyLetterInHand(PlayerType::User);
    game.AddScore(PlayerType::User, total);
}

void SubmitUserMoveCommand::Cancel() {
    if (_beforeSubmit) _beforeSubmit->Restore();
    _beforeSubmit.reset();
}

void SubmitOpponentMoveCommand::Execute() {
    if (std::exchange(_isExecuted, true)) return;
    if (!_move.empty()) _result = _game.SubmitLetterOnGrid(_move);
    _game.AddScore(PlayerType::Opponent, _scoreDelta);
}

SwapLettersInHandCommand::SwapLettersInHandCommand(board::BoardDependencies& dependencies, PlayerType playerType,
                                                   std::vector<int> indexes,
                                                   game::LettersProviderType lettersProviderType)
    : _game(*dependencies.GameInstance),
      _playerType(playerType),
      _indexes(std::move(indexes)),
      _lettersProviderType(lettersProviderType) {
    std::erase_if(_indexes, [&](int index) { return index < 0 || index >= _game.LetterHands[playerType].Length(); });
}

void SwapLettersInHandCommand::Execute() {
    if (_indexes.empty() || std::exchange(_isExecuted, true)) return;
    for (const int index : _indexes) _backupLetters += _game.LetterHands[_playerType][index];
    // Drawn while the old letters are still held, so that they can't come straight back.
    Put(_game.LetterBank.GetRandomLetters(_indexes.size(), _playerType, _lettersProviderType));
}

void SwapLettersInHandCommand::Cancel() {
    if (_isExecuted && !std::exchange(_isCancelled, true)) Put(_backupLetters);
}

void SwapLettersInHandCommand::Put(std::u16string_view letters) {
    for (std::size_t i = 0; i < letters.size(); ++i) _game.LetterHands[_playerType].Set(_indexes.at(i), letters[i]);
}

}  // namespace quillora::session
