/*
 * Lays out the leaderboards screen by device, orientation, tabs and avatars. Each `ConfigureView`
 * switches the tabs on or off, works out a top offset and ends in `PlaceBoards`, which fits the
 * boards between that offset and the button. The subclass first splits the height into a top strip
 * and a remainder. Nothing here listens for changes, so `ConfigureView` has to be called again
 * after a rotation.
 */
#pragma once

#include "core/screen/ScreenUtils.h"
#include "engine/object/RectTransform.h"
#include "ui/framework/controls/tabs/SegmentedControlsV2.h"

namespace quillora::tournaments {

/// Shares the leaderboards screen out among the tabs, the boards and the button.
class LeaderboardsLayoutConfigurator : public engine::Component {
public:
    ui::SegmentedControlsV2& SegmentedControls() const { return *_segmentedControls; }
    virtual void ConfigureView(bool hasSegmentedControls, bool areAvatarsEnabled) {
        _segmentedControls->object().setActive(hasSegmentedControls);
        const bool isTablet = core::ScreenUtils::IsTablet();
        float top;
        if (hasSegmentedControls) {
            _segmentedControls->rect().setAnchoredPosition({0, -_controlsTopOffset});
            // The boards start below the tabs: with tabs 40 high on a phone, 40 + 12 + 16 = 68
            // from the top.
            top = _segmentedControls->rect().height() + _controlsTopOffset +
                  (isTablet ? _leaderboardsControlsOffsetTab : _leaderboardsControlsOffset);
        } else {
            top = !isTablet                          ? _leaderboardsTopOffset
                  : core::ScreenUtils::IsLandscape() ? _leaderboardsTopOffsetTabLandscape
                                                     : _leaderboardsTopOffsetTab;
        }
        PlaceBoards(top);
    }

protected:
    /// Between what is above them and the button.
    void PlaceBoards(float topOffset) {
        // Only y changes, and x is written back as it was. The offset is negated because y grows
        // upwards.
        _leaderboards->setOffsetMax({_leaderboards->offsetMax().x, -topOffset});
        // Without a button the lower edge keeps the offset it already has.
        if (!_button) return;
        _button->setWidth(core::ScreenUtils::IsTablet() ? _buttonWidthTab : _buttonWidth);
        // A button 50 high at y 20 puts the lower edge of the boards at 50 + 20 + 16 = 86.
        _leaderboards->setOffsetMin(
            {_leaderboards->offsetMin().x, _button->height() + _button->anchoredPosition().y + _spaceHeight});
    }

    engine::Ref<ui::SegmentedControlsV2> _segmentedControls;
    engine::Ref<engine::RectTransform> _leaderboards, _button;  ///< the button may be absent

private:
    float _controlsTopOffset = 12, _leaderboardsControlsOffset = 16, _leaderboardsControlsOffsetTab = 12,
          _leaderboardsTopOffset = 4, _leaderboardsTopOffsetTab = 24, _leaderboardsTopOffsetTabLandscape = 16,
          _buttonWidth = 295, _buttonWidthTab = 343, _spaceHeight = 16;

    REFLECT(LeaderboardsLayoutConfigurator, (engine::Component), _segmentedControls, _leaderboards, _button,
            _controlsTopOffset, _leaderboardsControlsOffset, _leaderboardsControlsOffsetTab, _leaderboardsTopOffset,
            _leaderboardsTopOffsetTab, _leaderboardsTopOffsetTabLandscape, _buttonWidth, _buttonWidthTab, _spaceHeight)
};

/// The same below a podium.
class LeaderboardsLayoutConfiguratorAvatars : public LeaderboardsLayoutConfigurator {
public:
    void ConfigureView(bool hasSegmentedControls, bool areAvatarsEnabled) override {
        constexpr float WithoutTabs = 48, WithoutAvatars = 8;
        _segmentedControls->object().setActive(hasSegmentedControls);
        const bool isTablet = core::ScreenUtils::IsTablet(), isLandscape = core::ScreenUtils::IsLandscape();
        // On a phone 310 with tabs and avatars, 262 without tabs, and 254 without either.
        const float height = (!isTablet     ? 310.f
                              : isLandscape ? 347.f
                                            : 355.f) -
                             (hasSegmentedControls ? 0 : WithoutTabs) - (areAvatarsEnabled ? 0 : WithoutAvatars);
        // Both parts span the full width and hang from their top edge. The lower one is also
        // stretched over the parent's height, the upper one is tied to the top only.
        for (const auto& [part, top] : {std::pair(_bottomRt, 0.f), std::pair(_topRt, 1.f)}) {
            part->setAnchors({0, top}, {1, 1});
            part->setPivot({0.5f, 1});
        }
        // For a stretched rect the size is a difference from the parent: it becomes `height`
        // shorter and moves down by as much, so it still ends at the parent's bottom.
        _bottomRt->setSizeDelta({0, -height});
        _bottomRt->setAnchoredPosition({0, -height});
        _topRt->setSizeDelta({0, height});
        _topRt->setAnchoredPosition({0, 0});
        PlaceBoards(!isTablet ? 4.f : isLandscape ? 8.f : 24.f);
    }

private:
    engine::Ref<engine::RectTransform> _topRt, _bottomRt;

    REFLECT(LeaderboardsLayoutConfiguratorAvatars, (LeaderboardsLayoutConfigurator), _topRt, _bottomRt)
};

}  // namespace quillora::tournaments
