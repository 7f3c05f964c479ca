#pragma once

#include "ui/widgets/emoji/NimboEmojiElementBase.h"

namespace quillora::session {

/// The game's emoji with its two bubbles, which close tightly around their texts.
class EmojiElement : public widgets::NimboEmojiElementBase {
public:
    using NimboEmojiElementBase::Initialize;
    /// Without settings, with the faces that all share.
    void Initialize(widgets::NimboEmojiData data, engine::Ref<Emojis> emojisSettings) override;

protected:
    void UpdateText() override;
    void UpdateSubText() override;
    /// Shows the box only when there is a text for it.
    virtual void UpdateText(engine::RectTransform& box, engine::Label& label, const std::string& text,
                            engine::Vec2 paddingsText, engine::Vec2 minTextSize, float paddings);

private:
    REFLECT(EmojiElement, (widgets::NimboEmojiElementBase))
};

/// Ends what the element's face does and puts it into its first pose. An element may be without a face.
void RewindFace(widgets::NimboEmojiElementBase& element);
/// What the face does; none without one.
engine::Motion FaceAnimation(widgets::NimboEmojiElementBase& element);

}  // namespace quillora::session
