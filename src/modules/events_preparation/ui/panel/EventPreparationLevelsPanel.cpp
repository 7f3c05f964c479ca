/*
 * Feeds a virtual list with reward cells and runs the motions that span several of them. The
 * levels are kept here and copied into a cell whenever the list asks for one, while changes to
 * what is already on view go through the active cells alone. Starting a scroll, the opening
 * sequence or the hiding first stops whatever still runs, so two motions don't pull at the same
 * list. The usual course is configure, scroll to a reward, then run its opening sequence.
 */
#include "modules/events_preparation/ui/panel/EventPreparationLevelsPanel.h"

#include "modules/events_core/ui/components/EventBinding.h"
#include "modules/events_preparation/ui/AnimationConstants.h"
#include "modules/events_preparation/ui/IPreparationEvent.h"

namespace quillora::preparation {

template <class F>
void EventPreparationLevelsPanel::ForEachItem(F&& call) const {
    // Visits just the cells the list holds active; rewards out of view pick up the stored data and
    // flags in `GetCellView` when they appear.
    for (const auto& cell : _list->ActiveCellViews()) call(static_cast<EventPreparationLevelItem&>(*cell));
}

void EventPreparationLevelsPanel::Configure(std::uint32_t eventId, const LevelsPanelData& data,
                                            OnItemClick onItemClick) {
    StopAnimations();
    _eventId = eventId;
    // The levels must be in place before the list gets its source and reloads, since it asks this
    // object for count and cells.
    _levels = data.Levels;
    _onItemClick = std::move(onItemClick);
    _list->SetSource(this);
    _canvasGroup->setAlpha(1);
    LayOut(0);
}

void EventPreparationLevelsPanel::LayOut(float position) {
    // Padding on both sides lets even the first and last reward reach the middle. A viewport 400
    // wide with items of 96 gives a margin of 152, and the strip becomes 400 narrower than its
    // anchors' span. A viewport narrower than an item gets no margin.
    const float margin = std::max(0.f, (_list->ScrollView().viewport().width() - _itemWidth) / 2);
    _list->SetPadding({margin, margin, 0, 0});
    _list->Reload(position);
    // From the middle of the first reward to the middle of the last.
    _strip->setSizeDelta({-2 * margin - _itemWidth, _strip->sizeDelta().y});
}

void EventPreparationLevelsPanel::OnOrientationChanged() {
    // The normalized position survives the change of width, where a position in units would point
    // at another reward.
    LayOut(_list->NormalizedScrollPosition());
}

ui::VirtualListCell& EventPreparationLevelsPanel::GetCellView(ui::VirtualList& list, int dataIndex) {
    auto& item = static_cast<EventPreparationLevelItem&>(list.GetCellView(*_prefab.asset()));
    events::BindToEvent(item.object(), IPreparationEvent::EventType, _eventId);
    // Cells are reused for other rewards, so the earlier handler has to go, or one tap would be
    // reported more than once.
    item.Button().onClick.clear();
    item.Button().onClick.subscribe(this, [this, &item] {
        if (_onItemClick) _onItemClick(item);
    });
    item.Button().setInteractable(_itemsInteractable);
    item.Show(_levels[dataIndex]);
    item.UpdateProgress();
    return item;
}

EventPreparationLevelItem* EventPreparationLevelsPanel::GetItem(int index) const {
    return static_cast<EventPreparationLevelItem*>(_list->GetCellViewAtDataIndex(index));
}

EventPreparationGiftBoxAnimation& EventPreparationLevelsPanel::CreateFlyingGift() {
    auto& gift = _giftBoxPrefab.instantiate(&object());
    if (auto* shaking = gift.get<events::CommonEventsGiftBox>()) shaking->setEnabled(false);
    gift.object().setActive(false);
    return gift;
}

int EventPreparationLevelsPanel::GetItemsShiftToCenter() const {
    // Whole items only: a viewport of 400 with items of 96 gives 2.08, cut to 2.
    return static_cast<int>(_list->ScrollView().viewport().width() / _itemWidth / 2);
}

void EventPreparationLevelsPanel::ForceScrollToIndex(int index) {
    _list->JumpToDataIndex({.DataIndex = index, .ListOffset = 0.5f, .CellOffset = 0.5f});
}

void EventPreparationLevelsPanel::RunScrollToAnimation(int index, float duration) {
    StopAnimations();
    _list->JumpToDataIndex(
        {.DataIndex = index, .ListOffset = 0.5f, .CellOffset = 0.5f, .Seconds = duration, .Ease = engine::defaultEase});
}

void EventPreparationLevelsPanel::RunStartAnimation(int index, std::function<void()> onComplete) {
    StopAnimations();
    EventPreparationLevelItem* const item = GetItem(index);
    // The reward must already have a cell, so scroll near it beforehand. Without one nothing is
    // animated and the caller goes on at once, with scrolling left as it was.
    if (!item) return onComplete();
    SetScrollEnabled(false);
    const ui::VirtualList::Jump middle{.DataIndex = index, .ListOffset = 0.5f, .CellOffset = 0.5f};
    const float from = _list->ScrollPosition(), to = _list->PositionOf(middle);
    auto start = engine::sequence();
    // A distance of one unit or less isn't worth a step, which would only delay the ring by the
    // scrolling time.
    if (std::abs(to - from) > 1)
        start.append(engine::tween(from, to, [list = _list](float place) { list->SetScrollPosition(place); })
                         .over(Animation::ScrollingDuration1)
                         .linkedTo(_list.get()));
    // The ring fills first, then the gift grows; the other gifts join that last step and grow
    // along with it.
    start.append(item->GetChangeProgressSequence()).append(item->GetShowGiftSequence());
    ForEachItem([&](EventPreparationLevelItem& other) {
        if (&other != item && other.GiftBox()) start.join(other.GetShowGiftSequence());
    });
    _tween.play(std::move(start).onCompleted([this, onComplete = std::move(onComplete)] {
        // Cells that scrolled into view after the sequence was built have no tween in it, so every
        // active gift is brought to full scale here.
        SetGiftScale(1);
        SetScrollEnabled(true);
        onComplete();
    }));
}

void EventPreparationLevelsPanel::RunHideAnimation() {
    StopAnimations();
    _tween.play(engine::fade(_canvasGroup, 0).over(Animation::LevelsPanelHideDuration));
}

void EventPreparationLevelsPanel::Hide() {
    StopAnimations();
    _canvasGroup->setAlpha(0);
}

void EventPreparationLevelsPanel::UpdateLevelsDataWithAnimation(const LevelsPanelData& data) {
    _levels = data.Levels;
    ForEachItem([&](EventPreparationLevelItem& item) {
        // The list isn't reloaded, so the new data must have as many levels as the old; `at`
        // throws if a visible index is missing. The ring is updated afterwards because it reads
        // the data stored by this call.
        item.ShowWithAnimation(_levels.at(item.DataIndex()));
        item.UpdateProgress();
    });
}

void EventPreparationLevelsPanel::StopAnimations() {
    _tween.complete();
    _list->StopJump();
    _list->ScrollView().stopMovement();
    ForEachItem([](EventPreparationLevelItem& item) { item.StopAnimation(); });
}

void EventPreparationLevelsPanel::SetGiftScale(float scale) {
    ForEachItem([scale](EventPreparationLevelItem& item) {
        if (item.GiftBox()) item.GiftBox()->rect().setScale(scale);
    });
}

void EventPreparationLevelsPanel::EmptyRing(int index) {
    if (EventPreparationLevelItem* item = GetItem(index)) item->EmptyRing();
}

void EventPreparationLevelsPanel::SetItemsInteractable(bool interactable) {
    // Remembered as well as applied, so that cells handed out later get the same setting.
    _itemsInteractable = interactable;
    ForEachItem([interactable](EventPreparationLevelItem& item) { item.Button().setInteractable(interactable); });
}

}  // namespace quillora::preparation
