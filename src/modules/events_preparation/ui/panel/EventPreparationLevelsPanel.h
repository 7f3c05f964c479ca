#pragma once

#include "engine/ui/Canvas.h"
#include "modules/events_preparation/ui/effects/EventPreparationGiftBoxAnimation.h"
#include "modules/events_preparation/ui/panel/EventPreparationLevelItem.h"

namespace quillora::preparation {

/// The strip of rewards below the scene. Each can stand in its middle.
class EventPreparationLevelsPanel : public engine::Component, public ui::IVirtualListSource {
public:
    using OnItemClick = std::function<void(EventPreparationLevelItem&)>;

    /// The rings fill at once.
    void Configure(std::uint32_t eventId, const LevelsPanelData& data, OnItemClick onItemClick);
    void ForceScrollToIndex(int index);
    /// Brings a reward into the middle, fills its ring and lets the gifts appear.
    void RunStartAnimation(int index, std::function<void()> onComplete);
    void RunScrollToAnimation(int index, float duration);
    void RunHideAnimation();
    void Hide();
    /// The same rewards, further on.
    void UpdateLevelsDataWithAnimation(const LevelsPanelData& data);
    /// At their ends.
    void StopAnimations();

    void SetGiftScale(float scale);
    /// For `RunStartAnimation` to fill.
    void EmptyRing(int index);
    void SetItemsInteractable(bool interactable);
    void SetScrollEnabled(bool enabled) { _list->ScrollView().setEnabled(enabled); }
    /// Another one, which can leave the panel; not yet active.
    EventPreparationGiftBoxAnimation& CreateFlyingGift();
    /// None when it isn't seen.
    EventPreparationLevelItem* GetItem(int index) const;
    /// How many rewards are seen before the one in the middle.
    int GetItemsShiftToCenter() const;
    void OnOrientationChanged();

    // What the list asks.
    int GetNumberOfCells() const override { return static_cast<int>(_levels.size()); }
    float GetCellViewSize(int) const override { return _itemWidth; }
    ui::VirtualListCell& GetCellView(ui::VirtualList& list, int dataIndex) override;

private:
    template <class F>
    void ForEachItem(F&& call) const;
    void LayOut(float position);

    engine::Ref<engine::CanvasGroup> _canvasGroup;
    engine::Ref<ui::VirtualList> _list;
    engine::TemplateOf<EventPreparationLevelItem> _prefab;
    engine::TemplateOf<EventPreparationGiftBoxAnimation> _giftBoxPrefab;  ///< as in the rewards
    engine::Ref<engine::RectTransform> _strip;  ///< the line behind the rewards, stretched over the content
    float _itemWidth = 96;

    std::uint32_t _eventId = 0;
    std::vector<EventPreparationLevelData> _levels;
    OnItemClick _onItemClick;
    bool _itemsInteractable = true;
    engine::Animation _tween{this};

    REFLECT(EventPreparationLevelsPanel, (engine::Component, ui::IVirtualListSource), _canvasGroup, _list, _prefab,
            _giftBoxPrefab, _strip, _itemWidth)
};

}  // namespace quillora::preparation
