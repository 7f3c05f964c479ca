#pragma once

#include "modules/events_core/toolkit/CommonEventScreenOpenerBase.h"
#include "modules/events_core/ui/SubControllerUi.h"

namespace quillora::events {

/// Opens the common popups for one event, with its identity, texts, click and sorting filled in. It is made for the
/// occasion, and its callbacks are copied into the popup:
///
///     auto settings = PopupsOf(ev).Tutorial("um_title", "um_next", "um_ok");
///     settings.PagesPrefabs = pages->TutorialPages;
///     settings.Take({.Placement = "banner", .OnClosed = goOn});
///     if (!ui.OpenCommonTutorial(settings)) goOn();
struct CommonEventPopups {
    using Action = std::function<void()>;
    using Key = const std::string&;

    SubControllerUi* Ui = nullptr;
    std::uint32_t EventType = 0;
    AnalyticsEventMeta Meta;
    std::uint32_t Segment = 0;
    /// A shaped text of the event. Without it: the event's own text of that key, else the game's.
    std::function<std::string(Key)> Translate;
    /// Tutorials, rewards and ends go by the popups' own names, and not by those of `EventScreenType`.
    bool HasPopupsNames = false;
    Action SoundClick;
    EventsCoreAnalytics::Parameters Additions;
    /// Without it, that of the framework's settings.
    std::optional<std::pair<bool, int>> Sorting;

    // Settings that lack only their pages or content, their placement and the caller's own actions.
    CommonTutorialPopupSettings Tutorial(Key title, Key next, Key done) const;
    CommonRewardPopupSettings Reward(Key title, Key next, Key done) const;
    /// With a text for `timer`, it tells that the time has run out.
    CommonFinishPopupSettings Finish(Key title, Key text, Key button, Key timer = {}) const;
    /// It counts down to `finish`. Its second button says "Later".
    CommonPromoPopupSettings Promo(Key title, Key text, Key play, core::DateTime finish, TimerKeys units) const;
    CommonPromoPopupWithGradientSettings PromoWithGradient(Key title, Key text, Key play) const;

    /// The buttons click first: `popups.ShowAlert({.PopupType = NoInternet}, "banner")`.
    bool ShowAlert(EventsAlert alert, const std::string& placement) const;
    /// For `CommonEventScreenOpenerBase::TryOpen`. `beforeLoading` is the place for a last attempt to download.
    ScreenOpenerActions OpenerActions(std::function<bool(const std::string& placement)> openEventScreen,
                                      Action beforeLoading = nullptr) const;

private:
    std::string Text(Key key) const;
    Action AfterClick(Action action) const;
    void Fill(EventWindowSettings& settings) const;
    void Fill(CommonPopupSettings& settings, EventScreenType screen, Key title) const;
    void Fill(CommonPagedPopupSettings& settings, Key next, Key done) const;
};

}  // namespace quillora::events
