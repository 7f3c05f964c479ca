/*
 * Puts the data of the hub's cells into the views of its rows: headers, running games, finished
 * games and friends. The cell view's `SetData` takes its own alternative out of the cell's
 * variant, so a view must be given the kind of cell that it was made for. Running games go one
 * step further: their row is itself the source of a sideways list, and hands one game to each
 * card. Views can be given another item later, so the item's id is set anew along with the texts.
 */
#include "modules/multiplayer/ui/hub/MultiplayerCellViews.h"

#include "core/screen/ScreenUtils.h"
#include "modules/common/text/LabelText.h"
#include "ui/widgets/players/PlayerNames.h"

namespace quillora::multiplayer {

void MultiplayerHeaderCellView::SetData(const MultiplayerCellData& cell) {
    // Kept because `RefreshCellView` gets no cell, and must build the same text again from this
    // copy.
    _shown = std::get<HeaderCell>(cell.What);
    RefreshCellView();
}

void MultiplayerHeaderCellView::RefreshCellView() {
    // A header without a number passes 0 to the text.
    modules::ShowTranslated(*_headerText, _shown.TextKey, _shown.Parameter.value_or(0));
}

// ---- Running games

void MultiplayerActiveGameItemView::SetData(const ActiveGameData& game) {
    widgets::ShowName(*_nameText, game.OpponentName);
    _avatarView->UpdateState(game.OpponentName);
    SetScore(game.OpponentScore, game.PlayerScore);
    // Any status but `CanMakeMove` counts as the opponent's turn.
    SetStatus(game.Status == MultiplayerGameStatus::CanMakeMove ? MultiplayerActiveGameStatus::PlayerTurn
                                                                : MultiplayerActiveGameStatus::OpponentTurn);
}

void MultiplayerActiveGameItemView::SetScore(int opponentScore, int playerScore) {
    _opponentScoreText->setText(std::to_string(opponentScore));
    _playerScoreText->setText(std::to_string(playerScore));
}

// Entries of `_statusLooks` are matched to the enum by position, so their order must be that of
// its values. A status beyond the end of the list hides the objects of all entries and leaves the
// badge and colors as they were.
void MultiplayerActiveGameItemView::SetStatus(MultiplayerActiveGameStatus status) {
    _status = status;
    for (std::size_t i = 0; i < _statusLooks.size(); ++i) {
        const bool isCurrent = i == static_cast<std::size_t>(status);
        const MultiplayerStatusLooks& looks = _statusLooks[i];
        for (const auto& object : looks.Objects) object->setActive(isCurrent);
        if (!isCurrent) continue;
        modules::ShowTranslated(*_statusBadgeText, looks.BadgeTextKey);
        _statusBadgeImage->setColor(looks.BadgeColor);
        _playerScoreText->setColor(looks.ScoreColor);
    }
}

void MultiplayerActiveGameCellView::SetData(const ActiveGameData& game, const ItemClick& onClick) {
    _itemView->ItemId = game.RoomId;
    _itemView->SetData(game);
    // Replaces the click of the game that the card showed before, so a reused card doesn't call
    // twice.
    _itemView->Subscribe(onClick);
}

void MultiplayerActiveGamesCellView::SetData(const MultiplayerCellData& cell) {
    _shown = std::get<ActiveGamesCell>(cell.What);
    if (const auto* list = getInParents<ui::VirtualList>())
        if (auto* strip = _scroller->get<modules::InnerScrollRect>()) strip->SetOuter(&list->object());
    // The list asks this view for the count, sizes and cards, so `_shown` must be replaced before
    // the reload. Passing the present position keeps the player's place in the strip when new data
    // comes.
    _scroller->SetSource(this);
    _scroller->Reload(_scroller->NormalizedScrollPosition());
}

void MultiplayerActiveGamesCellView::onRectChanged() {
    // The cards' width follows from the row's, so a new size needs a reload. Without games there
    // is nothing to lay out.
    if (!_shown.Games.empty()) _scroller->Reload(_scroller->NormalizedScrollPosition());
}

// Divides the room so that `_numberVisibleItems` cards and the gaps between them fill it, up to a
// limit. With the default values and no padding, a row 360 wide gives (360 - 8) / 2 = 176, which a
// phone cuts to 168 and a tablet keeps.
float MultiplayerActiveGamesCellView::GetCellViewSize(int) const {
    const engine::Insets padding = _scroller->Padding();
    const float room = rect().width() - padding.left - padding.right;
    const float width = (room - _itemSpacing * (_numberVisibleItems - 1)) / _numberVisibleItems;
    return std::min(width, core::ScreenUtils::IsTablet() ? _maxTabletItemWidth : _maxItemWidth);
}

ui::VirtualListCell& MultiplayerActiveGamesCellView::GetCellView(ui::VirtualList& list, int dataIndex) {
    auto& card = static_cast<MultiplayerActiveGameCellView&>(list.GetCellView(*_card.asset()));
    card.SetData(_shown.Games.at(dataIndex), _shown.OnClick);
    return card;
}

// ---- Finished games

void MultiplayerFinishedGameCellView::Side::Show(const std::string& name, int score, bool hasWon) const {
    Avatar->UpdateState(name);
    widgets::ShowName(*Name, name);
    Score->setText(std::to_string(score));
    WinnerBadge->setActive(hasWon);
}

void MultiplayerFinishedGameCellView::SetData(const MultiplayerCellData& cell) {
    const auto& [playerName, game] = std::get<FinishedGameCell>(cell.What);
    // Both sides compare strictly, so a draw such as 5 to 5 shows no badge and no cup, and takes
    // the colors of a game not won.
    const bool hasWon = game.PlayerScore > game.OpponentScore;
    _itemView->ItemId = game.RoomId;
    _itemView->SetBackgroundItemType(cell.Rounding);
    _player.Show(playerName, game.PlayerScore, hasWon);
    _opponent.Show(game.OpponentName, game.OpponentScore, game.OpponentScore > game.PlayerScore);
    _playerCup->setActive(hasWon);
    // `hasWon` serves as the index: 0 for not won, 1 for won. With fewer than two colors the
    // present one stays.
    if (_scoreTextColors.size() > 1) _player.Score->setColor(_scoreTextColors[hasWon]);
    if (_scoreImageColors.size() > 1)
        for (const auto& image : {_playerScoreImage, _playerGradientImage}) image->setColor(_scoreImageColors[hasWon]);
}

// ---- Friends

void MultiplayerFriendCellView::SetData(const MultiplayerCellData& cell) {
    const auto& [data, onClick] = std::get<FriendCell>(cell.What);
    _itemView->ItemId = data.UserId;
    _itemView->SetBackgroundItemType(cell.Rounding);
    _itemView->Subscribe(onClick);
    _avatarView->UpdateState(data.Name);
    widgets::ShowName(*_nameText, data.Name);
    // Sets the state objects and the button again, whatever the row showed before.
    SetStatus(MultiplayerFriendStatus::ReadyToPlay);
}

void MultiplayerFriendCellView::SetStatus(MultiplayerFriendStatus status) {
    for (std::size_t i = 0; i < _stateObjects.size(); ++i)
        _stateObjects[i]->setActive(i == static_cast<std::size_t>(status));
    _itemView->SetInteractable(status == MultiplayerFriendStatus::ReadyToPlay);
}

}  // namespace quillora::multiplayer
