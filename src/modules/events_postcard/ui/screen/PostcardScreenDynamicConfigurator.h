/*
 * Holds the measures of the event screen's layout and two components that apply such measures. The
 * first arranges the screen's column: Init and SetAvatarBadgeRoot supply its input, Configure
 * computes and places, and CardSize then gives the result. The second, independent of it, only
 * limits the width of one element.
 */
#pragma once

#include "engine/object/RectTransform.h"

namespace quillora::postcard {

/// "Const" ones are lengths, "Percent" ones shares. "TabletL" is a tablet that lies on its side.
struct PostcardEventScreenDynamicConfiguratorSettings {
    float PhoneConstTopOffset = 100, PhoneConstCardHeader = 36, PhoneConstPaginator = 20, PhoneConstButton = 50;
    // The top and bottom shares are weights and needn't add up to 1: 1 and 1.5 split the spare
    // height into 40% and 60%. Their sum is a divisor, so it mustn't be 0.
    // PhoneDynamicMiddleSpaceMax is a length.
    float PhoneDynamicTopSpacePercent = 1, PhoneDynamicMiddleSpaceMax = 24, PhoneDynamicBottomSpacePercent = 1.5f;
    // The shift is a fraction of the root's height, 40 units of 800, and raises button and dots
    // together. The X offset is taken off at both sides.
    float PhoneDynamicBottomShiftPercent = 0.05f, PhoneConstCardXOffset = 20;

    float TabletConstTopOffset = 44, TabletConstTimer = 48, TabletConstCardHeader = 36, TabletConstPaginator = 20;
    float TabletConstButton = 50, TabletConstTimerOffset = 24, TabletConstPaginatorSpace = 40;
    // Weights again, here a quarter, a quarter and a half; their sum mustn't be 0 either.
    float TabletDynamicTopSpacePercent = 1, TabletDynamicMiddleSpacePercent = 1, TabletDynamicBottomSpacePercent = 2;
    // A fraction of the root's height, not a weight.
    float TabletCardPercent = 0.5f;

    // Lengths without a "TabletL" twin, such as the timer's and the button's, apply in both
    // positions of the tablet.
    float TabletLConstTimerOffset = 16, TabletLConstPaginatorSpace = 16;
    float TabletLDynamicTopSpacePercent = 1, TabletLDynamicMiddleSpacePercent = 1, TabletLDynamicBottomSpacePercent = 2;
    float TabletLCardPercent = 0.55f;

    // A larger offset puts the badge lower. The second one is for phones whose root is narrower
    // than 330 units.
    float DefaultAvatarBadgeOffset = 16, PhoneAvatarBadgeIphoneSeOffset = 4;

    REFLECT(PostcardEventScreenDynamicConfiguratorSettings, (), PhoneConstTopOffset, PhoneConstCardHeader,
            PhoneConstPaginator, PhoneConstButton, PhoneDynamicTopSpacePercent, PhoneDynamicMiddleSpaceMax,
            PhoneDynamicBottomSpacePercent, PhoneDynamicBottomShiftPercent, PhoneConstCardXOffset, TabletConstTopOffset,
            TabletConstTimer, TabletConstCardHeader, TabletConstPaginator, TabletConstButton, TabletConstTimerOffset,
            TabletConstPaginatorSpace, TabletDynamicTopSpacePercent, TabletDynamicMiddleSpacePercent,
            TabletDynamicBottomSpacePercent, TabletCardPercent, TabletLConstTimerOffset, TabletLConstPaginatorSpace,
            TabletLDynamicTopSpacePercent, TabletLDynamicMiddleSpacePercent, TabletLDynamicBottomSpacePercent,
            TabletLCardPercent, DefaultAvatarBadgeOffset, PhoneAvatarBadgeIphoneSeOffset)
};

/// Sizes the postcards and shares out the height that is left. Timer, postcards and badge hang from the top of the
/// root; dots and button stand on its bottom.
class PostcardScreenDynamicConfigurator : public engine::Component {
public:
    // The settings are copied, so a later change to the source needs another Init and Configure.
    void Init(const PostcardEventScreenDynamicConfiguratorSettings& settings) { _configuratorSettings = settings; }
    void SetAvatarBadgeRoot(engine::Ref<engine::RectTransform> root) { _avatarBadgeRoot = std::move(root); }
    // Works from the root's size and the tablet's position at the time of the call, so it has to
    // run again when either changes.
    void Configure();
    // 0 until Configure has run.
    float CardSize() const { return _cardSize; }

private:
    void ConfigurePhone();
    void ConfigureTablet();
    // The first distance runs down from the root's top, the next two run up from its bottom.
    void Place(float cardsTop, float paginatorBottom, float buttonBottom, float badgeOffset);

    engine::Ref<engine::RectTransform> _root, _timerRoot, _cardsRoot, _paginatorRoot, _buttonRoot;

    // Comes from SetAvatarBadgeRoot, not from the reflected fields, and may stay empty.
    engine::Ref<engine::RectTransform> _avatarBadgeRoot;
    PostcardEventScreenDynamicConfiguratorSettings _configuratorSettings;
    float _cardSize = 0;

    REFLECT(PostcardScreenDynamicConfigurator, (engine::Component), _root, _timerRoot, _cardsRoot, _paginatorRoot,
            _buttonRoot)
};

/// As wide as it may be, with some room left at the sides.
class PostcardEventScreenElementWidthConfigurator : public engine::Component {
public:
    void Configure() {
        // With a maximum of 600 and an offset of 20, a parent of 500 gives 460 and one of 800
        // gives 600.
        if (_isNeedConfigure) _rootContent->setWidth(std::min(_maxSize, _rootParent->width() - 2 * _minOffset));
    }

private:
    engine::Ref<engine::RectTransform> _rootParent, _rootContent;
    bool _isNeedConfigure = true;
    float _maxSize = 0, _minOffset = 0;

    REFLECT(PostcardEventScreenElementWidthConfigurator, (engine::Component), _rootParent, _rootContent,
            _isNeedConfigure, _maxSize, _minOffset)
};

}  // namespace quillora::postcard
