#pragma once

#include "engine/text/Label.h"
#include "modules/awards/ui/scroller/AScrollerRowItem.h"

namespace quillora::awards {

/// The year above its awards.
class AwardsTabHeaderRow : public AScrollerRowItem {
public:
    /// A shaped text, with a margin on each side.
    void SetText(std::string text, float leftRight);

private:
    engine::Ref<engine::Label> _text;

    REFLECT(AwardsTabHeaderRow, (AScrollerRowItem), _text)
};

class AwardsTabSpaceRow : public AScrollerRowItem {
    REFLECT(AwardsTabSpaceRow, (AScrollerRowItem))
};

}  // namespace quillora::awards
