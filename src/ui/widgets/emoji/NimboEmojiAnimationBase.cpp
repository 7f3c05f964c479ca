/*
 * Saves the pose of a face's parts and puts it back after an animation has moved them. States and
 * elements are matched by index, so Elements must keep its order and length between
 * SaveInitialState and RestoreInitialState.
 */
#include "ui/widgets/emoji/NimboEmojiAnimationBase.h"

#include "engine/app/Application.h"
#include "engine/draw/Graphic.h"
#include "engine/motion/Tweens.h"

namespace quillora::widgets {

void NimboEmojiElementState::SaveElementState(const engine::RectTransform& part) {
    _anchoredPosition = part.anchoredPosition();
    _scale = part.scale();
    _rotation = part.rotation();
    _active = part.object().active();
    if (const auto* graphic = part.get<engine::Graphic>()) _alpha = graphic->alpha();
}

void NimboEmojiElementState::RestoreElementState(engine::RectTransform& part) const {
    part.setAnchoredPosition(_anchoredPosition);
    part.setScale(_scale);
    part.setRotation(_rotation);
    part.object().setActive(_active);
    if (auto* graphic = part.get<engine::Graphic>()) graphic->setAlpha(_alpha);
}

void NimboEmojiAnimationBase::SaveInitialState() {
    ElementStates.clear();
    for (const auto& part : Elements) ElementStates.emplace_back().SaveElementState(*part);
}

void NimboEmojiAnimationBase::RestoreInitialState() {
    // The loop runs over the states, so before the first save it does nothing.
    for (std::size_t i = 0; i < ElementStates.size(); ++i) ElementStates[i].RestoreElementState(*Elements[i]);
}

void NimboEmojiAnimationBase::StopAllAnimations() {
    // Completing leaves the parts in their final pose, so RestoreInitialState belongs after this
    // call.
    engine::app().tweens().complete(object());
}

}  // namespace quillora::widgets
