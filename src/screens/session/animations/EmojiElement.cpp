/*
 * Supplies the emoji element with settings and fits its two text boxes, stacking the second below
 * the first. The free functions at the end let the player of the sequence rewind and move the face
 * without caring whether there is one.
 */
#include "screens/session/animations/EmojiElement.h"

#include "core/di/ProjectContext.h"
#include "screens/session/animations/TextBox.h"
#include "ui/widgets/common/Pill.h"

namespace quillora::session {

void EmojiElement::Initialize(widgets::NimboEmojiData data, engine::Ref<Emojis> emojisSettings) {
    engine::Ref<ui::UiElementsController> elements;
    // Settings given by the caller win. If the shared controller isn't available either, the base
    // class receives none.
    if (!emojisSettings && core::ProjectContext::TryGetInstance(elements)) emojisSettings = elements->Settings->Emojis;
    NimboEmojiElementBase::Initialize(std::move(data), std::move(emojisSettings));
}

void EmojiElement::UpdateText() {
    if (!Data || !Text) return;
    UpdateText(*TextParent, *Text, Data->Text, PaddingsText, MinTextSize, Paddings);
    widgets::PlaceFromTop(*TextParent, TextTopOffset, TextParent->height());
}

void EmojiElement::UpdateSubText() {
    if (!Data || !SubText) return;
    UpdateText(*SubTextParent, *SubText, Data->SubText, PaddingsSubText, MinSubTextSize, Paddings);
    // Depends on the current height of the first box, so that one has to be fitted earlier. With
    // an offset of 10, a height of 40 and a gap of 5, this box starts at 55.
    widgets::PlaceFromTop(*SubTextParent, TextTopOffset + TextParent->height() + OffsetBetweenTexts,
                          SubTextParent->height());
}

void EmojiElement::UpdateText(engine::RectTransform& box, engine::Label& label, const std::string& text,
                              engine::Vec2 paddingsText, engine::Vec2 minTextSize, float paddings) {
    box.object().setActive(!text.empty());
    if (text.empty()) return;
    FitTextBox(box, label, text,
               {paddingsText, minTextSize, Data->EmojiAreaSize.x, paddings, Data->IsArabic, Data->NeedArabicFix});
}

void RewindFace(widgets::NimboEmojiElementBase& element) {
    if (!element.EmojiInstance) return;
    // Stopped first, as a motion still running would pull the face out of the restored pose.
    element.EmojiInstance->StopAllAnimations();
    element.EmojiInstance->RestoreInitialState();
}

engine::Motion FaceAnimation(widgets::NimboEmojiElementBase& element) {
    if (!element.EmojiInstance) return {};
    return element.EmojiInstance->PlayAnimation();
}

}  // namespace quillora::session
