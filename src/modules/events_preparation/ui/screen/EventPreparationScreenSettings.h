#pragma once

#include "modules/events_preparation/ui/IPreparationEvent.h"
#include "modules/events_preparation/ui/field/FieldSettings.h"

namespace quillora::preparation {

/// What the screen is opened with.
struct EventPreparationScreenSettings {
    engine::Ref<IPreparationEvent> Event;
    engine::Ref<EventPreparationFieldSettings> FieldSettings;
    engine::Ref<EventPreparationFieldTabletSettings> FieldTabletSettings;  ///< on tablets only
    /// The pictures of items that have none of their own.
    std::vector<engine::Ref<EventPreparationSpritesSettings>> ItemsSpritesSettings;
    engine::TemplateOf<events::CommonFinishPopupContent> FinishWinContent;
    std::vector<engine::TemplateOf<events::CommonTutorialSliderPage>> TutorialPages;
    std::optional<int> SortingOrder;           ///< among the game's canvases; without it the window's own
    std::optional<int> ParticlesSortingLayer;  ///< without it that of the window
    bool IsNewAnimation = true;
    std::string Placement;           ///< where it was opened from; for reports only
    bool ReturnToWinScreen = false;  ///< back leads there instead of to the start screen
    std::function<void()> OnUnload;
};

}  // namespace quillora::preparation
