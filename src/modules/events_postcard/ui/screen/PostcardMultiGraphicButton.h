/*
 * Lets code add graphics at run time to the two lists that the base button keeps, the plain one
 * and the one with flipped alpha. Both methods append without a search, so a graphic added twice
 * is listed twice.
 */
#pragma once

#include <span>

#include "ui/framework/controls/buttons/ThemedButton.h"

namespace quillora::postcard {

/// Tints graphics that its template doesn't know, too.
class PostcardMultiGraphicButton : public ui::MultiGraphicsButton {
public:
    using Graphics = std::span<const engine::Ref<engine::Graphic>>;

    void AddGraphics(Graphics graphics) { _graphics.insert(_graphics.end(), graphics.begin(), graphics.end()); }
    void AddInverseGraphics(Graphics graphics) {
        _flippedAlphaGraphics.insert(_flippedAlphaGraphics.end(), graphics.begin(), graphics.end());
    }

    REFLECT(PostcardMultiGraphicButton, (ui::MultiGraphicsButton))
};

}  // namespace quillora::postcard
