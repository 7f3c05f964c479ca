/*
 * Small adapters through which the events module reaches this game's saves, tutorial, windows and
 * banner type. Rewards and tutorial share the save manager, while the other two keep no state.
 */
#pragma once

#include "modules/events_core/GameContracts.h"

namespace quillora::game {
class SaveDataManager;
}

namespace quillora::app {

/// Hints are the only reward that this game has.
class EventsAdapterRewards : public events::IEventsAdapterRewards {
public:
    explicit EventsAdapterRewards(engine::Ref<game::SaveDataManager> saves) : _saves(std::move(saves)) {}

    // Showing is not limited by type, whereas ClaimRewards adds only hints.
    bool CanShowReward(events::EventsRewardType) const override { return true; }
    void ClaimRewards(const std::vector<events::EventsReward>& rewards) override;

private:
    void AddHints(std::uint32_t amount);

    const engine::Ref<game::SaveDataManager> _saves;
};

// Tracked because it subscribes with itself as the owner to the tutorial progress in the saves.
class EventsAdapterTutorial : public engine::Tracked, public events::IEventsAdapterTutorial {
public:
    explicit EventsAdapterTutorial(engine::Ref<game::SaveDataManager> saves);

    bool IsTutorialCompleted() const override;

private:
    const engine::Ref<game::SaveDataManager> _saves;
};

class EventsAdapterUi : public events::IEventsAdapterUi {
public:
    ui::IWindowsManager* GetWindowsManager() override;
    void OpenStartScreen() override;
    /// To the main menu when no game's end is open.
    void ReturnToWinScreen() override;
};

class EventsAdapterBannerType : public events::IEventsAdapterBannerType {
public:
    std::string GetBannerType() const override { return "standard"; }
};

}  // namespace quillora::app
