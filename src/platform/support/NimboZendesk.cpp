/*
 * Connects the game to the support desk's native plug-in. Opening a screen marks the desk as
 * opened, and the next return of focus is taken as its closing, which asks for unread replies
 * again. The request controller decides whether such a question goes out; the answer comes back as
 * a native message and is passed on as an event. Ticket fields gather in a list that is turned
 * into JSON for each screen or ticket.
 */
#include "platform/support/NimboZendesk.h"

#include <charconv>

#include "core/di/Exceptions.h"
#include "engine/app/Application.h"
#include "platform/analytics/QuilloraAnalytics.h"
#include "platform/app/INimboAppController.h"
#include "platform/config/NimboAbController.h"
#include "platform/native/AndroidInvoker.h"
#include "platform/native/NimboDispatcher.h"
#include "platform/utils/NimboUtils.h"
#include "platform/wrappers/WrapperContext.h"

namespace quillora::platform {

namespace {

constexpr const char* AbGroupsKey = "360009076018";
constexpr const char* QuidKey = "360012974318";
constexpr const char* InstallDate = "8490058267802";
constexpr const char* FreeStorageBytes = "8490045950362";

/// ISO 8601 with seven digits after the second, and the zone as far as the date knows it.
std::string RoundTripText(core::DateTime time) {
    // A date of neither kind keeps an empty zone, as nothing is known about its offset.
    std::string zone = time.Kind() == core::DateTimeKind::Utc ? "Z" : "";
    if (time.Kind() == core::DateTimeKind::Local) {
        const auto minutes = static_cast<int>((time - time.ToUniversalTime()).TotalMinutes());
        // The sign is written apart from the digits, so that both parts can use absolute values:
        // -210 minutes gives "-03:30".
        zone = fmt::format("{}{:02}:{:02}", minutes < 0 ? '-' : '+', std::abs(minutes) / 60, std::abs(minutes) % 60);
    }
    return fmt::format("{:04}-{:02}-{:02}T{:02}:{:02}:{:02}.{:07}{}", time.Year(), time.Month(), time.Day(),
                       time.Hour(), time.Minute(), time.Second(), time.Ticks() % core::TimeSpan::TicksPerSecond, zone);
}

enum class Methods { Initialize, ShowUserTickets, ShowHelpCenter, CheckTickets, StartNewRequest, SendTicketWithoutUI };
// The names listed here are the ones the plug-in registers its functions under, so renaming an
// entry changes which native method is called.
ENUM_NAMES(Methods, Initialize, ShowUserTickets, ShowHelpCenter, CheckTickets, StartNewRequest, SendTicketWithoutUI)

template <class... Arguments>
void Call(Methods method, const Arguments&... arguments) {
    AndroidInvoker::CallStatic(AndroidModule::Zendesk, method, NimboZendesk::Tag, arguments...);
}

}  // namespace

NimboZendesk::NimboZendesk() {
    DependOn<INimboAppController>();
    WrapperContext::Bind<INimboZendesk>(*this);
}

void NimboZendesk::OnInitialize() {
    engine::app().onFocusChanged.subscribe(this, [this](bool hasFocus) {
        // The exchange clears the mark as it reads it, so one visit is reported once and later
        // changes of focus pass without effect.
        if (hasFocus && std::exchange(_isZendeskOpened, false)) OnClosed();
    });
    // The listener is in place before the plug-in is started, so that no early message is missed.
    NimboDispatcher::RegisterListener(this, &NimboZendesk::OnNativeMessage);
    Call(Methods::Initialize);
    SetInitialized();

    WrapperContext::AddCallback([self = engine::Ref(this)](IConfigController& config) {
        // The callback may come after the service is gone; the reference is then empty and nothing
        // is touched.
        if (!self) return;
        const auto update = [&requests = self->_requests, &config] { requests.OnConfigUpdated(config); };
        config.ConfigUpdated().subscribe(self.get(), update);
        // The settings are applied once right away, as the event tells only of later changes.
        update();
    });
    const auto controller = WrapperContext::GetInstance<INimboAppController>();
    SetCustomParameter(InstallDate, RoundTripText(controller->InstallDate()));
    SetCustomParameter(QuidKey, controller->Quid());
}

void NimboZendesk::OnNativeMessage(const std::string& message, const std::string& data) {
    // The listener also gets messages meant for other services.
    if (message != "VTicketsCountUpdated") return;
    int count = 0;
    const auto [end, error] = std::from_chars(data.data(), data.data() + data.size(), count);
    // The whole text must be a number: "3" counts, while "3x" and an empty text don't. -1 is the
    // plug-in's sign that it has no count, as when the device is offline.
    const bool isNumber = error == std::errc() && end == data.data() + data.size() && count != -1;
    _requests.OnAnswer(isNumber ? std::optional(count) : std::nullopt);
    // Raised for an answer without a count as well; listeners then get the last known number
    // again.
    _updateMessagesCount.raise(MessagesCount());
}

void NimboZendesk::OnClosed() {
    // This resets the time of the last request and so has to come before the new one, which the
    // interval might otherwise hold back.
    _requests.OnZendeskClosed();
    RequestUnreadMessagesCount();
    _zendeskClosed.raise();
}

// A known key gets the new value in its old place, so the JSON never holds a key twice and keeps
// the order in which the keys were first set.
void NimboZendesk::SetCustomParameter(const std::string& key, const std::string& value) {
    const auto known =
        std::find_if(_customKeys.begin(), _customKeys.end(), [&](const auto& field) { return field.first == key; });
    if (known == _customKeys.end())
        _customKeys.emplace_back(key, value);
    else
        known->second = value;
}

// The groups and the free storage can change while the game runs, so they are refreshed for each
// payload. If their service is absent or not ready, the field keeps its earlier value or stays
// out.
std::string NimboZendesk::Payload() {
    engine::Ref<INimboAbController> groups;
    if (WrapperContext::TryGetInstance(groups) && groups->IsInitialized())
        SetCustomParameter(AbGroupsKey, fmt::format("{}", fmt::join(groups->ActualGroups(), ",")));
    engine::Ref<INimboUtils> utils;
    if (WrapperContext::TryGetInstance(utils) && utils->IsInitialized())
        SetCustomParameter(FreeStorageBytes, std::to_string(utils->GetAvailableDiskMemoryBytes()));

    std::string json = "{";
    // A size above 1 means that a field already follows the brace, so the comma is due:
    // {"a":"1","b":"2"}.
    for (const auto& [key, value] : _customKeys)
        json += fmt::format(R"({}"{}":"{}")", json.size() > 1 ? "," : "", key,
                            QuilloraAnalytics::RemoveInvalidJsonFieldSymbols(value));
    return json + "}";
}

void NimboZendesk::CheckInitialized() const {
    if (!IsInitialized()) throw core::VNotInitializedException(engine::typeOf(*this).shortName());
}

void NimboZendesk::OnOpen() {
    // The check comes first, so a call that is refused leaves neither a mark nor a saved time of
    // opening.
    CheckInitialized();
    _requests.OnZendeskOpened();
    _isZendeskOpened = true;
}

// The theme is accepted for the interface's sake and not passed to the plug-in. OnOpen runs before
// the native call, so the mark is set by the time focus returns.
void NimboZendesk::ShowUserTickets(int) {
    OnOpen();
    Call(Methods::ShowUserTickets, Payload());
}
void NimboZendesk::ShowHelpCenter(int) {
    OnOpen();
    Call(Methods::ShowHelpCenter, Payload());
}
void NimboZendesk::StartNewRequest(int) {
    OnOpen();
    Call(Methods::StartNewRequest, Payload());
}
void NimboZendesk::SendTicketWithoutUI(int, const std::string& description) {
    // No screen opens here, so OnOpen is left out; otherwise the next return of focus would pass
    // for the closing of the desk.
    CheckInitialized();
    Call(Methods::SendTicketWithoutUI, Payload(), description);
}

void NimboZendesk::RequestUnreadMessagesCount() {
    CheckInitialized();
    if (_requests.TryBeginRequest()) Call(Methods::CheckTickets);
}

}  // namespace quillora::platform
