/*
 * Hands a list its rows out of pools and takes them back there, while the provider picks the
 * templates and fills the rows. InitializeFactory and SetParent must both come before the first
 * GetItem.
 */
#pragma once

#include <map>

#include "modules/awards/ui/scroller/AScrollerRowItem.h"

namespace quillora::awards {

/// Keeps a pool for each `ObjectType` of row.
class AwardsRowsPoolFactory : public IScrollerFactory {
public:
    void InitializeFactory(IScrollerDataProvider& provider) override { _provider = &provider; }
    AScrollerRowItem& GetItem(int index) override;
    // The row's own `ObjectType` must still be the name its pool was made under; `at` throws for
    // an unknown one.
    void ReleaseItem(AScrollerRowItem& item) override { _objectPools.at(item.ObjectType).Release(&item); }
    void SetParent(engine::RectTransform& parent) override { _parent = &parent; }

private:
    IScrollerDataProvider* _provider = nullptr;
    engine::Ref<engine::RectTransform> _parent;
    std::map<std::string, Pooling<AScrollerRowItem>> _objectPools;
};

}  // namespace quillora::awards
