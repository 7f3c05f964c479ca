#pragma once

#include "modules/events_core/services/CommonEventSounds.h"
#include "modules/events_core/types/EventTypeControllerBase.h"
#include "modules/events_stages/StagesFiles.h"
#include "modules/events_stages/StagesType.h"
#include "modules/events_stages/features/StagesReminders.h"
#include "modules/events_stages/services/SubControllerBanner.h"
#include "modules/events_stages/services/SubControllerLevels.h"
#include "modules/events_stages/services/SubControllerProcessor.h"

namespace quillora::platform {
class IConfigController;
}

namespace quillora::stages {

class StagesUi;

/// What the game gives a type.
struct StagesGame {
    engine::Ref<platform::IConfigController> ConfigController;
    engine::Ref<storage::LocalStorage> LocalStorage;
    std::vector<int> CountedGameModes;  ///< whose ordinary levels count, see `LevelsMode::AnyLevel`
    bool IsEnabledByDefault = true;     ///< while the remote configuration doesn't say
    bool ReportsAnyLevels = false;      ///< analytics hears of each ordinary level that counts, too
};

/// The base of the types in which one road of levels leads through an event. A type adds its files, its event, its
/// windows and the few answers below.
class StagesController : public events::EventTypeControllerBase, public IStagesEventMaker {
public:
    StagesController(const StagesType& type, StagesGame game);

    const StagesType& Type() const { return _type; }
    std::string EventTypeName() const override { return std::string(_type.Module.Name); }
    std::uint32_t EventTypeId() const override { return _type.Id; }
    std::string Version() const override { return std::string(_type.Module.Version); }
    std::string ModuleDirectory() const override { return std::string(_type.Directory); }
    events::IEventTypeProviderBanner& ProviderBanner() override { return _banner; }
    events::IEventTypeProviderLevels& ProviderLevels() override { return _levels; }
    events::IEventTypeProviderEventsStates& ProviderEventsStates() override { return _processor; }
    events::IEventTypeProviderUi& ProviderUi() override;
    void SetEvents(const std::vector<events::MasterConfigEvent>& configs) override { _processor.SetConfigs(configs); }
    std::vector<std::uint32_t> GetCachedEvents() override { return _processor.GetCachedEventsIds(RunState::Active); }
    void OnSessionStateChanged(platform::NimboSessionState state) override;

    // Its parts.
    SubControllerProcessor& Processor() { return _processor; }
    SubControllerBanner& Banner() { return _banner; }
    SubControllerLevels& Levels() { return _levels; }
    events::CommonEventSoundsControllerParted& Sounds() { return _sounds; }
    virtual StagesUi& Ui() = 0;
    const StagesGame& Game() const { return _game; }

    // What a type answers, besides all that its events need (`IStagesEventMaker`).
    /// The group whose levels the player gets.
    virtual std::uint32_t GetSegment() const = 0;
    virtual StagesReminderKinds Reminders() const = 0;
    virtual void PlayClickSound(std::uint32_t eventId) const = 0;

protected:
    bool CheckIsEnabled() override;
    /// A type that adds features of its own calls this too.
    events::CachedConfig OnInitialize() override;

private:
    /// True when the packages on the device come from a version that this one doesn't go with.
    bool TakeVersion();

    const StagesType& _type;
    const StagesGame _game;
    SubControllerProcessor _processor{_type, *this, CoreInitializationData()};
    SubControllerBanner _banner{_processor};
    SubControllerLevels _levels{_processor};
    events::CommonEventSoundsControllerParted _sounds;
};

}  // namespace quillora::stages
