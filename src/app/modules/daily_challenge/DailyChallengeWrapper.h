#pragma once

#include "app/features/ModuleInterfaces.h"
#include "app/modules/daily_challenge/DailyChallengeAppStateSender.h"
#include "app/modules/daily_challenge/DailyChallengeContentProvider.h"
#include "modules/daily_challenge/DailyChallengeUiController.h"
#include "platform/config/IConfigController.h"
#include "screens/menus/MenuModules.h"
#include "shell/locales/LocaleProvider.h"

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

    daily::DailyChallengeController& DailyChallengeController() const { return *_dailyChallengeController; }
    app::DailyChallengeAppStateSender& DailyChallengeAppStateSender() { return _appStateSender; }
    app::DailyChallengeContentProvider& DailyChallengeContentProvider() { return _contentProvider; }

    bool IsFeatureShown() const override;
    bool IsTabWindow(const ui::IWindowController& window) const override;
    /// In the present scene.
    void OpenCalendar(const menus::CalendarRequest& request) override;

private:
    const shell::DcLocaleSettings& LocaleSettings() const;
    /// The calendar begins with the month in which the player's locale got its first puzzles.
    void UpdateFirstMonthDate();
    core::DateTime GetStartDate() const;

    engine::Ref<game::UserProfileManager> _userProfileManager;
    engine::Ref<platform::IConfigController> _nimboConfig;
    engine::Ref<shell::LocaleProvider> _localeProvider;
    engine::Ref<daily::DailyChallengeController> _dailyChallengeController;
    app::DailyChallengeAppStateSender _appStateSender{*this};
    app::DailyChallengeContentProvider _contentProvider;

    REFLECT(DailyChallengeWrapper, (engine::Tracked, IDailyChallenge, menus::IDailyChallengeMenu))
};

}  // namespace quillora::app
