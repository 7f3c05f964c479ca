#include "engine/app/Application.h"
#include "engine/platform/Device.h"
#include "platform/standin/Plugin.h"
#include "platform/standin/Sheet.h"
#include "platform/standin/StandIn.h"

namespace quillora::platform::standin {

namespace {

/// The desk covers the game, which hears of its end as it gets the focus back. What is sent with a visit
/// stands in the journal.
auto Page(const char* title, const char* text) {
    return [=](const std::string& /*fields*/) {
        engine::app().setFocused(false);
        Sheet::Show(title, text, {Sheet::WayBack("Back to the game", [] { engine::app().setFocused(true); })});
    };
}

void CheckTickets() {
    const bool isOnline = engine::app().device().reachability() != engine::Reachability::None;
    SendMessage("VTicketsCountUpdated", std::to_string(isOnline ? Fact("unread_replies", 0) : -1));
}

const Plugin zendesk =
    Plugin(AndroidModule::Zendesk)
        .On("Initialize", [] {})
        .On("ShowUserTickets", Page("Your requests", "Here the support desk would show your requests."))
        .On("ShowHelpCenter", Page("Help", "Here the support desk would show its help pages."))
        .On("StartNewRequest", Page("New request", "Here you would write to the support desk."))
        .On("SendTicketWithoutUI", [](const std::string&, const std::string&) {})
        .On("CheckTickets", CheckTickets);

}  // namespace

}  // namespace quillora::platform::standin
