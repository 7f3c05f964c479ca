/*
 * Sizes the backdrop's areas to the page and fades two groups of flares. `_flares` are bright or
 * dim depending on whether the month is won, while `_dynamicFlares` show only along with the cup.
 * Each group has its own animation, so `DimFlares` leaves the dynamic ones alone.
 */
#include "modules/daily_challenge/calendar/window/CalendarBackdrop.h"

#include "engine/motion/Tween.h"
#include "modules/daily_challenge/Constants.h"

namespace quillora::daily {

void CalendarBackdrop::onCreated() {
    for (const auto& flare : _dynamicFlares) {
        // The designed alpha is saved before it is zeroed, at the same index as its flare, for
        // `UpdateFlares` to fade back to.
        _dynamicFlaresDefaultValues.push_back(flare->alpha());
        flare->setAlpha(0);
    }
}

void CalendarBackdrop::UpdateLayout(float topContentSize, float bottomContentSize) {
    for (const auto& area : _topRects) area->setSizeDelta({0, topContentSize});
    for (const auto& area : _bottomRects) area->setSizeDelta({0, bottomContentSize});
    // These stay square: a top of 300 with a multiplier of 1.5 gives 450 by 450.
    for (const Scaled& scaled : _scaledRects)
        scaled.Rect->setSizeDelta(engine::Vec2{1, 1} * topContentSize * scaled.SizeMultiplier);
}

void CalendarBackdrop::DimFlares() {
    FadeFlares(Constants::CalendarFlaresForLockedMonths, Constants::CalendarPagesMovingDuration);
}

void CalendarBackdrop::UpdateFlares(bool showsCup, bool isMonthWon, bool immediate) {
    const float seconds = immediate ? 0 : Constants::CalendarPagesMovingDuration;
    auto fades = engine::sequence();
    for (std::size_t index = 0; index < _dynamicFlares.size(); ++index)
        fades.join(
            engine::fade(_dynamicFlares[index], showsCup ? _dynamicFlaresDefaultValues[index] : 0).over(seconds));
    _dynamicFlaresFade.play(std::move(fades));
    FadeFlares(isMonthWon ? Constants::CalendarFlaresForUnlockedMonths : Constants::CalendarFlaresForLockedMonths,
               seconds);
}

void CalendarBackdrop::FadeFlares(float alpha, float seconds) {
    // Joined fades run side by side, so the whole group takes `seconds`, however many flares it
    // has.
    auto fades = engine::sequence();
    for (const auto& flare : _flares) fades.join(engine::fade(flare, alpha).over(seconds).ease(engine::inOutSine));
    _flaresFade.play(std::move(fades));
}

}  // namespace quillora::daily
