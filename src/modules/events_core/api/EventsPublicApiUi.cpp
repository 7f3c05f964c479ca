/*
 * Lets the game show what the event types offer: popups, screens, titles and win screen widgets.
 * Offers to show something go through the open types in order and end at the first that accepts.
 * Questions about one event go through `UiOf` to its live type and get an empty answer or false
 * without one. Widget lists are joined over the open types that have the widget feature, and two
 * signals carry the types' wishes back to the game.
 */
#include "modules/events_core/api/EventsPublicApiUi.h"

#include "modules/events_core/api/FanOut.h"

namespace quillora::events {

using Widgets = IEventTypeFeatureWinScreenWidgets;

// Asking is also showing: the type that answers true has taken the popup, and later types are not
// asked. On false nobody will call `onPopupClosed`, so the caller must carry on by itself.
bool EventsPublicApiUi::TryShowPopup(const std::function<void()>& onPopupClosed) const {
    return std::ranges::any_of(_types.OpenSubs(),
                               [&](auto* sub) { return sub->ProviderUi().TryShowPopup(onPopupClosed); });
}

bool EventsPublicApiUi::TryShowInvitation(const std::function<void()>& onPopupClosed) const {
    return std::ranges::any_of(_types.OpenSubs(),
                               [&](auto* sub) { return sub->ProviderUi().TryShowInvitation(onPopupClosed); });
}

// Only a question, with no callback to wait for. One open type that still awaits a result is
// enough for true.
bool EventsPublicApiUi::AwaitsResult() const {
    return std::ranges::any_of(_types.OpenSubs(), [](auto* sub) { return sub->ProviderUi().AwaitsResult(); });
}

bool EventsPublicApiUi::TryShowPopupOnWinScreen(const std::function<void()>& onPopupClosed) const {
    return std::ranges::any_of(_types.OpenSubs(),
                               [&](auto* sub) { return sub->ProviderUi().TryShowPopupOnWinScreen(onPopupClosed); });
}

bool EventsPublicApiUi::TryShowPreWinScreenAnimation(const std::function<void()>& onAnimationDone) const {
    // The animation is an optional feature, so types without it are filtered out first. The
    // methods above use `ProviderUi`, which a type always hands out.
    return std::ranges::any_of(FeaturesOf<IEventTypeFeaturePreWinScreenAnimation>(_types.OpenSubs()),
                               [&](auto* feature) { return feature->TryShowPreWinScreenAnimation(onAnimationDone); });
}

std::string EventsPublicApiUi::GetEventTitle(std::uint32_t eventType, std::uint32_t eventId) const {
    auto* ui = UiOf(eventType);
    return ui ? ui->GetEventTitle(eventId) : "";
}

std::optional<EventWinScreenData> EventsPublicApiUi::GetWinScreenData(std::uint32_t eventType,
                                                                      std::uint32_t eventId) const {
    auto* ui = UiOf(eventType);
    // No value can mean that the type isn't live or that the type itself has nothing for this
    // event.
    return ui ? ui->GetWinScreenData(eventId) : std::nullopt;
}

std::optional<EventActionSheetData> EventsPublicApiUi::GetActionSheetData(std::uint32_t eventType,
                                                                          std::uint32_t eventId) const {
    auto* ui = UiOf(eventType);
    return ui ? ui->GetActionSheetData(eventId) : std::nullopt;
}

bool EventsPublicApiUi::OpenEventScreen(std::uint32_t eventType, std::uint32_t eventId, const AnalyticsName& placement,
                                        bool isBackToWinScreen) const {
    auto* ui = UiOf(eventType);
    return ui && ui->OpenEventScreen(eventId, placement.Text, isBackToWinScreen);
}

void EventsPublicApiUi::SetupWidgetLogic(const std::vector<widgets::NimboWidgetSetup>& setup,
                                         std::optional<std::uint32_t> eventTypeId) const {
    // `auto` makes a local copy, so the erasing below leaves the list held by `_types` as it is.
    auto subs = _types.LiveSubs();
    // With types 3, 5 and 8 live, an id of 5 leaves just that one, and an id of 4 leaves none, so
    // nothing is set up. Without an id the list stays whole.
    if (eventTypeId) std::erase_if(subs, [&](const auto* sub) { return sub->EventTypeId() != *eventTypeId; });
    for (Widgets* feature : FeaturesOf<Widgets>(subs)) feature->SetupWidgetLogic(setup);
}

std::vector<widgets::NimboWalletDataPair> EventsPublicApiUi::GetWalletsList(int gameMode) const {
    return Gather(FeaturesOf<Widgets>(_types.OpenSubs()), [=](Widgets* of) { return of->GetWalletsList(gameMode); });
}

std::vector<widgets::NimboWidgetDataPair> EventsPublicApiUi::GetWinScreenWidgetsList(int gameMode) const {
    return Gather(FeaturesOf<Widgets>(_types.OpenSubs()), [=](Widgets* of) { return of->GetWidgetsList(gameMode); });
}

std::vector<EventsPublicApiUi::WinScreenWidgetPair> EventsPublicApiUi::GetWinScreenWidgets(int gameMode) const {
    return Gather(_types.OpenSubs(), [=](const IEventTypeController* sub) {
        Widgets* feature = sub->GetFeature<Widgets>();
        auto pairs = feature ? feature->GetWidgets(gameMode) : std::vector<WinScreenWidgetPair>();
        // Stamps the owner on the pairs, replacing whatever id the feature put there, so that the
        // joined list still tells whose widget each is. The id belongs to the type, which is why
        // the types are walked here and not their features.
        for (WinScreenWidgetPair& pair : pairs) pair.EventTypeId = sub->EventTypeId();
        return pairs;
    });
}

void EventsPublicApiUi::OnTerminateWidgetRequest(const widgets::NimboWidgetId& id) const {
    // With no event types at all there is no widget of theirs to remove, and listeners are not
    // disturbed.
    if (!_types.Subs().empty()) TerminateWidgetRequest.raise(id);
}

// Searches the live types, not just the open ones, so a title or screen data can still be had for
// a type that is hidden for now.
IEventTypeProviderUi* EventsPublicApiUi::UiOf(std::uint32_t eventType) const {
    IEventTypeController* sub = _types.GetLiveSub(eventType);
    return sub ? &sub->ProviderUi() : nullptr;
}

}  // namespace quillora::events
