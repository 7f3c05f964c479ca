#pragma once

#include <memory>

#include "modules/daily_challenge/calendar/ICellData.h"
#include "ui/framework/lists/VirtualList.h"

namespace quillora::daily {

/// Base of the views in the module's lists.
class DailyChallengeAbstractScrollElement : public ui::VirtualListCell {
public:
    int PrefabId = 0;  ///< it shows the entries that ask for this one

    virtual void SetData(const std::shared_ptr<ICellData>& data) = 0;
    /// It is about to leave the screen, and may show another entry later.
    virtual void WillRecycle() {}

private:
    REFLECT(DailyChallengeAbstractScrollElement, (ui::VirtualListCell), PrefabId)
};

/// Feeds a list with entries, each shown by the template that it asks for.
class DailyChallengeScrollController : public engine::Component, public ui::IVirtualListSource {
public:
    using Entries = std::vector<std::shared_ptr<ICellData>>;

    /// `scrollPosition` goes from 0 at the first entry to 1 at the last; `clearAll` makes the views anew.
    virtual void SetData(Entries data, float scrollPosition, bool clearAll);
    ui::VirtualList& Scroller() const { return *_scroller; }
    engine::ScrollView& ScrollRect() const { return _scroller->ScrollView(); }

    int GetNumberOfCells() const override { return static_cast<int>(_data.size()); }
    float GetCellViewSize(int dataIndex) const override { return _data[dataIndex]->GetCellSize(); }
    ui::VirtualListCell& GetCellView(ui::VirtualList& list, int dataIndex) override;

private:
    const engine::Template& PrefabWithId(int id) const;

    engine::Ref<ui::VirtualList> _scroller;
    std::vector<engine::Ref<engine::Template>> _prefabs;
    Entries _data;
    engine::Subscription _recycling;

    REFLECT(DailyChallengeScrollController, (engine::Component), _scroller, _prefabs)
};

}  // namespace quillora::daily
