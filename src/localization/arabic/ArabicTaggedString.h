#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace quillora::localization {

/// One piece of a text between two tags. Positions count the characters that a label shows.
struct ArabicTaggedStringPart {
    std::string Value;
    int StartIndex = 0, EndIndex = 0;  ///< of its first and last character
    std::string OpenTag, CloseTag;     ///< directly around it; empty when there are none

    bool IsInInterval(int start, int length) const { return start + length >= StartIndex && EndIndex >= start; }
    int CalculateInnerStartIndex(int index) const { return index < StartIndex ? 0 : index - StartIndex; }
    int GetMaxSubstringCount(int index, int length) const;
    std::string Substring(int index, int length, bool addTags) const;
};

/// An Arabic text with tags for the label, whose pieces are prepared one by one so that each keeps its tags.
class ArabicTaggedString {
public:
    ArabicTaggedString() = default;
    /// With a list, only tags that contain one of its texts are tags.
    explicit ArabicTaggedString(std::string_view text, std::vector<std::string> tags = {});

    const std::vector<ArabicTaggedStringPart>& Parts() const { return _parts; }
    /// Ready for a label that shows it as it is, and for one in right-to-left mode.
    const std::string& ConstructLtr() { return Construct(_constructedLtr, true); }
    const std::string& ConstructRtl() { return Construct(_constructedRtl, false); }
    /// From then on the parts are those of the text that is ready.
    void ApplyAndSplitLtr() { Split(ConstructLtr()); }
    void ApplyAndSplitRtl() { Split(ConstructRtl()); }
    /// Of the characters shown.
    std::string Substring(int start, int length, bool addTags) const;

private:
    void Split(std::string_view text);
    const std::string& Construct(std::string& constructed, bool reverse) const;

    std::vector<std::string> _tags;
    std::vector<ArabicTaggedStringPart> _parts;
    std::string _constructedLtr, _constructedRtl;  // empty until they are asked for
};

}  // namespace quillora::localization
