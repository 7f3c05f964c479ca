/*
 * Shows a row's data as square items, which are instantiated on demand and kept for later rows. A
 * refresh hides them all and then shows as many as the data needs.
 */
#include "modules/daily_challenge/calendar/list/DailyChallengeScrollRow.h"

namespace quillora::daily {

namespace {

void FixHeight(engine::LayoutElement& element, float height) {
    element.setMinHeight(height);
    element.setPreferredHeight(height);
}

}  // namespace

void DailyChallengeScrollRow::SetData(const std::shared_ptr<ICellData>& data) {
    // Null for any other type of entry, and the refresh then stops after hiding the items.
    _data = std::dynamic_pointer_cast<DailyChallengeAbstractRowData>(data);
    if (_data) {
        FixHeight(*_layoutElement, _itemSize->Value());
        _layoutGroup->setSpacing(_layoutGroupSettings->Value().spacing);
    }
    RefreshCellView();
}

void DailyChallengeScrollRow::RefreshCellView() {
    WillRecycle();
    for (std::size_t index = 0; _data && index < _data->Data.size(); ++index) {
        // A row of 5 after one of 3 makes 2 more items; a later row of 3 leaves those 2 hidden.
        if (index == _prefabInstances.size())
            _prefabInstances.emplace_back(&_cellViewPrefab.instantiate(_cellParent.get()))->Init();
        Item& item = *_prefabInstances[index];
        item.SetData(_data->Data[index]);
        item.object().setActive(true);
        item.LayoutElement->setMinWidth(_itemSize->Value());
        item.LayoutElement->setPreferredWidth(_itemSize->Value());
        FixHeight(*item.LayoutElement, _itemSize->Value());
    }
}

void DailyChallengeScrollRow::WillRecycle() {
    for (const auto& item : _prefabInstances) item->object().setActive(false);
}

}  // namespace quillora::daily
