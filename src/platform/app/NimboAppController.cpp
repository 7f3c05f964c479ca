/*
 * Links the game to the Android plug-ins for consent, life cycle and identifiers. Questions and
 * commands go out as static calls, while news comes back through NimboDispatcher as a message name
 * with data, which OnNativeMessage turns into events. OnInitialize sets up the listeners before it
 * starts the plug-ins, but the controller counts as ready only with the first VConsent message. A
 * request to delete user data is confirmed to the plug-in once the listeners have reported that
 * they are done.
 */
#include "platform/app/NimboAppController.h"

#include <fcntl.h>
#include <sys/stat.h>

#include <atomic>

#include "core/extensions/Json.h"
#include "engine/app/Application.h"
#include "platform/native/AndroidInvoker.h"
#include "platform/native/NativeMessage.h"
#include "platform/native/NimboDispatcher.h"
#include "platform/wrappers/WrapperContext.h"

namespace quillora::platform {

namespace {

enum class Methods {
    ConsentInit,
    SubscribeOnConsentChanges,
    HasConsent,
    ShowPrivacySettings,
    ShowPrivacyPolicy,
    ShowTerms,
    SendEventWithConsentParams,
    SubscribeOnDeleteUserData,
    DeleteUserDataFinished,
    ShowPrivacyPreferences,
    GetApplies
};
ENUM_NAMES(Methods, ConsentInit, SubscribeOnConsentChanges, HasConsent, ShowPrivacySettings, ShowPrivacyPolicy,
           ShowTerms, SendEventWithConsentParams, SubscribeOnDeleteUserData, DeleteUserDataFinished,
           ShowPrivacyPreferences, GetApplies)

enum class LifeCycleMethods { LifecycleInit, GetCurrentSessionId, GetCurrentSessionNs };
ENUM_NAMES(LifeCycleMethods, LifecycleInit, GetCurrentSessionId, GetCurrentSessionNs)

enum class IdMethods { GetQuid, SetQuid, GetNimboAppId, GetInstallationId, GetAdvertisingId };
ENUM_NAMES(IdMethods, GetQuid, SetQuid, GetNimboAppId, GetInstallationId, GetAdvertisingId)

enum class Callbacks { VConsent, VLApplicationStateChanged, VLSessionStateChanged, VContactSupport, VDeleteUserData };
// OnNativeMessage looks a message's text up among these names, so a renamed member would no longer
// match its message.
ENUM_NAMES(Callbacks, VConsent, VLApplicationStateChanged, VLSessionStateChanged, VContactSupport, VDeleteUserData)

template <class Result = void, class... Arguments>
Result Call(Methods method, Arguments&&... arguments) {
    // The type of the method's enumeration picks the overload, and with it the plug-in module, so
    // callers can't pair a method with the wrong one.
    return AndroidInvoker::CallStatic<Result>(AndroidModule::Consent, method, NimboAppController::Tag, arguments...);
}
template <class Result = void>
Result Call(LifeCycleMethods method) {
    return AndroidInvoker::CallStatic<Result>(AndroidModule::Lifecycle, method, NimboAppController::Tag);
}
std::string Call(IdMethods method) {
    return AndroidInvoker::CallStatic<std::string>(AndroidModule::Id, method, NimboAppController::Tag);
}

struct ConsentState {
    bool consent = false;
    REFLECT(ConsentState, (), consent)
};

core::DateTime DataFolderCreated() {
    // Zeroed first: if statx fails, the seconds stay 0 and the result is the Unix epoch in local
    // time.
    struct statx folder{};
    statx(AT_FDCWD, engine::app().settings().data.c_str(), 0, STATX_BTIME, &folder);
    const core::DateTime epoch(core::DateTime::UnixEpochTicks, core::DateTimeKind::Utc);
    return epoch.AddSeconds(static_cast<double>(folder.stx_btime.tv_sec)).ToLocalTime();
}

}  // namespace

NimboAppController::NimboAppController() {
    // Bound under the interface type, the same one that GetInstance asks for.
    WrapperContext::Bind<INimboAppController>(*this);
}

engine::Ref<INimboAppController> NimboAppController::GetInstance() {
    return WrapperContext::GetInstance<INimboAppController>();
}

void NimboAppController::OnInitialize() {
    engine::app().onFocusChanged.subscribe(this, [this](bool hasFocus) { _gameboxFocusChanged.raise(hasFocus); });
    // Registered before the calls below, as the plug-ins may send messages as soon as they start.
    // A message that came earlier would find no listener.
    NimboDispatcher::RegisterListener(this, &NimboAppController::OnNativeMessage);
    // Raised before the consent plug-in is started, so whoever wants to hear it must subscribe
    // before initialization.
    _consentShown.raise();
    Call(Methods::ConsentInit);
    Call(LifeCycleMethods::LifecycleInit);
    Call(Methods::SubscribeOnConsentChanges);
    Call(Methods::SubscribeOnDeleteUserData);
}

void NimboAppController::OnNativeMessage(const std::string& message, const std::string& data) {
    const auto callback = engine::enumValue<Callbacks>(message);
    // A message whose name is not among the Callbacks is ignored.
    if (!callback) return;
    // Coming back is told in the next frame, when the game draws again; leaving at once, as there may be none.
    switch (*callback) {
        case Callbacks::VConsent:
            // Any answer makes the controller ready, a refusal too. Later changes of consent come
            // by the same message, hence the check. It is done before the event, so listeners
            // already find the controller initialized.
            if (!IsInitialized()) SetInitialized();
            _consentAccepted.raise(extensions::ParseGameboxJson<ConsentState>(data).consent);
            break;
        case Callbacks::VLApplicationStateChanged:
            // Data that yields no state raises no event.
            if (const auto state = ReadState<NimboAppState>(data))
                Tell(_appStateChanged, *state, *state == NimboAppState::foreground);
            break;
        case Callbacks::VLSessionStateChanged:
            if (const auto state = ReadState<NimboSessionState>(data))
                Tell(_sessionStateChanged, *state,
                     *state == NimboSessionState::started || *state == NimboSessionState::merged);
            break;
        case Callbacks::VContactSupport:
            _contactSupport.raise();
            break;
        case Callbacks::VDeleteUserData:
            OnRemoveUserData();
            break;
    }
}

template <class State>
void NimboAppController::Tell(const engine::Event<State>& event, State state, bool isLater) {
    if (isLater)
        PostToMain(this, [&event, state] { event.raise(state); });
    else
        event.raise(state);
}

void NimboAppController::OnRemoveUserData() {
    const auto finished = [] { Call(Methods::DeleteUserDataFinished); };
    // Each request counts its own listeners, as another one may come before they are done.
    const auto left = std::make_shared<std::atomic<std::ptrdiff_t>>(_removeUserData.handlerCount());
    // Without listeners nothing would count down to zero, so the plug-in gets its answer right
    // away.
    if (*left == 0) return finished();
    // The full count is taken before the first listener is told, so one that finishes at once
    // can't end the request early. With two listeners it goes 2, 1, 0, and the second answer calls
    // the plug-in. The shared pointer keeps the counter alive after this method returns, and the
    // atomic lets answers come from different threads. A listener that answered twice would use up
    // another's turn.
    _removeUserData.raise([left, finished] {
        if (--*left == 0) finished();
    });
}

std::string NimboAppController::Quid() const {
    return Call(IdMethods::GetQuid);
}
void NimboAppController::SetQuid(const std::string& quid) {
    // Goes to the invoker directly, since the Call for IdMethods takes no arguments and returns a
    // text.
    AndroidInvoker::CallStatic(AndroidModule::Id, IdMethods::SetQuid, Tag, quid);
}
std::string NimboAppController::Qaid() const {
    return Call(IdMethods::GetNimboAppId);
}
std::string NimboAppController::InstallationId() const {
    return Call(IdMethods::GetInstallationId);
}
std::string NimboAppController::AdvertisingId() const {
    return Call(IdMethods::GetAdvertisingId);
}
int NimboAppController::SessionNumber() const {
    return Call<int>(LifeCycleMethods::GetCurrentSessionId);
}
int NimboAppController::SessionNs() const {
    return Call<int>(LifeCycleMethods::GetCurrentSessionNs);
}

bool NimboAppController::IsConsentAccepted() const {
    return Call<bool>(Methods::HasConsent);
}
void NimboAppController::ShowPrivacyRights() {
    Call(Methods::ShowPrivacySettings);
}
void NimboAppController::ShowPrivacyPreferences() {
    Call(Methods::ShowPrivacyPreferences);
}
void NimboAppController::ShowPrivacyPolicy() {
    Call(Methods::ShowPrivacyPolicy);
}
void NimboAppController::ShowTerms() {
    Call(Methods::ShowTerms);
}
void NimboAppController::SendEventWithConsentParams(const std::string& eventId) {
    Call(Methods::SendEventWithConsentParams, eventId);
}

NimboRegion NimboAppController::GetRegion() const {
    const auto region = static_cast<NimboRegion>(Call<int>(Methods::GetApplies));
    // A number without a name in NimboRegion counts as Other: 2 gives US_CA, 7 gives Other.
    return engine::enumName(region).empty() ? NimboRegion::Other : region;
}

core::DateTime NimboAppController::InstallDate() const {
    const auto milliseconds =
        AndroidInvoker::CallStatic<std::int64_t>(AndroidModule::NimboUtils, "GetInstallDate", Tag);
    // The plug-in says -1 when it doesn't know the date.
    if (milliseconds == -1) return DataFolderCreated();
    // A tick is 100 nanoseconds, so a millisecond has 10,000 of them: 1,000 milliseconds add
    // 10,000,000 ticks, one second after the epoch.
    return core::DateTime(core::DateTime::UnixEpochTicks + milliseconds * 10'000, core::DateTimeKind::Utc);
}

}  // namespace quillora::platform
