#pragma once

// The measures of the two layouts of the game screen, in canvas units. Flexible heights count in shares of the height
// that is left over.

namespace quillora::board {

/// What both layouts have alike.
struct GameScreenLayoutConfig {
    static constexpr float NavigationPanelHeight = 44, BackButtonWidth = 44, SettingsButtonWidth = 44;
    static constexpr float GameLogoWidth = 90, GameLogoHeight = 44;
    static constexpr float Space1FlexibleHeight = 1, Space1MinHeight = 4;
    static constexpr float ScorePanelHeight = 24;
    static constexpr float Space2FlexibleHeight = 1, Space2MinHeight = 4;
    static constexpr float ButtonPanelHeight = 50;
    static constexpr float BannerPhoneHeight = 59, BannerTabletHeight = 90;
    static constexpr float FlexibleUnits = 8;

    static constexpr float GetBannerHeight(bool isTablet) { return isTablet ? BannerTabletHeight : BannerPhoneHeight; }
};

struct DefaultGameScreenLayoutConfig : GameScreenLayoutConfig {
    static constexpr float UserScorePanelWidth = 140, OpponentScorePanelWidth = 140, VsTextWidth = 25;
    static constexpr float UserScoreWidth = 57, OpponentScoreWidth = 57;
    static constexpr float UserNameOffset = 65.5f, OpponentNameOffset = 65.5f;
    static constexpr float PreferredScorePanelSpace = 20, MultiplayerScorePanelSpace = 25.5f;
    static constexpr float AvatarsHeight = 28, AvatarDistance = 22;  ///< of its middle from the score

    static constexpr float GridHorizontalMargin = 16, GridInset = 1;
    static constexpr float TabletHeightFactor = 0.62f, TabletHeight7x7Factor = 0.5f;

    static constexpr float LetterHandFlexibleHeight = 6, LetterHandMinHeight = 50;
    static constexpr float UserHandMinMargin = 20;  ///< by which the hand's row is to be higher than a tile
    static constexpr float LettersSpace = 16, EdgeOffsetFrom6Letters = 15;
    static constexpr int RebuildLimit = 3;

    /// The clues in smaller cells can't be read.
    static constexpr float ReadableCellSize = 36;
    static constexpr float LowPhoneGap = 4;  ///< the least around hand and buttons

    static constexpr float ButtonsLineHeight = 0.5f, Space3Height = 16, Space4Height = 16;
    static constexpr float SwapButtonWidth = 60, SubmitButtonWidth = 180, HintButtonWidth = 60;
    static constexpr float MinButtonsSpaceWidthPhone = 24, MinButtonsSpaceWidthTablet = 52;
    static constexpr float ButtonsEdgeMargin = 6;  ///< the submit button leaves it free on the narrowest phones
    static constexpr float Space5PhoneHeight = 5, Space5TabletHeight = 16;
    static constexpr float SwapPopupContainerTopOffset = 3.5f, SwapPopupContainerBottomOffset = 3.5f;

    static constexpr float GetSpace5Height(bool isTablet) { return isTablet ? Space5TabletHeight : Space5PhoneHeight; }
};

struct GsUi2GameScreenLayoutConfig : GameScreenLayoutConfig {
    static constexpr float VsTextWidth = 15, PlayerScoreWidth = 50;
    /// From the edge to a name, from there to its score, and from there to the middle text.
    static constexpr float ScorePanelSpace1Width = 8, ScorePanelSpace2Width = 10, ScorePanelSpace3Width = 10;
    static constexpr float GridPadding = 8, TabletGridHeightFactor = 0.55f;
    static constexpr float Space3FlexibleHeight = 2, Space3MinHeight = 8;
    static constexpr float LetterHandHorizontalPadding = 20, TutorialUserHandHighlightPadding = 4;
    static constexpr float Space4FlexibleHeight = 2, Space4MinHeight = 8;
    static constexpr float SwapButtonWidth = 50, SubmitButtonWidth = 150, HintButtonWidth = 50;
    static constexpr float Space5FlexibleHeight = 2, Space5MinHeight = 8;
};

}  // namespace quillora::board
