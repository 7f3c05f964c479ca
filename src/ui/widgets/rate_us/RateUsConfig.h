#pragma once

#include <string_view>
#include <vector>

#include "core/log/Tag.h"
#include "engine/assets/Asset.h"

namespace quillora::widgets {

/// When the player is asked for a rating. As a file it holds the defaults, which the remote configuration overrides.
class RateUsConfig : public engine::Settings {
public:
    bool IsEnabled = true;
    std::vector<int> Impressions;  ///< after so many wins
    int Interval = 0;              ///< and then after every so many more

    // A stretch is the games from one win to the next. A negative limit is none.
    int PrevLevelCounted = 0;  ///< how many stretches before the last one count
    int ActualLevelError = 0;  ///< most games not won in the last stretch
    int PrevLevelError = 0;    ///< and in those before it together

    // Pauses; 0 is none.
    int DaysAfterRate = 0, DaysAfterCrash = 0, DaysAfterAnr = 0;

    bool CustomUiForAndroid = true;  ///< in the game's own window, not in the store's
    int CustomSortingOrder = 10;     ///< of that window; 0 leaves it as it is

    REFLECT(RateUsConfig, (engine::Settings), IsEnabled, Impressions, Interval, PrevLevelCounted, ActualLevelError,
            PrevLevelError, DaysAfterRate, DaysAfterCrash, DaysAfterAnr, CustomUiForAndroid, CustomSortingOrder)
};

struct RateUsConstants {
    // In the remote configuration.
    static constexpr char IsEnabled[] = "rate_us_enabled";
    static constexpr char Impressions[] = "rate_us_impression";
    static constexpr char Interval[] = "rate_us_interval";
    static constexpr char PrevLevelCounted[] = "rate_us_prev_level_counted";
    static constexpr char ActualLevelError[] = "rate_us_actual_level_error";
    static constexpr char PrevLevelError[] = "rate_us_prev_level_error";
    static constexpr char DaysAfterRate[] = "rate_us_days_after_rate";
    static constexpr char DaysAfterCrash[] = "rate_us_days_after_crash";
    static constexpr char DaysAfterAnr[] = "rate_us_days_after_anr";
    static constexpr char CustomUi[] = "rate_us_custom_ui";

    // In the settings store.
    static constexpr char RateShowingCount[] = "rate_showing_count";
    static constexpr char RateActualImpressionIndex[] = "rate_actual_impression_index";
    static constexpr char RateLastShowIndex[] = "rate_last_show_Index";
    static constexpr char RateLevelFail[] = "rate_actual_level_fail_array";
    static constexpr char RateTimeAfterShowingRate[] = "rate_time";
    static constexpr char RateAlreadyRated[] = "rate_already_rated";
    static constexpr char RatePreferredLanguageCode[] = "rate_preferred_language_code";

    static constexpr char RateUsWindowScreenId[] = "rate_us";
    static constexpr char ClickSoundId[] = "rate_us_click";
    static constexpr char TextsResourceId[] = "rate_us_loc";
    static constexpr char ModuleName[] = "com.quillora.rateus";
    static constexpr char ModuleVersion[] = "1.7.0";
    static inline const log::Tag LogTag{"[RateGameboxModule]"};
};

}  // namespace quillora::widgets
