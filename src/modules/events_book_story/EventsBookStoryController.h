#pragma once

#include "modules/events_book_story/data/BookRecords.h"
#include "modules/events_book_story/ui/SubControllerUi.h"
#include "modules/events_stages/StagesController.h"

namespace quillora::book {

class BookStoryEvent;

/// What the maker of the game may set.
class EventsBookStorySettings : public engine::Settings {
public:
    int AdditionalValueForPopupsSortingIndex = 1;  ///< above the book's screen, where that has a place of its own
    bool IsPageFlipBySwipeEnabled = true;
    engine::Ref<sound::SoundEngineSettingsScriptable> Sounds;  ///< with the ids of `EventsBookStorySounds`
    std::string OverrideClickSoundId;                          ///< one of the game's own sounds, in place of the book's
    bool AdditionalAnalyticsForAnyLevelsMode = false;

    REFLECT(EventsBookStorySettings, (engine::Settings), AdditionalValueForPopupsSortingIndex, IsPageFlipBySwipeEnabled,
            Sounds, OverrideClickSoundId, AdditionalAnalyticsForAnyLevelsMode)
};

enum class EventsBookStorySounds { EventsBookStoryClick, EventsBookStoryFlipAnimation };
ENUM_NAMES(EventsBookStorySounds, EventsBookStoryClick, EventsBookStoryFlipAnimation)

/// The event type "book": level by level, the pictures of a story are uncovered, and then its pages can be read.
class EventsBookStoryController : public stages::StagesController {
public:
    EventsBookStoryController(engine::Ref<EventsBookStorySettings> settings, stages::StagesGame game);

    /// The last one that was made; for views, which templates make.
    static engine::Ref<EventsBookStoryController> Instance() { return _Instance; }

    using BookFiles = stages::StagesFiles<CommonModuleModel, EventProgressModel, EventPackagesModel>;
    BookFiles& Files() override { return _files; }
    SubControllerUi& Ui() override { return _ui; }
    /// None when it is gone.
    BookStoryEvent* GetEvent(std::uint32_t eventId);
    const EventsBookStorySettings& Settings() const { return *_settings; }
    CommonModuleModel& SavedForAll() { return static_cast<CommonModuleModel&>(_files.Type().Data()); }

    void PlayClickSound(std::uint32_t eventId) const override;

private:
    std::unique_ptr<stages::StagesEvent> CreateEvent(const events::MasterConfigEvent& config) override;
    bool IsConfigValid(const events::MasterConfigEvent& config) const override;
    std::uint32_t GetSegment() const override;
    stages::StagesReminderKinds Reminders() const override;

    static engine::Ref<EventsBookStoryController> _Instance;

    const engine::Ref<EventsBookStorySettings> _settings;
    BookFiles _files;
    SubControllerUi _ui{*this};
};

}  // namespace quillora::book
