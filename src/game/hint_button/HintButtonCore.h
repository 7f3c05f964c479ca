#pragma once

#include "engine/base/Subscriptions.h"
#include "engine/motion/Routine.h"
#include "platform/ads/IAdsManager.h"

namespace quillora::game {

enum class HintButtonCoreState {
    Free,       ///< hints cost nothing; the core itself never says so
    Counted,    ///< there are hints
    Zero,       ///< none, and no advertisement is ready
    Ads,        ///< none, but an advertisement earns one
    NoInternet  ///< none, and the device is offline
};
ENUM_NAMES(HintButtonCoreState, Free, Counted, Zero, Ads, NoInternet)

/// Keeps the player's hints for a hint button.
class IHintStorage {
public:
    virtual ~IHintStorage() = default;
    virtual int HintsCount() const = 0;
    virtual void SetHintsCount(int count) = 0;
    virtual bool IsFreeHints() const = 0;
    virtual void SetFreeHints(bool isFree) = 0;
    virtual engine::Event<int>& OnHintsCountChanged() = 0;
    virtual engine::Event<bool>& OnIsFreeHintsChanged() = 0;
};

struct HintButtonCoreSettings {
    engine::Ref<platform::IAdsManager> Ads;
    std::shared_ptr<IHintStorage> HintStorage;
    engine::Ref<engine::Component> RoutineHost;
    std::function<bool()> IsNetworkOnFunc;
};

/// What a hint button shows, whatever it looks like: the count, or how another hint can be earned.
class HintButtonCore {
public:
    static constexpr float PeriodToUpdateSeconds = 1;

    explicit HintButtonCore(HintButtonCoreSettings settings);
    virtual ~HintButtonCore() { _polling.stop(); }
    /// It follows nothing any more.
    virtual void Dispose();

    HintButtonCoreState CurrentState() const { return _currentState; }
    int CurrentCount() const { return _currentCount; }

    void HintUsed();
    /// True when the advertisement shows; `RewardCompleted` follows.
    bool UseAds();

    engine::Event<HintButtonCoreState> StateChanged;
    engine::Event<int> CountChanged;      ///< while it stays `Counted`
    engine::Event<bool> RewardCompleted;  ///< whether a hint was earned

private:
    void Update();
    HintButtonCoreState FindState();
    void StartPolling();
    engine::Routine Poll();
    void OnRewardedState(platform::AdState state);

    const HintButtonCoreSettings _settings;
    HintButtonCoreState _currentState = HintButtonCoreState::Free;
    int _currentCount = 0;
    bool _inProcessAds = false, _isRewardComplete = false;
    bool _adsReady = false;  ///< one was found ready, and has not been used
    engine::RoutineHandle _polling;
    engine::Subscriptions _storageChanges, _adStates;
};

}  // namespace quillora::game
