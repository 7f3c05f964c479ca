/*
 * Carries what the lessons share: showing and hiding once, the zoom lock, highlight rectangles and
 * the wait for a placed tile. Init must come first, since the other methods use the pointers and
 * the locker it sets. Show and Hide then frame the ShowInternal and HideInternal of the derived
 * lesson.
 */
#include "screens/session/tutorial/AbstractTutorial.h"

#include "core/screen/ScreenUtils.h"
#include "game/analytics/DudurazarAnalytics.h"
#include "game_data/profile/UserProfileManager.h"
#include "screens/board/input/InputController.h"
#include "screens/board/tiles/DraggableLetter.h"
#include "screens/board/tiles/UserLetterHandBehaviour.h"
#include "screens/board/zoom/ZoomBehaviour.h"
#include "screens/session/GameInstanceDependencies.h"
#include "screens/session/hints/HintsBehaviour.h"
#include "ui/framework/layout/SafeAreaContent.h"

namespace quillora::session {

namespace {

constexpr float DeafSeconds = 0.4f;
// Growth of the whole height, both sides together: 16 leaves 8 on each side.
constexpr float PhoneHandGrowth = 16, TabletHandGrowth = 40;

}  // namespace

void AbstractTutorial::Init(GameInstanceDependencies& dependencies, ITutorialVisual& visual) {
    _dependencies = &dependencies;
    _visual = &visual;
    ScreenLocker.emplace(engine::typeOf(*this).shortName());
    ScreenLocker->OnLock.subscribe(this, [this] { _visual->ScreenLockerObject().setActive(true); });
    ScreenLocker->OnUnlock.subscribe(this, [this] { _visual->ScreenLockerObject().setActive(false); });
    // Last, so that an override can already use Dependencies() and Visual().
    InitInternal();
}

void AbstractTutorial::Show() {
    // A second Show does nothing. HintButtonTutorial counts on that and calls it again on each
    // frame once its patience is over.
    if (std::exchange(_isShown, true)) return;
    _zoom = _dependencies->ZoomBehaviour->Blocker().Hold();
    ShowInternal();
}

void AbstractTutorial::Hide() {
    if (!std::exchange(_isShown, false)) return;
    _zoom.end();
    HideInternal();
}

engine::AtEnd AbstractTutorial::HideAtEnd() {
    return engine::AtEnd([this] {
        // If Hide is what ended the routine, _isShown is already false and this call returns at
        // once.
        if (object().activeInHierarchy()) Hide();  // else the screen is going
    });
}

const board::GameScreenLayoutData& AbstractTutorial::Layout() const {
    return *_dependencies->GameInstance->GameScreenLayoutData;
}

AbstractTutorial::Tiles AbstractTutorial::Hand() const {
    return _dependencies->UserLetterHandBehaviour->Letters();
}

board::LayoutRect AbstractTutorial::GetHandHighlight() const {
    const board::LayoutRect hand = Layout().GetLettersHandRect();
    const float wanted = core::ScreenUtils::IsTablet() ? TabletHandGrowth : PhoneHandGrowth;
    // With a hand 100 high, a highlight area of 110 and 16 wanted, growth is 10 and the rectangle
    // gains 5 on each side.
    const float growth = std::min(Layout().TutorialUserHandHighlightRect.height - hand.height, wanted);
    return hand.Inset(-growth / 2);
}

board::LayoutRect AbstractTutorial::GetHintButtonRect() const {
    const engine::RectTransform& area = _dependencies->SafeArea->rect();
    const engine::Rect screen = area.worldRectangle(), button = _dependencies->HintsBehaviour->rect().worldRectangle();
    // Layout units per world unit: an area 400 wide that covers 2 in the world gives 200, so a
    // button 1.5 from its left edge gets x = 300. For y the edge at y + height is taken, because a
    // LayoutRect starts at its top.
    const float units = area.width() / screen.width;
    return {(button.x - screen.x) * units, (button.y + button.height - screen.y) * units, button.width * units,
            button.height * units};
}

engine::Routine AbstractTutorial::WaitForPlayerMove(bool hideTooltipOnTouch, Tiles lettersToMove) {
    const auto isPlaced = [&] {
        return std::ranges::any_of(lettersToMove, [](const auto& tile) { return tile->CurrentSlot(); });
    };
    {
        // The inner block ends the hold before the touch is awaited; otherwise the locker would
        // stay up through the whole wait.
        const auto deaf = ScreenLocker->Hold();
        co_await engine::seconds(DeafSeconds);
    }
    // A placed tile ends this wait too, as the finger may be gone by then. With no tiles given,
    // isPlaced stays false and the routine doesn't end by itself.
    co_await engine::until([&] { return _dependencies->InputController->IsTouchingScreen() || isPlaced(); });
    if (hideTooltipOnTouch) _visual->Tooltip().Hide();
    co_await engine::until(isPlaced);
}

void AbstractTutorial::SendDisplay(std::string_view screen) const {
    _dependencies->DudurazarAnalytics->SendTutorialDisplay(screen, _dependencies->UserProfileManager->Locale());
}

void AbstractTutorial::SendAction(std::string_view screen) const {
    _dependencies->DudurazarAnalytics->SendTutorialAction(screen, _dependencies->UserProfileManager->Locale());
}

}  // namespace quillora::session
