#pragma once

#include "core/extensions/Unicode.h"
#include "core/extensions/UpperCase.h"
#include "game/model/GameInstance.h"

namespace quillora::board {

/// A letter as it stands on a tile: a capital by the rules of the game's language, whatever that of the device.
inline std::string LetterText(char16_t letter, const game::GameInstance& game) {
    return letter ? extensions::ToUpper(extensions::ToUtf8(letter), game.Setup.Locale) : "";
}

}  // namespace quillora::board
