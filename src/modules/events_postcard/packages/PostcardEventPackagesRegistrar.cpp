/*
 * Hands the content of accepted packages to the module's services under the event's id, and keeps
 * the banner template and the bundle for the event itself. Each registration first puts its
 * content in place and then marks the package, which calls the owner back. UnregisterAll takes the
 * content out of the services again, guided by the set of marked packages.
 */
#include "modules/events_postcard/packages/PostcardEventPackagesRegistrar.h"

#include "modules/events_postcard/PostcardController.h"
#include "modules/events_postcard/ui/SubControllerUi.h"
#include "ui/framework/templates/UiSceneSettingsBase.h"

namespace quillora::postcard {

using Registrar = PostcardEventPackagesRegistrar;
using Type = events::EventPackageType;

void Registrar::RegisterBanner(engine::Ref<engine::Template> bannerView, Texts localization, Themes themes) {
    _banner = std::move(bannerView);
    _module.Localization().AddEventLocalizationBanner(_eventId, std::move(localization));
    // Filed as a part of its own, apart from the themes that the Resources package adds for the
    // same event.
    _module.Themes().AddThemesProvider(_eventId, BannerThemesPart, themes);
    OnRegistered(Type::Banner);
}

void Registrar::RegisterResources(engine::Ref<PostcardEventBundleData> bundle,
                                  engine::Ref<ui::UiSceneSettingsBase> sceneSettings, Themes themes,
                                  const sound::ISoundEngineSettings& sounds) {
    _bundle = std::move(bundle);
    _module.Ui().AddSceneSettings(_eventId, sceneSettings);
    _module.Themes().AddThemesProvider(_eventId, themes);
    _module.Sounds().AddSettings(_eventId, sounds);
    OnRegistered(Type::Resources);
}

void Registrar::RegisterLocalization(Texts localization,
                                     engine::Ref<PostcardLocalizationKeysSwapDictionary> swapDictionary) {
    _module.Localization().AddEventLocalizationFull(_eventId, std::move(localization), std::move(swapDictionary));
    OnRegistered(Type::Localization);
}

void Registrar::RegisterLevels(PostcardEventBalanceData balance, std::uint8_t segment) {
    _owner.SetBalance(std::move(balance), segment);
    OnRegistered(Type::Levels);
}

// The type is inserted before the owner is told, so that IsRegistered and IsAllRegistered already
// count it inside the callback.
void Registrar::OnRegistered(Type type) {
    _registered.insert(type);
    _owner.OnRegistered();
}

// Banner and Localization share one removal of texts, and Banner and Resources one of themes, so
// either package is reason enough for the call. Levels needs none, because its balance was moved
// to the owner.
void Registrar::UnregisterAll() {
    if (IsRegistered(Type::Banner) || IsRegistered(Type::Localization))
        _module.Localization().RemoveEventLocalization(_eventId);
    if (IsRegistered(Type::Banner) || IsRegistered(Type::Resources)) _module.Themes().RemoveThemesProvider(_eventId);
    if (IsRegistered(Type::Resources)) {
        _module.Sounds().RemoveSettings(_eventId);
        _module.Ui().RemoveSceneSettings(_eventId);
    }
    _banner = nullptr;
    _bundle = nullptr;
}

}  // namespace quillora::postcard
