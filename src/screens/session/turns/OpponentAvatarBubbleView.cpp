#include "screens/session/turns/OpponentAvatarBubbleView.h"

#include <array>

#include "engine/motion/Tween.h"
#include "ui/kit/DesignConstants.h"

namespace quillora::session {

namespace {

constexpr float FadeDuration = 0.3f;
/// The opacities that each dot goes through.
constexpr std::array DotConfigs{std::array{1.f, 0.2f, 0.3f}, std::array{0.5f, 1.f, 0.5f}, std::array{0.3f, 0.5f, 1.f}};

}  // namespace

void OpponentAvatarBubbleView::StartAnimation() {
    auto cycle = engine::sequence();
    for (std::size_t dot = 0; dot < std::min(_dots.size(), DotConfigs.size()); ++dot) {
        const auto& alphas = DotConfigs[dot];
        for (std::size_t step = 0; step < alphas.size(); ++step)
            cycle.insert(static_cast<float>(step) * FadeDuration,
                         fade(_dots[dot], alphas[(step + 1) % alphas.size()])
                             .from(alphas[step])
                             .over(FadeDuration)
                             .ease(kit::DesignConstants::MainCurve_25_01_25_1));
    }
    _animation.play(std::move(cycle).forever());
}

}  // namespace quillora::session
