#pragma once

#include "engine/base/Event.h"
#include "engine/object/RectTransform.h"
#include "modules/events_core/analytics/AnalyticsTypes.h"
#include "modules/events_core/ui/popups/PopupSettings.h"
#include "modules/events_preparation/data/PreparationRecords.h"

namespace quillora::preparation {

/// An event as its screen and its widgets see it. It stays for as long as the game runs, also after its end.
class IPreparationEvent {
public:
    static constexpr std::uint32_t EventType = 101;

    virtual ~IPreparationEvent() = default;

    virtual std::uint32_t EventId() const = 0;
    /// For reports, with the segment of `Saved`.
    virtual const events::AnalyticsEventMeta& AnalyticsMeta() const = 0;
    /// Its state, its finish time, and what its views remember from one visit to the next. Whoever changes it saves it.
    virtual EventPersistantData& Saved() const = 0;
    virtual void Save() const = 0;
    /// The same for what is remembered of all events together.
    virtual EventsPersistantData& SavedForAll() const = 0;
    virtual void SaveForAll() const = 0;

    /// Those of the player's segment; none before there is a balance.
    virtual const SegmentBalance& Balance() const = 0;
    virtual int CurrentLevelIndex() const = 0;
    /// The last level whose reward is on the field; -1 for none.
    virtual int LastAwardedLevelIndex() const = 0;
    virtual void SetLastAwardedLevel(int index) = 0;
    /// There is nothing more to show of it.
    virtual bool IsOver() const = 0;

    /// Asks the game for the next level; the game may show a question at the button.
    virtual void RequestLevel(engine::Ref<engine::RectTransform> playButton) const = 0;
    /// The onboarding's step.
    virtual void OnScreenOpened() = 0;

    virtual void PlayClickSound() const = 0;
    /// One of its Resources package, such as "um_ev_preparation_box_opening". False when it hasn't got that.
    virtual bool PlaySound(std::string_view id) const = 0;
    virtual void StopAllSounds() const = 0;

    // True when it has opened; only then is the callback, which may be none, called.
    virtual bool OpenTutorialPopup(const std::vector<engine::TemplateOf<events::CommonTutorialSliderPage>>& pages,
                                   std::function<void()> onClosed) = 0;
    /// The end of a won event, over its screen; once.
    virtual bool OpenFinishWinPopup(engine::TemplateOf<events::CommonFinishPopupContent> content) = 0;
    /// Popups above the event's screen go too.
    virtual void OpenStartScreen() const = 0;
    virtual void ReturnToWinScreen() const = 0;

    engine::Event<stages::RunState> StateChanged;
};

}  // namespace quillora::preparation
