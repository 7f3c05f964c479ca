#pragma once

// What the module needs of the game. Whoever implements one of these is `engine::Tracked` as well.

#include <functional>

#include "core/app/FallbackData.h"
#include "engine/base/Event.h"
#include "modules/daily_challenge/DailyChallengeAnalytics.h"
#include "ui/framework/controls/tabs/TabBarButton.h"
#include "ui/framework/popups/NimboPopupData.h"

namespace engine {
class Image;
class Sprite;
}  // namespace engine
namespace quillora::ui {
class IWindowsManager;
}

namespace quillora::daily {

/// The game plays the levels and tells how they went. A date is a day's midnight; progress goes from 0 to 1.
class IDailyChallengeAppStateSender {
public:
    virtual ~IDailyChallengeAppStateSender() = default;

    engine::Event<core::DateTime, float, PlayClickSource> LevelStarted;
    /// With every save, and with 0 when a day's saved game is gone.
    engine::Event<core::DateTime, float> LevelProgressChanged;
    engine::Event<core::DateTime, float> LevelComplete, LevelFailed;

    virtual int SessionNumber() const = 0;
    virtual std::string UserLevel() const = 0;
    virtual std::string LevelId() const = 0;
    /// The game answers with `LevelStarted`, or with a popup of its own. Views go through the controller's
    /// `RequestLevelStart`.
    virtual void RequestLevelStart(core::DateTime date, float progress, PlayClickSource source, bool isLocal) = 0;
    /// The game gives the popup's buttons their actions, and shows it. The failure may be absent.
    virtual void RequestLevelStartError(core::DateTime date, const ui::NimboPopupData& popupData,
                                        const core::IFallbackData* fallbackData) = 0;
    virtual void OnMonthProgressChanged(core::DateTime monthDate, int completedDays) = 0;
    virtual void OnCompletedMonth(core::DateTime monthDate) = 0;

    REFLECT(IDailyChallengeAppStateSender, ())
};

class IDailyChallengeAdapterUi {
public:
    virtual ~IDailyChallengeAdapterUi() = default;
    /// Of the present scene; none between two scenes.
    virtual ui::IWindowsManager* GetWindowsManager() const = 0;
    virtual void OnBackEscape() = 0;
    virtual void OnTabBarClick(ui::TabBarButtonType type) = 0;
    virtual std::vector<ui::TabBarButtonType> GetTabBarButtons() const = 0;
    virtual void ShowLoadingScreen(std::function<void()> onLoadingScreenClosed) = 0;
    virtual void CloseLoadingScreen() = 0;

    REFLECT(IDailyChallengeAdapterUi, ())
};

struct NotificationData {
    std::uint32_t Id = 0;
    std::string Title, Body, LargeIcon;
    core::DateTime TimeToShow;
};

class IDailyChallengeNotificationAdapter {
public:
    virtual ~IDailyChallengeNotificationAdapter() = default;
    /// A handler is there once, however often it is added. The module answers within the call.
    virtual void AddNotificationsRequest(engine::Event<>::Handler handler) = 0;
    virtual void RemoveNotificationsRequest(const engine::Event<>::Handler& handler) = 0;
    virtual void AddNotifications(const std::vector<NotificationData>& notifications) = 0;

    REFLECT(IDailyChallengeNotificationAdapter, ())
};

/// Pictures of finished days, for a game that has some.
class IDailyChallengeLevelPreviewProvider {
public:
    using OnPicture = std::function<void(engine::Ref<engine::Sprite>)>;

    virtual ~IDailyChallengeLevelPreviewProvider() = default;
    virtual void GetCalendarDayLevelPreview(core::DateTime date, OnPicture onComplete) = 0;
    virtual void GetWinScreenLevelPreview(core::DateTime date, OnPicture onComplete) = 0;
    virtual void UnloadSprite(core::DateTime date, engine::Image& image) = 0;

    REFLECT(IDailyChallengeLevelPreviewProvider, ())
};

}  // namespace quillora::daily
