/*
 * Asks the controller for the style in force, and turns the keys of style tables into lists of
 * styles for the table reader.
 */
#include "screens/board/styles/StyledSettings.h"

#include "screens/board/styles/GameWindowStyleController.h"

namespace quillora::board {

GameWindowStyle CurrentStyleOf(const BoardDependencies& dependencies) {
    return dependencies.StyleController->CurrentStyle();
}

std::vector<GameWindowStyle> ReadStyles(std::string_view names, int line) {
    std::vector<GameWindowStyle> styles;
    while (true) {
        // "Blue|Sand" gives Blue, then Sand. At the last name there is no bar, and substr with
        // npos takes all that is left, so a key yields at least one style or throws.
        const auto bar = names.find('|');
        const auto name = names.substr(0, bar);
        const auto style = engine::enumValue<GameWindowStyle>(name);
        if (!style) throw engine::ValueError(line, "\"" + std::string(name) + "\" is no style of the game window");
        styles.push_back(*style);
        if (bar == std::string_view::npos) return styles;
        names.remove_prefix(bar + 1);
    }
}

}  // namespace quillora::board
