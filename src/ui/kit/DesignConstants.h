/*
 * Builds named colours, timings and easing curves as compile-time constants. The helpers stand
 * above the values they build, because a constexpr value can be initialized only by a function
 * that is already defined.
 */
#pragma once

#include "engine/base/Math.h"
#include "engine/motion/Ease.h"

/// The colours, timings and curves that the game's design gives a name.
namespace quillora::kit::DesignConstants {

// Takes channels from 0 to 255 and doesn't clamp them. The `f` keeps the division from being done
// in integers: 46 gives about 0.18 rather than 0.
constexpr engine::Color Rgb(int red, int green, int blue) {
    return {red / 255.f, green / 255.f, blue / 255.f, 1};
}
inline constexpr engine::Color NimboBlue = Rgb(46, 134, 237), NimboRed = Rgb(255, 59, 48),
                               NimboGray2 = Rgb(173, 182, 194), NimboGray3 = Rgb(195, 203, 213),
                               NimboDarkBlue = Rgb(52, 72, 97);

// In seconds.
inline constexpr float HeartDelayBetween = 0.1f, HeartDecreaseDelay = 0, HeartDecreaseDuration = 0.3f,
                       HeartIncreaseDelay = 0, HeartIncreaseDuration = 0.3f;
inline constexpr float HintCounterDelay = 0, HintCounterDuration = 0.2f;

/// The cubic Bézier curve from (0, 0) to (1, 1) with these control points.
constexpr engine::Ease CreateCurve(float x1, float y1, float x2, float y2) {
    return engine::bezier(x1, y1, x2, y2);
}

inline constexpr engine::Ease MainCurve_42_0_58_1 = CreateCurve(0.42f, 0, 0.58f, 1);
inline constexpr engine::Ease MainCurve_42_0_1_1 = CreateCurve(0.42f, 0, 1, 1);
inline constexpr engine::Ease MainCurve_25_01_25_1 = CreateCurve(0.25f, 0.1f, 0.25f, 1);
inline constexpr engine::Ease MainCurve_023_156_057_124 = CreateCurve(0.23f, 1.56f, 0.57f, 1.24f);
inline constexpr engine::Ease MainCurve_034_156_064_1 = CreateCurve(0.34f, 1.56f, 0.64f, 1);
inline constexpr engine::Ease CurveLivesBar = CreateCurve(0.23f, 1.25f, 0.54f, 1.5f);
inline constexpr engine::Ease CurveHintCounter = CreateCurve(0.55f, 0.05f, 0.67f, 0.19f);
inline constexpr engine::Ease CurveFadeOut = CreateCurve(0.64f, 0.04f, 0.35f, 1);
inline constexpr engine::Ease CurveSplashScreenIconStart = MainCurve_25_01_25_1;
inline constexpr engine::Ease CurveSplashScreenIconFadeOut = MainCurve_25_01_25_1;

}  // namespace quillora::kit::DesignConstants
