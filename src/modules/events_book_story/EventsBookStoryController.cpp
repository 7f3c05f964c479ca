/*
 * Fits the general stages controller to books: it supplies the type record, checks that a config
 * has its packages, makes the events and gives the reminders, segment and click sound. An event
 * made in `CreateEvent` is later found by its id through `GetEvent`, which relies on its type.
 * Sounds go through the shared playback controller, where the constructor registers the book's
 * own.
 */
#include "modules/events_book_story/EventsBookStoryController.h"

#include "modules/events_book_story/Constants.h"
#include "modules/events_book_story/event/BookStoryEvent.h"
#include "modules/events_core/services/GameServices.h"
#include "sound/PlaybackController.h"

namespace quillora::book {

using Controller = EventsBookStoryController;
using sound::PlaybackController;

// Set by the constructor, so a controller made later takes the place of the earlier one.
engine::Ref<Controller> Controller::_Instance;

// The base class is built first, which is why `Game()` and `Type()` can already be used for
// `_files`.
Controller::EventsBookStoryController(engine::Ref<EventsBookStorySettings> settings, stages::StagesGame game)
    : StagesController(Constants::Type, std::move(game)),
      _settings(std::move(settings)),
      _files(*Game().LocalStorage, Type().Module, Type().Directory) {
    _Instance = this;
    // The table of sounds is optional; without one, nothing is registered.
    if (_settings->Sounds) PlaybackController::AddSettings(_settings->Sounds);
}

BookStoryEvent* Controller::GetEvent(std::uint32_t eventId) {
    // The cast is unchecked and holds because `CreateEvent` makes nothing but `BookStoryEvent`. A
    // null pointer stays null.
    return static_cast<BookStoryEvent*>(Processor().GetEvent(eventId));
}

std::unique_ptr<stages::StagesEvent> Controller::CreateEvent(const events::MasterConfigEvent& config) {
    return std::make_unique<BookStoryEvent>(*this, config);
}

bool Controller::IsConfigValid(const events::MasterConfigEvent& config) const {
    using enum events::EventPackageType;
    // The last text joins the id to the message: event 7 without levels gives `event_id:7 -
    // package is null`, and without a banner `event_id:7: package is null`.
    constexpr std::tuple<events::EventPackageType, const char*, const char*> Needed[] = {
        {Banner, "EventsBookStoryBannerData", ":"},
        {Resources, "EventsBookStoryData", " -"},
        {Levels, "balance", " -"}};
    // The loop goes on after a gap, so a config without banner and levels yields two reports
    // before the single false.
    bool isComplete = true;
    for (const auto& [type, subject, mark] : Needed) {
        if (GetPackage(config.Packages, type)) continue;
        Type().Module.ReportFailure(fmt::format("package_{}", engine::enumName(type)), events::ExceptionReason::no_data,
                                    subject, fmt::format("event_id:{}{} package is null", config.Meta->EventId, mark));
        isComplete = false;
    }
    return isComplete;
}

// Asked of the client at each call and not kept, so a changed parameter shows at once.
std::uint32_t Controller::GetSegment() const {
    return static_cast<std::uint32_t>(CoreInitializationData().Client->GetSegmentationParameter(Type().Id));
}

stages::StagesReminderKinds Controller::Reminders() const {
    // `id` goes into the reminder's identifier and `text` into both text keys. The last day gets
    // `storybook_notiffication_1dayleft_`, `um_book_notiffication_1l_title` and
    // `um_book_notiffication_1l_body`. The keys must match the translations letter for letter.
    const auto kind = [](int priority, const char* id, const char* text) {
        return events::EventReminder{priority, fmt::format("storybook_notiffication_{}_", id),
                                     fmt::format("um_book_notiffication_{}_title", text),
                                     fmt::format("um_book_notiffication_{}_body", text)};
    };
    // Each reminder has a priority of its own, from 0 to 4. The evening is 18 * 60 + 28 = 1108
    // minutes, or 18 hours and 28 minutes.
    return {.Start = kind(0, "start", "1d"),
            .LastDay = kind(1, "1dayleft", "1l"),
            .SecondDay = kind(2, "day_2", "2d"),
            .ThreeDaysLeft = kind(3, "3daysleft", "3l"),
            .FiveDaysLeft = kind(4, "5daysleft", "5l"),
            .Evening = core::TimeSpan::FromMinutes(18 * 60 + 28)};
}

// The argument is ignored, so the click is the same for each event. An id in the settings replaces
// the book's own click, and an empty one means no replacement.
void Controller::PlayClickSound(std::uint32_t) const {
    const std::string& other = _settings->OverrideClickSoundId;
    if (other.empty())
        PlaybackController::PlaySound(EventsBookStorySounds::EventsBookStoryClick);
    else
        PlaybackController::PlaySound(other);
}

}  // namespace quillora::book
