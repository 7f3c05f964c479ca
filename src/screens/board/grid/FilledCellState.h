#pragma once

#include <string>

#include "engine/motion/Motion.h"
#include "engine/text/Label.h"
#include "engine/ui/Canvas.h"
#include "screens/board/grid/CellScaleToFitParent.h"
#include "screens/board/styles/StyledSettings.h"

namespace quillora::board {

/// One look of a cell, showing data of type T.
template <class T>
class AbstractCellState : public engine::Component {
public:
    void Apply(const T& data, bool animated) {
        ApplyInternal(data, animated);
        object().setActive(true);
    }
    void Disable() {
        DisableInternal();
        object().setActive(false);
    }

protected:
    virtual void ApplyInternal(const T& data, bool animated) {}
    virtual void DisableInternal() {}
};

/// A letter in its cell: printed on the board when the level gives it, on a tile when a player has found it.
class FilledCellState : public AbstractCellState<std::string> {
public:
    /// Below its cell.
    void Init(BoardDependencies& dependencies, bool isGiven);

    const engine::Label& Letter() const { return *_letterText; }
    /// The opponent's last letters have a colour and a frame of their own.
    void SetIsLastMove(bool isLastMove);
    /// Flashes behind the letter.
    void AnimateWordCompleted(float delay);

protected:
    void ApplyInternal(const std::string& letter, bool animated) override;
    void DisableInternal() override;

private:
    engine::Ref<engine::RectTransform> _back;
    engine::Ref<engine::Object> _givenFace, _foundFace;
    engine::Ref<engine::Label> _letterText;
    engine::Ref<engine::CanvasGroup> _letterCanvasGroup, _lastMoveMark;
    StyledSerializableData<engine::Color> _lastBotMoveColor, _defaultColor;

    engine::Ref<BoardDependencies> _dependencies;
    bool _isLastMove = false;
    engine::Animation _appearing{this}, _marking{this};

    REFLECT(FilledCellState, (engine::Component), _back, _givenFace, _foundFace, _letterText, _letterCanvasGroup,
            _lastMoveMark, _lastBotMoveColor, _defaultColor)
};

}  // namespace quillora::board
