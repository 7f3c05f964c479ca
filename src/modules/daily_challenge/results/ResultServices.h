#pragma once

#include <string>
#include <vector>

#include "core/time/DateTime.h"

// What the result screens and the tutorial ask of the module. Where it doesn't run, as in the gallery, nothing happens.

namespace quillora::daily::results {

void PlayClick();
void PlayFanfare();
void AllowAutorotation(bool allow);
bool HasStar(core::DateTime day);
/// Won just now, and for the first time.
bool IsStarNew(core::DateTime day);

void ReportWinScreen(const std::vector<std::string>& widgetNames);
void ReportLoseScreen(const std::vector<std::string>& widgetNames, int completedPercent);

}  // namespace quillora::daily::results
