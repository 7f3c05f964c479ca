#pragma once

#include <array>
#include <limits>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/draw/Graphic.h"
#include "engine/ui/Layout.h"

namespace engine {

class FontAsset;

/// A text and the best measuring tool for it: every question is answered in the same call, shown or not.
///
/// Text runs from left to right just as it is given, so Arabic must come with its letters joined and in visual order.
/// In right-to-left mode it comes in reading order, letters joined too; numbers and Latin words in it keep their
/// direction.
class Label : public Graphic, public LayoutSource {
public:
    enum class Horizontal { Left, Center, Right, Justified };
    /// The last three put the first line's baseline, or the middle of small or capital letters, at half the height.
    enum class Vertical { Top, Middle, Bottom, Baseline, Midline, Capline };
    enum class Overflow { Show, Ellipsis, Truncate };
    enum class Style { Normal = 0, Bold = 1, Italic = 2 };  // flags
    struct Alignment {
        Horizontal horizontal = Horizontal::Left;
        Vertical vertical = Vertical::Middle;
        friend bool operator==(Alignment, Alignment) = default;
    };

    Label();
    ~Label() override;

    /// With tags: <color=#rrggbb[aa]>, <color=red>, <alpha=#aa>, <size=20>, <size=120%>, <b>, <i>. What is no such tag
    /// is text.
    const std::string& text() const { return _text; }
    void setText(std::string text);
    /// Off: the text is shown letter for letter and nothing in it is a tag, as for what a player has typed.
    bool readsTags() const { return _readsTags; }
    void setReadsTags(bool on);
    /// The text as it is shown, with the tags taken out.
    std::string plainText() const;
    /// None uses the program's standard font.
    const Ref<FontAsset>& font() const { return _font; }
    void setFont(Ref<FontAsset> font);
    Style style() const { return _style; }
    void setStyle(Style style);

    /// In canvas units; with automatic size, the size that was chosen.
    float fontSize() const;
    /// The size without automatic size.
    void setFontSize(float size);
    /// Takes the largest size up to the maximum at which all of the text has room without a break inside a word.
    bool autoSize() const { return _autoSize; }
    void setAutoSize(bool on);
    float minSize() const { return _minSize; }
    float maxSize() const { return _maxSize; }
    void setMinSize(float size);
    void setMaxSize(float size);

    Alignment alignment() const { return {_horizontal, _vertical}; }
    void setAlignment(Alignment alignment);
    /// Lines break between words, and inside those that are wider than the label. Centered ones are as even as they can
    /// be, so that no word is left alone at the end.
    bool wrapping() const { return _wrapping; }
    void setWrapping(bool on);
    Overflow overflow() const { return _overflow; }
    void setOverflow(Overflow overflow);
    int maxLines() const { return _maxLines; }  ///< 0: as many as there are
    void setMaxLines(int lines);
    // In hundredths of the font size.
    float characterSpacing() const { return _characterSpacing; }
    float lineSpacing() const { return _lineSpacing; }
    void setCharacterSpacing(float hundredths);
    void setLineSpacing(float hundredths);
    Insets margin() const { return _margin; }
    void setMargin(Insets margin);
    bool rightToLeft() const { return _rightToLeft; }
    void setRightToLeft(bool on);

    /// Colours multiplied with the text's own: top left, top right, bottom left and bottom right of the whole text.
    using Gradient = std::array<Color, 4>;
    const std::optional<Gradient>& gradient() const { return _gradient; }
    void setGradient(std::optional<Gradient> gradient);

    // All boxes are in own coordinates.
    struct Character {
        char32_t code;
        std::size_t source;  ///< of its first byte in the text, tags included
        Rect box;            ///< from its start to the next one's, and from the line's descender to its ascender
        bool visible;        ///< false for white space and for what was cut off
        int line;            ///< -1 when it was cut off
    };
    struct Line {
        int first, count;  ///< characters, with the white space at the line's end but without a line break
        Rect box;
    };
    const std::vector<Character>& characters() const;
    const std::vector<Line>& lines() const;
    /// The box around the shape of one character; empty for white space.
    Rect shapeOf(std::size_t character) const;
    /// The box around the boxes of all visible characters.
    Rect renderedBounds() const;

    static constexpr float Unlimited = std::numeric_limits<float>::infinity();
    /// The width of the text without wrapping, and its height at the label's present width. Here and below, a label
    /// with automatic size answers for its largest size.
    Vec2 preferredSize() const;
    /// Of any text with this label's looks, at a width when the label wraps.
    Vec2 preferredSize(std::string_view text, float width = Unlimited) const;

    LayoutSize layoutSize(Axis axis) override;
    Ref<Texture> texture() const override;

protected:
    void buildMesh(Mesh& mesh) override;
    void onPlaceChanged(bool atRest) override;

private:
    struct Laid;  // what was worked out from the fields below
    const Laid& laid() const;
    const Laid& measured() const;
    const FontAsset* usedFont() const;
    bool addGlyphs(Mesh& mesh);
    template <class T>
    void set(T& field, T value);
    float fullSize() const { return _autoSize ? _maxSize : _fontSize; }

    std::string _text;
    bool _readsTags = true;
    Ref<FontAsset> _font;
    Style _style = Style::Normal;
    float _fontSize = 16;
    bool _autoSize = false;
    float _minSize = 4, _maxSize = 72;
    Horizontal _horizontal = Horizontal::Left;
    Vertical _vertical = Vertical::Middle;
    bool _wrapping = true;
    Overflow _overflow = Overflow::Show;
    int _maxLines = 0;
    float _characterSpacing = 0, _lineSpacing = 0;
    Insets _margin;
    bool _rightToLeft = false;
    std::optional<Gradient> _gradient;
    std::unique_ptr<Laid> _laid;

    REFLECT(Label, (Graphic), _text, _readsTags, _font, _style, _fontSize, _autoSize, _minSize, _maxSize, _horizontal,
            _vertical, _wrapping, _overflow, _maxLines, _characterSpacing, _lineSpacing, _margin, _rightToLeft,
            _gradient)
};
ENUM_NAMES(Label::Horizontal, Left, Center, Right, Justified)
ENUM_NAMES(Label::Vertical, Top, Middle, Bottom, Baseline, Midline, Capline)
ENUM_NAMES(Label::Overflow, Show, Ellipsis, Truncate)
ENUM_NAMES(Label::Style, Normal, Bold, Italic)

}  // namespace engine
