/*
 * Lets a popup skip its show and hide animations while the screencast flag is set, and otherwise
 * leaves both to the base class. Both methods ask one helper first, which either does the whole
 * job or nothing.
 */
#pragma once

#include "modules/common/popups/PopupAnimations.h"
#include "modules/daily_challenge/layout/DailyChallengeScreencastSettings.h"

namespace quillora::daily {

/// While the screen is recorded, popups come and go at once.
class DailyChallengePopupVcAnimation : public modules::PopupVcAnimation {
public:
    void PlayShow(std::function<void()> showLogic, std::function<void()> onComplete) override {
        if (!SkipsTo(showLogic, onComplete)) PopupVcAnimation::PlayShow(showLogic, onComplete);
    }
    void PlayHide(std::function<void()> hideLogic, std::function<void()> onComplete) override {
        if (!SkipsTo(hideLogic, onComplete)) PopupVcAnimation::PlayHide(hideLogic, onComplete);
    }

private:
    static bool SkipsTo(const std::function<void()>& logic, const std::function<void()>& onComplete) {
        // Read at each call, so a change of the flag counts from the next show or hide.
        if (!DailyChallengeScreencastSettings::IsScreencast) return false;
        // Runs before the completion, so whoever waits for the end finds the change made. It must
        // not be empty, or the call throws; `onComplete` may be.
        logic();
        if (onComplete) onComplete();
        return true;
    }

    REFLECT(DailyChallengePopupVcAnimation, (modules::PopupVcAnimation))
};

}  // namespace quillora::daily
