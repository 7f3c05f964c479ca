/*
 * Declares the controller that stands between the game and the Android plug-ins for consent,
 * sessions and identifiers. It owns the events that listeners subscribe to and raises them when
 * native messages arrive. Identifiers, session numbers and consent are not stored here but asked
 * of the plug-ins at each call. Other code reaches the bound controller through GetInstance.
 */
#pragma once

#include "core/log/Tag.h"
#include "platform/app/INimboAppController.h"

namespace quillora::platform {

class NimboAppController : public core::VInitializeBase, public INimboAppController {
public:
    static inline const log::Tag Tag{"[vapp]"};

    NimboAppController();
    /// The controller, if it is a `T`.
    template <class T>
    static engine::Ref<T> GetInstance() {
        // The cast gives null when the bound controller is not a T, so the result must be checked
        // before use.
        return engine::Ref<T>(dynamic_cast<T*>(GetInstance().get()));
    }
    static engine::Ref<INimboAppController> GetInstance();

    std::string Quid() const override;
    void SetQuid(const std::string& quid) override;
    // Like the other event accessors, this hands out a reference to a member, which is valid only
    // as long as the controller lives.
    engine::Event<bool>& ConsentAccepted() override { return _consentAccepted; }
    engine::Event<>& ConsentShown() override { return _consentShown; }
    engine::Event<NimboAppState>& AppStateChanged() override { return _appStateChanged; }
    /// Never raised on this platform.
    engine::Event<const std::string&>& QuidUpdated() override { return _quidUpdated; }
    engine::Event<>& ContactSupport() override { return _contactSupport; }
    engine::Event<const DataRemoved&>& RemoveUserData() override { return _removeUserData; }
    bool IsConsentAccepted() const override;
    void ShowPrivacyRights() override;
    void ShowPrivacyPreferences() override;
    NimboRegion GetRegion() const override;
    void ShowPrivacyPolicy() override;
    void ShowTerms() override;
    void SendEventWithConsentParams(const std::string& eventId) override;
    // This and the next method are required by the interface but do nothing here.
    void AppSettingsPressed() override {}
    void AppSettingsAboutPressed() override {}
    // A fixed answer; no plug-in is asked.
    NimboTrackingStatus GetTrackingStatus() const override { return NimboTrackingStatus::not_determined; }

    int SessionNumber() const override;
    int SessionNs() const override;
    std::string Qaid() const override;
    std::string InstallationId() const override;
    std::string AdvertisingId() const override;
    /// UTC from the plug-in; where that doesn't know, the local time at which the data folder was made.
    core::DateTime InstallDate() const override;
    engine::Event<NimboSessionState>& SessionStateChanged() override { return _sessionStateChanged; }

    // Follows the focus of the engine's application and not a plug-in message, so it is separate
    // from AppStateChanged.
    engine::Event<bool>& GameboxFocusChanged() override { return _gameboxFocusChanged; }

protected:
    void OnInitialize() override;

private:
    void OnNativeMessage(const std::string& message, const std::string& data);
    // Raises the event at once, or posts it to the main thread when isLater is true.
    template <class State>
    void Tell(const engine::Event<State>& event, State state, bool isLater);
    void OnRemoveUserData();

    engine::Event<bool> _consentAccepted, _gameboxFocusChanged;
    engine::Event<> _consentShown, _contactSupport;
    engine::Event<NimboAppState> _appStateChanged;
    engine::Event<NimboSessionState> _sessionStateChanged;
    engine::Event<const std::string&> _quidUpdated;
    // Its number of handlers decides how many answers a deletion request waits for, so each
    // subscriber has to call the function it gets.
    engine::Event<const DataRemoved&> _removeUserData;

    REFLECT(NimboAppController, (core::VInitializeBase, INimboAppController))
};

}  // namespace quillora::platform
