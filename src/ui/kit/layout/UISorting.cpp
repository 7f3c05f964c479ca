/*
 * Turns an element into a number for the order of drawing and puts it on a canvas. Creation and
 * both setters end in `UpdateSorting`, which adds the dynamic offset to the element's fixed order.
 */
#include "ui/kit/layout/UISorting.h"

namespace quillora::kit {

std::int16_t UISortingLayerConstants::GetSortingOrderForElement(UISortingElement element) {
    using Element = UISortingElement;
    // The case labels are members of the enum, while the returned names are the constants of the
    // same name in the namespace this function belongs to. There is no `default`, so a compiler
    // can warn about an element that has no case.
    switch (element) {
        case Element::GameFieldLettersActive:
            return GameFieldLettersActive;
        case Element::GameFieldLettersInactive:
            return GameFieldLettersInactive;
        case Element::GameFieldLettersActiveTutorial:
            return GameFieldLettersActiveTutorial;
        case Element::GameFieldLettersInactiveTutorial:
            return GameFieldLettersInactiveTutorial;
        case Element::GameFieldAnimationObjects:
            return GameFieldAnimationObjects;
        case Element::GameFieldHighlightBorderCounter:
            return GameFieldHighlightBorderCounter;
        case Element::GameFieldOpponentLetter:
            return GameFieldOpponentLetter;
        case Element::GameFieldEmojiAnimations:
            return GameFieldEmojiAnimations;
        case Element::GameFieldEmojiAnimationsContainer:
            return GameFieldEmojiAnimationsContainer;
        case Element::GameFieldPopupsContainer:
            return GameFieldPopupsContainer;
        case Element::GameFieldLoadingBack:
            return GameFieldLoadingBack;
        case Element::TutorialBlackout:
            return TutorialBlackout;
        case Element::TutorialPointer:
            return TutorialPointer;
        case Element::TutorialTooltip:
            return TutorialTooltip;
        case Element::AboutWindow:
            return AboutWindow;
        case Element::AboutWindowTablet:
            return AboutWindowTablet;
        case Element::SettingsWindow:
            return SettingsWindow;
        case Element::SettingsWindowTablet:
            return SettingsWindowTablet;
        case Element::SubSettingsWindow:
            return SubSettingsWindow;
        case Element::SubSettingsWindowTablet:
            return SubSettingsWindowTablet;
        case Element::LanguageWindow:
            return LanguageWindow;
        case Element::LanguageWindowTablet:
            return LanguageWindowTablet;
        case Element::WinScreen:
            return WinScreen;
        case Element::WinScreenTitle:
            return WinScreenTitle;
        case Element::WinScreenPlayersPanel:
            return WinScreenPlayersPanel;
        case Element::WinScreenButtons:
            return WinScreenButtons;
        case Element::WaitingIndicator:
            return WaitingIndicator;
        case Element::EndGameShine:
            return EndGameShine;
        case Element::ScreenLocker:
            return ScreenLocker;
        case Element::GameFieldArrows:
            return GameFieldArrows;
        case Element::EnlargedHint:
            return EnlargedHint;
    }
    // Reached by a number cast to the enum that matches no member.
    return 0;
}

void UISortingComponent::onCreated() {
    if (_applyOnCreation) UpdateSorting();
}

void UISortingComponent::SetSortingElement(UISortingElement element) {
    _sortingElement = element;
    UpdateSorting();
}

// Replaces the earlier offset instead of adding to it: 5 and then 2 leave 2.
void UISortingComponent::SetDynamicOffset(std::int16_t offset) {
    _dynamicOffset = offset;
    UpdateSorting();
}

void UISortingComponent::UpdateSorting() {
    // Looked up once and then kept. The component needs a canvas, either set in its template or on
    // its own object, because the next line uses it unconditionally.
    if (!_canvas) _canvas = get<engine::Canvas>();
    // `AboutWindow` with an offset of 10 gets 4003 + 10 = 4013, which lifts it over
    // `LanguageWindowTablet` at 4007. Offsets thus have to be chosen with the neighbours in mind.
    _canvas->setSortingOrder(GetSortingOrder(_sortingElement) + _dynamicOffset);
}

}  // namespace quillora::kit
