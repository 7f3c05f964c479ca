/*
 * Declares the context that owns the daily challenge's wrapper and adapters for as long as the
 * module runs, and that takes its settings, sounds and tab bar prefab from reflected fields.
 */
#pragma once

#include "app/modules/ModuleContext.h"
#include "app/modules/daily_challenge/DailyChallengeAdapters.h"
#include "modules/daily_challenge/DailyChallengeInitializationData.h"

namespace quillora::app {

class DailyChallengeWrapper;

/// Starts the daily challenge. Its wrapper and its controller are bound once it is ready.
class DailyChallengeContext : public ModuleContext {
public:
    DailyChallengeContext();

protected:
    void OnContainerInitialize() override;

private:
    void OnModuleInitialized();

    engine::Ref<daily::DailyChallengeSettings> _dailyChallengeSettings;
    engine::Ref<sound::SoundEngineSettingsScriptable> _dailyChallengeSoundSettings;
    engine::TemplateOf<ui::TabBarController> _tabBar;

    // Declared before the notification adapter, which holds its address: members are destroyed in
    // reverse order, so the adapter goes first.
    std::shared_ptr<DailyChallengeWrapper> _dailyChallengeWrapper;
    std::unique_ptr<DailyChallengeAdapterUi> _adapterUi;
    std::unique_ptr<DailyChallengeNotificationAdapter> _notificationAdapter;
    json::CorvaneJsonProvider _jsonProvider;

    // The three assets are filled in through reflection; the other members are made in code and
    // stay out of the list.
    REFLECT(DailyChallengeContext, (ModuleContext), _dailyChallengeSettings, _dailyChallengeSoundSettings, _tabBar)
};

}  // namespace quillora::app
