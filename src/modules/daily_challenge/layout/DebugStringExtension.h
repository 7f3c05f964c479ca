/*
 * Wraps text in the tags of a rich text label. The text goes in unescaped, so calls can be nested:
 * Bold around Red puts the bold tags outside the colour's.
 */
#pragma once

#include <string>

/// Tags for a label that shows debug output.
namespace quillora::daily::DebugStringExtension {

// The colour is written as given, so it has to be one that the label understands.
inline std::string Colored(const std::string& text, const std::string& color) {
    return "<color=" + color + ">" + text + "</color>";
}
inline std::string Red(const std::string& text) {
    return Colored(text, "red");
}
inline std::string Green(const std::string& text) {
    return Colored(text, "green");
}
inline std::string Yellow(const std::string& text) {
    return Colored(text, "yellow");
}
inline std::string Blue(const std::string& text) {
    return Colored(text, "blue");
}
// The tag says magenta.
inline std::string Pink(const std::string& text) {
    return Colored(text, "magenta");
}
inline std::string Orange(const std::string& text) {
    return Colored(text, "orange");
}
inline std::string Bold(const std::string& text) {
    return "<b>" + text + "</b>";
}

}  // namespace quillora::daily::DebugStringExtension
