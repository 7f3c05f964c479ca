/*
 * Gathers the text keys, sound and screen identities, easing curves and log tag that widgets
 * share. Everything but the tag is a compile-time constant.
 */
#pragma once

#include <string_view>

#include "core/log/VLog.h"
#include "ui/framework/controls/settings/UiElementsController.h"

namespace quillora::widgets {

/// What the widgets have in common.
struct Constants {
    /// Keys of texts.
    struct Localization {
        static constexpr std::string_view TimerD = "um_timer_d", TimerH = "um_timer_h", TimerM = "um_timer_m",
                                          TimerS = "um_timer_s";
        // Taken from the framework's constants, so a change there reaches the widgets' counters
        // too.
        static constexpr std::string_view CounterMask = ui::Constants::CounterMask, CounterK = ui::Constants::CounterK,
                                          CounterM = ui::Constants::CounterM;
    };
    struct Sounds {
        static constexpr std::string_view CoinCollectSoundId = "WidgetCoinsCollect";
    };
    struct ScreenIds {
        static constexpr std::string_view WalletCollectScreen = "g_wallets_collect";
    };
    struct Animations {
        static constexpr engine::Ease DefaultCurve = ui::Constants::DefaultCurve;
        // The first control point lies at -1, below the start, so the motion draws back before it
        // goes forward.
        static constexpr engine::Ease RewardBadgeMoveCurve = engine::bezier(0.6f, -1.f, 0.85f, 1.f);
        // The second control point lies at 1.59, above the end, so the scale overshoots its target
        // and settles back.
        static constexpr engine::Ease AdBadgeScaleCurve = engine::bezier(0.25f, 0.1f, 0.64f, 1.59f);
    };

    static constexpr engine::Ease CreateCurve(float x1, float y1, float x2, float y2) {
        return engine::bezier(x1, y1, x2, y2);
    }
};

struct Logs {
    static inline const log::Tag Tag{"[Ui.Widgets]"};
    // Asks the log on each call, so a change of the tag's state is seen at once.
    static bool IsLog() { return log::VLog::IsLog(Tag); }
};

}  // namespace quillora::widgets
