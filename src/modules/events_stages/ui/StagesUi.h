#pragma once

#include "modules/events_core/themes/SubControllerThemes.h"
#include "modules/events_core/toolkit/CommonEventPopups.h"
#include "modules/events_core/toolkit/EventColors.h"
#include "modules/events_core/toolkit/EventResourcesWait.h"
#include "modules/events_core/types/IEventTypeController.h"
#include "modules/events_core/ui/SubControllerUi.h"
#include "modules/events_stages/PackageTables.h"
#include "modules/events_stages/StagesEvent.h"

namespace quillora::ui {
class IWindowController;
}

namespace quillora::stages {

class SubControllerProcessor;

/// The keys of the texts and colours that all types have in their own words.
struct StagesKeys {
    std::string Title;
    std::string TutorialTitle, TutorialNext, Ok;
    std::string PromoText, PlayNow;
    std::string PromoWidgetText, WidgetButton;
    std::string Timer;   ///< and then "d", "h", "m" or "s"
    std::string Colors;  ///< "um_event_preparation": what the names of its colours begin with

    events::TimerKeys TimerKeys() const { return {Timer + "d", Timer + "h", Timer + "m", Timer + "s"}; }
};

/// A type's windows. A type adds its screen and what it says at the end.
class StagesUi : public engine::Tracked, public events::IEventTypeProviderUi {
public:
    using Action = std::function<void()>;

    /// The first three outlive it, and the services may still be missing.
    StagesUi(const StagesType& type, const SubControllerProcessor& processor,
             const events::EventInitializationData& services, StagesKeys keys)
        : _type(type), _processor(processor), _services(services), _keys(std::move(keys)) {}

    const StagesKeys& Keys() const { return _keys; }
    events::SubControllerUi& CoreUi() const;

    std::string GetEventTitle(std::uint32_t eventId) override;
    std::optional<events::EventWinScreenData> GetWinScreenData(std::uint32_t eventId) override;
    bool TryShowPopup(Action onPopupClosed) override;
    bool TryShowInvitation(Action onPopupClosed) override;

    /// Also when its packages are still to come. Whatever goes wrong ends on the start screen.
    void OpenEventScreenFromBanner(StagesEvent& ev, const std::string& placement);
    /// True when it has opened; only then is the callback, which may be none, called.
    bool OpenTutorialPopup(StagesEvent& ev,
                           const std::vector<engine::TemplateOf<events::CommonTutorialSliderPage>>& pages,
                           Action onClosed, int startIndex = 0);
    /// From the event's own screen, which has no more to show; a popup above it goes too.
    void ReturnToStartScreen() const;
    /// The colours of its Resources package, and no others.
    events::CommonEventFastThemesAccessRoot ThemeOf(std::uint32_t eventId) const;
    /// For popups of the type's own.
    events::CommonEventPopups PopupsOf(const StagesEvent& ev) const;

    /// What the content of the event's own widget is initialised with.
    virtual std::shared_ptr<widgets::NimboAbstractWidgetContentData> CreateWidgetContentData(
        StagesEvent& ev, widgets::NimboWidgetId id) const = 0;

protected:
    /// While it is on top, none of the type's popups opens by itself.
    virtual bool IsOwnScreen(const ui::IWindowController& window) const = 0;
    // The event is over. True when its popup has opened; only then is the callback called.
    virtual bool TryShowFinishWinPopup(StagesEvent& ev, Action onPopupClosed) = 0;
    virtual bool TryShowFinishLosePopup(StagesEvent& ev, Action onPopupClosed) = 0;
    /// None: that of the framework.
    virtual std::optional<std::pair<bool, int>> GetPopupsOverrideSettings() const { return {}; }

    /// Also one of the common popups of events.
    bool IsOwnWindowOnTop() const;
    /// The popup that has just opened goes at once when its event is that far. `UntilClosed` makes its `OnClosed`.
    void CloseFrom(StagesEvent& ev, RunState state);
    Action UntilClosed(Action onClosed);
    /// Those whose names are the keys' `Colors` with the ending. False when the type wants all of them and one is
    /// missing, which is reported.
    bool ReadColors(StagesEvent& ev, std::initializer_list<events::WantedColor> colors) const;

private:
    /// Of the events that aren't over.
    bool TryShowFirst(bool (StagesUi::*tryShow)(StagesEvent&, Action), const Action& onPopupClosed);
    bool TryShowPromoPopup(StagesEvent& ev, Action onPopupClosed);
    bool OpenPromoPopup(StagesEvent& ev, const StagedResourcesData& data, Action onClosed);
    void TakePromoColors(StagesEvent& ev, events::CommonPromoPopupWithGradientSettings& settings) const;
    bool RejectTheme(const StagesEvent& ev, const std::string& error) const;

    const StagesType& _type;
    const SubControllerProcessor& _processor;
    const events::EventInitializationData& _services;
    const StagesKeys _keys;
    events::EventResourcesWait _wait;
    engine::Subscriptions _whilePopup;
};

}  // namespace quillora::stages
