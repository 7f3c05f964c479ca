/*
 * Cuts a text at its tags into parts that know their range of shown characters, prepares each
 * part's text alone and puts it back between its tags. Split walks the bytes beside the list from
 * readMarkup; where no listed character begins, it takes a tag. Construct keeps its result in the
 * string given, and a later Split doesn't clear it, so after ApplyAndSplitLtr, ConstructLtr still
 * returns the text that the parts describe. Substring then cuts that text by shown position.
 */
#include "localization/arabic/ArabicTaggedString.h"

#include <algorithm>

#include "engine/text/Markup.h"
#include "localization/arabic/ArabicFixer.h"

namespace quillora::localization {

namespace {

// UTF-8 bytes of the form 10xxxxxx continue a character; others begin one.
bool BeginsCharacter(char byte) {
    return (byte & 0xC0) != 0x80;
}

int CountCharacters(std::string_view text) {
    return static_cast<int>(std::count_if(text.begin(), text.end(), BeginsCharacter));
}

/// Where that character begins, in bytes.
std::size_t PlaceOf(int character, std::string_view text) {
    // Past the last character the result is the size, so it can serve as an end.
    std::size_t at = 0;
    for (; at < text.size(); ++at)
        if (BeginsCharacter(text[at]) && character-- == 0) break;
    return at;
}

bool IsCloseTag(std::string_view tag) {
    return tag.starts_with("</");
}

}  // namespace

int ArabicTaggedStringPart::GetMaxSubstringCount(int index, int length) const {
    // For a part of 5 characters from 5 to 9, index 7 and length 10 give min(10, 5 - 2) = 3.
    return std::min(length, CountCharacters(Value) - CalculateInnerStartIndex(index));
}

std::string ArabicTaggedStringPart::Substring(int index, int length, bool addTags) const {
    const int first = CalculateInnerStartIndex(index);
    const std::size_t begin = PlaceOf(first, Value), end = PlaceOf(first + GetMaxSubstringCount(index, length), Value);
    const std::string text = Value.substr(begin, end - begin);
    return addTags ? OpenTag + text + CloseTag : text;
}

ArabicTaggedString::ArabicTaggedString(std::string_view text, std::vector<std::string> tags) : _tags(std::move(tags)) {
    Split(text);
}

void ArabicTaggedString::Split(std::string_view text) {
    if (text.empty()) return;
    // A tag is what the label doesn't show.
    std::vector<engine::StyledCharacter> shown;
    std::vector<engine::TextStyle> styles;
    engine::readMarkup(text, 1, true, shown, styles);
    const auto isListed = [&](std::string_view tag) {
        return _tags.empty() || std::any_of(_tags.begin(), _tags.end(), [&](const std::string& listed) {
                   return tag.find(listed) != std::string_view::npos;
               });
    };

    std::vector<ArabicTaggedStringPart> parts;
    std::size_t begin = 0;  // of the piece
    std::string_view tagAhead;
    int position = 0;
    const auto endPart = [&](std::size_t end, std::string_view tagBehind) {
        // Two tags in a row make no part. "<b>ab</b>cd" gives "ab" at 0 to 1 and "cd" at 2 to 3;
        // the second has no tags, since what stands before it closes.
        if (end > begin) {
            ArabicTaggedStringPart part{.Value = std::string(text.substr(begin, end - begin)), .StartIndex = position};
            position += CountCharacters(part.Value);
            part.EndIndex = position - 1;
            if (!IsCloseTag(tagAhead)) part.OpenTag = tagAhead;
            if (IsCloseTag(tagBehind)) part.CloseTag = tagBehind;
            parts.push_back(std::move(part));
        }
        begin = end + tagBehind.size();
        tagAhead = tagBehind;
    };
    auto next = shown.begin();
    for (std::size_t at = 0; at < text.size();) {
        if (next != shown.end() && next->source == at) {
            ++next;
            at += PlaceOf(1, text.substr(at));
            continue;
        }
        const std::string_view tag = text.substr(at, text.find('>', at) + 1 - at);
        // A tag that isn't listed stays inside the part's text.
        if (isListed(tag)) endPart(at, tag);
        at += tag.size();
    }
    endPart(text.size(), {});
    _parts = std::move(parts);
}

const std::string& ArabicTaggedString::Construct(std::string& constructed, bool reverse) const {
    if (!constructed.empty()) return constructed;
    for (const ArabicTaggedStringPart& part : _parts) {
        const std::string fixed = part.OpenTag + ArabicFixer::Fix(part.Value, false, false, reverse) + part.CloseTag;
        // In visual order the first part read stands furthest right, so later ones go in front.
        constructed = reverse ? fixed + constructed : constructed + fixed;
    }
    return constructed;
}

std::string ArabicTaggedString::Substring(int start, int length, bool addTags) const {
    std::string text;
    int remaining = length;
    for (const ArabicTaggedStringPart& part : _parts) {
        if (remaining < 1) break;
        if (!part.IsInInterval(start, length)) continue;
        text += part.Substring(start, remaining, addTags);
        // With parts at 0 to 1 and 2 to 3, start 1 and length 2 take one character from each.
        remaining -= part.GetMaxSubstringCount(start, remaining);
    }
    return text;
}

}  // namespace quillora::localization
