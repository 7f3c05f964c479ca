#pragma once

#include "engine/motion/Motion.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "modules/common/progress/ProgressRing.h"
#include "modules/events_core/ui/components/CommonEventsGiftBox.h"
#include "modules/events_preparation/ui/panel/LevelsPanelData.h"
#include "ui/framework/lists/VirtualList.h"

namespace quillora::preparation {

/// What is seen of a reward in one state, and in no other.
struct EventPreparationLevelItemStateData {
    EventPreparationLevelState State = EventPreparationLevelState::Completed;
    std::vector<engine::Ref<engine::Graphic>> Graphics;

    REFLECT(EventPreparationLevelItemStateData, (), State, Graphics)
};

/// A reward on the panel: a gift within a ring that fills.
class EventPreparationLevelItem : public ui::VirtualListCell {
public:
    /// The ring stays as it is.
    void Show(const EventPreparationLevelData& data);
    /// From its state before.
    void ShowWithAnimation(const EventPreparationLevelData& data);
    void UpdateProgress() { _ring->SetProgress(_data.Progress); }
    void EmptyRing() { _ring->SetProgress(0); }

    /// None when there is next to nothing to fill.
    engine::Motion GetChangeProgressSequence();
    engine::Motion GetShowGiftSequence();
    void StopAnimation() { _sequence.complete(); }

    engine::Button& Button() const { return *_button; }
    events::CommonEventsGiftBox* GiftBox() const { return _giftBox.get(); }

private:
    using Graphics = std::vector<engine::Ref<engine::Graphic>>;
    Graphics GraphicsOf(EventPreparationLevelState state) const;

    engine::Ref<engine::Button> _button;
    engine::Ref<engine::Label> _number;
    engine::Ref<modules::ProgressRing> _ring;
    engine::Ref<events::CommonEventsGiftBox> _giftBox;
    std::vector<EventPreparationLevelItemStateData> _statesData;

    EventPreparationLevelData _data;
    engine::Animation _sequence{this};

    REFLECT(EventPreparationLevelItem, (ui::VirtualListCell), _button, _number, _ring, _giftBox, _statesData)
};

}  // namespace quillora::preparation
