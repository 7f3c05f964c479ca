/*
 * Pauses the safe area detector on lock; on unlock it resumes the updates first and then calls
 * `SafeArea(true)`. The handlers capture nothing of this object.
 */
#include "ui/kit/screen/SafeAreaUpdateLocker.h"

#include "core/screen/SafeArea.h"
#include "core/screen/ScreenUtils.h"

namespace quillora::kit {

SafeAreaUpdateLocker::SafeAreaUpdateLocker() {
    _locker.OnLock.subscribe([] { core::ScreenUtils::SafeAreaDetector().SetPauseSafeAreaUpdate(true); });
    _locker.OnUnlock.subscribe([] {
        core::ISafeAreaDetector& detector = core::ScreenUtils::SafeAreaDetector();
        detector.SetPauseSafeAreaUpdate(false);
        detector.SafeArea(true);
    });
}

}  // namespace quillora::kit
