#pragma once

#include "modules/awards/ui/AwardsToastController.h"
#include "modules/awards/ui/viewers/AwardsTabsViewerBase.h"
#include "ui/framework/banners/AbstractWindowContent.h"
#include "ui/framework/controls/tabs/SegmentedControlsV2.h"

namespace quillora::awards {

/// What a host hands to the content.
struct AwardsWindowContentData {
    engine::Ref<awards::AwardsManager> AwardsManager;
    std::function<void()> OnBackButtonClick;           ///< for a content with close buttons
    engine::Ref<ui::ToastController> ToastController;  ///< in place of the content's own
};

/// The trophy room as a panel for any window: the tabs, and a row of segments to choose one when there are two. The
/// awards of a tab count as seen as soon as it is shown.
class AwardsWindowContentBase : public ui::AbstractWindowContent {
public:
    engine::Event<> TabChanged;

    /// Takes an `AwardsWindowContentData`.
    void OnInit(const std::any& data) override;
    void ShowLogic() override;
    void HideLogic() override;
    void OnSubscribe() override;
    void OnUnsubscribe() override;
    void OnOrientationChanged() override;
    void OnUnload() override { _toast->OnUnloadScreen(); }
    void BeforeHideWithTransition() { _toast->OnHideScreen(true); }

protected:
    virtual void ConfigureSeparator() { _separator->setAnchoredPosition(ViewerOffset()); }
    virtual void ConfigureSafeArea() {}
    bool WithSegmentControls() const { return _tabs.size() > 1; }

    engine::Ref<engine::RectTransform> _separator;
    AwardsWindowContentData _data;
    engine::Subscriptions _whileSubscribed;

private:
    AwardsManager& Manager() const { return *_data.AwardsManager; }
    engine::Vec2 ViewerOffset() const;
    AwardType AwardTypeOf(int index) const;
    std::optional<std::string> BadgeOf(AwardsTabType tab) const;
    void ConfigureSegmentedAndHeights();
    void RefreshBadges();
    void OnTabClick(int index);
    void OnSwiped(int index);
    void SelectSegment(int index);
    void MakeCurrent(int index);

    engine::Ref<ui::ToastController> _toastController;  ///< may be missing where the host brings one
    engine::Ref<ui::SegmentedControlsV2> _segmentedControls;
    engine::Ref<AwardsTabsViewerBase> _viewer;
    /// Of the viewer's upper right corner.
    engine::Vec2 _viewerOffsetWithoutSegmented, _viewerOffsetWithSegmented{0, -44};

    std::unique_ptr<AwardsToastController> _toast;
    std::vector<AwardsTabType> _tabs;
    int _currentIndex = 0;  ///< stays from one showing to the next
    engine::Subscriptions _whileShown;

    REFLECT(AwardsWindowContentBase, (ui::AbstractWindowContent), _separator, _toastController, _segmentedControls,
            _viewer, _viewerOffsetWithoutSegmented, _viewerOffsetWithSegmented)
};

}  // namespace quillora::awards
