#pragma once

#include "engine/draw/Image.h"
#include "engine/motion/Motion.h"
#include "game/flow/WinScreenSettings.h"
#include "ui/widgets/gradients/UIGradient.h"
#include "ui/widgets/players/MultiplayerAvatarView.h"

namespace quillora::session {

class WinScreenAvatarView : public widgets::MultiplayerAvatarView {
public:
    void SetOutline(bool isShow) {
        if (_outlineObject) _outlineObject->setActive(isShow);
    }

private:
    engine::Ref<engine::Object> _outlineObject;  ///< may be missing

    REFLECT(WinScreenAvatarView, (widgets::MultiplayerAvatarView), _outlineObject)
};

/// One player's side of the result.
class WinScreenPlayerView : public engine::Component {
public:
    /// A player without a name has no avatar, and is called by the key's text.
    void Setup(int score, const std::string& name, std::string_view namelessKey, bool isWinner);

private:
    engine::Ref<engine::Label> _scoreText, _nameText;
    engine::Ref<WinScreenAvatarView> _avatar;
    engine::Ref<engine::Object> _winnerLabel;

    REFLECT(WinScreenPlayerView, (engine::Component), _scoreText, _nameText, _avatar, _winnerLabel)
};

/// What takes the colours of a live event. Images keep their own alpha.
struct WinScreenColors {
    void Apply(const game::EventWinScreenData& colors) const;

    engine::Ref<widgets::UIGradient> _gradientTop, _gradientBottom, _buttonsBackgroundGradient;
    std::vector<engine::Ref<engine::Image>> _overlayTopImages, _overlayBottomImages, _shadowImages, _buttonImages;

    REFLECT(WinScreenColors, (), _gradientTop, _gradientBottom, _buttonsBackgroundGradient, _overlayTopImages,
            _overlayBottomImages, _shadowImages, _buttonImages)
};

/// Turns while it is switched on, and goes on from where it stood.
class WinScreenRaysRotation : public engine::Component {
protected:
    void onUpdate() override;

private:
    float _degreePerSecond = 0;

    REFLECT(WinScreenRaysRotation, (engine::Component), _degreePerSecond)
};

}  // namespace quillora::session
