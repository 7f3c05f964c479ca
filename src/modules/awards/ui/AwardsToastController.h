#pragma once

#include <set>

#include "engine/base/Subscriptions.h"
#include "modules/awards/AwardsManager.h"
#include "ui/framework/popups/ToastController.h"

namespace quillora::awards {

/// Tells the player that pictures have failed to load, once for each showing of the awards at most.
class AwardsToastController {
public:
    AwardsToastController(AwardsManager& manager, engine::Ref<ui::ToastController> toast)
        : _awardManager(&manager), _toastController(std::move(toast)) {}

    // The kinds of award whose failures count: those that the player may be looking at.
    void SetAwardType(AwardType type) { _awardTypes = {type}; }
    void AddAwardType(AwardType type) { _awardTypes.insert(type); }
    void RemoveAwardType(AwardType type) { _awardTypes.erase(type); }

    void OnShowScreen();
    void OnHideScreen(bool animated);
    void OnUnloadScreen() { _toastController->OnUnload(); }
    /// The screen has the input; a toast waits for that.
    void Subscribe();
    void Unsubscribe();

private:
    void OnAwardLoadFail(AwardType type);
    void ShowToast();
    void Dismiss();

    engine::Ref<AwardsManager> _awardManager;
    engine::Ref<ui::ToastController> _toastController;
    std::set<AwardType> _awardTypes;
    engine::Animation _tween;  ///< until the toast leaves by itself
    engine::Subscriptions _failures;
    bool _isSubscribed = false, _isRequested = false;
};

}  // namespace quillora::awards
