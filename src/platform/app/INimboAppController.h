#pragma once

#include <functional>
#include <string>

#include "core/di/Initialize.h"
#include "core/time/DateTime.h"

namespace quillora::platform {

enum class NimboAppState { background, foreground };
ENUM_NAMES(NimboAppState, background, foreground)

enum class NimboSessionState { started, merged, may_stop, stopped };
ENUM_NAMES(NimboSessionState, started, merged, may_stop, stopped)

/// Whose privacy rules hold for the player.
enum class NimboRegion { Other, EU, US_CA };
ENUM_NAMES(NimboRegion, Other, EU, US_CA)

enum class NimboTrackingStatus { not_determined, authorized, denied, restricted };

using DataRemoved = std::function<void()>;

/// Consent, privacy and the user's identifier.
class INimboAppControllerImpl {
public:
    virtual ~INimboAppControllerImpl() = default;
    virtual std::string Quid() const = 0;
    virtual void SetQuid(const std::string& quid) = 0;
    virtual engine::Event<bool>& ConsentAccepted() = 0;
    virtual engine::Event<>& ConsentShown() = 0;
    virtual engine::Event<NimboAppState>& AppStateChanged() = 0;
    virtual engine::Event<const std::string&>& QuidUpdated() = 0;
    virtual engine::Event<>& ContactSupport() = 0;
    /// The player wants to be forgotten. Every listener deletes its data, at once or later, then calls the function
    /// once.
    virtual engine::Event<const DataRemoved&>& RemoveUserData() = 0;
    virtual bool IsConsentAccepted() const = 0;
    virtual void ShowPrivacyRights() = 0;
    virtual void ShowPrivacyPreferences() = 0;
    virtual NimboRegion GetRegion() const = 0;
    virtual void ShowPrivacyPolicy() = 0;
    virtual void ShowTerms() = 0;
    virtual void SendEventWithConsentParams(const std::string& eventId) = 0;
    virtual void AppSettingsPressed() = 0;
    virtual void AppSettingsAboutPressed() = 0;
    virtual NimboTrackingStatus GetTrackingStatus() const = 0;

    REFLECT(INimboAppControllerImpl, ())
};

/// Identifiers of the installation and the sessions. Each is asked of the plug-ins anew.
class INimboAppInfo {
public:
    virtual ~INimboAppInfo() = default;
    virtual int SessionNumber() const = 0;
    virtual int SessionNs() const = 0;
    virtual std::string Qaid() const = 0;
    virtual std::string InstallationId() const = 0;
    virtual std::string AdvertisingId() const = 0;
    virtual core::DateTime InstallDate() const = 0;
    virtual engine::Event<NimboSessionState>& SessionStateChanged() = 0;

    REFLECT(INimboAppInfo, ())
};

/// The application's life as the plug-ins see it. It is ready when the player has answered the question for consent,
/// this time or in an earlier run.
class INimboAppController : public INimboAppControllerImpl, public INimboAppInfo, public virtual core::IVInitialize {
public:
    virtual engine::Event<bool>& GameboxFocusChanged() = 0;

    REFLECT(INimboAppController, (INimboAppControllerImpl, INimboAppInfo, core::IVInitialize))
};

}  // namespace quillora::platform
