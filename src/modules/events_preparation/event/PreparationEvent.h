#pragma once

#include "modules/events_preparation/ui/IPreparationEvent.h"
#include "modules/events_stages/StagesEvent.h"

namespace quillora::preparation {

class EventPreparationController;

/// One holiday: its levels, and what they do to the decorated scene.
class PreparationEvent : public stages::StagesEvent, public IPreparationEvent {
public:
    PreparationEvent(EventPreparationController& controller, const events::MasterConfigEvent& config);

    EventPreparationController& Type() const { return _type; }

    // ---- For its views
    std::uint32_t EventId() const override { return StagesEvent::EventId(); }
    const events::AnalyticsEventMeta& AnalyticsMeta() const override { return StagesEvent::AnalyticsMeta(); }
    EventPersistantData& Saved() const override { return static_cast<EventPersistantData&>(StagesEvent::Saved()); }
    void Save() const override { StagesEvent::Save(); }
    EventsPersistantData& SavedForAll() const override;
    void SaveForAll() const override;
    const SegmentBalance& Balance() const override { return PackagesRecord().SegmentBalance; }
    int CurrentLevelIndex() const override { return StagesEvent::CurrentLevelIndex(); }
    int LastAwardedLevelIndex() const override;
    void SetLastAwardedLevel(int index) override;
    bool IsOver() const override { return IsGone(State()) || IsAutoFinishedByTime(); }
    void RequestLevel(engine::Ref<engine::RectTransform> playButton) const override {
        StagesEvent::RequestLevel(std::move(playButton));
    }
    void OnScreenOpened() override { Onboarding().OpenEventScreen(); }
    void PlayClickSound() const override;
    bool PlaySound(std::string_view id) const override;
    void StopAllSounds() const override;
    bool OpenTutorialPopup(const std::vector<engine::TemplateOf<events::CommonTutorialSliderPage>>& pages,
                           std::function<void()> onClosed) override;
    bool OpenFinishWinPopup(engine::TemplateOf<events::CommonFinishPopupContent> content) override;
    void OpenStartScreen() const override;
    void ReturnToWinScreen() const override;

    // ---- Its levels
    stages::LevelsMode LevelsMode() const override { return PackagesRecord().Balance.LevelsMode; }
    preparation::FinishEventMode FinishEventMode() const { return PackagesRecord().Balance.FinishEventMode; }
    int LevelsCount() const override { return static_cast<int>(Balance().Levels.size()); }
    const stages::StagedLevel& LevelAt(int index) const override { return Balance().Levels.at(index); }
    stages::LevelPosition& Position() const override;
    std::uint32_t Stage() const override;
    /// When the screen opens: takes up a newer Levels package that has come meanwhile. False when the levels don't fit
    /// the scene; then their package comes again.
    bool TakeBalanceFor(const std::function<bool(const std::string& id)>& isOnField);

    /// Its theme colours the game's sheet of choices.
    bool NeedCustomActionSheet() const { return PackagesRecord().NeedCustomActionSheet; }
    bool IsCanShowBanner() const override;
    bool IsCanShowWidget() const override;
    /// The one that its last level wins.
    std::uint32_t AwardId() const;

private:
    struct NewBalance;

    EventPackagesPersistantData& PackagesRecord() const {
        return static_cast<EventPackagesPersistantData&>(Packages().Saved());
    }
    std::optional<NewBalance> ReadBalance();
    /// The player's place stays, as far as the list goes.
    void SetBalance(const NewBalance& balance, bool canComplete = true);
    /// Reports it when the event would have to be played otherwise.
    bool IsSameMode(const NewBalance& balance) const;

    bool TrySetBalance() override;
    bool TakeLevels(bool isNew) override;
    void OnVariantChanged() override;
    void OnLevelCompleted(int index) override;
    void OnWon() override;
    std::string NameOfTimeout() const override { return "finished"; }
    void TakeTable(const stages::StagedResourcesData& table) override;
    bool IsFirstArrival(events::EventPackageType type) override;

    EventPreparationController& _type;
};

}  // namespace quillora::preparation
