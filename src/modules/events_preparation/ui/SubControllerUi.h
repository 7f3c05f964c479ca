#pragma once

#include "modules/events_stages/ui/StagesUi.h"

namespace quillora::preparation {

class EventPreparationController;
class EventPreparationData;
class PreparationEvent;
struct EventPreparationScreenSettings;

class SubControllerUi : public stages::StagesUi {
public:
    explicit SubControllerUi(EventPreparationController& controller);

    std::optional<events::EventActionSheetData> GetActionSheetData(std::uint32_t eventId) override;
    /// What turns out to be missing or wrong is fetched again.
    bool OpenEventScreen(std::uint32_t eventId, const std::string& placement, bool isBackToWinScreen) override;
    /// Over whatever is open. True when it has opened; only then is the callback, which may be none, called.
    bool OpenFinishWinPopup(PreparationEvent& ev, engine::TemplateOf<events::CommonFinishPopupContent> content,
                            const std::string& placement, Action onPopupClosed);
    std::shared_ptr<widgets::NimboAbstractWidgetContentData> CreateWidgetContentData(
        stages::StagesEvent& ev, widgets::NimboWidgetId id) const override;

private:
    bool IsOwnScreen(const ui::IWindowController& window) const override;
    bool TryShowFinishWinPopup(stages::StagesEvent& ev, Action onPopupClosed) override;
    bool TryShowFinishLosePopup(stages::StagesEvent& ev, Action onPopupClosed) override;
    std::optional<std::pair<bool, int>> GetPopupsOverrideSettings() const override;

    /// The event's own; none without its screen.
    engine::Ref<ui::UiSceneSettingsBase> LoadWindows(PreparationEvent& ev, const EventPreparationData& data) const;
    /// What the screen is made of; none when something is missing.
    std::optional<EventPreparationScreenSettings> LoadScreen(PreparationEvent& ev,
                                                             const EventPreparationData& data) const;
    bool LoadSprites(PreparationEvent& ev, EventPreparationScreenSettings& screen) const;
    engine::Ref<EventPreparationData> Resources(PreparationEvent& ev) const;

    EventPreparationController& _type;
};

}  // namespace quillora::preparation
