#pragma once

#include <string>

namespace gallery {

/// Gives the gallery the game's texts and fonts. The language is a code such as "ar" or "frfr".
void Speak(const std::string& language);

}  // namespace gallery
