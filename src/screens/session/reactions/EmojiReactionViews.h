#pragma once

#include "engine/assets/LazyRef.h"
#include "screens/session/reactions/ReactionView.h"
#include "ui/widgets/emoji/NimboEmojiElementBase.h"

namespace quillora::session {

/// A face over a text whose first part is coloured.
class ReactionType1View : public ReactionView {
public:
    bool Show(const ReactionConfig& config, std::function<void()> callback) override;

protected:
    virtual int GetEmojiId(const ReactionConfig& config) const { return config.EmojiId(); }
    /// A text may colour a part of itself by putting it between "{1}" and "{2}".
    virtual std::string GetEmojiText(const ReactionConfig& config) const;
    virtual std::string GetEmojiSubText(const ReactionConfig&) const { return {}; }
    virtual widgets::NimboEmojiData GetEmojiData(const ReactionConfig& config) const;

private:
    void PlayAnimation(std::function<void()> onComplete);
    engine::Sequence PlayEmotions();

    engine::Ref<widgets::NimboEmojiElementBase> _emojiElement;  ///< its second bubble has a canvas group
    engine::LazyRef<ui::UiElementsEmojisScriptableSettings> _emojiSettingsRef;
    float _subTextDuration = 0.3f;
    engine::Ease EmotionCurveShow = engine::bezier(0.6f, 3.21f, 0.43f, 0.87f);

    REFLECT(ReactionType1View, (ReactionView), _emojiElement, _emojiSettingsRef, _subTextDuration, EmotionCurveShow)
};

/// An emoji with a skeleton, and a second text that pops in below the first.
class ReactionType2View : public ReactionType1View {
protected:
    int GetEmojiId(const ReactionConfig& config) const override { return config.EmojiArmatureId(); }
    std::string GetEmojiSubText(const ReactionConfig& config) const override;

private:
    REFLECT(ReactionType2View, (ReactionType1View))
};

}  // namespace quillora::session
