/*
 * Plays an emoji with its texts as one reaction. Show collects the id and the texts through
 * virtual methods, gives them to the emoji element and, if that is ready, chains its appearance,
 * the optional second text, the face and its disappearance. The second view changes only the id
 * and the second text.
 */
#include "screens/session/reactions/EmojiReactionViews.h"

#include <fmt/format.h>

#include <cmath>

#include "engine/base/Pattern.h"
#include "engine/motion/Tween.h"
#include "screens/session/animations/EmojiElement.h"
#include "screens/session/animations/TextBox.h"
#include "shell/utils/ThemeSettingsProject.h"
#include "ui/framework/themes/ThemeManager.h"
#include "ui/widgets/common/Texts.h"

namespace quillora::session {

namespace {

constexpr char ColorEnd[] = "</color>";

std::string ColorStart() {
    const engine::Color color = ui::ThemeManager::GetColorStatic(shell::ProjectThemeColorKey::reaction_subtext_color);
    // Scales a channel from 0..1 to 0..255, so the colour (1, 0.2, 0) gives "<color=#FF3300>".
    const auto byte = [](float channel) { return std::lrint(channel * 255); };
    return fmt::format("<color=#{:02X}{:02X}{:02X}>", byte(color.r), byte(color.g), byte(color.b));
}

}  // namespace

bool ReactionType1View::Show(const ReactionConfig& config, std::function<void()> callback) {
    Begin();
    if (_emojiSettingsRef) _emojiElement->Initialize(GetEmojiData(config), &_emojiSettingsRef.load());
    // Without settings the element is never initialized. The callback still runs on failure,
    // before the return, so a caller waiting for the end is not left hanging.
    if (!_emojiSettingsRef || !_emojiElement->IsInitialized) {
        if (callback) callback();
        return false;
    }
    PlayAnimation(std::move(callback));
    return true;
}

widgets::NimboEmojiData ReactionType1View::GetEmojiData(const ReactionConfig& config) const {
    return {.EmojiId = GetEmojiId(config),
            .Text = GetEmojiText(config),
            .SubText = GetEmojiSubText(config),
            .EmojiAreaSize = AreaSize(),
            .ShowParticles = true,
            .NeedArabicFix = true};
}

std::string ReactionType1View::GetEmojiText(const ReactionConfig& config) const {
    // The parameter fills "{0}": with 5, "{1}Wow{2} {0}" becomes a coloured "Wow" followed by a
    // plain 5.
    std::string text = engine::fillPattern(TextOrKey(config.GetTextKey(0)), config.Parameter(), ColorStart(), ColorEnd);
    const std::string prefixKey = config.GetPrefixTextKey(0);
    if (prefixKey.empty()) return text;
    const std::string prefix = engine::fillPattern(widgets::Translate(prefixKey), config.Parameter());
    // The prefix is coloured as a whole, so its pattern is given only the parameter and no colour
    // tags.
    return ColorStart() + prefix + ColorEnd + " " + text;
}

std::string ReactionType2View::GetEmojiSubText(const ReactionConfig& config) const {
    return TextOrKey(config.GetSubTextKey(0));
}

void ReactionType1View::PlayAnimation(std::function<void()> onComplete) {
    RewindFace(*_emojiElement);
    engine::Sequence reaction = engine::sequence().append(_emojiElement->ShowAnimation());
    // An empty second text, as in the first view, skips this step and the time it would take.
    if (!_emojiElement->Data->SubText.empty()) reaction.append(PlayEmotions());
    Play(reaction.append(FaceAnimation(*_emojiElement)).append(_emojiElement->HideAnimation()), std::move(onComplete));
}

engine::Sequence ReactionType1View::PlayEmotions() {
    const auto& box = _emojiElement->SubTextParent;
    // Size and opacity grow together; the default curve rises above 1 on the way, so the bubble
    // overshoots its full size before settling.
    return engine::sequence()
        .append(engine::scale(box, 1.f).from(_emojiElement->MinScale).over(_subTextDuration).ease(EmotionCurveShow))
        .join(engine::fade(box->get<engine::CanvasGroup>(), 1).from(0).over(_subTextDuration).ease(EmotionCurveShow));
}

}  // namespace quillora::session
