#pragma once

#include "engine/text/Label.h"

namespace quillora::board {

/// Shrinks the label on its object until no line begins with the last scrap of a broken word, such as "'S".
class TextFontSizeAdjuster : public engine::Component {
public:
    /// Shows another text: at the size that the template gives it, then adjusted. `cellScale` is that of the cell
    /// around it; in one that is smaller than designed, texts are set narrower sooner.
    void Show(std::string text, float cellScale = 1);
    /// From the size that the label has now; it never grows.
    void Adjust();
    bool IsNeedToReduceFontSize() const;

protected:
    void onCreated() override;

private:
    void SetNarrowing(float factor);

    engine::Ref<engine::Label> _textComponent;
    int _maxCharactersToShrink = 2;  // the longest rest of a word that counts as a scrap
    int _maxLineNumber = 0;          // 0: any number
    float _narrowBelow = 0;          // a text that comes out smaller is set narrower, until its long words are as tall
    float _narrowing = 1;            // at most

    bool _templateAutoSize = false;
    float _templateFontSize = 0, _templateWidth = 0, _templateScaleX = 1;

    REFLECT(TextFontSizeAdjuster, (engine::Component), _maxCharactersToShrink, _maxLineNumber, _narrowBelow, _narrowing)
};

}  // namespace quillora::board
