/*
 * Switches a reward cell between states by turning graphics on and off, at once or with a
 * cross-fade. Both ways end in the same `Show`, which puts activity and alpha into their final
 * form. The ring and gift motions are only built here and returned, so the panel decides when they
 * run.
 */
#include "modules/events_preparation/ui/panel/EventPreparationLevelItem.h"

#include "engine/motion/Tween.h"
#include "modules/events_preparation/ui/AnimationConstants.h"

namespace quillora::preparation {

void EventPreparationLevelItem::Show(const EventPreparationLevelData& data) {
    StopAnimation();
    _data = data;
    _number->setText(data.Text);
    const Graphics shown = GraphicsOf(data.State);
    // A graphic may be listed under several states, so it goes dark only if the new state lacks
    // it. A state without an entry leaves none lit.
    for (const auto& state : _statesData)
        for (const auto& graphic : state.Graphics)
            if (std::ranges::find(shown, graphic) == shown.end()) graphic->object().setActive(false);
    for (const auto& graphic : shown) {
        graphic->object().setActive(true);
        graphic->setAlpha(1);
    }
}

void EventPreparationLevelItem::ShowWithAnimation(const EventPreparationLevelData& data) {
    if (data.State == _data.State) return Show(data);
    StopAnimation();
    _data = data;
    _number->setText(data.Text);
    const Graphics shown = GraphicsOf(data.State);
    auto change = engine::sequence();
    for (const auto& graphic : shown) {
        // Graphics that both states share are already active and keep their alpha, so they don't
        // flicker.
        if (graphic->object().active()) continue;
        graphic->setAlpha(0);
        graphic->object().setActive(true);
        change.insert(0, engine::fade(graphic, 1).over(Animation::UpdateLevelItemDuration));
    }
    for (const auto& state : _statesData)
        for (const auto& graphic : state.Graphics)
            if (graphic->object().active() && std::ranges::find(shown, graphic) == shown.end())
                change.insert(0, engine::fade(graphic, 0).over(Animation::UpdateLevelItemDuration / 2));
    // The faded-out graphics are still active at this point; `Show` deactivates them. It gets a
    // copy because it assigns to `_data` itself.
    _sequence.play(std::move(change).onCompleted([this] { Show(EventPreparationLevelData(_data)); }));
}

EventPreparationLevelItem::Graphics EventPreparationLevelItem::GraphicsOf(EventPreparationLevelState state) const {
    const auto found = std::ranges::find(_statesData, state, &EventPreparationLevelItemStateData::State);
    return found == _statesData.end() ? Graphics() : found->Graphics;
}

engine::Motion EventPreparationLevelItem::GetChangeProgressSequence() {
    // The tween starts from the ring's present fill, so a ring not emptied beforehand fills only
    // the remainder.
    if (_data.Progress <= 0.01f) return {};
    return engine::tween(_ring->Fill(), _data.Progress, [ring = _ring](float fill) { ring->SetProgress(fill); })
        .over(Animation::ShowLevelProgressDuration)
        .linkedTo(_ring.get());
}

engine::Motion EventPreparationLevelItem::GetShowGiftSequence() {
    return engine::scale(_giftBox, 1.f).over(Animation::ShowGiftDuration).ease(engine::outBack);
}

}  // namespace quillora::preparation
