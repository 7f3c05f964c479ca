/*
 * Fits a bubble's height to its text each time it is switched on.
 */
#pragma once

#include "engine/object/RectTransform.h"
#include "engine/text/Label.h"
#include "localization/components/LocalizedTmpTextField.h"

namespace quillora::daily {

/// Makes a bubble that is as wide as its parent as high as its text needs.
class DailyChallengePopoverLayoutController : public engine::Component {
public:
    engine::Ref<engine::RectTransform> Content;
    engine::Ref<engine::Label> Text;
    engine::Ref<localization::LocalizedTmpTextField> Localization;
    float PaddingLeft = 16, PaddingTop = 8;

protected:
    void onEnabled() override {
        Localization->UpdateTextValue();
        // The text must be current and have its final width before it is measured, as the width
        // decides where lines break. A text 40 high with a PaddingTop of 8 makes the bubble 56
        // high; the zero width leaves it as wide as its stretched anchors.
        const float width = Content->width() - 2 * PaddingLeft;
        Text->rect().setSizeDelta({width, 0});
        const float height = Text->preferredSize().y;
        Text->rect().setSizeDelta({width, height});
        Content->setSizeDelta({0, height + 2 * PaddingTop});
    }

private:
    REFLECT(DailyChallengePopoverLayoutController, (engine::Component), Content, Text, Localization, PaddingLeft,
            PaddingTop)
};

}  // namespace quillora::daily
