#pragma once

#include "engine/assets/Template.h"
#include "modules/daily_challenge/DailyChallengeAnalytics.h"
#include "ui/framework/popups/ToastController.h"

namespace quillora::daily {

/// Tells for five seconds, at the top of its object, that a cup's picture can't be had.
class CupToast : public engine::Component {
public:
    /// For a request that had to wait: by the network as it is now.
    static DailyChallengeToastType PresentType();

    /// The type is only reported; what it says depends on the network.
    void Show(DailyChallengeToastType type);
    void HideAtOnce();
    bool IsShown() const { return _toast && _toast->object().active(); }

    void OnLanguageChange();
    void OnOrientationChanged();

private:
    std::string Title() const;
    std::string Description() const;
    void Close();

    engine::TemplateOf<ui::ToastController> _toastControllerPrefab;
    DailyChallengeAnalytics::ToastScreen _screen = DailyChallengeAnalytics::ToastScreen::calendar;
    engine::Ref<ui::ToastController> _toast;
    engine::Animation _timeLeft{this};

    REFLECT(CupToast, (engine::Component), _toastControllerPrefab, _screen)
};

}  // namespace quillora::daily
