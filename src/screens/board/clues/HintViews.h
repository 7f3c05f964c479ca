#pragma once

#include <string>

#include "engine/base/Event.h"
#include "engine/draw/Image.h"
#include "engine/input/Pointer.h"
#include "screens/board/BoardDependencies.h"
#include "screens/board/clues/HintEnlargementAnimation.h"
#include "screens/board/clues/TextFontSizeAdjuster.h"
#include "screens/board/grid/CellScaleToFitParent.h"
#include "screens/board/pools/ObjectPool.h"

namespace quillora::board {

/// A clue cell, as the colouring sees it.
class IHintView {
public:
    virtual ~IHintView() = default;
    virtual game::GridPosition GridPosition() const = 0;
    virtual void SetBackgroundColor(engine::Color color) = 0;
};

/// The surface of a clue that fingers tap.
class HintBack : public engine::Component, public engine::ClickHandler {
public:
    void onPointerClick(const engine::PointerEvent&) override { OnClick.raise(); }

    engine::Event<> OnClick;

private:
    REFLECT(HintBack, (engine::Component))
};

struct HintViewSetup {
    BoardDependencies& Dependencies;
    game::GridPosition Position;
    engine::Vec2i GridSize;
};

/// What all clue cells do: they fit their content to the cell, and report the taps of new players. Each kind has an
/// `Initialize` with its content, to be called once the view has its place on the grid.
class AbstractHintView : public engine::Component, public IHintView {
public:
    game::GridPosition GridPosition() const override { return _gridPosition; }
    void SetBackgroundColor(engine::Color color) override { _background->setColor(color); }

protected:
    void onCreated() override;
    void Place(const HintViewSetup& setup, bool canBeEnlarged);
    /// In the upper case of the game's language.
    void ShowText(TextFontSizeAdjuster& label, const std::string& text) const;

private:
    void OnPointerClick();

    engine::Ref<engine::Image> _background;
    engine::Ref<CellScaleToFitParent> _autoScale;  // may be none
    engine::Ref<HintBack> _hintBack;
    engine::Ref<HintEnlargementAnimation> _enlargementAnimation;

    engine::Ref<BoardDependencies> _dependencies;
    game::GridPosition _gridPosition;

    REFLECT(AbstractHintView, (engine::Component), _background, _autoScale, _hintBack, _enlargementAnimation)
};

class TextHintCellView : public AbstractHintView {
public:
    void Initialize(const HintViewSetup& setup, const std::string& text);

private:
    engine::Ref<TextFontSizeAdjuster> _text;

    REFLECT(TextHintCellView, (AbstractHintView), _text)
};

/// The upper clue's word runs to the right, the lower one's down.
class DoubleTextHintCellView : public AbstractHintView {
public:
    void Initialize(const HintViewSetup& setup, const std::string& text1, const std::string& text2);

private:
    engine::Ref<TextFontSizeAdjuster> _textTop, _textBottom;

    REFLECT(DoubleTextHintCellView, (AbstractHintView), _textTop, _textBottom)
};

class ImageHintView : public AbstractHintView {
public:
    void Initialize(const HintViewSetup& setup, const engine::Ref<engine::Sprite>& sprite);

private:
    engine::Ref<engine::Image> _image;
    engine::Insets _margin;

    REFLECT(ImageHintView, (AbstractHintView), _image, _margin)
};

/// The grid's corner.
class EmptyCellView : public AbstractHintView, public IPoolable {
public:
    void Initialize(const HintViewSetup& setup) { Place(setup, false); }
    void OnTakenFromPool() override {}
    void OnReturnedToPool() override {}

private:
    REFLECT(EmptyCellView, (AbstractHintView))
};

}  // namespace quillora::board
