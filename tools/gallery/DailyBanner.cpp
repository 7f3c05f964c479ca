// The daily challenge's banner without its module.

#include "engine/base/Registration.h"
#include "modules/daily_challenge/banner/DailyChallengeBannerController.h"

namespace gallery {

// Fills the banner once, at the start, for a fixed day, 24 September 2026, with the progress that
// the scene sets, through a single call on the controller.
class DailyBannerExample : public engine::Component {
protected:
    void onStarted() override {
        get<quillora::daily::DailyChallengeBannerController>()->UpdateView({2026, 9, 24}, _progress);
    }

private:
    float _progress = 0;

    REFLECT(DailyBannerExample, (engine::Component), _progress)
};
const engine::Registered<DailyBannerExample> dailyBannerExample;

}  // namespace gallery
