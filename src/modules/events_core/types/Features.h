#pragma once

// What an event type may offer beyond its providers, see `EventTypeControllerBase::AddFeature`.

#include "modules/events_core/EventData.h"
#include "modules/events_core/links/EventDeeplink.h"
#include "modules/events_core/links/EventNotificationIntent.h"
#include "ui/widgets/AbstractWidgetController.h"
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

/// A widget of an event on the game-end window.
class EventWinScreenWidgetBase : public widgets::AbstractWidgetController {
public:
    virtual bool IsWallet() const { return false; }

    REFLECT(EventWinScreenWidgetBase, (widgets::AbstractWidgetController))
};

class IEventTypeFeatureWinScreenWidgets {
public:
    struct WinScreenWidgetPair {
        engine::TemplateOf<EventWinScreenWidgetBase> WidgetPrefab;
        std::any Data;
        bool IsWallet = false;          ///< as the template's widget says
        std::uint32_t EventTypeId = 0;  ///< the framework fills it in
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
