#pragma once

#include <string>
#include <vector>

#include "engine/draw/Graphic.h"

namespace engine {

class FontAsset;

/// A text and the best measuring tool for it: every question is answered in the same call, shown or not.
class Label : public Graphic {
public:
    enum class Horizontal { Left, Center, Right, Justified };
    enum class Vertical { Top, Middle, Bottom };
    enum class Overflow { Show, Ellipsis, Truncate };

    /// With tags: <b> <i> <u> <s> <color=#rrggbb[aa]> <alpha=#aa> <size=20|120%> <sup> <sub> <br> <nobr> <sprite=name> ...
    const std::string& text() const { return _text; }
    void setText(std::string text);
    const Ref<FontAsset>& font() const { return _font; }
    void setFont(Ref<FontAsset> font);
    /// In canvas units; with automatic size, the size that was chosen.
    float fontSize() const;
    void setFontSize(float size);
    bool autoSize() const { return _autoSize; }
    void setAutoSize(bool on, float min = 0, float max = 0);
    void setAlignment(Horizontal horizontal, Vertical vertical);
    void setWrapping(bool on);
    void setOverflow(Overflow overflow);
    void setMaxLines(int lines);  ///< 0: as many as there are
    void setCharacterSpacing(float units);
    void setLineSpacing(float units);
    Insets margin() const { return _margin; }
    void setMargin(Insets margin);
    /// Lines run from right to left; the text arrives shaped and in visual order and is not reordered again.
    bool rightToLeft() const { return _rightToLeft; }
    void setRightToLeft(bool on);
    /// Corner colours over the whole text, multiplied with the label's colour; equal corners for none.
    void setGradient(Color topLeft, Color topRight, Color bottomLeft, Color bottomRight);

    struct Character {
        char32_t code;
        std::size_t sourceIndex;  ///< place in the text, in code points, tags included
        Rect box;                 ///< own coordinates; from the line's descender to its ascender
        bool visible;             ///< false for white space and for what was cut off
        int line;
    };
    struct Line {
        int first, last;  ///< characters
        Rect box;
    };
    const std::vector<Character>& characters();
    const std::vector<Line>& lines();
    /// The box around everything that is drawn, in own coordinates.
    Rect renderedBounds();

    /// What the current text would like, in the current size.
    Vec2 preferredSize();
    /// Of any text; widths and heights are limits for wrapping, infinite by default.
    Vec2 preferredSize(std::string_view text, float width = 1e9f, float height = 1e9f);

    Ref<Texture> texture() const override;

protected:
    void buildMesh(Mesh& mesh) override;

private:
    std::string _text;
    Ref<FontAsset> _font;
    float _fontSize = 16;
    bool _autoSize = false;
    float _minSize = 8, _maxSize = 72;
    Horizontal _horizontal = Horizontal::Left;
    Vertical _vertical = Vertical::Middle;
    bool _wrapping = true;
    Overflow _overflow = Overflow::Show;
    int _maxLines = 0;
    float _characterSpacing = 0, _lineSpacing = 0;
    Insets _margin;
    bool _rightToLeft = false;

    REFLECT(Label, (Graphic), _text, _font, _fontSize, _autoSize, _minSize, _maxSize, _horizontal, _vertical, _wrapping,
            _overflow, _maxLines, _characterSpacing, _lineSpacing, _margin, _rightToLeft)
};
ENUM_NAMES(Label::Horizontal, Left, Center, Right, Justified)
ENUM_NAMES(Label::Vertical, Top, Middle, Bottom)
ENUM_NAMES(Label::Overflow, Show, Ellipsis, Truncate)

}  // namespace engine
