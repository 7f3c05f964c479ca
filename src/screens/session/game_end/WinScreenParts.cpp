#include "screens/session/game_end/WinScreenParts.h"

#include <cmath>

#include "engine/app/Application.h"
#include "engine/app/Clock.h"
#include "ui/widgets/common/Texts.h"
#include "ui/widgets/players/PlayerNames.h"

namespace quillora::session {

void WinScreenPlayerView::Setup(int score, const std::string& name, std::string_view namelessKey, bool isWinner) {
    _scoreText->setText(std::to_string(score));
    widgets::ShowName(*_nameText, name.empty() ? widgets::Translate(namelessKey) : name);
    _winnerLabel->setActive(isWinner);
    _avatar->object().parent()->setActive(!name.empty());
    _avatar->UpdateState(name);
    _avatar->SetOutline(isWinner);
}

void WinScreenColors::Apply(const game::EventWinScreenData& colors) const {
    const auto blend = [](widgets::UIGradient& gradient, engine::Color from, engine::Color to) {
        gradient.m_color1 = from;
        gradient.m_color2 = to;
        gradient.ManualUpdate();
    };
    blend(*_gradientTop, colors.GradientTop, colors.GradientCenter);
    blend(*_gradientBottom, colors.GradientCenter, colors.GradientBottom);
    blend(*_buttonsBackgroundGradient, colors.GradientBottom.withAlpha(0), colors.GradientBottom);

    const auto paint = [](const auto& images, engine::Color color) {
        for (const auto& image : images) image->setColor(color.withAlpha(image->alpha()));
    };
    paint(_overlayBottomImages, colors.OverlayBottom);
    paint(_overlayTopImages, colors.OverlayTop);
    paint(_shadowImages, colors.Shadow);
    paint(_buttonImages, colors.ButtonFill);
}

void WinScreenRaysRotation::onUpdate() {
    rect().setRotation(std::fmod(rect().rotation().z + _degreePerSecond * engine::app().clock().deltaTime(), 360.f));
}

}  // namespace quillora::session
