/*
 * Lets the label break the text into lines, reads those lines back and sets the text again with
 * explicit breaks, the lines of each paragraph in reverse. FixArabicLines cuts the lines by the
 * byte places that the label gives for its characters, FixArabicLinesTagged by positions in the
 * parts, which puts a part's tags around each piece cut from it. The label's overflow setting is
 * changed meanwhile and put back at the end.
 */
#include "localization/arabic/TMProTextExt.h"

namespace quillora::localization {

namespace {

using engine::Label;

/// Has `text` broken into lines and shows those of each paragraph from the last to the first. `getLine` gives the text
/// of one of them.
template <class GetLine>
bool TurnLines(Label& label, const std::string& text, GetLine getLine) {
    const Label::Overflow overflow = label.overflow();
    label.setOverflow(Label::Overflow::Show);
    label.setText(text);

    std::string turned, paragraph;
    const auto& lines = label.lines();
    for (std::size_t i = 0; i < lines.size(); ++i) {
        // After a line with first 0 and count 5, one that starts at 5 goes on with the paragraph;
        // one that starts at 6 leaves a gap, as a break does, and begins a new one.
        const bool goesOn = i > 0 && lines[i].first == lines[i - 1].first + lines[i - 1].count;
        if (goesOn) {
            paragraph = getLine(lines[i]) + '\n' + paragraph;
            continue;
        }
        if (i > 0) turned += paragraph + '\n';
        paragraph = getLine(lines[i]);
    }
    // Read before setText, since lines refers to the label's own list.
    const bool isTurned = lines.size() > 1;
    label.setText(turned + paragraph);
    label.setOverflow(overflow);
    return isTurned;
}

}  // namespace

bool TMProTextExt::FixArabicLines(Label& label, bool isFixArabic, const std::string& text) {
    if (!isFixArabic) return false;
    const std::string all = text.empty() ? label.text() : text;
    const auto placeOf = [&](int character) {
        const auto& characters = label.characters();
        return static_cast<std::size_t>(character) < characters.size() ? characters[character].source : all.size();
    };
    return TurnLines(label, all, [&](const Label::Line& line) {
        const std::size_t begin = placeOf(line.first);
        return all.substr(begin, placeOf(line.first + line.count) - begin);
    });
}

bool TMProTextExt::FixArabicLinesTagged(Label& label, ArabicTaggedString& taggedString) {
    // The parts must count characters of the same visual text that the label lays out.
    taggedString.ApplyAndSplitLtr();
    return TurnLines(label, taggedString.ConstructLtr(),
                     [&](const Label::Line& line) { return taggedString.Substring(line.first, line.count, true); });
}

Label::Alignment ArabicTmpTextHelper::InvertHorizontalTextAlignment(Label::Alignment alignment) {
    if (alignment.horizontal == Label::Horizontal::Left)
        alignment.horizontal = Label::Horizontal::Right;
    else if (alignment.horizontal == Label::Horizontal::Right)
        alignment.horizontal = Label::Horizontal::Left;
    return alignment;
}

}  // namespace quillora::localization
