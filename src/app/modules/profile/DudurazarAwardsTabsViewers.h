#pragma once

#include "modules/awards/ui/viewers/AwardsTabsViewer.h"
#include "modules/awards/ui/viewers/AwardsTabsViewerInnerTablet.h"

namespace quillora::app {

// The game keeps no tab of the awards while they are hidden: each showing begins with fresh ones, at their tops.

class DudurazarAwardsTabsViewer : public awards::AwardsTabsViewer {
public:
    void HideLogic() override {
        AwardsTabsViewer::HideLogic();
        DestroyTabs();
    }

    REFLECT(DudurazarAwardsTabsViewer, (awards::AwardsTabsViewer))
};

class DudurazarAwardsTabsViewerInnerTablet : public awards::AwardsTabsViewerInnerTablet {
public:
    void HideLogic() override {
        AwardsTabsViewerInnerTablet::HideLogic();
        DestroyTabs();
    }

    REFLECT(DudurazarAwardsTabsViewerInnerTablet, (awards::AwardsTabsViewerInnerTablet))
};

}  // namespace quillora::app
