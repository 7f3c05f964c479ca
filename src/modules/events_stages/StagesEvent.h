#pragma once

#include "modules/events_core/analytics/CommonEventBannerAnalytics.h"
#include "modules/events_core/conditions/CommonEventStartConditions.h"
#include "modules/events_core/toolkit/CommonEventOnboardingController.h"
#include "modules/events_core/toolkit/EventTimer.h"
#include "modules/events_core/toolkit/ICommonEventInstance.h"
#include "modules/events_core/ui/EventsAlert.h"
#include "modules/events_stages/EventPackages.h"
#include "modules/events_stages/StagesFiles.h"
#include "modules/events_stages/balance/StagedLevel.h"
#include "ui/widgets/WidgetData.h"

namespace quillora::stages {

class StagesController;

/// One event: its life, from its start conditions to its last popup (`RunState`), and the player's way through its
/// levels. It stays for as long as the game runs, also after its end.
///
/// A type says where the player's place and the levels are kept, reads the balance, and hears what was won.
class StagesEvent : public engine::Tracked, public events::ICommonEventInstance {
public:
    StagesEvent(StagesController& controller, events::MasterConfigEvent config);
    ~StagesEvent() override;

    const events::MasterConfigEvent& Config() const { return _config; }
    const events::AnalyticsEventMeta& AnalyticsMeta() const { return *_analyticsMeta; }
    std::uint32_t EventId() const override { return _analyticsMeta->EventId; }
    SavedEvent& Saved() const { return _saved->Data(); }
    void Save() const { _saved->Save(); }
    void SaveAndWait() const;
    EventPackages& Packages() const { return *_packages; }
    events::CommonEventOnboardingController& Onboarding() const { return *_onboarding; }
    events::CommonEventBannerAnalytics& BannerAnalytics() const { return *_bannerAnalytics; }

    // ---- Its life
    RunState State() const { return Saved().State; }
    /// It is played: there is a banner, and levels count.
    bool IsRunning() const { return State() == RunState::Active || State() == RunState::Completed; }
    /// It is played, or its time is up and its last popup is due.
    bool IsAlive() const { return IsRunning() || State() == RunState::Finished; }
    /// Its time was up before it began: it comes and goes unseen.
    bool IsSkipped() const { return _isSkipped; }
    bool IsFinishedByTime() const;
    /// Its last popup is no longer due, two days after the end.
    bool IsAutoFinishedByTime() const;
    std::uint32_t SecondsFromStart() const;
    /// One that waits begins at once, whatever its conditions say.
    void ForceStart();
    /// Takes it out of the game: its last popup has closed, or will never open.
    void End() { End(false); }
    // The processor tells it of a new configuration, that the configuration no longer has it, and that the player may
    // be in another group of an experiment.
    void Initialize() final;
    void UpdateConfig(const events::MasterConfigEvent& config) final;
    void OnDropped();
    void UpdateVariant();

    // ---- Its levels
    virtual stages::LevelsMode LevelsMode() const = 0;
    /// 0 while there is no balance.
    virtual int LevelsCount() const = 0;
    virtual const StagedLevel& LevelAt(int index) const = 0;
    /// The place in the balance that is in use.
    virtual LevelPosition& Position() const = 0;
    /// The current stage, from 1; for reports.
    virtual std::uint32_t Stage() const = 0;
    int CurrentLevelIndex() const { return std::max(Position().CurrentLevelIndex, 0); }
    /// From 0 to 1.
    float Progress() const;
    /// Asks the game for it, which may show a question at the button.
    void RequestLevel(engine::Ref<engine::RectTransform> playButton) const;
    /// As the game gets it; with another level, as one of the game's ordinary ones is reported.
    events::EventPlayRequest PlayRequest(const StagedLevel* anyLevel = nullptr) const;
    void SetLevelProgress(float progress);
    void CompleteLevel();

    // ---- What its views ask
    bool IsLevelsValid() const override { return LevelsCount() > 0; }
    bool IsCanShowFullUi() const override { return Packages().IsResourcesAndLevelsLoaded() && IsLevelsValid(); }
    virtual bool IsCanShowWidget() const = 0;
    /// What the main menu shows of it; none while it shows nothing.
    engine::Ref<engine::Template> Banner() const { return IsCanShowBanner() ? Packages().Banner() : nullptr; }
    void PlayClickSound() const;
    /// Also when it is shown again.
    void OnBannerShown();
    widgets::NimboWidgetId WidgetId() const;
    // Of every report about its levels, and about its widget.
    virtual events::EventsCoreAnalytics::Parameters ReportAdditions() const { return {}; }
    virtual events::EventsCoreAnalytics::Parameters WidgetReportAdditions() const { return {}; }

    /// Also when a running event gets another end.
    engine::Event<RunState> StateChanged;

protected:
    /// Reads the balance out of the Levels package. True when there is one.
    virtual bool TrySetBalance() = 0;
    /// The Levels package is there; `isNew` when it has just come. False when a running event can't use it.
    virtual bool TakeLevels(bool isNew);
    /// The player's group in an experiment has changed; `Saved` has the new one.
    virtual void OnVariantChanged() = 0;
    /// Before the place moves on.
    virtual void OnLevelCompleted(int index) = 0;
    /// The last level is done: the moment for awards.
    virtual void OnWon() = 0;
    /// For the report that its time is up: "time_out".
    virtual std::string NameOfTimeout() const = 0;
    /// Analytics needs to hear no more of how it has ended.
    virtual bool IsEndReported() const { return false; }
    /// What the Resources package says of itself, each time that it is read.
    virtual void TakeTable(const StagedResourcesData&) {}
    /// The report of a package that has come is worth repeating.
    virtual bool IsFirstArrival(events::EventPackageType) { return true; }
    /// Without one it disappears as soon as its time is up.
    virtual bool IsFinishPopupDue() const { return true; }

    /// To where the player goes on; the level's own progress begins anew.
    void SetCurrentLevel(int index, float progress = 0);
    /// After every change of the balance, so that the place is one in its list. Unless told otherwise, a player who was
    /// beyond the end of a list that is shorter now has done its last level.
    void FindPlace(bool canComplete = true);
    /// The level at the player's place is another one now.
    virtual void OnPlaceMoved() {}
    void ReportState(bool isAutoFinished = false) const;

private:
    std::unique_ptr<EventPackages> CreatePackages();
    void OnPackageArrived(events::EventPackageType type);
    /// The game asks `StagesUi::TryShowPopup` when the moment suits; nothing while a package is missing.
    void RequestShowPopup() const;
    events::StartConditionList ConfiguredConditions() const;
    void ChooseSegment();
    void OnStartConditionsReached();
    void SetFinishTime();
    void SetIsDropped(bool isDropped);
    void SetState(RunState state, bool isAutoFinished = false);
    void EnterState();
    void OnTimeUp();
    void End(bool isAutoFinished);

    StagesController& _controller;
    events::MasterConfigEvent _config;
    const std::shared_ptr<events::AnalyticsEventMeta> _analyticsMeta;
    const std::unique_ptr<ISavedPart<SavedEvent>> _saved;
    events::CommonEventStartConditions _startConditions;
    const std::unique_ptr<EventPackages> _packages;
    std::unique_ptr<events::CommonEventOnboardingController> _onboarding;
    std::unique_ptr<events::CommonEventBannerAnalytics> _bannerAnalytics;
    events::EventTimer _finish, _disappearance;
    bool _isSkipped = false;
};

}  // namespace quillora::stages
