/*
 * Declares the object that owns every part of the postcard module and stands between them and the
 * framework. Framework overrides mostly forward to a part: the processor answers for events and
 * their states, and the banner and levels parts are built on that same processor. Services of the
 * framework are reached through `CoreInitializationData()`, and those of the game through `_data`.
 * The synchronization methods work on the processor's running events and on the stored records in
 * `_commonData`.
 */
#pragma once

#include "modules/events_core/themes/SubControllerThemes.h"
#include "modules/events_core/types/EventTypeControllerBase.h"
#include "modules/events_postcard/Constants.h"
#include "modules/events_postcard/PostcardSettings.h"
#include "modules/events_postcard/services/PostcardCommonSubControllerSounds.h"
#include "modules/events_postcard/services/SubControllerBanner.h"
#include "modules/events_postcard/services/SubControllerLevels.h"
#include "modules/events_postcard/services/SubControllerLocalization.h"
#include "modules/events_postcard/services/SubControllerProcessor.h"

namespace quillora::postcard {

class SubControllerUi;

/// The event type "postcard": it owns the module's parts and answers the framework.
class PostcardController : public events::EventTypeControllerBase {
public:
    explicit PostcardController(PostcardControllerInitializationData initializationData);
    // Defined in the .cpp file, since `SubControllerUi` is only declared here and
    // `std::unique_ptr` needs the complete type to delete it.
    ~PostcardController() override;

    /// The last one that was made; for views, which templates make.
    static engine::Ref<PostcardController> Instance() { return _Instance; }

    std::string EventTypeName() const override { return Constants::TypeName; }
    std::uint32_t EventTypeId() const override { return Constants::EventTypeId; }
    std::string Version() const override { return Constants::Version; }
    std::string ModuleDirectory() const override { return Constants::ModuleDirectory; }
    events::IEventTypeProviderBanner& ProviderBanner() override { return _banner; }
    // Not inline like its neighbours: turning a `SubControllerUi` into the returned interface
    // needs its full definition.
    events::IEventTypeProviderUi& ProviderUi() override;
    events::IEventTypeProviderLevels& ProviderLevels() override { return _levels; }
    events::IEventTypeProviderEventsStates& ProviderEventsStates() override { return _processor; }
    void SetEvents(const std::vector<events::MasterConfigEvent>& configs) override { _processor.SetEvents(configs); }
    std::vector<std::uint32_t> GetCachedEvents() override;
    void OnSessionStateChanged(platform::NimboSessionState state) override;

    NextLevels GetNextLevels(std::uint32_t eventId, std::uint32_t limit) const;
    // Only the `EventId` of the request is used; which level was finished doesn't change the
    // answer.
    NextLevels GetNextLevels(const events::EventPlayRequest& finishedLevel, std::uint32_t limit) const {
        return GetNextLevels(finishedLevel.EventId, limit);
    }

    // For exchanging its state with another copy of the game; in "PostcardSynchronization.cpp".
    std::vector<PostcardCurrentEventSyncData> GetCurrentEventsData() const;
    std::vector<PostcardEventMetaBase> GetFinishedEventsData() { return _commonData.GetFinishedEventsData(); }
    // Takes its list by value because it erases from it the events that are running here, and
    // passes on only the rest.
    void ApplyFinishedEventsData(std::vector<PostcardEventMetaBase> finishedEvents);
    /// Answers which merges have failed, and why; they don't stop the others.
    std::string ApplyCurrentEventsData(const std::vector<PostcardCurrentEventSyncData>& currentEvents);
    bool IsSyncLevelsInProgress() const { return _data.IsSyncLevelsInProgress; }

    // Its parts.
    SubControllerCommonData& CommonData() { return _commonData; }
    SubControllerProcessor& Processor() { return _processor; }
    SubControllerBanner& Banner() { return _banner; }
    SubControllerUi& Ui() { return *_ui; }
    SubControllerLevels& Levels() { return _levels; }
    SubControllerLocalization& Localization() { return _localization; }
    events::CommonEventThemesController& Themes() { return _themes; }
    PostcardCommonSubControllerSounds& Sounds() { return _sounds; }

    // What the framework and the game have given it.
    events::SubControllerPackages& Packages() const { return *CoreInitializationData().Packages; }
    // This and the accessors beside it dereference pointers from the core data without a check, so
    // they may be called only once that data holds them.
    events::SubControllerAwards& Awards() const { return *CoreInitializationData().Awards; }
    events::SubControllerRewards& Rewards() const { return *CoreInitializationData().Rewards; }
    events::StartConditionList GetConditions(const Dictionary<std::uint32_t, std::uint32_t>& configConditions,
                                             std::uint32_t eventId) const;
    std::uint8_t GetSegment() const;
    // A plain pointer to an object that `_data` keeps alive; null if the game gave none, so
    // callers must check it. The same goes for `LevelPreviewController`.
    IPostcardAnimationController* PostcardAnimationController() const { return _data.PostcardAnimation.get(); }
    ILevelPreviewController* LevelPreviewController() const { return _data.LevelPreviewController.get(); }
    float PostcardWinDelay() const { return _data.Settings->PostcardWinDelay; }
    /// This type grants none, whatever balance and configuration hold.
    bool IsAvatars() const { return false; }

private:
    bool CheckIsEnabled() override;
    events::CachedConfig OnInitialize() override;
    // For a received record whose id the processor doesn't know; `ApplyCurrentEventsData` calls it
    // in place of a merge.
    void AddSyncedEvent(const PostcardCurrentEventSyncData& record);

    static engine::Ref<PostcardController> _Instance;

    // Must stay the first of these members: they are initialized in order of declaration, and the
    // constructor reads `_data.Settings` to build `_ui`. It is const, so what the game gave can't
    // be replaced later.
    const PostcardControllerInitializationData _data;
    SubControllerCommonData _commonData;
    // Gets a reference to a controller that is still being built. The members declared below don't
    // exist yet at that moment, so its constructor must not use them.
    SubControllerProcessor _processor{*this};
    // This and `_levels` are given `_processor`, so they must be declared after it. Destruction
    // runs the other way round, so the processor outlives both.
    SubControllerBanner _banner{_processor};
    SubControllerLevels _levels{_processor};
    SubControllerLocalization _localization;
    PostcardCommonSubControllerSounds _sounds;
    events::CommonEventThemesController _themes{Constants::EventTypeId};
    // Declared last, so it is built after all the other parts and destroyed before them.
    std::unique_ptr<SubControllerUi> _ui;
};

}  // namespace quillora::postcard
