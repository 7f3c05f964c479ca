/*
 * Defines the settings assets that give a tournament its pictures, text colours and layout
 * offsets, along with the timer's text keys and the default motion curve. The types mostly just
 * hold data. The two with logic choose an entry for a position: medals by the player's place, bar
 * pictures by a segment's index. A missing medal is an ordinary result that the caller has to
 * handle, whereas a missing bar segment already fails when its settings load.
 */
#pragma once

// What an event's Resources package says of its looks.

#include "engine/assets/Asset.h"
#include "engine/draw/Texture.h"
#include "engine/motion/Ease.h"
#include "modules/events_core/time/TimerFormatter.h"

namespace quillora::paper_plane {

inline events::TimerKeys PaperPlaneTimerKeys() {
    return {"um_ppt_timer_d", "um_ppt_timer_h", "um_ppt_timer_m", "um_ppt_timer_s"};
}

/// Of the module's motions.
constexpr engine::Ease DefaultCurve = engine::bezier(0.25f, 0.1f, 0.25f, 1);

struct MedalData {
    engine::Ref<engine::Sprite> MedalIcon;
    std::string TextColorKey;  ///< of the number on it, in the event's theme

    REFLECT(MedalData, (), MedalIcon, TextColorKey)
};

class PaperPlaneTournamentMedalSettings : public engine::Settings {
public:
    // The position in the list is the place, so reordering the entries hands the medals to other
    // places.
    std::vector<MedalData> Medals;  ///< by place
    std::string PlaceTextColorKeyDefault;

    /// None for a place without a medal. Places count from 0.
    const MedalData* TryGetMedalData(int placeIndex) const {
        // With three medals, places 0 to 2 get one, while 3 and -1 give null. The size is cast to
        // int so that both sides of the comparison are signed. The pointer leads into `Medals`
        // itself and holds only as long as that list is neither changed nor destroyed.
        return placeIndex >= 0 && placeIndex < static_cast<int>(Medals.size()) ? &Medals[placeIndex] : nullptr;
    }

    REFLECT(PaperPlaneTournamentMedalSettings, (engine::Settings), Medals, PlaceTextColorKeyDefault)
};

class PaperPlaneTournamentEventScreenSettingsScriptable : public engine::Settings {
public:
    engine::Ref<engine::Sprite> BackgroundCenter, BackgroundLeft, BackgroundRight;

    REFLECT(PaperPlaneTournamentEventScreenSettingsScriptable, (engine::Settings), BackgroundCenter, BackgroundLeft,
            BackgroundRight)
};

/// The pictures of one segment of the multipliers' bar, in its three states.
class PaperPlaneTournamentProgressBarSetting : public engine::Settings {
public:
    engine::Ref<engine::Sprite> EmptyBg, EmptyBorderThin, EmptyShadow;
    engine::Ref<engine::Sprite> GreenBg, GreenBorderBold, GreenBorderThin;
    engine::Ref<engine::Sprite> GoldOuterShadow, GoldBg, GoldInnerShadow, GoldBorderThin, GoldBgSmall,
        GoldBgSmallInnerShadow, GoldBgSmallBorderThin, GoldGlowMask;
    float TextLeftOffset = 0, TextRightOffset = 0;

    REFLECT(PaperPlaneTournamentProgressBarSetting, (engine::Settings), EmptyBg, EmptyBorderThin, EmptyShadow, GreenBg,
            GreenBorderBold, GreenBorderThin, GoldOuterShadow, GoldBg, GoldInnerShadow, GoldBorderThin, GoldBgSmall,
            GoldBgSmallInnerShadow, GoldBgSmallBorderThin, GoldGlowMask, TextLeftOffset, TextRightOffset)
};

// Kept apart from the segments' own settings, so that one set of these pictures serves the first,
// middle and last segments alike.
struct PaperPlaneTournamentProgressBarSettingCommon {
    engine::Ref<engine::Sprite> Cross, CrossShadow;  ///< on a step that was lost
    engine::Ref<engine::Sprite> Glow;                ///< passes over a step that was won
    engine::Ref<engine::Sprite> MultipliersShadow;   ///< below the whole bar

    REFLECT(PaperPlaneTournamentProgressBarSettingCommon, (), Cross, CrossShadow, Glow, MultipliersShadow)
};

class PaperPlaneTournamentProgressBarSettings : public engine::Settings {
public:
    engine::Ref<PaperPlaneTournamentProgressBarSetting> First, Middle, Last;
    PaperPlaneTournamentProgressBarSettingCommon Common;

    const PaperPlaneTournamentProgressBarSetting& Of(std::size_t index, std::size_t count) const {
        // Of four segments, index 0 takes First, 1 and 2 take Middle, and 3 takes Last. A bar with
        // a single segment takes First, because that is tested before Last. The chosen reference
        // is followed without a null check, which relies on onLoaded having refused incomplete
        // settings.
        return *(index == 0 ? First : index + 1 == count ? Last : Middle);
    }

protected:
    void onLoaded() override {
        // Only the three segment references are checked here. The sprites inside them and those in
        // `Common` may still be empty.
        if (!First || !Middle || !Last)
            throw std::invalid_argument("A segment of the multipliers' bar has no pictures");
    }

    REFLECT(PaperPlaneTournamentProgressBarSettings, (engine::Settings), First, Middle, Last, Common)
};

class PaperPlaneTournamentPromoPopupSettingsScriptable : public engine::Settings {
public:
    engine::Ref<engine::Sprite> Background;

    REFLECT(PaperPlaneTournamentPromoPopupSettingsScriptable, (engine::Settings), Background)
};

class PaperPlaneTournamentWalletsWidgetSettings : public engine::Settings {
public:
    engine::Ref<engine::Sprite> Icon;

    REFLECT(PaperPlaneTournamentWalletsWidgetSettings, (engine::Settings), Icon)
};

}  // namespace quillora::paper_plane
