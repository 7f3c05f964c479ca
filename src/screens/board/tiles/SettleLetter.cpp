#include "screens/board/tiles/SettleLetter.h"

#include "engine/ui/Canvas.h"
#include "screens/board/grid/GridCellView.h"

namespace quillora::board {

engine::Tween<float> SettleLetter(engine::Label& letter, engine::Ref<GridCellView> cell) {
    const engine::Color color = letter.color();
    const auto become = [&letter, cell = std::move(cell), color](float share) {
        const engine::Label* settled = cell ? cell->Letter() : nullptr;
        if (!settled) return;
        // Light on dark may become dark on light: in the middle, where neither can be read well, it has to be quick.
        letter.setColor(lerp(color, settled->color(), std::clamp(share * 3 - 1, 0.f, 1.f)));
        letter.rect().setAnchoredPosition({});
        letter.rect().setPosition(lerp(letter.rect().position(), settled->rect().position(), share));
    };
    engine::CanvasGroup& group = *letter.get<engine::CanvasGroup>();
    return engine::tween(0.f, 1.f, become)
        .onStarted([&group] { group.setIgnoreParentGroups(true); })
        .onEnded([&letter, &group, color] {
            group.setIgnoreParentGroups(false);
            letter.setColor(color);
            letter.rect().setAnchoredPosition({});
        });
}

}  // namespace quillora::board
