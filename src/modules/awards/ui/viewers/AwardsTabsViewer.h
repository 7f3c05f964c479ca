/*
 * Adds swiping to the shared handling of tabs: the scroll view moves the strip, the drag listener
 * reports the finger, and the pages viewer decides which page is current.
 */
#pragma once

#include "modules/awards/ui/viewers/AwardsTabsViewerBase.h"
#include "modules/awards/ui/viewers/PagesViewer.h"

namespace quillora::awards {

/// The tabs as pages side by side, between which the player may swipe.
class AwardsTabsViewer : public AwardsTabsViewerBase {
public:
    void ShowLogic(const std::vector<AwardsTabType>& tabs, int tabIndex, bool withSegmented) override;
    void Subscribe() override;
    void Unsubscribe() override;
    void OnOrientationChanged() override;
    void Select(int index) override;

protected:
    void onRectChanged() override;
    void ShowTabsRects() override;
    void ConfigureTabCreated(AwardsTabAbstract& tab) override;
    void ConfigureTab(AwardsTabAbstract& tab) override;

private:
    bool UseSwipes() const;
    // Builds the lists on both sides of the current one and raises `TabActivated` for each, at
    // every drag.
    void OnDragStarted(engine::Vec2);
    void OnPageChanged(int index);

    engine::Ref<PagesViewer> _pagesViewer;
    // Swipes need both this and the manager's setting; with either off, the scroll view is
    // disabled and nothing is subscribed.
    bool _isSwipesEnabled = false;
    engine::Ref<engine::ScrollView> _scrollRect;
    engine::Ref<AwardsDragListener> _dragListener;
    engine::Ref<ui::SafeAreaContent> _safeArea;  ///< may be missing
    // The width of the last layout, against which `onRectChanged` tells a real change from a
    // repeated call.
    float _pageWidth = 0;
    engine::Subscriptions _swipes;

    REFLECT(AwardsTabsViewer, (AwardsTabsViewerBase), _pagesViewer, _isSwipesEnabled, _scrollRect, _dragListener,
            _safeArea)
};

}  // namespace quillora::awards
