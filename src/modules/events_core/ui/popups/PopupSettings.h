#pragma once

// What an event type gives the common popups. Texts are translated and shaped; every action may be none.

#include "modules/common/time/Clock.h"
#include "modules/events_core/time/TimerFormatter.h"
#include "modules/events_core/ui/EventsAlert.h"
#include "modules/events_core/ui/popups/PopupContent.h"
#include "modules/events_core/ui/popups/SliderPages.h"

namespace quillora::events {

/// What the caller of a type's own `Open...Popup` decides. The actions may be none.
struct PopupOpening {
    std::string Placement;
    std::function<void()> OnOpen, OnClosed;
    bool IsAnimated = true;
};

struct CommonPopupSettings : EventWindowSettings {
    using Action = std::function<void()>;

    std::string ScreenId;  ///< empty: the popup's own
    /// With it, the texts and themed lists in the popup's content or pages are bound to the event.
    std::uint32_t EventType = 0;
    std::string LocalizedTitle;
    bool IsAnimated = true;
    Action OnOpen;
    /// Once, when it has left the screen in whatever way; not while another popup only covers it.
    Action OnClosed;

    void Take(PopupOpening opening) {
        OpenPlacement = std::move(opening.Placement);
        OnOpen = std::move(opening.OnOpen);
        OnClosed = std::move(opening.OnClosed);
        IsAnimated = opening.IsAnimated;
    }
};

struct CommonFinishPopupSettings : CommonPopupSettings {
    std::string LocalizedText, LocalizedButton;
    /// A line with a clock, which says `LocalizedTimer`.
    bool AddTimerElapsed = false;
    std::string LocalizedTimer;
    Action OnButtonPressed;
    engine::TemplateOf<CommonFinishPopupContent> PopupContentPrefab;
};

struct CommonPromoPopupSettings : CommonPopupSettings {
    std::string LocalizedText, LocalizedPlayButton, LocalizedOkButton;
    Action OnPlayPressed, OnOkPressed, OnClosePressed;
    engine::TemplateOf<CommonPromoPopupContent> PopupContentPrefab;
    core::DateTime FinishDateTime;
    const modules::IClock* Clock = &modules::DeviceClock::Instance();
    events::TimerKeys TimerKeys;
    bool NeedCloseButton = false;  ///< in place of "OK"
};

struct CommonPromoPopupWithGradientSettings : CommonPopupSettings {
    std::string LocalizedText, LocalizedPlayButton;
    engine::Color GradientColorTop, GradientColorBottom, ButtonShadowColor;
    Action OnPlayPressed, OnClosePressed;
    engine::TemplateOf<CommonPromoPopupWithGradientContent> PopupContentPrefab;
};

/// Without a placement, they report "ge_screen".
struct CommonPagedPopupSettings : CommonPopupSettings {
    std::string LocalizedButtonNext, LocalizedButtonDone;
    std::function<void(int index)> OnPageChanged;
    Action SoundClick;
    /// The text for a page's key.
    std::function<modules::PageText(const std::string& key)> Translator;
    int StartIndex = 0;
    /// By page; there may be fewer. An award's page takes its `std::uint32_t` id, a counted one its `std::string`.
    std::vector<std::any> SpecificPagesObjects;
};

struct CommonTutorialPopupSettings : CommonPagedPopupSettings {
    std::vector<engine::TemplateOf<CommonTutorialSliderPage>> PagesPrefabs;
};

struct CommonRewardPopupSettings : CommonPagedPopupSettings {
    std::vector<engine::TemplateOf<CommonRewardSliderPage>> PagesPrefabs;
};

}  // namespace quillora::events
