#pragma once

#include "engine/text/Label.h"

namespace quillora::board {

/// Shrinks the label on its object until no line begins with the last scrap of a broken word, such as "'S".
class TextFontSizeAdjuster : public engine::Component {
public:
    /// Shows another text: at the size that the template gives it, then adjusted.
    void Show(std::string text);
    /// From the size that the label has now; it never grows.
    void Adjust();
    bool IsNeedToReduceFontSize() const;

protected:
    void onCreated() override;

private:
    engine::Ref<engine::Label> _textComponent;
    int _maxCharactersToShrink = 2;  // the longest rest of a word that counts as a scrap
    int _maxLineNumber = 0;          // 0: any number
    bool _templateAutoSize = false;
    float _templateFontSize = 0;

    REFLECT(TextFontSizeAdjuster, (engine::Component), _maxCharactersToShrink, _maxLineNumber)
};

}  // namespace quillora::board
