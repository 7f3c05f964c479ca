/*
 * Holds the whole module as members of one object and hands them to the framework as its
 * interfaces. Event configurations come in through SetEvents and go to the processor, which makes
 * events with the factory given to it here. The banner, levels and UI providers work on that same
 * processor, so they all see one set of events. Members are built in the order of their
 * declaration, and later ones take references to earlier ones, so that order must be kept.
 */
#pragma once

#include "modules/events_core/services/CommonEventSounds.h"
#include "modules/events_core/themes/SubControllerThemes.h"
#include "modules/events_core/types/EventTypeControllerBase.h"
#include "modules/events_core/ui/SubControllerUi.h"
#include "modules/events_paper_plane/PaperPlaneTournamentSettings.h"
#include "modules/events_paper_plane/data/PaperPlaneTournamentCommonDataController.h"
#include "modules/events_paper_plane/services/PaperPlaneTournamentEventsProcessor.h"
#include "modules/events_paper_plane/services/PaperPlaneTournamentProviders.h"
#include "modules/events_paper_plane/ui/PaperPlaneTournamentProviderUi.h"

namespace quillora::paper_plane {

/// The event type "paper-plane": it owns the module's parts and answers the framework.
class PaperPlaneTournamentController : public events::EventTypeControllerBase {
public:
    // Only ties the parts together and sets Instance(); stored data, themes, the click sound and
    // the features come with OnInitialize.
    explicit PaperPlaneTournamentController(PaperPlaneTournamentControllerInitializationData initializationData);

    /// The last one that was made; for views, which templates make.
    static engine::Ref<PaperPlaneTournamentController> Instance() { return _Instance; }

    std::string EventTypeName() const override { return Constants::TypeName; }
    std::uint32_t EventTypeId() const override { return Constants::EventTypeId; }
    std::string Version() const override { return Constants::Version; }
    std::string ModuleDirectory() const override { return Constants::ModuleDirectory; }
    events::IEventTypeProviderBanner& ProviderBanner() override { return _banner; }
    events::IEventTypeProviderUi& ProviderUi() override { return _ui; }
    events::IEventTypeProviderLevels& ProviderLevels() override { return _levels; }
    // The processor answers this itself; the other three providers are parts of their own around
    // it.
    events::IEventTypeProviderEventsStates& ProviderEventsStates() override { return _processor; }
    void SetEvents(const std::vector<events::MasterConfigEvent>& configs) override { _processor.SetEvents(configs); }
    std::vector<std::uint32_t> GetCachedEvents() override;
    void OnSessionStateChanged(platform::NimboSessionState state) override;

    // Its parts.
    PaperPlaneTournamentCommonDataController& CommonData() { return _commonData; }
    PaperPlaneTournamentEventsProcessor& Processor() { return _processor; }
    PaperPlaneTournamentProviderBanner& Banner() { return _banner; }
    PaperPlaneTournamentProviderUi& Ui() { return _ui; }
    events::CommonEventThemesController& Themes() { return _themes; }
    void SoundClick() const { _sounds.SoundClick(); }

    // What the framework and the game have given it.
    const PaperPlaneTournamentControllerInitializationData& Game() const { return _data; }
    // Dereferences the framework's pointer, so the initialization data must hold a Ui.
    events::SubControllerUi& CoreUi() const { return *CoreInitializationData().Ui; }

private:
    bool CheckIsEnabled() override;
    events::CachedConfig OnInitialize() override;

    static engine::Ref<PaperPlaneTournamentController> _Instance;

    // Stands before _ui, which receives it while being built. It is const, so what the parts read
    // from it stays as the game gave it.
    const PaperPlaneTournamentControllerInitializationData _data;
    PaperPlaneTournamentCommonDataController _commonData;
    // CoreInitializationData() can be called here because the base class is built before any
    // member. On destruction the order is reversed, so the providers below go before the processor
    // they use.
    PaperPlaneTournamentEventsProcessor _processor{
        _commonData, CoreInitializationData(), [this](const auto& config, auto record) {
            // The factory captures this and must not run until the controller is fully built, as
            // the members below don't exist before that. The record arrives by value and is moved
            // on into the new event.
            return std::make_unique<PaperPlaneTournamentEvent>(config, std::move(record), *this);
        }};
    PaperPlaneTournamentProviderBanner _banner{_processor};
    PaperPlaneTournamentProviderLevels _levels{_processor, CoreInitializationData()};
    // SoundClick is passed as a function because _sounds is built after _ui; it is looked up at
    // the click, by which time OnInitialize must have given it its sound.
    PaperPlaneTournamentProviderUi _ui{{.Processor = _processor,
                                        .CommonData = _commonData,
                                        .Core = CoreInitializationData(),
                                        .Game = _data,
                                        .SoundClick = [this] { SoundClick(); }}};
    events::CommonEventThemesController _themes{Constants::EventTypeId};
    events::CommonEventSoundsControllerSimple _sounds;
};

}  // namespace quillora::paper_plane
