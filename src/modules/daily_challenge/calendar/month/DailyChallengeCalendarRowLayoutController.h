#pragma once

#include <map>

#include "modules/daily_challenge/layout/ContentWidth.h"
#include "modules/daily_challenge/layout/SerializedValues.h"

namespace quillora::daily {

/// Spreads the names of the weekdays over its rectangle, in step with the columns of the grid.
class DailyChallengeCalendarRowLayoutController : public engine::Component {
public:
    /// By column; they are anchored at the left.
    std::map<int, engine::Ref<engine::RectTransform>> Rects;

    /// `force`: also while it is hidden.
    void UpdateLayout(bool force) {
        if (!force && !object().activeInHierarchy()) return;
        const float padding = core::ScreenUtils::IsTablet() ? _paddingsTablet : _paddingsPhone;
        const float width = _rectWidth->Value();
        const float pitch = ColumnPitch(rect().width(), padding, width, _rectsCount);
        for (const auto& [column, label] : Rects) {
            label->setWidth(width);
            label->setAnchoredPosition({label->pivot().x * width + padding + static_cast<float>(column) * pitch, 0});
        }
    }

protected:
    void onRectChanged() override { UpdateLayout(false); }

private:
    float _paddingsPhone = 20, _paddingsTablet = 0;
    engine::Ref<SerializedFloat> _rectWidth;
    int _rectsCount = 7;

    REFLECT(DailyChallengeCalendarRowLayoutController, (engine::Component), _paddingsPhone, _paddingsTablet, _rectWidth,
            _rectsCount)
};

}  // namespace quillora::daily
