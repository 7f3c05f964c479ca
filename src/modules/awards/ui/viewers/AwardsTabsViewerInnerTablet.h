#pragma once

#include "engine/base/Subscriptions.h"
#include "engine/draw/Image.h"
#include "engine/motion/Motion.h"
#include "modules/awards/ui/viewers/AwardsTabsViewerBase.h"

namespace quillora::awards {

/// The tabs in one place of a tablet's pane, where one fades into the other. An island behind them ends where the
/// current list does.
class AwardsTabsViewerInnerTablet : public AwardsTabsViewerBase {
public:
    void ShowLogic(const std::vector<AwardsTabType>& tabs, int tabIndex, bool withSegmented) override;
    void HideLogic() override;
    void OnOrientationChanged() override;
    void Select(int index) override;

protected:
    void ShowTabsRects() override;
    void ConfigureTabCreated(AwardsTabAbstract& tab) override { tab.Scroller().SetParentCompomentsNull(); }
    void ConfigureTab(AwardsTabAbstract& tab) override;

private:
    float IslandHeight() const;
    void SizeIsland();
    void OnScrolled(int scrollIndex);
    void ShowOnlyCurrentTab();

    engine::Ref<engine::Image> _background;  ///< the island
    float _offsetWithSegmented = 0;          ///< what the segments add to its height
    float _bottomScrollsOffset = 24;         ///< stays free below each list

    engine::Animation _sequence{this};
    engine::Subscriptions _scrolling;

    REFLECT(AwardsTabsViewerInnerTablet, (AwardsTabsViewerBase), _background, _offsetWithSegmented,
            _bottomScrollsOffset)
};

}  // namespace quillora::awards
