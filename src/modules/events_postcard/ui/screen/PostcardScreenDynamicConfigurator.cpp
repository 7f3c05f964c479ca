/*
 * Takes the fixed lengths and the postcard's size off the root's height and splits the rest by
 * weights. Configure picks the phone or the tablet rules; both set _cardSize first and end in
 * Place, which reads it and moves the elements. Distances from the top are negated there, because
 * anchored positions grow upwards.
 */
#include "modules/events_postcard/ui/screen/PostcardScreenDynamicConfigurator.h"

#include <cmath>

#include "core/screen/ScreenUtils.h"

namespace quillora::postcard {

namespace {
constexpr float NarrowPhoneWidth = 330;
}

void PostcardScreenDynamicConfigurator::Configure() {
    core::ScreenUtils::IsTablet() ? ConfigureTablet() : ConfigurePhone();
}

void PostcardScreenDynamicConfigurator::ConfigurePhone() {
    const auto& s = _configuratorSettings;
    const auto [width, height] = _root->size();
    const float shift = std::nearbyint(height * s.PhoneDynamicBottomShiftPercent);
    const float header = s.PhoneConstTopOffset + s.PhoneConstCardHeader;
    // A phone's postcard follows the width, a tablet's the height.
    _cardSize = width - 2 * s.PhoneConstCardXOffset;

    float free = height - shift - header - _cardSize - s.PhoneConstPaginator - s.PhoneConstButton;
    // The gap between postcards and dots takes its share first, up to the maximum. If free is
    // negative, it is subtracted from itself, so the unit becomes 0 and no space turns negative.
    free -= std::min(free, s.PhoneDynamicMiddleSpaceMax);
    // With the default settings, 360 by 800 units give a shift of 40, a header of 136 and a
    // postcard of 320. Of the 234 left, 24 go to the gap and 210 make a unit of 84, so the
    // postcards start at 220 and the dots stand at 216.
    const float unit = free / (s.PhoneDynamicTopSpacePercent + s.PhoneDynamicBottomSpacePercent);
    Place(header + s.PhoneDynamicTopSpacePercent * unit,
          shift + s.PhoneDynamicBottomSpacePercent * unit + s.PhoneConstButton, shift,
          width >= NarrowPhoneWidth ? s.DefaultAvatarBadgeOffset : s.PhoneAvatarBadgeIphoneSeOffset);
}

void PostcardScreenDynamicConfigurator::ConfigureTablet() {
    const auto& s = _configuratorSettings;
    const bool lies = core::ScreenUtils::IsLandscape();
    const float timerTop = s.TabletConstTopOffset + (lies ? s.TabletLConstTimerOffset : s.TabletConstTimerOffset);
    const float paginatorSpace = lies ? s.TabletLConstPaginatorSpace : s.TabletConstPaginatorSpace;
    const float top = lies ? s.TabletLDynamicTopSpacePercent : s.TabletDynamicTopSpacePercent;
    const float middle = lies ? s.TabletLDynamicMiddleSpacePercent : s.TabletDynamicMiddleSpacePercent;
    const float bottom = lies ? s.TabletLDynamicBottomSpacePercent : s.TabletDynamicBottomSpacePercent;
    const float header = timerTop + s.TabletConstTimer + s.TabletConstCardHeader;
    _cardSize = _root->height() * (lies ? s.TabletLCardPercent : s.TabletCardPercent);

    const float taken = header + _cardSize + paginatorSpace + s.TabletConstPaginator + s.TabletConstButton;
    // Upright with the default settings, a height of 1000 has 762 taken. The other 238 make four
    // parts of 59.5, so the postcards start at 211.5, the dots stand at 228.5 and the button at
    // 119.
    const float unit = (_root->height() - taken) / (top + middle + bottom);
    _timerRoot->setAnchoredPosition({0, -timerTop});
    Place(header + top * unit, (middle + bottom) * unit + s.TabletConstButton, bottom * unit,
          s.DefaultAvatarBadgeOffset);
}

void PostcardScreenDynamicConfigurator::Place(float cardsTop, float paginatorBottom, float buttonBottom,
                                              float badgeOffset) {
    _cardsRoot->setHeight(_cardSize);
    _cardsRoot->setAnchoredPosition({0, -cardsTop});
    _paginatorRoot->setAnchoredPosition({0, paginatorBottom});
    _buttonRoot->setAnchoredPosition({0, buttonBottom});
    // The badge is optional.
    if (_avatarBadgeRoot)
        _avatarBadgeRoot->setAnchoredPosition({0, -_configuratorSettings.TabletConstTopOffset - badgeOffset});
}

}  // namespace quillora::postcard
