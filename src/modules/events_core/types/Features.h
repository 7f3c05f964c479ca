#pragma once

// What an event type may offer beyond its providers, see `EventTypeControllerBase::AddFeature`.

#include "modules/events_core/EventData.h"
#include "modules/events_core/links/EventDeeplink.h"
#include "modules/events_core/links/EventNotificationIntent.h"
#include "ui/framework/banners/AbstractWidgetController.h"
#include "ui/widgets/WidgetSelectionHelper.h"
#include "ui/widgets/wallets/WalletData.h"

namespace quillora::events {

/// One of the game's ordinary levels.
struct AnyLevel {
    std::string Id;
    int Mode = 0, Difficulty = 0;  ///< the numbers of the game's mode and of its opponent
};

class IEventTypeFeatureAnyLevels {
public:
    virtual ~IEventTypeFeatureAnyLevels() = default;
    virtual void AnyLevelStarted(const AnyLevel&) {}
    virtual void AnyLevelCompleted(const AnyLevel&, const std::any& /*additionalData*/) {}
    virtual void AnyLevelLose(const AnyLevel&, const std::any& /*additionalData*/) {}
};

class IEventTypeFeatureDeeplink {
public:
    virtual ~IEventTypeFeatureDeeplink() = default;
    virtual bool TryOpenByDeeplink(const EventDeeplink&) { return false; }
};

class IEventTypeFeatureNotifications {
public:
    virtual ~IEventTypeFeatureNotifications() = default;
    virtual std::vector<EventNotificationData> GetNotifications() { return {}; }
    virtual bool TryOpenFromNotification(const EventNotificationIntent&) { return false; }
};

using EventWinScreenWidgetAnimationType = ui::WidgetAnimationType;

/// A widget of an event on a result screen.
class EventWinScreenWidgetBase : public ui::AbstractWidgetController {
public:
    EventWinScreenWidgetAnimationType AnimationType() const { return WidgetAnimationType(); }
    void SetAnimationType(EventWinScreenWidgetAnimationType type) { _widgetAnimationType = type; }

    bool IsWallet = false;  ///< its template says so

    REFLECT(EventWinScreenWidgetBase, (ui::AbstractWidgetController), IsWallet)
};

class IEventTypeFeatureWinScreenWidgets {
public:
    struct WinScreenWidgetPair {
        engine::TemplateOf<EventWinScreenWidgetBase> WidgetPrefab;
        std::any Data;                  ///< for the widget's `Initialize`
        std::uint32_t EventTypeId = 0;  ///< the framework fills it in

        bool IsWallet() const {
            const auto& base = engine::typeOf<EventWinScreenWidgetBase>();
            const bool* isWallet = WidgetPrefab ? WidgetPrefab.asset()->value<bool>(base, "IsWallet") : nullptr;
            return isWallet && *isWallet;
        }
    };

    virtual ~IEventTypeFeatureWinScreenWidgets() = default;
    virtual void SetupWidgetLogic(const std::vector<widgets::NimboWidgetSetup>&) {}
    virtual std::vector<widgets::NimboWidgetDataPair> GetWidgetsList(int /*gameMode*/) { return {}; }
    virtual std::vector<widgets::NimboWalletDataPair> GetWalletsList(int /*gameMode*/) { return {}; }
    virtual std::vector<WinScreenWidgetPair> GetWidgets(int gameMode) = 0;
};

class IEventTypeFeaturePreWinScreenAnimation {
public:
    virtual ~IEventTypeFeaturePreWinScreenAnimation() = default;
    /// True when one has begun; only then is `onDone` called.
    virtual bool TryShowPreWinScreenAnimation(std::function<void()> onDone) = 0;
};

/// A type in which a lost game costs something that a video can give back.
class IEventTypeFeatureSecondChance {
public:
    virtual ~IEventTypeFeatureSecondChance() = default;
    /// The event in which there is something to give back, if any.
    virtual std::optional<std::uint32_t> CanShowRewardedPopup() = 0;
    virtual void RestoreLastMultiplier(std::uint32_t eventId) = 0;
};

}  // namespace quillora::events
