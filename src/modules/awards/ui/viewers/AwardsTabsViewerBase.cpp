/*
 * Keeps the tabs from one showing to the next and builds the list of the selected one.
 * `_instantiatedTabs` holds what has been made so far, and `Tabs` those of the current showing, in
 * the order asked for. Derived classes lay them out and configure them.
 */
#include "modules/awards/ui/viewers/AwardsTabsViewerBase.h"

#include "modules/awards/AwardsManager.h"

namespace quillora::awards {

void AwardsTabsViewerBase::Initialize(AwardsManager& manager) {
    Manager = &manager;
}

void AwardsTabsViewerBase::ShowLogic(const std::vector<AwardsTabType>& tabs, int tabIndex, bool withSegmented) {
    CurrentIndex = tabIndex;
    WithSegmented = withSegmented;
    PrepareTabs(tabs);
    // The layout comes before `OnShow`, since rows are filled from the width of the tab.
    ShowTabsRects();
    CurrentTab().OnShow();
}

void AwardsTabsViewerBase::PrepareTabs(const std::vector<AwardsTabType>& types) {
    Tabs.clear();
    for (const AwardsTabType type : types) {
        // The lookup adds an empty entry for a type not seen before, which is then filled; later
        // showings reuse the tab and only configure it again.
        engine::Ref<AwardsTabAbstract>& tab = _instantiatedTabs[type];
        if (!tab) {
            tab = &(type == AwardsTabType::Challenges ? _tabChallenges : _tabEvents).instantiate(_parent.get());
            ConfigureTabCreated(*tab);
        }
        ConfigureTab(*tab);
        // The index is the place in this showing, not the type: a tab that is second now gets 1,
        // and 0 when it is shown alone.
        tab->TabIndex = tab->Scroller().ScrollIndex = static_cast<int>(Tabs.size());
        Tabs.push_back(tab);
    }
}

void AwardsTabsViewerBase::HideLogic() {
    for (const auto& tab : Tabs) tab->OnHide();
}

void AwardsTabsViewerBase::DestroyTabs() {
    Tabs.clear();
    // The map is emptied before anything is destroyed, so no entry is left that points to a
    // destroyed tab.
    for (const auto& [type, tab] : std::exchange(_instantiatedTabs, {}))
        if (tab) tab->object().destroy();
}

void AwardsTabsViewerBase::OnOrientationChanged() {
    for (const auto& tab : Tabs)
        if (tab->IsShowed()) tab->SetupScroller();
}

void AwardsTabsViewerBase::Select(int index) {
    CurrentIndex = index;
    CurrentTab().OnShow();
}

}  // namespace quillora::awards
