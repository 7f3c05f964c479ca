#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/assets/LazyRef.h"
#include "engine/base/Event.h"
#include "screens/session/animations/EmojiTypes.h"
#include "ui/widgets/emoji/NimboEmojiElementBase.h"

namespace quillora::session {

/// Shows one of its faces with one of its texts. Left to choose, it repeats none before all have had their turn.
class EmojiAnimations : public engine::Component {
public:
    static constexpr int Any = -1;

    /// `callback` comes when the emoji has gone, or at once when there is nothing to show; then the answer is false.
    bool Show(std::function<void()> callback, int emojiType, int textIndex, std::string subText);
    /// In place of the one that plays.
    virtual engine::Playing PlayAnimation(std::function<void()> onComplete);

    int EmojiTypeCount() const { return static_cast<int>(_emojiTypes.size()); }
    int TextCount() const { return static_cast<int>(_localizationKeys.size()); }
    bool IsAnimationPlaying() const { return _animation.isActive(); }

    /// The emoji has grown in, and it begins to shrink away. Their handlers last for one show.
    engine::Event<> StartsToPlay, StartsToHide;

protected:
    void onCreated() override;

private:
    EmojiType PickEmoji(int wish);
    const std::string& PickTextKey(int wish);

    engine::Ref<widgets::NimboEmojiElementBase> _emojiElement;
    std::vector<std::string> _localizationKeys;
    std::vector<EmojiType> _emojiTypes;
    engine::LazyRef<ui::UiElementsEmojisScriptableSettings> _emojiSettings;
    float _tabletScale = 1.6f;

    std::vector<bool> _usedKeys, _usedEmojis;
    engine::Animation _animation{this};

    REFLECT(EmojiAnimations, (engine::Component), _emojiElement, _localizationKeys, _emojiTypes, _emojiSettings,
            _tabletScale)
};

}  // namespace quillora::session
