#pragma once

#include "modules/events_stages/ui/StagesUi.h"

namespace quillora::book {

class BookStoryEvent;
class EventsBookStoryController;
class EventsBookStoryData;
class EventsBookStoryRewardsSliderPagesScriptable;
struct EventsBookStoryScreenUiSettings;

class SubControllerUi : public stages::StagesUi {
public:
    explicit SubControllerUi(EventsBookStoryController& controller);

    std::optional<events::EventActionSheetData> GetActionSheetData(std::uint32_t eventId) override;
    /// What turns out to be missing or wrong is fetched again.
    bool OpenEventScreen(std::uint32_t eventId, const std::string& placement, bool isBackToWinScreen) override;
    /// What a whole book wins, over whatever is open; once. True when it has opened; only then is the callback, which
    /// may be none, called.
    bool TryOpenWinPopup(BookStoryEvent& ev, Action onClosed);
    std::shared_ptr<widgets::NimboAbstractWidgetContentData> CreateWidgetContentData(
        stages::StagesEvent& ev, widgets::NimboWidgetId id) const override;

private:
    using Screen = EventsBookStoryScreenUiSettings;

    bool IsOwnScreen(const ui::IWindowController& window) const override;
    bool TryShowFinishWinPopup(stages::StagesEvent& ev, Action onPopupClosed) override;
    bool TryShowFinishLosePopup(stages::StagesEvent& ev, Action onPopupClosed) override;
    std::optional<std::pair<bool, int>> GetPopupsOverrideSettings() const override;

    /// What the screen is made of; none when something is missing.
    std::optional<Screen> LoadScreen(BookStoryEvent& ev, const EventsBookStoryData& data) const;
    /// As many chapters as pictures, and a page of story for each.
    bool FitsBook(BookStoryEvent& ev, const Screen& screen) const;
    engine::Ref<EventsBookStoryData> Resources(BookStoryEvent& ev) const;
    std::string AmountText(const BookStoryEvent& ev, std::uint32_t amount) const;

    EventsBookStoryController& _type;
};

}  // namespace quillora::book
