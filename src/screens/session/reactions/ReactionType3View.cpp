/*
 * Shows a reaction as a text flash: it turns the configured texts into five lines, breaks up those
 * that are too wide, and plays the flash in, a pause and the flash out. Measuring uses the flash's
 * own line views, so the split follows their fonts and paddings.
 */
#include "screens/session/reactions/ReactionType3View.h"

#include "engine/base/Pattern.h"
#include "screens/session/animations/TextBox.h"

namespace quillora::session {

namespace {

/// False when the line is one word.
bool PassFirstWord(std::string& line, std::string& above) {
    // Called twice on "one two three" with nothing above, it leaves "three" below "one two".
    const std::size_t space = line.find(' ');
    if (space == std::string::npos) return false;
    above += (above.empty() ? "" : " ") + line.substr(0, space);
    line.erase(0, space + 1);
    return true;
}

}  // namespace

bool ReactionType3View::Show(const ReactionConfig& config, std::function<void()> callback) {
    Begin();
    Lines lines = GetTextLines(config);
    ProcessingTextLines(lines, AreaSize().x);
    _textFlash->Initialize({.Items = lines, .AreaSize = AreaSize(), .ShowParticles = true, .NeedArabicFix = true});
    // With the default times the flash is in after 0.35 s, the rays change speed at 0.55 s, the
    // pause lasts until 0.9 s and the flash is gone at 1.05 s.
    Play(engine::sequence()
             .append(_textFlash->ShowAnimation())
             .callAt(_raysChangeRotationTime, [this] { _textFlash->RotateRays(_raysSecondTurnoverDuration); })
             .wait(_displayDuration)
             .append(_textFlash->HideAnimation()),
         std::move(callback));
    return true;
}

ReactionType3View::Lines ReactionType3View::GetTextLines(const ReactionConfig& config) {
    const std::string prefix = engine::fillPattern(TextOrKey(config.GetPrefixTextKey(1)), config.Parameter());
    const std::string text = TextOrKey(config.GetTextKey(1));
    if (IsMovesWithoutMistakes(config.ReactionType())) return {"", "", prefix, "", text};
    Lines lines = {"", "", text, prefix, ""};
    if (IsWordCombo(config.ReactionType())) PassFirstWord(lines[2], lines[1]);
    return lines;
}

void ReactionType3View::ProcessingTextLines(Lines& lines, float maxWidth) const {
    ProcessingTextLine(lines, 2, maxWidth);
    ProcessingTextLine(lines, 1, maxWidth);
}

void ReactionType3View::ProcessingTextLine(Lines& lines, std::size_t index, float maxWidth) const {
    // Checked once, before the loop, so several words may move into a line that was empty at the
    // start. A last single word stays, even if it is too wide.
    if (!lines[index - 1].empty()) return;
    while (_textFlash->GetItemTextSize(index, lines[index]).x > maxWidth)
        if (!PassFirstWord(lines[index], lines[index - 1])) return;
}

}  // namespace quillora::session
