/*
 * Fades an image between clear and its own alpha, then restores that alpha so the next run can
 * read it as the strength.
 */
#include "ui/framework/transitions/Blackout.h"

#include <stdexcept>

#include "engine/motion/Tween.h"

namespace quillora::ui {

void Blackout::Play(engine::Image& image, NimboTransitionType type, float duration, engine::Ease curve, bool staysOn) {
    const bool comes = type == NimboTransitionType::Forward;
    if (!comes && type != NimboTransitionType::Back) throw std::out_of_range("type");
    // Has to precede the alpha read: halfway through a fade to 0.6, the image's 0.3 would be taken
    // for full strength.
    _fade.complete();
    const float strength = image.alpha();
    image.object().setActive(true);
    _fade.play(engine::fade(&image, comes ? strength : 0)
                   .from(comes ? 0 : strength)
                   .over(duration)
                   .ease(curve)
                   .unscaled()
                   .onEnded([image = engine::Ref<engine::Image>(&image), strength, isSeen = comes && staysOn] {
                       if (!image) return;
                       image->setAlpha(strength);
                       image->object().setActive(isSeen);
                   }));
}

}  // namespace quillora::ui
