/*
 * Picks the transition for each move between settings windows and wires the ways out of a page.
 * Tablets get a modal transition, other devices one with a direction: plain for entering and
 * leaving the settings, with fading between their pages.
 */
#include "screens/menus/settings/SettingsNavigation.h"

#include "core/screen/ScreenUtils.h"
#include "ui/framework/transitions/ModalWindowTransition.h"
#include "ui/kit/Services.h"

namespace quillora::menus::SettingsNavigation {

using ui::WindowTransition;
using enum ui::NimboTransitionDirection;
using enum ui::NimboTransitionType;
using enum ui::ModalOpenType;

namespace {
// Each device uses only part of the arguments: `onTablets` counts on a tablet, `direction`
// elsewhere. `OnPhones` must be constructible from a type and a direction.
template <class OnPhones>
WindowTransition Transition(ui::NimboTransitionType type, ui::ModalOpenType onTablets,
                            ui::NimboTransitionDirection direction) {
    if (core::ScreenUtils::IsTablet()) return std::make_shared<ui::ModalWindowTransition>(type, onTablets);
    return std::make_shared<OnPhones>(type, direction);
}
}  // namespace

WindowTransition Enter() {
    return Transition<ui::NimboTransition>(Forward, New, DownToUp);
}
WindowTransition Leave() {
    return Transition<ui::NimboTransition>(Back, New, UpToDown);
}
WindowTransition Deeper() {
    return Transition<ui::NimboTransitionWithFading>(Forward, Change, FromRightToLeft);
}
WindowTransition Shallower() {
    return Transition<ui::NimboTransitionWithFading>(Back, Change, FromLeftToRight);
}

void Subscribe(ui::IWindowsManager& windows, ContentWindowViewBase& view, int depth) {
    // Both handlers hold the manager by reference, so it has to outlive them.
    const auto onBack = [&windows] {
        kit::PlayButtonClick();
        windows.Back(Shallower());
    };
    const auto onDone = [&windows, depth] {
        kit::PlayButtonClick();
        // With a `depth` of 2, the page and the window below it are closed by one call and one
        // transition.
        windows.Back(depth, Leave());
    };
    // The back key gets the same handler as the back button, and with it the same sound and
    // transition.
    windows.SetOnEscape(onBack);
    view.OnSubscribe(onBack, onDone);
}

}  // namespace quillora::menus::SettingsNavigation
