/*
 * Fills the clue cells with a text, two texts or a picture. Each Initialize calls Place before it
 * sets content, because ShowText reads the dependencies and the cell scale that Place has
 * prepared. Taps arrive separately, through a subscription made when the view is created.
 */
#include "screens/board/clues/HintViews.h"

#include "core/extensions/UpperCase.h"
#include "game/analytics/DudurazarAnalytics.h"
#include "game_data/saves/SaveDataManager.h"

namespace quillora::board {

void AbstractHintView::onCreated() {
    _hintBack->OnClick.subscribe(this, &AbstractHintView::OnPointerClick);
}

void AbstractHintView::Place(const HintViewSetup& setup, bool canBeEnlarged) {
    _dependencies = &setup.Dependencies;
    _gridPosition = setup.Position;
    _enlargementAnimation->Init(setup.Position, setup.GridSize, canBeEnlarged);
    if (_autoScale) _autoScale->Apply();
}

void AbstractHintView::ShowText(TextFontSizeAdjuster& label, const std::string& text) const {
    label.Show(extensions::ToUpper(text, _dependencies->GameInstance->Setup.Locale),
               _autoScale ? _autoScale->rect().scale().x : 1);
}

void AbstractHintView::OnPointerClick() {
    constexpr int LevelsOfNewPlayers = 9;
    // The subscription is older than Place, so a tap may come while there are no dependencies yet.
    if (!_dependencies || !_dependencies->SaveDataManager || !_dependencies->DudurazarAnalytics) return;
    // The limit is inclusive: with 9 completed levels a tap is still reported, with 10 no longer.
    if (_dependencies->SaveDataManager->ContentProgress.GetCompletedLevelsCount() <= LevelsOfNewPlayers)
        _dependencies->DudurazarAnalytics->SendTipsTapped(_gridPosition);
}

void TextHintCellView::Initialize(const HintViewSetup& setup, const std::string& text) {
    // A clue without text keeps its cell but can't be enlarged.
    Place(setup, !text.empty());
    ShowText(*_text, text);
}

void DoubleTextHintCellView::Initialize(const HintViewSetup& setup, const std::string& text1,
                                        const std::string& text2) {
    Place(setup, true);
    ShowText(*_textTop, text1);
    ShowText(*_textBottom, text2);
}

void ImageHintView::Initialize(const HintViewSetup& setup, const engine::Ref<engine::Sprite>& sprite) {
    Place(setup, true);
    _image->setSprite(sprite);
    _image->setPreserveAspect(true);
    _image->rect().fillParent(_margin);
}

}  // namespace quillora::board
