#include "screens/session/reactions/ReactionView.h"

#include "screens/session/animations/TextBox.h"
#include "ui/kit/Services.h"

namespace quillora::session {

void ReactionView::Begin() {
    _animation.stop();
    object().setActive(true);
    if (const auto sound = kit::FindService<shell::SoundManager>()) sound->PlaySound(shell::SoundType::DeckBonus);
}

void ReactionView::Play(engine::Sequence motion, std::function<void()> onEnded) {
    // Also when the next reaction cuts it short, or its routine would wait for ever.
    if (onEnded) motion.onEnded(std::move(onEnded));
    _animation.play(std::move(motion));
}

engine::Vec2 ReactionView::AreaSize() const {
    const engine::Vec2 screen = RootCanvasSize(*this);
    return {_maxWidth > 0 ? static_cast<float>(_maxWidth) : screen.x, screen.y};
}

}  // namespace quillora::session
