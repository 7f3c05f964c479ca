#include "modules/daily_challenge/results/ResultServices.h"

namespace quillora::daily::results {

void PlayClick() {}
void PlayFanfare() {}
void AllowAutorotation(bool) {}
void ReportWinScreen(const std::vector<std::string>&) {}
void ReportLoseScreen(const std::vector<std::string>&, int) {}

}  // namespace quillora::daily::results
