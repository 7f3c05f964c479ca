#pragma once

#include "engine/motion/Ease.h"

/// Seconds, where nothing else is said, of what moves on the event's screen and widgets.
namespace quillora::preparation::Animation {

inline constexpr float ScreenAppearDuration = 0.3f;

inline constexpr float ScrollingDuration1 = 0.6f;  ///< of the panel when the screen opens
inline constexpr float ScrollingDuration2 = 0.4f;  ///< ... and from reward to reward
inline constexpr float UpdateLevelItemDuration = 0.4f, ShowLevelProgressDuration = 0.4f, ShowGiftDuration = 0.3f;
inline constexpr float LevelsPanelHideDuration = 0.2f;

inline constexpr float ItemAppearDelay = 0.5f, ItemTrailDuration = 0.85f;

inline constexpr float TooltipShowDuration = 0.3f, TooltipHideDelay = 3;
inline constexpr float TooltipMoveDistance = 8;  ///< units

inline constexpr float WidgetProgressBarFillingDuration = 0.5f;
inline constexpr float WidgetGiftMovingDuration = 0.55f, WidgetGiftFadeDelay = 0.25f, WidgetGiftFadeDuration = 0.2f;
inline constexpr float WidgetGiftFlightCircleRadiusFactor = 0.888f;  ///< of the way
inline constexpr float WidgetGiftEndScale = 0.25f, WidgetButtonScale = 1.15f;
inline constexpr float WidgetScaleButtonDelay = 0.05f, WidgetScaleButtonDuration = 0.5f;
inline constexpr float WidgetResetItemDuration = 0.3f, WidgetHideProgressDuration = 0.25f;
inline constexpr float WidgetShowCompletedDuration = 0.3f;

inline constexpr engine::Ease DefaultCurve = engine::bezier(0.25f, 0.1f, 0.25f, 1);

}  // namespace quillora::preparation::Animation
