#pragma once

#include <any>

#include "modules/daily_challenge/calendar/list/DailyChallengeScrollController.h"
#include "modules/daily_challenge/layout/SerializedValues.h"

namespace quillora::daily {

/// Base of the entries that are a row of small items.
class DailyChallengeAbstractRowData : public ICellData {
public:
    std::vector<std::any> Data;  ///< one for each item
};

/// Base of the items of a row.
class DailyChallengeAbstractScrollRowElement : public engine::Component {
public:
    engine::Ref<engine::LayoutElement> LayoutElement;

    /// Once, before its first item.
    virtual void Init() {}
    virtual void SetData(const std::any& item) = 0;

private:
    REFLECT(DailyChallengeAbstractScrollRowElement, (engine::Component), LayoutElement)
};

/// Shows a row's items side by side, each in a square. Any other entry leaves it empty.
class DailyChallengeScrollRow : public DailyChallengeAbstractScrollElement {
public:
    void SetData(const std::shared_ptr<ICellData>& data) override;
    void RefreshCellView() override;
    void WillRecycle() override;

private:
    using Item = DailyChallengeAbstractScrollRowElement;

    engine::TemplateOf<Item> _cellViewPrefab;
    engine::Ref<engine::Object> _cellParent;
    engine::Ref<engine::HorizontalLayoutGroup> _layoutGroup;
    engine::Ref<engine::LayoutElement> _layoutElement;
    engine::Ref<SerializedFloat> _itemSize;
    engine::Ref<SerializedLayoutGroupSettings> _layoutGroupSettings;

    std::vector<engine::Ref<Item>> _prefabInstances;
    std::shared_ptr<DailyChallengeAbstractRowData> _data;

    REFLECT(DailyChallengeScrollRow, (DailyChallengeAbstractScrollElement), _cellViewPrefab, _cellParent, _layoutGroup,
            _layoutElement, _itemSize, _layoutGroupSettings)
};

}  // namespace quillora::daily
