/*
 * Gives the game access to device functions spread over several native modules: status bar,
 * rating, languages, permissions, sound and storage. Most methods pass a call on and return its
 * answer at once. The results of the rating dialog and of the permission request arrive later as
 * native messages, which OnNativeMessage turns into events. The status bar style is remembered
 * here and applied again whenever the bar is shown.
 */
#include "platform/utils/NimboUtils.h"

#include "core/extensions/Json.h"
#include "core/screen/ScreenUtils.h"
#include "platform/native/AndroidInvoker.h"
#include "platform/native/NativeMessage.h"
#include "platform/native/NimboDispatcher.h"
#include "platform/wrappers/WrapperContext.h"

namespace quillora::platform {

namespace {

enum class Callbacks { VRDialogStateChanged, VPermissionRequestResult };
// Incoming messages are matched by these names, so they have to equal the names that the native
// side sends.
ENUM_NAMES(Callbacks, VRDialogStateChanged, VPermissionRequestResult)

struct PreferredLanguages {
    // The reflected field name serves as the JSON key, capital letter included, so renaming the
    // field changes what is read.
    std::vector<Language> Languages;
    REFLECT(PreferredLanguages, (), Languages)
};
struct PermissionResult {
    std::string permission;
    bool result = false;
    REFLECT(PermissionResult, (), permission, result)
};

}  // namespace

std::string Language::ToString() const {
    // The script goes last and takes its underscore along: "zh_TW_Hant" with one, "en_US" without.
    return Code + "_" + Country + (Script.empty() ? "" : "_" + Script);
}

NimboUtils::NimboUtils() {
    WrapperContext::Bind<INimboUtils>(*this);
}

void NimboUtils::Initialize() {
    // A repeated call does nothing, so the listener is not registered a second time.
    if (!IsInitialized()) VInitializeBase::Initialize();
}

void NimboUtils::OnInitialize() {
    // Registering comes before RateInit, so that a message sent during the start of the rating
    // module finds its listener.
    NimboDispatcher::RegisterListener(this, &NimboUtils::OnNativeMessage);
    AndroidInvoker::CallStatic(AndroidModule::Rate, "RateInit", Tag);
    SetInitialized();
}

void NimboUtils::OnNativeMessage(const std::string& message, const std::string& data) {
    // A message whose name is not among the callbacks matches neither branch and is ignored.
    const auto callback = engine::enumValue<Callbacks>(message);
    if (callback == Callbacks::VRDialogStateChanged) {
        // Data from which no state can be read raises no event.
        if (const auto state = ReadState<RateDialogState>(data)) _rateDialogStateChanged.raise(*state);
    } else if (callback == Callbacks::VPermissionRequestResult) {
        const auto answer = extensions::ParseGameboxJson<PermissionResult>(data);
        // Answers about other permissions arrive under the same message name and must not pass for
        // the one about notifications.
        if (answer.permission == "android.permission.POST_NOTIFICATIONS")
            _requestForNotificationsResult.raise(answer.result);
    }
}

void NimboUtils::SetStatusBar(StatusBarStyle style) {
    // Default means no wish: the style chosen before stays in force and nothing is sent.
    if (style == StatusBarStyle::Default) return;
    _statusBarStyle = style;
    ApplyStatusBarStyle();
}

void NimboUtils::ApplyStatusBarStyle() {
    // Until a style has been chosen, the bar keeps the look that the system gives it.
    if (_statusBarStyle == StatusBarStyle::Default) return;
    AndroidInvoker::CallStatic(AndroidModule::NimboUtils, "SetStatusBarStyle", Tag,
                               _statusBarStyle == StatusBarStyle::Light);
}

void NimboUtils::ShowStatusBar() {
    AndroidInvoker::CallStatic(AndroidModule::GameboxPlugin, "ShowStatusBar", Tag);
    _isStatusBarShown = true;
    // The style is sent again after the bar appears, which also covers one chosen while the bar
    // was hidden.
    ApplyStatusBarStyle();
}

void NimboUtils::HideStatusBar() {
    AndroidInvoker::CallStatic(AndroidModule::GameboxPlugin, "HideStatusBar", Tag);
    _isStatusBarShown = false;
}

std::string NimboUtils::GetRemoteNotificationsToken() {
    // Callers on this platform have to expect the exception, as there is no token to return.
    throw std::logic_error("Method GetRemoteNotificationsToken is not implemented for current platform.");
}

bool NimboUtils::ShowRateDialog(int delayMilliseconds) {
    // The result is the plug-in's immediate answer, not the player's; what the player does comes
    // later through VRDialogStateChanged. A delay of 1500 is sent as {"show_delay_ms":1500}.
    return AndroidInvoker::CallStatic<bool>(AndroidModule::Rate, "RateDialogShow", Tag,
                                            fmt::format(R"({{"show_delay_ms":{}}})", delayMilliseconds));
}

void NimboUtils::SetActiveScreenToModule(const std::string& screenId, bool toLowerCase) {
    std::string id = screenId;
    // The character is taken as unsigned because std::tolower is undefined for negative values,
    // which bytes beyond ASCII can have where char is signed.
    if (toLowerCase) std::transform(id.begin(), id.end(), id.begin(), [](unsigned char c) { return std::tolower(c); });
    AndroidInvoker::CallStatic(AndroidModule::Ads, "SetAppScreen", Tag, id);
}

std::int64_t NimboUtils::SecondsFromLastAnr() {
    return AndroidInvoker::CallStatic<std::int64_t>(AndroidModule::Ads, "GetLastAnrTimeInterval", Tag);
}

std::int64_t NimboUtils::SecondsFromLastCrash() {
    return AndroidInvoker::CallStatic<std::int64_t>(AndroidModule::Ads, "GetLastCrashTimeInterval", Tag);
}

std::vector<Language> NimboUtils::GetDevicePreferredLanguages() {
    const auto json = AndroidInvoker::CallStatic<std::string>(AndroidModule::NimboUtils, "GetPreferredLanguages", Tag);
    return extensions::ParseGameboxJson<PreferredLanguages>(json).Languages;
}

void NimboUtils::RequestPermissionForNotifications() {
    AndroidInvoker::CallStatic(AndroidModule::NimboUtils, "RequestNotificationPermission", Tag);
}

engine::Vec2i NimboUtils::GetScreenSizePoints() {
    return core::ScreenUtils::ScreenSize();
}

std::int64_t NimboUtils::GetAvailableDiskMemoryBytes() {
    return AndroidInvoker::CallStatic<std::int64_t>(AndroidModule::Stability, "GetAvailableDiskMemoryBytes", Tag);
}

bool NimboUtils::IsStreamMute(int streamType) {
    return AndroidInvoker::CallStatic<bool>(AndroidModule::GameboxPlugin, "isStreamMute", Tag, streamType);
}

int NimboUtils::GetStreamVolume(int streamType) {
    return AndroidInvoker::CallStatic<int>(AndroidModule::GameboxPlugin, "getStreamVolume", Tag, streamType);
}

std::vector<std::string> NimboUtilsObsoleteExtensions::GetPreferredLanguages(INimboUtils& utils) {
    std::vector<std::string> texts;
    // Unlike Language::ToString, this keeps the last underscore when there is no script: "en_US_"
    // instead of "en_US". Code that compares or stores these texts must not mix the two forms.
    for (const Language& language : utils.GetDevicePreferredLanguages())
        texts.push_back(language.Code + "_" + language.Country + "_" + language.Script);
    return texts;
}

std::string NimboUtilsObsoleteExtensions::GetLocalizationCode(INimboUtils& utils) {
    const auto languages = GetPreferredLanguages(utils);
    // The first language in the device's list decides; an empty list gives an empty text.
    return languages.empty() ? "" : languages.front();
}

}  // namespace quillora::platform
