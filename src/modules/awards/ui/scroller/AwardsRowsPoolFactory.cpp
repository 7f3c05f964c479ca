/*
 * Reads the row's type from its template, before any copy exists, takes a row from the pool of
 * that name, and has the provider fill it before the list gets it.
 */
#include "modules/awards/ui/scroller/AwardsRowsPoolFactory.h"

namespace quillora::awards {

AScrollerRowItem& AwardsRowsPoolFactory::GetItem(int index) {
    const RowTemplate source = _provider->GetItemReference(index);
    const auto* type = source.asset()->value<std::string>(engine::typeOf<AScrollerRowItem>(), "ObjectType");
    const auto [pool, isNew] = _objectPools.try_emplace(type ? *type : "");
    // A pool keeps the template and parent of its first use, so rows that share an `ObjectType`
    // must share a template, and SetParent must come before.
    if (isNew) pool->second.Initialize(source, &_parent->object());
    AScrollerRowItem& row = *pool->second.Collect();
    _provider->FillItem(row, index);
    return row;
}

}  // namespace quillora::awards
