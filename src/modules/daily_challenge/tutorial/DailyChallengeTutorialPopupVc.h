/*
 * Shows tutorial pages in a popup that divides its work: the pager handles the pages and their
 * buttons, the scaler sets the size, and the popup passes the settings and measurements between
 * them.
 */
#pragma once

#include "modules/common/pages/Pager.h"
#include "modules/common/popups/PopupScaler.h"
#include "modules/common/popups/PopupVcBase.h"
#include "modules/daily_challenge/DailyChallengeAnalytics.h"
#include "modules/daily_challenge/tutorial/DailyChallengeTutorialPages.h"

namespace quillora::daily {

struct DailyChallengeTutorialSettings {
    // Must be set before the popup is shown, since `ShowLogic` reads the pages through it without
    // a check.
    engine::Ref<DailyChallengeTutorialPages> Pages;
    // Goes to the pager unchanged, so it has to suit the list of pages.
    int StartIndex = 0;
};

/// Explains the daily challenge on a few pages. Only the button on the last page closes it; the back key turns back.
class DailyChallengeTutorialPopupVc : public modules::PopupVcBase, public ui::IOpen<DailyChallengeTutorialSettings> {
public:
    std::string ScreenId() const override { return DailyChallengeAnalytics::TutorialScreenId; }
    void Open(const DailyChallengeTutorialSettings& settings) override;

protected:
    void OnInit() override;
    void ShowLogic(std::function<void()> onComplete) override;
    // Clearing waits until the hiding is over, so the pages stay in place while the popup goes.
    void AfterRealHide() override { _pager->Clear(); }
    void OnSubscribe() override;
    void OnUnsubscribe() override;

private:
    engine::Ref<engine::Label> _title;
    engine::Ref<modules::Pager> _pager;
    engine::Ref<modules::TutorialPopupScaler> _scaler;
    // Kept from `Open` until `ShowLogic` needs it. It comes with each opening, so it isn't among
    // the reflected fields.
    DailyChallengeTutorialSettings _settings;

    REFLECT(DailyChallengeTutorialPopupVc, (modules::PopupVcBase), _title, _pager, _scaler)
};

}  // namespace quillora::daily
