#pragma once

#include "localization/fonts/TmpFontsControllerBase.h"
#include "modules/events_core/packages/SubControllerPackages.h"
#include "modules/events_core/themes/SubControllerThemes.h"
#include "modules/events_core/ui/components/EventBinding.h"
#include "modules/events_paper_plane/Constants.h"
#include "modules/events_paper_plane/packages/PaperPlaneTournamentEventPackagesRegistrar.h"

namespace quillora::paper_plane {

/// What an event's packages hold for its views: texts, colours and assets; and the module's fonts.
class PaperPlaneLooks : public engine::Tracked {
public:
    using Paths = PaperPlaneTournamentEventBundleData;

    /// `resources` is the package with the assets.
    PaperPlaneLooks(std::uint32_t eventId, const events::MasterConfigEventPackage& resources,
                    const PaperPlaneTournamentEventPackagesRegistrar& registrar,
                    events::SubControllerPackages& packages, events::CommonEventThemesController& themes,
                    engine::Ref<localization::TmpFontFile> latinFonts)
        : _eventId(eventId),
          _resources(resources),
          _registrar(registrar),
          _packages(packages),
          _themes(themes),
          _latinFonts(std::move(latinFonts)) {}

    std::uint32_t EventId() const { return _eventId; }
    /// The assets: their package is in use.
    bool AreLoaded() const { return static_cast<bool>(_registrar.Bundle()); }
    /// Shaped.
    std::string Text(std::string_view key) const {
        return events::EventTexts().GetTranslation(key, Constants::EventTypeId, _eventId);
    }
    events::CommonEventFastThemesAccessRoot Theme(events::ThemeLookup lookup = {}) const {
        return _themes.Of(_eventId, lookup);
    }
    engine::Event<>& ThemeChanged() const { return _themes.ThemeChanged; }
    /// The language's, or the module's own, which are the same in every language. None when there is none for the
    /// style.
    localization::ITmpFont* GetFont(localization::ProjectFontStyle style, bool useCustomFont) const {
        if (!useCustomFont) return localization::TmpFontsControllerBase::Instance()->GetFont(style);
        const auto& fonts = _latinFonts->Fonts;
        const auto font = std::ranges::find(fonts, style, &localization::TmpFont::Style);
        return font == fonts.end() ? nullptr : &*font;
    }
    /// `Load<PaperPlaneTournamentMedalSettings>(&Paths::MedalSettingsPath)`; none when it isn't there.
    template <class T>
    auto Load(std::string Paths::* path) const {
        using Asset = decltype(_packages.GetBundleResource<T>(0, 0, 0));
        const auto& paths = _registrar.Bundle();
        if (!paths) return Asset();
        return _packages.GetBundleResource<T>(_resources.PackageType, _resources.PackageId, _eventId, (*paths).*path);
    }

private:
    const std::uint32_t _eventId;
    const events::MasterConfigEventPackage _resources;
    const PaperPlaneTournamentEventPackagesRegistrar& _registrar;
    events::SubControllerPackages& _packages;
    events::CommonEventThemesController& _themes;
    const engine::Ref<localization::TmpFontFile> _latinFonts;

    REFLECT(PaperPlaneLooks, (engine::Tracked))
};

}  // namespace quillora::paper_plane
