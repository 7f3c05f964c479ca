#pragma once

#include "engine/draw/Image.h"
#include "screens/board/layout/GameScreenLayoutData.h"

// The components that move the screen's elements to the rectangles of a layout. Each element's parent covers the safe
// area; those that a template leaves out are skipped.

namespace quillora::board {

class DynamicOffsetController;
class GridCellBordersPool;
class UserLetterHandBehaviour;

/// What only stands there.
class GameScreenStaticLayout : public engine::Component {
public:
    void Rebuild(const GameScreenLayoutData& layoutData);

private:
    engine::Ref<engine::RectTransform> _scorePanel, _gameLogo, _vsText, _userAvatar, _opponentAvatar, _gridContent,
        _buttonsLine, _bannerContainer, _banner;

    REFLECT(GameScreenStaticLayout, (engine::Component), _scorePanel, _gameLogo, _vsText, _userAvatar, _opponentAvatar,
            _gridContent, _buttonsLine, _bannerContainer, _banner)
};

/// What is pressed, moves or changes.
class GameScreenDynamicLayout : public engine::Component {
public:
    void Rebuild(const GameScreenLayoutData& layoutData);

private:
    void ScaleTrimmings(const GameScreenLayoutData& layoutData);
    void ScaleButtons(const GameScreenLayoutData& layoutData);
    void PlaceGridInMask(const GameScreenLayoutData& layoutData);
    void RebuildInnerBorders(const GameScreenLayoutData& layoutData);

    engine::Ref<engine::RectTransform> _backButton, _settingsButton, _playerScorePanel, _playerName,
        _opponentScorePanel, _opponentName, _swapButton, _submitButton, _hintButton, _userHandIsEmptyLabel,
        _emojiContainer, _shineAnimationObject, _gridContent, _gridMaskTransform, _gridMaskBorder;
    engine::Ref<engine::RectTransform> _scoreboard;  // covers the layout, and holds scores and names
    engine::Ref<engine::Image> _gridFrame;           // sliced; its parent covers the grid
    engine::Ref<UserLetterHandBehaviour> _userLetterHandBehaviour;
    engine::Ref<DynamicOffsetController> _dynamicOffsetController;
    engine::Ref<GridCellBordersPool> _gridInnerBordersPool;  // its object covers the grid
    std::vector<engine::Ref<engine::RectTransform>> _innerBorders;

    REFLECT(GameScreenDynamicLayout, (engine::Component), _scoreboard, _gridFrame, _backButton, _settingsButton,
            _playerScorePanel, _playerName, _opponentScorePanel, _opponentName, _swapButton, _submitButton, _hintButton,
            _userHandIsEmptyLabel, _emojiContainer, _shineAnimationObject, _gridContent, _gridMaskTransform,
            _gridMaskBorder, _userLetterHandBehaviour, _dynamicOffsetController, _gridInnerBordersPool)
};

class SwapPopupContainerLayout : public engine::Component {
public:
    void Rebuild(const GameScreenLayoutData& layoutData) { SetRect(_container, layoutData.SwapPopupContainerRect); }

private:
    engine::Ref<engine::RectTransform> _container;

    REFLECT(SwapPopupContainerLayout, (engine::Component), _container)
};

/// For a developer's panel that lies on the grid and is opened from its corner.
class GameScreenDebugLayout : public engine::Component {
public:
    void Rebuild(const GameScreenLayoutData& layoutData);

private:
    engine::Ref<engine::RectTransform> _zeroCell, _panel, _panelContent;

    REFLECT(GameScreenDebugLayout, (engine::Component), _zeroCell, _panel, _panelContent)
};

}  // namespace quillora::board
