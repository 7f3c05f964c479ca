/*
 * Declares the object through which menus, games and other modules reach the daily challenge. It
 * owns three helpers: one reports the state of play, one knows the levels, one sets the first
 * month. They are built along with it but start working once the module is ready.
 */
#pragma once

#include "app/features/ModuleInterfaces.h"
#include "app/modules/daily_challenge/DailyChallengeAppStateSender.h"
#include "app/modules/daily_challenge/DailyChallengeContentProvider.h"
#include "app/modules/daily_challenge/DailyChallengeLocaleChangeHandler.h"
#include "modules/daily_challenge/DailyChallengeUiController.h"
#include "screens/menus/MenuModules.h"

namespace quillora::app {

/// The game's hold on the daily challenge.
class DailyChallengeWrapper : public engine::Tracked, public IDailyChallenge, public menus::IDailyChallengeMenu {
public:
    DailyChallengeWrapper(engine::Ref<game::UserProfileManager> userProfileManager,
                          engine::Ref<platform::IConfigController> config,
                          engine::Ref<shell::LocaleProvider> localeProvider);

    /// Starts the module; a second call does nothing.
    void Initialize(daily::DailyChallengeInitializationData data);
    /// When the module has called back.
    void OnDailyChallengeInitialized();

    // There is no controller before Initialize, so this must not be called earlier. Return types
    // here are qualified because inside the class these names mean the methods, not the types.
    daily::DailyChallengeController& DailyChallengeController() const { return *_dailyChallengeController; }
    app::DailyChallengeAppStateSender& DailyChallengeAppStateSender() { return _appStateSender; }
    app::DailyChallengeContentProvider& DailyChallengeContentProvider() { return _contentProvider; }

    bool IsFeatureShown() const override;
    bool IsTabWindow(const ui::IWindowController& window) const override;
    /// In the present scene.
    void OpenCalendar(const menus::CalendarRequest& request) override;

private:
    engine::Ref<game::UserProfileManager> _userProfileManager;
    engine::Ref<platform::IConfigController> _nimboConfig;
    engine::Ref<shell::LocaleProvider> _localeProvider;
    engine::Ref<daily::DailyChallengeController> _dailyChallengeController;
    // Gets the wrapper while that is still being built; it is first put to work by Subscribe, when
    // the controller exists.
    app::DailyChallengeAppStateSender _appStateSender{*this};
    app::DailyChallengeContentProvider _contentProvider;
    // Built from the three references above, so it has to stay declared after them: members are
    // initialized in the order of declaration, and moved up it would copy references not yet set.
    DailyChallengeLocaleChangeHandler _localeChangeHandler{_nimboConfig, _localeProvider, _userProfileManager};

    REFLECT(DailyChallengeWrapper, (engine::Tracked, IDailyChallenge, menus::IDailyChallengeMenu))
};

}  // namespace quillora::app
