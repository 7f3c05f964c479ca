/*
 * Declares a popup that presents one avatar of a tournament, and the settings that open it. The
 * settings arrive in Open, but showing, subscribing and closing are separate calls that don't
 * receive them, so the popup has a member for them. The picture lease, the timer routine and the
 * button subscription are members too, because they have to outlast the call that creates them.
 */
#pragma once

#include "engine/draw/Image.h"
#include "engine/motion/Routine.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "modules/common/pictures/PictureLease.h"
#include "modules/common/popups/PopupScaler.h"
#include "modules/common/popups/PopupVcBase.h"
#include "modules/tournaments/event/TournamentEvent.h"

namespace quillora::tournaments {

struct TournamentsAvatarsPromotionPopupSettings {
    engine::Ref<TournamentEvent> Tournament;
    TournamentsAvatarInfo Avatar;
    std::string Placement;
    bool OverrideSorting = false;
    int SortingOrder = 0;
    // May be left empty; calling an empty std::function throws std::bad_function_call, so test it
    // first.
    std::function<void()> OnCloseClicked;
};

/// Tells which avatar a leaderboard offers, and for which places.
class TournamentsAvatarsPromotionPopup : public modules::PopupVcBase,
                                         public ui::IOpen<TournamentsAvatarsPromotionPopupSettings> {
public:
    std::string ScreenId() const override { return "tournaments_avatars_promotion_pop_up"; }
    void Open(const TournamentsAvatarsPromotionPopupSettings& settings) override;

protected:
    void OnSubscribe() override;
    // _button holds a single subscription; a further listener would need a handle of its own that
    // is ended here as well.
    void OnUnsubscribe() override { _button.end(); }
    void ShowLogic(std::function<void()> onComplete) override;
    void HideLogic(std::function<void()> onComplete) override;

private:
    std::string Description() const;
    void LayOut();
    void ShowPicture(modules::PictureLease picture);
    void Close();

    engine::Ref<engine::Canvas> _windowCanvas;
    engine::Ref<engine::Button> _okButton;
    engine::Ref<engine::Label> _titleText, _descriptionText, _timerText;
    engine::Ref<engine::Image> _avatarImage;
    engine::Ref<engine::Object> _loader, _avatarContainer;
    engine::Ref<modules::PopupScaler> _layoutConfigurator;
    engine::Ref<engine::RectTransform> _card, _mainContent;
    float _baseHeight = 448, _oneLineHeight = 20;

    TournamentsAvatarsPromotionPopupSettings _settings;
    modules::PictureLease _picture;
    engine::RoutineHandle _timer;
    engine::Subscription _button;

    // Leaves out the settings, the lease, the timer and the subscription, which are state of a
    // showing and not of the layout.
    REFLECT(TournamentsAvatarsPromotionPopup, (modules::PopupVcBase), _windowCanvas, _okButton, _titleText,
            _descriptionText, _timerText, _avatarImage, _loader, _avatarContainer, _layoutConfigurator, _card,
            _mainContent, _baseHeight, _oneLineHeight)
};

}  // namespace quillora::tournaments
