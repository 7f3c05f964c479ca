#pragma once

#include <any>

#include "ui/widgets/AbstractWidgetController.h"

namespace quillora::daily {

/// A widget that another module offers to the result screens. The lowest priority stands first.
struct DailyChallengeWidgetPair {
    int Priority = 0;
    engine::TemplateOf<widgets::AbstractWidgetController> WidgetPrefab;
    std::shared_ptr<widgets::NimboAbstractWidgetControllerData> Data;
};

/// The same for a widget of the older base.
struct DailyChallengeWidgetPairLegacy {
    int Priority = 0;
    engine::TemplateOf<ui::AbstractWidgetController> WidgetPrefab;
    std::any Data;
};

}  // namespace quillora::daily
