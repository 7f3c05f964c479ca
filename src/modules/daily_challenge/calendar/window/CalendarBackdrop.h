#pragma once

#include "engine/motion/Motion.h"
#include "engine/ui/Canvas.h"

namespace quillora::daily {

/// What stands still behind the pages: it fits itself to their areas, and its light follows the month's cup.
class CalendarBackdrop : public engine::Component {
public:
    /// A square that is so many times as large as the cup's area is high.
    struct Scaled {
        engine::Ref<engine::RectTransform> Rect;
        float SizeMultiplier = 1;

        REFLECT(CalendarBackdrop::Scaled, (), Rect, SizeMultiplier)
    };

    void UpdateLayout(float topContentSize, float bottomContentSize);
    /// As for a month that isn't complete.
    void DimFlares();
    void UpdateFlares(bool showsCup, bool isMonthWon, bool immediate);

protected:
    void onCreated() override;

private:
    void FadeFlares(float alpha, float seconds);

    std::vector<engine::Ref<engine::RectTransform>> _topRects, _bottomRects;
    std::vector<Scaled> _scaledRects;
    std::vector<engine::Ref<engine::CanvasGroup>> _flares;
    std::vector<engine::Ref<engine::CanvasGroup>> _dynamicFlares;  ///< only around a cup whose picture is there

    std::vector<float> _dynamicFlaresDefaultValues;
    engine::Animation _flaresFade{this}, _dynamicFlaresFade{this};

    REFLECT(CalendarBackdrop, (engine::Component), _topRects, _bottomRects, _scaledRects, _flares, _dynamicFlares)
};

}  // namespace quillora::daily
