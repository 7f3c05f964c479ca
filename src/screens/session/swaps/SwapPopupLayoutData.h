#pragma once

#include "game/model/GameTypes.h"
#include "screens/board/layout/GameScreenLayoutData.h"

namespace quillora::session {

/// Measures the label of a button.
class ISwapPopupLayoutText {
public:
    virtual ~ISwapPopupLayoutText() = default;
    virtual float FontSize() const = 0;
    virtual void SetFontSize(float size) = 0;
    virtual float MaxFontSize() const = 0;
    /// Leaves the label as it is.
    virtual engine::Vec2 GetPreferredValues(float fontSize) = 0;
    /// Gives the label that size, and answers the font size at which it fits.
    virtual float CalculateFontSize(board::LayoutRect rect) = 0;
};

/// What the swap popup's layout is computed from.
struct SwapPopupLayoutSetup {
    game::GameWindowStyle Style;
    int LetterHandSize;
    bool IsAdsEnabled;  ///< a swap is paid with an advertisement
    const board::GameScreenLayoutData& GameScreenLayoutData;
    float BottomSafeAreaSize;
    ISwapPopupLayoutText &SwapButtonText, &SwapAndPassButtonText;
};

/// Where the swap popup's parts lie in the game screen's layout.
struct SwapPopupLayoutData {
    struct Builder;

    board::LayoutRect PanelRect, TitleRect, DescriptionRect, CloseButtonRect, LineRect;
    std::vector<board::LayoutRect> SlotRects, LetterRects;
    board::LayoutRect SwapButtonRect, SwapButtonTextRect, SwapButtonIconRect;
    board::LayoutRect SwapAndPassButtonRect, SwapAndPassButtonTextRect;
    board::LayoutRect FadeoutRect, ScoreEdgeRect, BannerBackgroundRect;
};

/// The same while the calculators fill it in.
struct SwapPopupLayoutData::Builder : SwapPopupLayoutData {
    explicit Builder(const SwapPopupLayoutSetup& setup)
        : Setup(setup), LayoutRect(setup.GameScreenLayoutData.LayoutRect) {}
    SwapPopupLayoutData Build() const { return *this; }

    const SwapPopupLayoutSetup& Setup;
    const board::LayoutRect LayoutRect;
};

}  // namespace quillora::session
