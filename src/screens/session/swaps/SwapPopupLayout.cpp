#include "screens/session/swaps/SwapPopupLayout.h"

#include "screens/session/swaps/SwapPopupCalculators.h"

namespace quillora::session {

using board::SetRect;

engine::Vec2 SwapPopupLayoutText::GetPreferredValues(float fontSize) {
    const bool wasAutoSize = _text.autoSize();
    _text.setAutoSize(false);
    const float before = _text.fontSize();
    _text.setFontSize(fontSize);
    const engine::Vec2 size = _text.preferredSize();
    _text.setFontSize(before);
    _text.setAutoSize(wasAutoSize);
    return size;
}

float SwapPopupLayoutText::CalculateFontSize(board::LayoutRect rect) {
    _text.rect().setSize(rect.Size());
    return _text.fontSize();
}

SwapPopupLayoutType SwapPopupLayout::GetLayoutType(const SwapPopupLayoutSetup& setup) {
    using Style = game::GameWindowStyle;
    switch (setup.Style) {
        case Style::ClassicBlue:
            return SwapPopupLayoutType::ClassicBlue;
        case Style::Blue:
            return SwapPopupLayoutType::Blue;
        case Style::Sand:
            return SwapPopupLayoutType::Sand;
        default:
            return SwapPopupLayoutType::None;
    }
}

std::optional<SwapPopupLayoutData> SwapPopupLayout::BuildLayoutData(const SwapPopupLayoutSetup& setup) {
    if (GetLayoutType(setup) == SwapPopupLayoutType::None) return std::nullopt;
    return GsUi2SwapPopupLayoutBuildStrategy(setup).Build();
}

void SwapPopupLayout::Rebuild(const SwapPopupLayoutSetup& setup) {
    const auto data = BuildLayoutData(setup);
    if (!data) return;
    SetRect(_panelBackground, data->PanelRect);
    SetRect(_title, data->TitleRect);
    SetRect(_description, data->DescriptionRect);
    SetRect(_closeButton, data->CloseButtonRect);
    SetRect(_line, data->LineRect);
    board::SetRects(_slots, data->SlotRects, true);
    board::SetRects(_letters, data->LetterRects, true);
    PlaceButtons(*data, !setup.IsAdsEnabled);
    SetRect(_fadeout, data->FadeoutRect);
    SetRect(_topPanelEdge, data->ScoreEdgeRect);
    SetRect(_bannerBackgroundRect, data->BannerBackgroundRect);
}

void SwapPopupLayout::PlaceButtons(SwapPopupLayoutData data, bool isSwapButtonAlone) {
    if (isSwapButtonAlone) {
        const float toMiddle = data.PanelRect.Center().x - data.SwapButtonRect.Center().x;
        data.SwapButtonRect.x += toMiddle;
        data.SwapButtonTextRect.x += toMiddle;
    }
    // All that belongs to a button shrinks towards one point when it is pressed.
    const auto place = [](const Part& part, board::LayoutRect rect, board::LayoutRect button) {
        SetRect(part, rect);
        board::SetPivotToCenterOfRect(*part, button);
    };
    place(_swapButton, data.SwapButtonRect, data.SwapButtonRect);
    place(_swapButtonText, data.SwapButtonTextRect, data.SwapButtonRect);
    if (!isSwapButtonAlone) place(_swapButtonIcon, data.SwapButtonIconRect, data.SwapButtonRect);
    place(_swapAndPassButton, data.SwapAndPassButtonRect, data.SwapAndPassButtonRect);
    place(_swapAndPassButtonText, data.SwapAndPassButtonTextRect, data.SwapAndPassButtonRect);
}

}  // namespace quillora::session
