#pragma once

#include "game/model/GameTypes.h"
#include "platform/config/IConfigController.h"

namespace quillora::game {

/// How many letters of a refill are chosen by the words of the grid.
inline int GetPseudorandomLettersCount(const platform::IConfigController& config, LettersProviderType provider) {
    if (provider < LettersProviderType::Default || provider > LettersProviderType::PseudorandomRefillHard)
        throw std::out_of_range("lettersProviderType");
    return provider == LettersProviderType::PseudorandomRefillEasy
               ? config.GetConfigValue("pseudorandom_refill_letters_count", 0)
               : 0;
}

}  // namespace quillora::game
