/*
 * Lets the tutorials take turns: showing one first hides every registered tutorial, then shows the
 * first entry of that type, or nothing if there is none.
 */
#include "screens/session/tutorial/TutorialViewController.h"

#include "screens/session/GameInstanceDependencies.h"

namespace quillora::session {

void TutorialViewController::Init(GameInstanceDependencies& dependencies) {
    // Set up before the tutorials, which receive this controller and may ask it for the tooltip.
    _tooltipTemplate.Initialize(dependencies);
    for (const TutorialView& tutorial : _tutorialViews) tutorial.View->Init(dependencies, *this);
}

void TutorialViewController::Show(TutorialType type) {
    Hide();
    const auto tutorial = std::ranges::find(_tutorialViews, type, &TutorialView::Type);
    if (tutorial != _tutorialViews.end()) tutorial->View->Show();
}

void TutorialViewController::Hide() {
    for (const TutorialView& tutorial : _tutorialViews) tutorial.View->Hide();
}

TutorialBlackoutController& TutorialViewController::BlackoutController() {
    // The blackout needs this rectangle to turn its holes' layout coordinates into pixels.
    return _blackout.Get(*_blackoutContainer, [this](TutorialBlackoutController& blackout) { blackout.Init(&rect()); });
}

}  // namespace quillora::session
