/*
 * Fixes which canvas is drawn over which. Each element has a constant, built from the start of a
 * band plus a small place within it, so moving a band moves all that is derived from it.
 * `UISortingComponent` takes an element, gets its constant through `GetSortingOrderForElement` and
 * sets it, with an offset of its own, on a canvas.
 */
#pragma once

#include <cstdint>

#include "engine/ui/Canvas.h"

namespace quillora::kit {

/// What has a place of its own in the order of drawing. Templates name it, so members may be added anywhere.
enum class UISortingElement {
    GameFieldLettersActive,
    GameFieldLettersInactive,
    GameFieldLettersActiveTutorial,
    GameFieldLettersInactiveTutorial,
    GameFieldAnimationObjects,
    GameFieldHighlightBorderCounter,
    GameFieldOpponentLetter,
    GameFieldEmojiAnimations,
    GameFieldEmojiAnimationsContainer,
    GameFieldPopupsContainer,
    GameFieldLoadingBack,
    TutorialBlackout,
    TutorialPointer,
    TutorialTooltip,
    AboutWindow,
    AboutWindowTablet,
    SettingsWindow,
    SettingsWindowTablet,
    SubSettingsWindow,
    SubSettingsWindowTablet,
    LanguageWindow,
    LanguageWindowTablet,
    WinScreen,
    WinScreenTitle,
    WinScreenPlayersPanel,
    WinScreenButtons,
    WaitingIndicator,
    EndGameShine,
    ScreenLocker,
    GameFieldArrows,
    EnlargedHint
};
// Lists the members a second time, by name. A new one belongs here, in the enum and in the switch
// of `GetSortingOrderForElement`, which otherwise gives it 0, below all the others.
ENUM_NAMES(UISortingElement, GameFieldLettersActive, GameFieldLettersInactive, GameFieldLettersActiveTutorial,
           GameFieldLettersInactiveTutorial, GameFieldAnimationObjects, GameFieldHighlightBorderCounter,
           GameFieldOpponentLetter, GameFieldEmojiAnimations, GameFieldEmojiAnimationsContainer,
           GameFieldPopupsContainer, GameFieldLoadingBack, TutorialBlackout, TutorialPointer, TutorialTooltip,
           AboutWindow, AboutWindowTablet, SettingsWindow, SettingsWindowTablet, SubSettingsWindow,
           SubSettingsWindowTablet, LanguageWindow, LanguageWindowTablet, WinScreen, WinScreenTitle,
           WinScreenPlayersPanel, WinScreenButtons, WaitingIndicator, EndGameShine, ScreenLocker, GameFieldArrows,
           EnlargedHint)

/// The order in which the game's canvases lie on each other; the higher one is on top.
namespace UISortingLayerConstants {

/// The one layer that the engine has.
inline constexpr int UILayerId = 0;

// Bands, and places within a band.
inline constexpr std::int16_t GameFieldLetters = 1000, GameFieldOverlay = 2000, GameFieldPopups = 3000, Window = 4000,
                              WindowPopup = 5000, TutorialUnderlay = 6000, TutorialOverlay = 7000, Overlay = 30000;
// Within the letters' band this puts inactive letters at 1003, arrows at 1050 and active letters
// at 1100.
inline constexpr std::int16_t GameFieldLettersInactiveNativeOffset = 3, GameFieldLettersActiveNativeOffset = 100,
                              GameFieldArrowsOffset = 50;

// These share 5000 with `WaitingIndicator`, so the numbers don't decide which of them is on top.
inline constexpr std::int16_t NoInternetPopup = WindowPopup, ActionSheetPopup = WindowPopup, YesNoDialog = WindowPopup,
                              TestPopup = WindowPopup;

inline constexpr std::int16_t GameFieldLettersActive = GameFieldLetters + GameFieldLettersActiveNativeOffset;
inline constexpr std::int16_t GameFieldLettersInactive = GameFieldLetters + GameFieldLettersInactiveNativeOffset;
// Keeps the usual offsets but starts from the tutorial's band: 7100 and 7003 raise the letters
// over the blackout at 6001, which covers the ordinary ones.
inline constexpr std::int16_t GameFieldLettersActiveTutorial = TutorialOverlay + GameFieldLettersActiveNativeOffset;
inline constexpr std::int16_t GameFieldLettersInactiveTutorial = TutorialOverlay + GameFieldLettersInactiveNativeOffset;
inline constexpr std::int16_t GameFieldAnimationObjects = GameFieldOverlay;
// 2091, below the emoji animations at 2094 and their container at 2095.
inline constexpr std::int16_t GameFieldHighlightBorderCounter = GameFieldOverlay + 91;
// 1999, just under the overlay band but still over the active letters at 1100.
inline constexpr std::int16_t GameFieldOpponentLetter = GameFieldOverlay - 1;
inline constexpr std::int16_t GameFieldEmojiAnimations = GameFieldOverlay + 94;
inline constexpr std::int16_t GameFieldEmojiAnimationsContainer = GameFieldOverlay + 95;
inline constexpr std::int16_t GameFieldPopupsContainer = GameFieldPopups + 1;
// 3999, over the popups' container at 3001 and under the windows, which begin at 4000.
inline constexpr std::int16_t GameFieldLoadingBack = Window - 1;
inline constexpr std::int16_t TutorialBlackout = TutorialUnderlay + 1;
// 7006 lies over the tooltip at 7004 but under the active tutorial letters at 7100.
inline constexpr std::int16_t TutorialPointer = TutorialOverlay + 6;
inline constexpr std::int16_t TutorialTooltip = TutorialOverlay + 4;
inline constexpr std::int16_t AboutWindow = Window + 3;
// 4005 is over the sub-settings at 4003, a place that the plain `AboutWindow` shares with them.
inline constexpr std::int16_t AboutWindowTablet = Window + 5;
inline constexpr std::int16_t SettingsWindow = Window + 2;
inline constexpr std::int16_t SettingsWindowTablet = Window + 2;
inline constexpr std::int16_t SubSettingsWindow = Window + 3;
inline constexpr std::int16_t SubSettingsWindowTablet = Window + 3;
inline constexpr std::int16_t LanguageWindow = Window + 4;
// 4007, the highest place in the window band.
inline constexpr std::int16_t LanguageWindowTablet = Window + 7;
// 4000 is the base of the win screen; its title and players' panel follow at 4003, its buttons at
// 4004.
inline constexpr std::int16_t WinScreen = Window;
inline constexpr std::int16_t WinScreenTitle = Window + 3;
inline constexpr std::int16_t WinScreenPlayersPanel = Window + 3;
inline constexpr std::int16_t WinScreenButtons = Window + 4;
inline constexpr std::int16_t WaitingIndicator = WindowPopup;
// 30009 is the highest order here. The type ends at 32767, which limits how far this band can
// grow.
inline constexpr std::int16_t EndGameShine = Overlay + 9;
inline constexpr std::int16_t ScreenLocker = GameFieldLetters;
inline constexpr std::int16_t GameFieldArrows = GameFieldLetters + GameFieldArrowsOffset;
// 1004, directly over the inactive letters and under the arrows.
inline constexpr std::int16_t EnlargedHint = GameFieldLettersInactive + 1;

/// 0 for a value that is no element.
std::int16_t GetSortingOrderForElement(UISortingElement element);

}  // namespace UISortingLayerConstants

/// Gives a canvas, by default the one on its object, the order of an element. A canvas within another one also needs
/// `"overrideSorting": true`.
class UISortingComponent : public engine::Component {
public:
    static int GetSortingOrder(UISortingElement element) {
        return UISortingLayerConstants::GetSortingOrderForElement(element);
    }
    static int GetSortingLayer() { return UISortingLayerConstants::UILayerId; }

    UISortingElement SortingElement() const { return _sortingElement; }
    void SetSortingElement(UISortingElement element);
    /// Added to the element's order.
    std::int16_t DynamicOffset() const { return _dynamicOffset; }
    void SetDynamicOffset(std::int16_t offset);

protected:
    void onCreated() override;

private:
    void UpdateSorting();

    // If the template sets none, this is filled at the first update.
    engine::Ref<engine::Canvas> _canvas;
    // Starts as 0, which is `GameFieldLettersActive`, so a component without a chosen element gets
    // 1100. Reordering the enum would change that default.
    UISortingElement _sortingElement{};
    // If false, the canvas keeps its own order until a setter is called.
    bool _applyOnCreation = true;
    std::int16_t _dynamicOffset = 0;

    REFLECT(UISortingComponent, (engine::Component), _canvas, _sortingElement, _applyOnCreation, _dynamicOffset)
};

}  // namespace quillora::kit
