#pragma once

#include <map>

#include "modules/awards/ui/tabs/AwardsTabAbstract.h"

namespace quillora::awards {

/// Makes the tabs, each when it is first needed, and shows the selected one.
class AwardsTabsViewerBase : public engine::Component {
public:
    /// The player has swiped to the tab of this index.
    engine::Event<int> TabChanged;
    /// The tab of this index may be dragged into view.
    engine::Event<int> TabActivated;

    void Initialize(AwardsManager& manager);
    virtual void ShowLogic(const std::vector<AwardsTabType>& tabs, int tabIndex, bool withSegmented);
    virtual void HideLogic();
    virtual void Subscribe() {}
    virtual void Unsubscribe() {}
    virtual void OnOrientationChanged();
    /// Without `TabChanged`.
    virtual void Select(int index);
    void ResetCurrentScroller() { CurrentTab().ResetScroller(); }

protected:
    /// Lays out `Tabs`.
    virtual void ShowTabsRects() = 0;
    virtual void ConfigureTabCreated(AwardsTabAbstract& tab) = 0;
    /// At every showing.
    virtual void ConfigureTab(AwardsTabAbstract& tab) = 0;
    AwardsTabAbstract& CurrentTab() const { return *Tabs.at(CurrentIndex); }
    /// The next showing makes them anew.
    void DestroyTabs();

    engine::Ref<engine::RectTransform> _rootRt;
    engine::Ref<awards::AwardsManager> Manager;
    std::map<AwardsTabType, engine::Ref<AwardsTabAbstract>> _instantiatedTabs;
    std::vector<engine::Ref<AwardsTabAbstract>> Tabs;  ///< of this showing, in their order
    int CurrentIndex = 0;
    bool WithSegmented = false;

private:
    void PrepareTabs(const std::vector<AwardsTabType>& types);

    engine::Ref<engine::Object> _parent;
    engine::TemplateOf<AwardsTabAbstract> _tabChallenges, _tabEvents;

    REFLECT(AwardsTabsViewerBase, (engine::Component), _rootRt, _parent, _tabChallenges, _tabEvents)
};

}  // namespace quillora::awards
