/*
 * Joins the cup image, the toast and the effects into one window, driven by settings that the
 * caller fills in. Open merely stores them; they are read later, when the window loads the cup,
 * writes its text and plays the arrival, so Open has to come first. The image and the toast don't
 * know each other: the window listens to the one and passes its requests on to the other.
 */
#pragma once

#include "modules/daily_challenge/cup/CupToast.h"
#include "modules/daily_challenge/cup/DailyChallengeCupImage.h"
#include "modules/daily_challenge/layout/DailyChallengeUiUtils.h"
#include "ui/framework/windows/AbstractWindowViewController.h"
#include "ui/widgets/effects/ParticleSystemScaleSetter.h"

namespace quillora::daily {

// The month and the corners have to be given. Both callbacks may stay empty, as they are tested
// before the call, and the times start with the module's constants, so a caller sets just those
// that should differ.
struct DailyChallengeCupWindowSettings {
    core::DateTime Month;
    DailyChallengeUiUtils::Corners CupRectCorners;  ///< where the cup comes from
    std::function<void()> OnHideCup;                ///< the window shows the cup from now on
    std::function<void()> OnCloseWindow;

    float CupShowCupMovingDuration = Constants::CupShowCupMovingDuration;
    float CupShowBackFadeDuration = Constants::CupShowBackFadeDuration;
    float CupShowScreenElementsMovingDelay = Constants::CupShowScreenElementsMovingDelay;
    float CupShowScreenElementsMovingDuration = Constants::CupShowScreenElementsMovingDuration;
};

/// The popup that hands over a month's cup: it flies from the calendar to the middle and takes on its colours. Only
/// then can the window be closed.
class DailyChallengeCupWindow : public ui::AbstractWindowViewController,
                                public ui::IOpen<DailyChallengeCupWindowSettings>,
                                public ui::IShowAnimation {
public:
    using Action = std::function<void()>;

    std::string ScreenId() const override { return DailyChallengeAnalytics::GetAwardScreenId; }
    // Keeps a copy, which also brings back the close callback that the last hiding has used up.
    void Open(const DailyChallengeCupWindowSettings& settings) override { _settings = settings; }
    void PlayShow(Action showLogic, Action onComplete) override;

protected:
    void OnInit() override;
    void ShowLogic(Action onComplete) override;
    void HideLogic(Action onComplete) override;
    void OnSubscribe() override;
    void ApplyLocalization(const std::string& languageCode) override;
    void OnOrientationChanged(ui::NimboScreenOrientation orientation) override;

private:
    void PutCupOnCalendar();
    engine::Sequence Arrival();
    void ThrowConfetti();
    void ShowFlares();
    void OnToastRequest(DailyChallengeToastType type);
    void OnBack();

    engine::Ref<engine::Button> _buttonCollect;
    engine::Ref<engine::Label> _description;
    engine::Ref<DailyChallengeCupImage> _cupImage;
    // Becomes the cup's parent; the flight ends at position zero in it and at its size.
    engine::Ref<engine::RectTransform> _cupTargetRect;
    engine::Ref<engine::CanvasGroup> _background;
    std::vector<engine::Ref<engine::CanvasGroup>> _elements;  ///< texts, rays and button
    std::vector<engine::Ref<engine::CanvasGroup>> _flares;    ///< only around a cup whose picture is there
    engine::Ref<CupToast> _toast;
    engine::Ref<engine::Object> _particlesParent;
    // Chosen by the orientation at the moment of the throw.
    engine::TemplateOf<widgets::ParticleSystemScaleSetter> _particlesPortrait, _particlesLandscape;

    DailyChallengeCupWindowSettings _settings;
    // Set by the throw and destroyed on hiding; while it is set, no more confetti comes.
    engine::Ref<engine::Object> _particles;
    // Closing is barred from PlayShow until the arrival's last mark or until HideLogic. A toast is
    // pending when it was asked for while the window wasn't subscribed.
    bool _canBeClosed = true, _isToastPending = false;
    engine::Animation _show{this}, _flaresFade{this};

    REFLECT(DailyChallengeCupWindow, (ui::AbstractWindowViewController), _buttonCollect, _description, _cupImage,
            _cupTargetRect, _background, _elements, _flares, _toast, _particlesParent, _particlesPortrait,
            _particlesLandscape)
};

}  // namespace quillora::daily
