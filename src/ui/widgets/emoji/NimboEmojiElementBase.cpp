/*
 * Turns one emoji's data into a laid-out widget and builds the sequences that show, play and hide
 * it. Storing the data leads to UpdateView, which picks the face, fits the bubbles to their texts
 * and then scales the whole. The order matters: the second bubble is placed below the first, and
 * the scale needs both heights. PlayAnimation joins the show, the face's animation or a pause, and
 * the hide into one sequence.
 */
#include "ui/widgets/emoji/NimboEmojiElementBase.h"

#include "core/di/ProjectContext.h"
#include "engine/app/Application.h"
#include "engine/motion/Tween.h"
#include "engine/motion/Tweens.h"
#include "localization/arabic/ArabicFixer.h"
#include "localization/arabic/TMProTextExt.h"
#include "ui/widgets/common/OrNothing.h"
#include "ui/widgets/common/Pill.h"

namespace quillora::widgets {

void NimboEmojiElementBase::Initialize(NimboEmojiData data, engine::Ref<Emojis> emojisData) {
    Data = std::move(data);
    EmojisData = std::move(emojisData);
    IsInitialized = true;
    UpdateView();
}

// The data is kept even when no controller is found, but IsInitialized isn't set then, so on a new
// element UpdateView still returns at once.
void NimboEmojiElementBase::Initialize(NimboEmojiData data) {
    Data = data;
    engine::Ref<ui::UiElementsController> elements;
    if (core::ProjectContext::TryGetInstance(elements)) Initialize(std::move(data), elements->Settings->Emojis);
}

void NimboEmojiElementBase::UpdateView() {
    if (!IsInitialized || !Data) return;
    UpdateEmojiInstance();
    UpdateText();
    UpdateSubText();
    UpdateInstanceScale();
}

void NimboEmojiElementBase::onEnabled() {
    if (!IsInitialized || !Data) return;
    UpdateText();
    UpdateSubText();
}

void NimboEmojiElementBase::UpdateEmojiInstance() {
    if (!Data || !EmojisData) return;
    if (EmojiInstance && EmojiInstance->EmojiId == Data->EmojiId) return;
    if (EmojiInstance) EmojiInstance->object().destroy();
    for (const auto& face : EmojisData->EmojisPrefabs) {
        // The id is read from the prefab by reflection, before anything is created. A prefab
        // without a readable id counts as 0, and the first match wins.
        const int* id = face->value<int>(engine::typeOf<NimboEmojiAnimationBase>(), "EmojiId");
        if ((id ? *id : 0) != Data->EmojiId) continue;
        EmojiInstance = &face->instantiate<NimboEmojiAnimationBase>(&EmojiParent->object());
        EmojiInstance->rect().setAnchoredPosition({});
        EmojiInstance->SaveInitialState();
        return;
    }
}

void NimboEmojiElementBase::UpdateText() {
    if (Text && Data) Fill(*TextParent, *Text, TextFont, Data->Text, PaddingsText, MinTextSize);
}

void NimboEmojiElementBase::UpdateSubText() {
    if (!SubText) return;
    const bool hasText = Data && !Data->SubText.empty();
    SubTextParent->object().setActive(hasText);
    if (!hasText) return;
    Fill(*SubTextParent, *SubText, SubTextFont, Data->SubText, PaddingsSubText, MinSubTextSize);
    PlaceFromTop(*SubTextParent, TextTopOffset + TextParent->height() + OffsetBetweenTexts, SubTextParent->height());
}

void NimboEmojiElementBase::Fill(engine::RectTransform& bubble, engine::Label& label,
                                 const engine::Ref<localization::LocalizedTmpFont>& font, const std::string& text,
                                 engine::Vec2 paddings, engine::Vec2 minSize) {
    if (font) font->Start();
    label.setText(Data->IsArabic && Data->NeedArabicFix ? localization::ArabicFixer::Fix(text) : text);

    // An area 375 wide leaves 375 - 48 = 327 for the bubble and, with 20 of padding on each side,
    // 287 for the text. In a narrow area the minimum width wins. Without any room left the text is
    // measured unwrapped.
    const float limit = std::max(Data->EmojiAreaSize.x - 2 * Paddings, minSize.x);
    const float room = limit - 2 * paddings.x;
    const engine::Vec2 needed =
        label.preferredSize(label.text(), room > 0 ? room : engine::Label::Unlimited) + paddings * 2;
    // A text 100 wide gives 140 + 2 = 142, while a long one stops at the limit.
    const float width = std::min(needed.x + static_cast<float>(TextSizeAdditionalWidth), limit);
    bubble.setSize({std::max(width, minSize.x), std::max(needed.y, minSize.y)});
    localization::TMProTextExt::FixArabicLines(label, Data->IsArabic);
}

void NimboEmojiElementBase::UpdateInstanceScale() {
    float height = TextTopOffset + TextParent->height();
    if (SubTextParent && !Data->SubText.empty()) height += OffsetBetweenTexts + SubTextParent->height();
    Rect->setHeight(height);
    // This only shrinks: a height of 54 + 54 + 8 + 34 = 150 in an area 120 high gives 0.8, and in
    // one 200 high it gives 1.
    const float scale = Data->FitEmojiHeightInAreaSize ? std::min(Data->EmojiAreaSize.y / height, 1.f) : 1.f;
    Rect->setScale({scale, scale, 1});
}

void NimboEmojiElementBase::SetPose(float scale, float alpha) {
    Root->setScale(scale);
    CanvasGroup->setAlpha(alpha);
}

engine::Sequence NimboEmojiElementBase::PlayAnimation(std::function<void()> onComplete) {
    // The sequences built here are tied to this object, so a run that is still going is stopped
    // before the face returns to its saved state.
    engine::app().tweens().stop(object());
    if (EmojiInstance) {
        EmojiInstance->StopAllAnimations();
        EmojiInstance->RestoreInitialState();
    }
    // ShowAnimation acts while the sequence is being built: the object is already active, small
    // and invisible before the result is played.
    engine::Sequence reaction = engine::sequence().of(&object()).append(ShowAnimation());
    constexpr float SecondsToRead = 1.2f;  // without a face
    // Without a face the whole takes 0.3 + 1.2 + 0.3 = 1.8 seconds at the default Duration.
    if (EmojiInstance)
        reaction.append(EmojiInstance->PlayAnimation(std::move(onComplete)));
    else
        reaction.wait(SecondsToRead).call(OrNothing(std::move(onComplete)));
    return reaction.append(HideAnimation());
}

engine::Sequence NimboEmojiElementBase::ShowAnimation() {
    SetPose(MinScale, 0);
    object().setActive(true);
    return engine::sequence()
        .append(engine::scale(Root, 1.f).over(Duration).ease(AnimationCurveShow))
        .join(engine::fade(CanvasGroup, 1.f).over(Duration).ease(AnimationCurveShow))
        .callAt(DelayBeforeParticles,
                [this] {
                    // Checked when the moment comes, not when the sequence is built, so the data
                    // of that time decides.
                    if (!ParticleSystem || !Data || !Data->ShowParticles) return;
                    ParticleSystem->object().setActive(true);
                    ParticleSystem->play();
                })
        .of(&object())
        .onEnded([this] { SetPose(1, 1); });
}

engine::Sequence NimboEmojiElementBase::HideAnimation() {
    return engine::sequence()
        .append(engine::scale(Root, MinScale).over(Duration).ease(ui::Constants::EaseBoth))
        .join(engine::fade(CanvasGroup, 0.f).over(Duration).ease(ui::Constants::EaseBoth))
        .of(&object())
        .onEnded([this] {
            SetPose(MinScale, 0);
            object().setActive(false);
        });
}

}  // namespace quillora::widgets
