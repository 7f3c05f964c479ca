#include "modules/events_postcard/packages/PostcardEventPackagesRegistrar.h"

#include "modules/events_postcard/PostcardController.h"
#include "modules/events_postcard/event/PostcardEvent.h"
#include "modules/events_postcard/ui/SubControllerUi.h"
#include "ui/framework/templates/UiSceneSettingsBase.h"

namespace quillora::postcard {

using Registrar = PostcardEventPackagesRegistrar;
using Type = events::EventPackageType;

void Registrar::RegisterBanner(engine::Ref<engine::Template> bannerView, Texts localization, Themes themes) {
    _banner = std::move(bannerView);
    _ev.Controller().Localization().AddEventLocalizationBanner(_ev.EventId(), std::move(localization));
    _ev.Controller().Themes().AddThemesProvider(_ev.EventId(), BannerThemesPart, themes);
    OnRegistered(Type::Banner);
}

void Registrar::RegisterResources(engine::Ref<PostcardEventBundleData> bundle,
                                  engine::Ref<ui::UiSceneSettingsBase> sceneSettings, Themes themes,
                                  const sound::ISoundEngineSettings& sounds) {
    _bundle = std::move(bundle);
    _ev.Controller().Ui().AddSceneSettings(_ev.EventId(), sceneSettings);
    _ev.Controller().Themes().AddThemesProvider(_ev.EventId(), themes);
    _ev.Controller().Sounds().AddSettings(_ev.EventId(), sounds);
    OnRegistered(Type::Resources);
}

void Registrar::RegisterLocalization(Texts localization,
                                     engine::Ref<PostcardLocalizationKeysSwapDictionary> swapDictionary) {
    _ev.Controller().Localization().AddEventLocalizationFull(_ev.EventId(), std::move(localization),
                                                             std::move(swapDictionary));
    OnRegistered(Type::Localization);
}

void Registrar::RegisterLevels(PostcardEventBalanceData balance, std::uint8_t segment) {
    _ev.SetBalance(std::move(balance), segment);
    OnRegistered(Type::Levels);
}

void Registrar::OnRegistered(Type type) {
    _registered.insert(type);
    _ev.StateController().TryLaunch();
}

void Registrar::UnregisterAll() {
    PostcardController& controller = _ev.Controller();
    const std::uint32_t eventId = _ev.EventId();
    if (IsRegistered(Type::Banner) || IsRegistered(Type::Localization))
        controller.Localization().RemoveEventLocalization(eventId);
    if (IsRegistered(Type::Banner) || IsRegistered(Type::Resources)) controller.Themes().RemoveThemesProvider(eventId);
    if (IsRegistered(Type::Resources)) {
        controller.Sounds().RemoveSettings(eventId);
        controller.Ui().RemoveSceneSettings(eventId);
    }
    _banner = nullptr;
    _bundle = nullptr;
}

}  // namespace quillora::postcard
