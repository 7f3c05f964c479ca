#pragma once

#include <limits>
#include <string_view>
#include <vector>

#include "engine/text/FontFile.h"
#include "engine/text/Label.h"
#include "engine/text/Markup.h"

namespace engine {

/// A text's characters and lines, all in units of the font size: another size, width or alignment only needs the lines
/// anew, not the glyphs. x grows from the left edge of the space for the text, y upwards from the first baseline.
class TextLayout {
public:
    /// What the glyphs depend on.
    struct Look {
        const FontAsset* font = nullptr;  ///< without one, all characters are empty
        float fontSize = 1;               ///< what absolute sizes in tags refer to
        bool bold = false, italic = false;
        bool rightToLeft = false;
        float characterSpacing = 0, lineSpacing = 0;
        bool readsTags = true;
    };
    /// What the lines depend on.
    struct Space {
        float width = Unlimited, height = Unlimited;
        bool wrapping = true;
        int maxLines = 0;
        Label::Overflow overflow = Label::Overflow::Show;
        Label::Horizontal alignment = Label::Horizontal::Left;
    };
    static bool isSpace(char32_t code);
    static constexpr float Unlimited = std::numeric_limits<float>::infinity();

    struct Character {
        char32_t code;
        std::uint32_t source;  ///< of its first byte in the text
        std::uint32_t style = 0, file = 0, firstGlyph = 0;
        float advance = 0, x = 0;
        int line = -1;  ///< of a hidden one
    };
    struct Line {
        int first, end;  ///< characters; the line break that ends it isn't one of them
        float width;     ///< without white space at its end
        float x = 0;
        float baseline, ascender, descender;
        bool endsParagraph;
    };

    void setText(std::string_view text, const Look& look);
    /// Breaks, cuts and aligns the lines.
    void arrange(const Space& space);
    /// The width of the longest line and the height of all.
    Vec2 measure(const Space& space);
    /// Whether all of the text has room without a break inside a word.
    bool fits(const Space& space);

    /// The last one is the mark for cut text, hidden as long as nothing is cut.
    std::span<const Character> characters() const { return _characters; }
    std::span<const Line> lines() const { return _lines; }
    std::span<const FontFile::Glyph> glyphs(const Character& character) const;
    const TextStyle& style(const Character& character) const { return _styles[character.style]; }
    const FontFile& file(const Character& character) const { return *_files[character.file]; }
    const FontFile::Metrics& metrics() const { return _metrics; }
    /// Whether every font file that the text needs is still loaded.
    bool isUsable() const;

private:
    int count() const { return static_cast<int>(_characters.size()) - 1; }
    Character& mark() { return _characters.back(); }
    void shape(int first, int end);
    void breakLines(const Space& space);
    void breakParagraph(int first, int end, float width);
    /// Makes each paragraph as narrow as it can be with as many lines, so that no word is left alone on its last one.
    void evenLines(float width);
    void addLine(int first, int end, bool endsParagraph);
    void cutLines(const Space& space);
    void cutLine(Line& line, float width, bool withMark);
    void place(Line& line, const Space& space);
    int withoutSpaceAtEnd(int first, int end) const;
    float widthOf(int first, int end) const;

    Look _look;
    FontFile::Metrics _metrics{};
    std::vector<Character> _characters;
    std::vector<TextStyle> _styles;
    std::vector<FontFile::Glyph> _glyphs;
    std::vector<Ref<const FontFile>> _files;
    std::vector<Line> _lines;
    std::vector<bool> _mayBegin;            // whether a line may begin with the character; empty until it is needed
    std::vector<std::uint8_t> _directions;  // of right-to-left text: odd levels run to the left
    bool _brokeWord = false, _allFits = false;
};

}  // namespace engine
