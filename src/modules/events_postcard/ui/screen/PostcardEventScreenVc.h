#pragma once

#include "engine/motion/Routine.h"
#include "modules/common/pages/Paginator.h"
#include "modules/events_core/analytics/AnalyticsTypes.h"
#include "modules/events_core/ui/components/CommonAvatarBadge.h"
#include "modules/events_postcard/ui/cards/PostcardViewer.h"
#include "modules/events_postcard/ui/screen/PostcardEventScreenFader.h"
#include "modules/events_postcard/ui/screen/PostcardEventScreenSettings.h"
#include "modules/events_postcard/ui/screen/PostcardEventScreenTimer.h"
#include "modules/events_postcard/ui/screen/PostcardLevelPreview.h"
#include "modules/events_postcard/ui/screen/PostcardPlayButton.h"
#include "modules/events_postcard/ui/screen/PostcardScreenBackgroundGradient.h"
#include "ui/framework/windows/AbstractWindowViewController.h"

namespace quillora::postcard {

/// An event's postcards. It first shows what the player hasn't seen yet (PostcardEventScreenNews.cpp), and answers only
/// after that (PostcardEventScreenControls.cpp).
class PostcardEventScreenVc : public ui::AbstractWindowViewController, public ui::IOpen<PostcardEventScreenSettings> {
public:
    std::string ScreenId() const override { return "ge_screen"; }
    /// Its texts stay with their first event, so it ends when it is closed. Beneath a full window it keeps its event.
    bool IsOneOff() const override;
    void Open(const PostcardEventScreenSettings& settings) override;

    PostcardLevelView* SelectedLevelView() const { return _selectedLevelView.get(); }
    /// For a level that needn't be the selected one.
    void OnPlayRequest(const PostcardLevelProgressData& level, const engine::Ref<engine::RectTransform>& playButton);

protected:
    void ShowLogic(std::function<void()> onComplete) override;
    void HideLogic(std::function<void()> onComplete) override;
    void OnOrientationChanged(ui::NimboScreenOrientation orientation) override;
    void OnSubscribe() override;
    void OnUnsubscribe() override;
    void onDestroyed() override;

private:
    PostcardEvent& Ev() const { return *_settings.Ev; }
    PostcardEventProgressController& Progress() const;
    int CurrentStage() const;
    void LayOut();
    void ShowPostcards();
    void SelectLevelView(PostcardLevelView* view);
    void LeaveForStartScreen();

    // News.
    bool IsWaiting() const { return _isWaitTutorial || _isWaitReward || _isWaitAvatarPromotion; }
    bool IsAvatarPromotionDue() const;
    void ShowNews();
    void Celebrate(int stage);
    void PlayParticles();
    engine::Routine ShowRewards(engine::Wait delay, bool isAfterStage);
    void AfterRewards(bool isAfterStage);
    engine::Routine ShowTutorial();
    void AfterTutorial();
    engine::Routine PromoteAvatar();
    bool OpenAvatarPromotion();
    void ShowAvatarBadge();

    // Controls.
    /// Wires them, unless a popup has taken the input.
    void RegainControls();
    void Click() const;
    void Report(events::ScreenActionType action) const;
    void OnBackClick();
    void OnInfoClick();
    void OnPlayClick();
    void OnPaginatorClick(bool isForward);
    void OnAvatarBadgeClick();
    void OnLevelClick(PostcardLevelView& view);
    void OnMove(int index, bool animated);
    void RunSelectedLevel();
    void RunLevel(const PostcardLevelProgressData& level, const engine::Ref<engine::RectTransform>& playButton);

    engine::Ref<engine::Button> _backButton, _infoButton;
    engine::Ref<PostcardPlayButton> _playButton;
    engine::Ref<PostcardScreenBackgroundGradient> _gradient;
    engine::Ref<PostcardEventScreenTimer> _timer;
    engine::Ref<PostcardEventScreenFader> _fader;
    engine::Ref<PostcardScreenDynamicConfigurator> _dynamicConfigurator;
    engine::Ref<PostcardEventScreenElementWidthConfigurator> _playButtonWidth;
    engine::Ref<PostcardViewer> _viewer;
    engine::Ref<modules::Paginator> _paginator;
    engine::Ref<engine::RawImage> _particlesImage;
    engine::Ref<events::CommonAvatarBadge> _avatarBadge;  ///< may be none

    PostcardEventScreenSettings _settings;
    bool _wasActive = false, _isComplete = false;  ///< the event, when the screen opened
    bool _isWaitTutorial = false, _isWaitReward = false, _isWaitAvatarPromotion = false;
    bool _wasVisible = false;
    bool _isLeft = false;  ///< after a level nothing lies beneath it, and the start screen opens on top
    engine::Ref<PostcardLevelView> _selectedLevelView;
    engine::Ref<PostcardParticleMaker> _particleMaker;
    PostcardLevelPreview _preview;
    engine::Subscriptions _controls, _whileShown;

    REFLECT(PostcardEventScreenVc, (ui::AbstractWindowViewController), _backButton, _infoButton, _playButton, _gradient,
            _timer, _fader, _dynamicConfigurator, _playButtonWidth, _viewer, _paginator, _particlesImage, _avatarBadge)
};

}  // namespace quillora::postcard
