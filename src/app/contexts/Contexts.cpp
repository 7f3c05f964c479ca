/*
 * Makes the game's services in groups and binds them in the project's container. Each constructor
 * names the types its group waits for, and InitContainer then builds, initializes and binds the
 * services, so that binding in one context can release another. Where just one step needs a later
 * service, a callback postpones that step and the rest is bound without waiting. The sound and
 * vibration contexts name no dependencies here and leave all that needs the profile to such
 * callbacks.
 */
#include "app/contexts/Contexts.h"

#include "app/services/RateUsUIAdapter.h"
#include "game_data/BalanceResources.h"
#include "game_data/migrations/SavedDataMigration.h"
#include "game_data/profile/MigrationFlagsManager.h"
#include "game_data/profile/NotificationsProfileManager.h"
#include "game_data/saves/SaveDataManager.h"
#include "localization/LocalizationController.h"
#include "localization/fonts/TmpFontsController.h"
#include "localization/texts/LocalizationTextFileProvider.h"
#include "shell/locales/LocaleProvider.h"
#include "shell/services/SoundManager.h"
#include "shell/services/VibrationManager.h"

namespace quillora::app {

using namespace localization;
using core::ProjectContext;
using data_management::IDataProvider;
using game::UserProfileManager;
using platform::IConfigController;
using platform::INimboAppController;
using platform::INimboUtils;

namespace {

constexpr int ResourceRequestsAtOnce = 4;

// The contexts use it for types they have named in DependOn or, in a callback, for what they bound
// before registering it.
template <class T>
engine::Ref<T> Get() {
    return ProjectContext::GetInstance<T>();
}

}  // namespace

SavedDataContext::SavedDataContext() {
    // The application controller isn't used in InitContainer; naming it only holds the migration
    // back until it is there.
    DependOn<INimboAppController, storage::LocalStorage>();
}

void SavedDataContext::InitContainer() {
    const auto localStorage = Get<storage::LocalStorage>();
    const auto flags = std::make_shared<game::MigrationFlagsManager>(*localStorage);
    Container().Bind(flags);
    // Must return before the managers below exist, or they could read files that are still in the
    // old form. The flags come first because the migration works with them.
    game::SavedDataMigration(*localStorage, *flags).Migrate();
    Container().Bind(std::make_shared<UserProfileManager>());
    Container().Bind(std::make_shared<game::NotificationsProfileManager>());
    Container().Bind(std::make_shared<game::SaveDataManager>());
}

QgasContext::QgasContext() {
    DependOn<json::IJsonProvider, INimboAppController, ILocalizationListener, IConfigController>();
}

void QgasContext::InitContainer() {
    _qgasServerLink->SetLink(QgasUrl());
    // The language is asked for through a function and not passed as a value, so the provider can
    // learn of a change made after this point.
    const auto headers = std::make_shared<qgas::DefaultRequestsHeadersProvider>(
        Get<INimboAppController>(), [language = Get<ILocalizationListener>()] { return language->GetLanguageCode(); });
    // The headers go in as a plain pointer, which shares no ownership; the binding below hands the
    // shared one to the container. The same holds for the resources given to BalanceResources.
    const auto resources = std::make_shared<qgas::ResourcesProvider>(
        Get<IConfigController>(), _qgasServerLink, Get<json::IJsonProvider>(), headers.get(), ResourceRequestsAtOnce);
    Container().Bind(resources);
    Container().Bind<qgas::IRequestsHeadersProvider>(headers);
    Container().Bind<game::IResourcesProvider>(std::make_shared<game::BalanceResources>(resources.get()));
}

LocalizationContext::LocalizationContext() {
    DependOn<INimboUtils>();
}

void LocalizationContext::InitContainer() {
    const auto detector = std::make_shared<LanguageDetector>(Get<INimboUtils>());
    auto files =
        std::make_unique<LocalizationTextFileProvider>(detector.get(), _localizationTmpFiles, _cultureInfoConfig,
                                                       LocalizationSettingsChecker(_tmpFontsControllerSettings));
    // Each link of the chain is ready before the next one takes it: the detector serves the files,
    // and the files move into the controller. After that move "files" is empty and must not be
    // used.
    files->Initialize();
    const auto texts = std::make_shared<LocalizationController>(std::move(files));
    texts->Initialize();

    Container().BindWithImplementation<ILanguageDetector>(detector);
    Container().Bind(*_cultureInfoConfig);
    // One controller under two types: whoever asks for the interface and whoever asks for the base
    // class get the same object.
    Container().Bind<ILocalizationController>(texts);
    Container().Bind<LocalizationControllerBase>(texts);
    Container().BindWithImplementation<ILocalizationListener>(std::make_shared<LocalizationListener>(texts.get()));
    Container().BindWithImplementation<game::ILocaleProvider>(std::make_shared<shell::LocaleProvider>(_localeConfig));

    // The resources provider can't be named in DependOn. QgasContext binds it, but waits for the
    // ILocalizationListener bound above, so the two contexts would wait for each other forever.
    ProjectContext::AddCallback([self = engine::Ref(this)](qgas::ResourcesProvider& resources) {
        // The callback may come after this context is gone, and the reference is empty then.
        if (!self) return;
        const auto fonts = std::make_shared<TmpFontsController>(
            Get<LocalizationControllerBase>(), self->_tmpFontsControllerSettings, TmpFontsControllerSetup{&resources});
        fonts->Initialize();
        self->Container().Bind<TmpFontsControllerBase>(fonts);
    });
}

RateUsContext::RateUsContext() {
    // TmpFontsControllerBase is bound only in the callback of LocalizationContext, so this context
    // starts after the fonts are initialized, not just after the texts.
    DependOn<UserProfileManager, LocalizationControllerBase, ILanguageDetector, qgas::ResourcesProvider, INimboUtils,
             IConfigController, json::IJsonProvider, IDataProvider, CultureInfoConfig, TmpFontsControllerBase>();
}

void RateUsContext::InitContainer() {
    const auto rateUs = std::make_shared<widgets::RateUsController>(
        _rateUsDefaultConfig, std::make_shared<RateUsUIAdapter>(), Get<IDataProvider>(), Get<json::IJsonProvider>(),
        Get<IConfigController>(), Get<INimboUtils>(), Get<qgas::ResourcesProvider>(), Get<ILanguageDetector>(),
        Get<LocalizationControllerBase>(), Get<TmpFontsControllerBase>(), Get<CultureInfoConfig>(),
        _rateUsFontsSettings);
    rateUs->Initialize();
    // The locale comes from the player's profile, not from the language detector.
    rateUs->LocalizationFacade().SetPreferredLanguage(Get<UserProfileManager>()->Locale());
    Container().Bind(rateUs);
    // Bound separately, so that the inner controller can be found without going through the outer
    // one.
    Container().Bind(rateUs->Controller());
}

void SoundEngineContext::InitContainer() {
    // Both sets of settings are in place before the sound manager is made.
    sound::PlaybackController::AddSettings(_projectSettings);
    sound::PlaybackController::AddSettings(_widgetsSettings);
    const auto sounds = std::make_shared<shell::SoundManager>();
    Container().Bind(sounds);
    // The manager is bound at once, but learns whether sound is on only when the profile exists.
    // The callback holds a reference that doesn't keep the manager alive, hence the check.
    ProjectContext::AddCallback([sounds = engine::Ref(sounds.get())](UserProfileManager& profile) {
        if (sounds) sounds->Init(profile.IsSound());
    });
    ProjectContext::AddCallback([sounds = engine::Ref(sounds.get())](INimboAppController& application) {
        if (!sounds) return;
        application.RemoveUserData().subscribe(sounds.get(), [sounds](const platform::DataRemoved& done) {
            sounds->RemoveSoundMuteReason(shell::MuteReasonType::DisabledInSettings);  // a new player hears the game
            // Reported last, when the mute is already lifted.
            done();
        });
    });
}

void VibrationContext::InitContainer() {
    const auto vibration = std::make_shared<shell::VibrationManager>();
    Container().Bind<shell::IVibrationManager>(vibration);
    ProjectContext::AddCallback([vibration = engine::Ref(vibration.get())](UserProfileManager& profile) {
        if (!vibration) return;
        // Subscribing covers later changes only; the next line applies the value that the profile
        // already has.
        profile.OnVibrationChanged.subscribe(vibration.get(), &shell::VibrationManager::SetVibrationEnabled);
        vibration->SetVibrationEnabled(profile.IsVibration());
    });
}

}  // namespace quillora::app
