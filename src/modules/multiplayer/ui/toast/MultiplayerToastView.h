#pragma once

#include "engine/base/Subscriptions.h"
#include "engine/motion/Tween.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "modules/multiplayer/data/SavedRecords.h"
#include "ui/framework/controls/SwipeEventTrigger.h"
#include "ui/widgets/players/MultiplayerAvatarView.h"

namespace quillora::multiplayer {

/// The texts of one kind of news. That of the text has a place for the friend's name.
struct MultiplayerToastKeys {
    MultiplayerNotificationType Type = MultiplayerNotificationType::InviteAccepted;
    std::string Title, Text, Button;

    REFLECT(MultiplayerToastKeys, (), Type, Title, Text, Button)
};

struct MultiplayerToastSettings {
    std::string ToastId;
    MultiplayerToastKeys Keys;
    std::string OpponentName;
    std::function<void(const std::string& toastId)> OnCloseEvent, OnActionEvent;
};

/// A card with news from a friend. It drops in from above, and can be swiped away.
class MultiplayerToastView : public engine::Component {
public:
    void OnInit(const MultiplayerToastSettings& settings);
    void OnSubscribe();
    void OnUnsubscribe() { _input.end(); }
    const std::string& ToastId() const { return _settings.ToastId; }
    // Without an animation `onComplete` is called at once.
    void PlayShow(std::function<void()> onComplete, bool needAnimation = true);
    void PlayHide(std::function<void()> onComplete, bool needAnimation = true);
    /// Ends an animation where it is.
    void OnUnload() { _animation.stop(); }
    void ConfigureText();

protected:
    void onRectChanged() override { ConfigureText(); }

private:
    void Slide(float height, float alpha, bool needAnimation, std::function<void()> onComplete);

    engine::Ref<engine::Label> _title, _description, _actionButtonText;
    engine::Ref<engine::Button> _closeButton, _actionButton;
    engine::Ref<engine::CanvasGroup> _canvasGroup;
    engine::Ref<widgets::MultiplayerAvatarView> _avatarView;  ///< may be none
    float _tabletContentWidth = 355;
    engine::Ref<ui::SwipeEventTrigger> _swipeEventTrigger;

    MultiplayerToastSettings _settings;
    engine::Vec2 _startAnchoredPosition;
    engine::Animation _animation{this};
    engine::Subscriptions _input;

    REFLECT(MultiplayerToastView, (engine::Component), _title, _description, _actionButtonText, _closeButton,
            _actionButton, _canvasGroup, _avatarView, _tabletContentWidth, _swipeEventTrigger)
};

}  // namespace quillora::multiplayer
