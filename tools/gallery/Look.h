#pragma once

#include <string>

namespace gallery {

/// Gives the gallery the game's colours and the shared looks of its controls. The theme is a name such as "Night".
void Dress(const std::string& theme);

}  // namespace gallery
