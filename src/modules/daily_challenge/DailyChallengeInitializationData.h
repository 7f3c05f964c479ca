/*
 * Gathers the game's services and options into one value that is passed to
 * DailyChallengeController::Initialize. Most references are used there without a check, among them
 * the settings, JSON provider, state sender, notification adapter, localization and fonts, so they
 * must be set beforehand.
 */
#pragma once

#include "core/json/Json.h"
#include "engine/assets/Template.h"
#include "localization/LocalizationController.h"
#include "localization/fonts/TmpFontsControllerBase.h"
#include "modules/daily_challenge/GameContracts.h"
#include "modules/daily_challenge/settings/DailyChallengeSettings.h"
#include "platform/app/INimboAppController.h"
#include "sound/SoundEngineSettings.h"
#include "ui/framework/controls/tabs/TabBarController.h"

namespace quillora::awards {
// Declared only, which is enough to hold a Ref; code that calls these classes includes their own
// headers.
class AwardsManager;
}
namespace quillora::net {
class VNetwork;
}
namespace quillora::platform {
class INimboAbController;
}

namespace quillora::daily {

/// What the game hands to the module. It all stays the game's.
struct DailyChallengeInitializationData {
    // May be empty. It is called once at the very end of Initialize, when the module can be used.
    std::function<void()> InitializedCallback;
    engine::TemplateOf<ui::TabBarController> TabBarPrefab;
    engine::Ref<IDailyChallengeAppStateSender> AppStateSender;
    engine::Ref<IDailyChallengeAdapterUi> AdapterUi;
    engine::Ref<localization::LocalizationControllerBase> LocalizationController;
    engine::Ref<localization::TmpFontsControllerBase> FontsController;
    engine::Ref<IDailyChallengeNotificationAdapter> NotificationAdapter;
    // Needed first of all, as it is bound before any service is made.
    engine::Ref<json::IJsonProvider> JsonProvider;
    engine::Ref<platform::INimboAppController> NimboAppController;
    engine::Ref<platform::INimboAbController> NimboAbController;
    engine::Ref<IDailyChallengeLevelPreviewProvider> LevelPreviewProvider;  ///< may be absent
    engine::Ref<DailyChallengeSettings> Settings;
    engine::Ref<sound::ISoundEngineSettings> SoundSettings;
    engine::Ref<awards::AwardsManager> AwardsManager;
    engine::Ref<net::VNetwork> Network;
    bool EnabledAutorotation = false;  ///< the module may keep the screen from turning
};

}  // namespace quillora::daily
