/*
 * Serves a virtual list with entries and reused views. The list asks back by index into `_data`,
 * and each view comes from the template whose `PrefabId` equals the entry's.
 */
#include "modules/daily_challenge/calendar/list/DailyChallengeScrollController.h"

#include <fmt/format.h>

namespace quillora::daily {

using Element = DailyChallengeAbstractScrollElement;

void DailyChallengeScrollController::SetData(Entries data, float scrollPosition, bool clearAll) {
    _data = std::move(data);
    if (clearAll) _scroller->ClearAll();
    _scroller->SetSource(this);
    // Without this, a second call could leave two handlers, and a view would be recycled twice.
    _recycling.end();
    _recycling = _scroller->CellViewWillRecycle.subscribe(
        this, [](ui::VirtualListCell& view) { dynamic_cast<Element&>(view).WillRecycle(); });
    _scroller->Reload(scrollPosition);
}

ui::VirtualListCell& DailyChallengeScrollController::GetCellView(ui::VirtualList& list, int dataIndex) {
    const auto entry = _data[dataIndex];
    auto& view = dynamic_cast<Element&>(list.GetCellView(PrefabWithId(entry->GetPrefabId())));
    view.SetData(entry);
    return view;
}

const engine::Template& DailyChallengeScrollController::PrefabWithId(int id) const {
    // The id is read from the template itself, without instantiating it. The first match wins, and
    // one lacking the field is passed over.
    for (const auto& prefab : _prefabs)
        if (const int* own = prefab->value<int>(engine::typeOf<Element>(), "PrefabId"); own && *own == id)
            return *prefab;
    throw std::logic_error(fmt::format("{} has no template with the id {}", object().path(), id));
}

}  // namespace quillora::daily
