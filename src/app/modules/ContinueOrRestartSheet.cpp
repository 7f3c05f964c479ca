/*
 * Offers the player a choice between continuing a level, restarting it and leaving things as they
 * are. Open turns the sheet's fields into popup settings, row by row, and the chosen row's action
 * closes the popup or starts the game.
 */
#include "app/modules/ContinueOrRestartSheet.h"

#include "core/screen/ScreenUtils.h"
#include "shell/Constants.h"
#include "ui/framework/transitions/EmptyTransition.h"
#include "ui/kit/Services.h"
#include "ui/kit/popups/ActionSheetPopup.h"

namespace quillora::app {

void ContinueOrRestartSheet::Open(ui::IWindowsManager& windows) const {
    using Keys = shell::Constants::Localization;
    kit::ActionSheetPopupSettings settings;
    settings.WindowId = WindowId;
    settings.SortingOrder = SortingOrder;
    // Other devices keep the default target and offset of the settings.
    if (core::ScreenUtils::IsTablet()) {
        settings.TargetRect = TargetRect;
        settings.AdditionalOffset = AdditionalOffset;
    }

    // Adds to both lists together, because a title and its action belong to each other by
    // position.
    const auto addRow = [&settings](const char* key, std::function<void()> action) {
        settings.TitleLocalizationKeys.emplace_back(key);
        settings.Actions.emplace_back([action = std::move(action)] {
            kit::PlayButtonClick();
            action();
        });
    };
    const engine::Ref<ui::IWindowsManager> manager(&windows);
    // This outer function uses references but is called only within Open. The function it returns
    // runs later, so it holds copies and needs neither this object nor the locals.
    const auto start = [&](bool isRestart) {
        return [manager, isRestart, closes = ClosesBeforeStart, startGame = StartGame] {
            if (closes) manager->Back(std::make_shared<ui::EmptyTransition>());
            startGame(isRestart);
        };
    };
    // Gives three rows, or two when there is nothing to continue.
    if (CanContinue) addRow(Keys::ActionSheetLevelStartContinueKey, start(false));
    addRow(Keys::ActionSheetLevelStartRestartKey, start(true));
    addRow(Keys::ActionSheetLevelStartCancelKey, [manager] { manager->Back(); });
    windows.Open<kit::ActionSheetPopupController>(settings, true);
}

}  // namespace quillora::app
