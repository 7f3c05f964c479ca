#pragma once

#include "modules/events_preparation/data/PreparationRecords.h"
#include "modules/events_preparation/ui/SubControllerUi.h"
#include "modules/events_stages/StagesController.h"

namespace quillora::preparation {

class PreparationEvent;

/// What the maker of the game may set.
class EventPreparationSettings : public engine::Settings {
public:
    std::optional<int> PopupsSortingIndex;  ///< in place of the framework's
    std::string OverrideClickSoundId;       ///< one of the game's own sounds, in place of the event's
    bool AdditionalAnalyticsForAnyLevelsMode = false;

    REFLECT(EventPreparationSettings, (engine::Settings), PopupsSortingIndex, OverrideClickSoundId,
            AdditionalAnalyticsForAnyLevelsMode)
};

/// The event type "holiday": level by level, a bare scene is decorated.
class EventPreparationController : public stages::StagesController {
public:
    EventPreparationController(engine::Ref<EventPreparationSettings> settings, stages::StagesGame game);

    /// The last one that was made; for views, which templates make.
    static engine::Ref<EventPreparationController> Instance() { return _Instance; }

    using EventFiles = stages::StagesFiles<EventsPersistantData, EventPersistantData, EventPackagesPersistantData>;
    EventFiles& Files() override { return _files; }
    SubControllerUi& Ui() override { return _ui; }
    /// None when it is gone.
    PreparationEvent* GetEvent(std::uint32_t eventId);
    const EventPreparationSettings& Settings() const { return *_settings; }

    void PlayClickSound(std::uint32_t eventId) const override;

private:
    std::unique_ptr<stages::StagesEvent> CreateEvent(const events::MasterConfigEvent& config) override;
    bool IsConfigValid(const events::MasterConfigEvent& config) const override;
    std::uint32_t GetSegment() const override;
    stages::StagesReminderKinds Reminders() const override;

    void Remember(const events::MasterConfigEvent& config) override;
    void Forget(std::uint32_t eventId) override;
    std::string GetAnalyticsId(std::uint32_t eventId) const override;
    std::unique_ptr<stages::SavedPart<EventConfigData, EventConfigData>> OpenConfig(std::uint32_t eventId) const;

    static engine::Ref<EventPreparationController> _Instance;

    const engine::Ref<EventPreparationSettings> _settings;
    EventFiles _files;
    SubControllerUi _ui{*this};
};

}  // namespace quillora::preparation
