#pragma once

#include "engine/base/Subscriptions.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "modules/common/pages/InnerScrollRect.h"
#include "modules/multiplayer/ui/hub/MultiplayerCells.h"
#include "ui/widgets/players/MultiplayerAvatarView.h"

// The rows of the window's list.
namespace quillora::multiplayer {

class MultiplayerEmptySpaceCellView : public MultiplayerScrollerCellView {
public:
    void SetData(const MultiplayerCellData&) override {}

private:
    REFLECT(MultiplayerEmptySpaceCellView, (MultiplayerScrollerCellView))
};

class MultiplayerHeaderCellView : public MultiplayerScrollerCellView {
public:
    void SetData(const MultiplayerCellData& cell) override;
    void RefreshCellView() override;

private:
    engine::Ref<engine::Label> _headerText;
    HeaderCell _shown;

    REFLECT(MultiplayerHeaderCellView, (MultiplayerScrollerCellView), _headerText)
};

/// What a game's row or a friend's row is made of.
class MultiplayerItemView : public engine::Component, public engine::PointerDownHandler {
public:
    std::string ItemId;  ///< a game's room, or a friend's user id

    /// In place of the one before. It gets the item on which the finger came down: by the time that it is lifted, the
    /// row may show another one.
    void Subscribe(const ItemClick& onClick) {
        _click = {_button->onClick.subscribe(this, [this, onClick] { onClick(_pressedItemId); })};
    }
    void Unsubscribe() { _click.end(); }
    void SetInteractable(bool interactable) { _button->setInteractable(interactable); }
    void SetBackgroundItemType(ui::ButtonRounding rounding) { _background->SetRounding(rounding); }

    void onPointerDown(const engine::PointerEvent&) override { _pressedItemId = ItemId; }

private:
    engine::Ref<ui::NimboRoundedUiElement> _background;  ///< none on a card
    engine::Ref<engine::Button> _button;                 ///< on the same object
    engine::Subscriptions _click;
    std::string _pressedItemId;

    REFLECT(MultiplayerItemView, (engine::Component), _background, _button)
};

enum class MultiplayerActiveGameStatus { PlayerTurn, OpponentTurn };
ENUM_NAMES(MultiplayerActiveGameStatus, PlayerTurn, OpponentTurn)

/// How a game's card looks in one status.
struct MultiplayerStatusLooks {
    std::string BadgeTextKey;
    engine::Color BadgeColor, ScoreColor;
    std::vector<engine::Ref<engine::Object>> Objects;  ///< shown in no other status

    REFLECT(MultiplayerStatusLooks, (), BadgeTextKey, BadgeColor, ScoreColor, Objects)
};

/// A running game.
class MultiplayerActiveGameItemView : public MultiplayerItemView {
public:
    void SetData(const ActiveGameData& game);
    void SetScore(int opponentScore, int playerScore);
    MultiplayerActiveGameStatus Status() const { return _status; }
    void SetStatus(MultiplayerActiveGameStatus status);

private:
    engine::Ref<widgets::MultiplayerAvatarView> _avatarView;
    engine::Ref<engine::Label> _nameText, _opponentScoreText, _playerScoreText, _statusBadgeText;
    engine::Ref<engine::Image> _statusBadgeImage;
    std::vector<MultiplayerStatusLooks> _statusLooks;  ///< by status
    MultiplayerActiveGameStatus _status = MultiplayerActiveGameStatus::PlayerTurn;

    REFLECT(MultiplayerActiveGameItemView, (MultiplayerItemView), _avatarView, _nameText, _opponentScoreText,
            _playerScoreText, _statusBadgeText, _statusBadgeImage, _statusLooks)
};

class MultiplayerActiveGameCellView : public ui::VirtualListCell {
public:
    void SetData(const ActiveGameData& game, const ItemClick& onClick);

private:
    engine::Ref<MultiplayerActiveGameItemView> _itemView;

    REFLECT(MultiplayerActiveGameCellView, (ui::VirtualListCell), _itemView)
};

/// The running games, as cards in a row that scrolls sideways.
class MultiplayerActiveGamesCellView : public MultiplayerScrollerCellView, public ui::IVirtualListSource {
public:
    void SetData(const MultiplayerCellData& cell) override;

    int GetNumberOfCells() const override { return static_cast<int>(_shown.Games.size()); }
    float GetCellViewSize(int) const override;
    ui::VirtualListCell& GetCellView(ui::VirtualList& list, int dataIndex) override;

protected:
    void onRectChanged() override;

private:
    engine::Ref<ui::VirtualList> _scroller;
    engine::TemplateOf<MultiplayerActiveGameCellView> _card;
    float _maxItemWidth = 168, _maxTabletItemWidth = 216;
    int _numberVisibleItems = 2;
    float _itemSpacing = 8;  ///< that of the list

    ActiveGamesCell _shown;

    REFLECT(MultiplayerActiveGamesCellView, (MultiplayerScrollerCellView), _scroller, _card, _maxItemWidth,
            _maxTabletItemWidth, _numberVisibleItems, _itemSpacing)
};

class MultiplayerFinishedGameCellView : public MultiplayerScrollerCellView {
public:
    /// One player's half.
    struct Side {
        engine::Ref<widgets::MultiplayerAvatarView> Avatar;
        engine::Ref<engine::Label> Name, Score;
        engine::Ref<engine::Object> WinnerBadge;

        void Show(const std::string& name, int score, bool hasWon) const;
        REFLECT(MultiplayerFinishedGameCellView::Side, (), Avatar, Name, Score, WinnerBadge)
    };

    void SetData(const MultiplayerCellData& cell) override;

private:
    engine::Ref<MultiplayerItemView> _itemView;
    Side _player, _opponent;
    engine::Ref<engine::Object> _playerCup;
    engine::Ref<engine::Image> _playerScoreImage, _playerGradientImage;
    // For a game that the player hasn't won, and for one that he has.
    std::vector<engine::Color> _scoreTextColors, _scoreImageColors;

    REFLECT(MultiplayerFinishedGameCellView, (MultiplayerScrollerCellView), _itemView, _player, _opponent, _playerCup,
            _playerScoreImage, _playerGradientImage, _scoreTextColors, _scoreImageColors)
};

enum class MultiplayerFriendStatus { ReadyToPlay, WaitForPlay };
ENUM_NAMES(MultiplayerFriendStatus, ReadyToPlay, WaitForPlay)

class MultiplayerFriendCellView : public MultiplayerScrollerCellView {
public:
    void SetData(const MultiplayerCellData& cell) override;
    /// Only who is ready can be pressed.
    void SetStatus(MultiplayerFriendStatus status);

private:
    engine::Ref<MultiplayerItemView> _itemView;
    engine::Ref<widgets::MultiplayerAvatarView> _avatarView;
    engine::Ref<engine::Label> _nameText;
    std::vector<engine::Ref<engine::Object>> _stateObjects;  ///< by status, each shown in no other

    REFLECT(MultiplayerFriendCellView, (MultiplayerScrollerCellView), _itemView, _avatarView, _nameText, _stateObjects)
};

}  // namespace quillora::multiplayer
