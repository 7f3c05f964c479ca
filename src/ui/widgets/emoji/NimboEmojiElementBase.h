#pragma once

#include <optional>

#include "engine/draw/ParticleSystem.h"
#include "engine/text/Label.h"
#include "engine/ui/Canvas.h"
#include "localization/components/LocalizedTmpFont.h"
#include "ui/framework/controls/settings/UiElementsController.h"
#include "ui/widgets/emoji/NimboEmojiAnimationBase.h"
#include "ui/widgets/emoji/NimboEmojiData.h"

namespace quillora::widgets {

/// A reaction: a face over one or two bubbles, which pops in, acts and pops out.
///
///     element.Initialize({.EmojiId = 7, .Text = "Brilliant!", .EmojiAreaSize = {375, 200}});
///     _reaction.play(element.PlayAnimation());
class NimboEmojiElementBase : public engine::Component {
public:
    using Emojis = ui::UiElementsEmojisScriptableSettings;

    engine::Ref<engine::RectTransform> Rect;  ///< gets the height and the scale
    engine::Ref<engine::RectTransform> EmojiParent;

    engine::Ref<engine::RectTransform> TextParent, SubTextParent;
    engine::Ref<engine::Label> Text, SubText;
    engine::Ref<localization::LocalizedTmpFont> TextFont, SubTextFont;
    engine::Vec2 PaddingsText{20, 10}, MinTextSize{110, 54};
    engine::Vec2 PaddingsSubText{20, 3}, MinSubTextSize{0, 34};
    int TextSizeAdditionalWidth = 2;  ///< so that a text that just fits doesn't wrap
    float OffsetBetweenTexts = 8;
    float TextTopOffset = 54;  ///< room for the face
    float Paddings = 24;       ///< kept free on each side of the area

    engine::Ref<engine::RectTransform> Root;  ///< pops in and out
    engine::Ref<engine::CanvasGroup> CanvasGroup;
    engine::Ref<engine::ParticleSystem> ParticleSystem;  ///< may be missing
    float Duration = 0.3f, DelayBeforeParticles = 0.15f, MinScale = 0.5f;
    engine::Ease AnimationCurveShow = engine::bezier(0.4f, 2.5f, 0.53f, 0.74f);

    /// None when no face has the data's id.
    engine::Ref<NimboEmojiAnimationBase> EmojiInstance;
    std::optional<NimboEmojiData> Data;
    engine::Ref<Emojis> EmojisData;
    bool IsInitialized = false;

    virtual void Initialize(NimboEmojiData data, engine::Ref<Emojis> emojisData);
    /// With the faces that all share; it stays uninitialised in a program without them.
    virtual void Initialize(NimboEmojiData data);
    virtual void UpdateView();

    // These answer sequences to be played or placed in others.
    /// The whole reaction, in place of one that still runs. `onComplete` comes before it pops out.
    virtual engine::Sequence PlayAnimation(std::function<void()> onComplete = nullptr);
    virtual engine::Sequence ShowAnimation();
    virtual engine::Sequence HideAnimation();

protected:
    virtual void UpdateEmojiInstance();
    virtual void UpdateText();
    virtual void UpdateSubText();
    virtual void UpdateInstanceScale();

    void onEnabled() override;

private:
    /// Shows the text and makes its bubble fit.
    void Fill(engine::RectTransform& bubble, engine::Label& label,
              const engine::Ref<localization::LocalizedTmpFont>& font, const std::string& text, engine::Vec2 paddings,
              engine::Vec2 minSize);
    void SetPose(float scale, float alpha);

    REFLECT(NimboEmojiElementBase, (engine::Component), Rect, EmojiParent, TextParent, SubTextParent, Text, SubText,
            TextFont, SubTextFont, PaddingsText, MinTextSize, PaddingsSubText, MinSubTextSize, TextSizeAdditionalWidth,
            OffsetBetweenTexts, TextTopOffset, Paddings, Root, CanvasGroup, ParticleSystem, Duration,
            DelayBeforeParticles, MinScale, AnimationCurveShow)
};

}  // namespace quillora::widgets
