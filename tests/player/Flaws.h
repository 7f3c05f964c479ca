#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/Event.h"

namespace sight {

/// What is wrong with the screen as it is now, each as "<path of the object>: <what>":
///  - a text key, or a "{0}", in place of words;
///  - a text that is cut short, broken inside a word, or leaves its own box, the plate it stands on or the screen;
///  - a button that isn't wholly inside the safe area, unless it is a backdrop or can be scrolled there.
std::vector<std::string> flaws();

/// A text that is missing leaves nothing to be seen, so this tells whenever the game asks for one.
[[nodiscard]] engine::Subscription onMissingText(std::function<void(const std::string& flaw)> tell);

}  // namespace sight
