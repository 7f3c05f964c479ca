#pragma once

#include "screens/session/swaps/SwapPopupLayoutData.h"

namespace quillora::session {

/// The measures of the swap popup in the three computed styles.
struct GsUi2SwapPopupLayoutConfig {
    static constexpr float PanelHeight = 278, PanelHorizontalPadding = 16;
    static constexpr float PanelTitleHeight = 28, PanelDescriptionHeight = 20, LineHeight = 0.5f;
    static constexpr float PanelTopSpace = 12, SpaceAfterTitle = 4, SpaceAfterDescription = 20,
                           SpaceAfterLetterSlots = 12, SpaceAfterLetters = 12, SpaceBeforeButtons = 16;
    static constexpr float LetterSize = 44, LettersSpace = 16;  ///< also of their slots
    static constexpr float CloseButtonWidth = 30, CloseButtonHeight = 28, CloseButtonPaddingRight = 9;

    static constexpr float ActionButtonsHeight = 50, ActionButtonsMaxFontSize = 17;
    static constexpr float SwapButtonPreferredWidth = 126, SwapAndPassButtonPreferredWidth = 168;
    static constexpr float SwapButtonIconSize = 24, SwapButtonIconGap = 5;
    static constexpr float ButtonTextPaddingNormal = 24, ButtonTextPaddingSmall = 16;
    static constexpr float ButtonsSpaceNormal = 16, ButtonsSpaceSmall = 8;
    static constexpr float NormalScreenThreshold = 375;  ///< narrower layouts always have the small space

    static constexpr float ScoreEdgeHeight = 20, GridPadding = 8;
};

/// The two confirming buttons side by side. They share the width as their labels need it; when that isn't enough, the
/// paddings give way, then the gap, and only then the type.
struct GsUi2SwapPopupButtonsCalculator {
    /// With their tops at `y`. It also gives the swap button's label its font size.
    static void ApplyToBuilder(SwapPopupLayoutData::Builder& builder, float y);
};

/// The three computed styles lay the popup out alike: a panel above the banner, filled from the top down, and a veil
/// over the board.
class GsUi2SwapPopupLayoutBuildStrategy {
public:
    explicit GsUi2SwapPopupLayoutBuildStrategy(const SwapPopupLayoutSetup& setup) : _builder(setup) {}
    SwapPopupLayoutData Build();

private:
    void ApplyPanel();
    void ApplySurroundings();
    /// The next band of the panel, and the space after it.
    board::LayoutRect TakeBand(float height, float spaceAfter);
    std::vector<board::LayoutRect> TakeLetterRow(float spaceAfter);

    SwapPopupLayoutData::Builder _builder;
    float _y = 0;
};

}  // namespace quillora::session
