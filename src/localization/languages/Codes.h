/*
 * Small helpers for language codes and lists of them, all without state. Contains compares
 * exactly, so codes that may differ in case go through ToLower first.
 */
#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

namespace quillora::localization {

/// Of a language code, which has no letters but A to Z.
inline std::string ToLower(std::string_view code) {
    std::string lower(code);
    for (char& letter : lower)
        if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
    return lower;
}

/// Also empty pieces; at least one.
inline std::vector<std::string> Split(std::string_view text, std::string_view delimiters) {
    std::vector<std::string> pieces;
    // Starting from 0 lets the loop run even for empty text, which gives one empty piece. "a,,b"
    // split at "," gives "a", "" and "b".
    for (std::size_t end = 0; end != std::string_view::npos;) {
        end = text.find_first_of(delimiters);
        pieces.emplace_back(text.substr(0, end));
        if (end != std::string_view::npos) text.remove_prefix(end + 1);
    }
    return pieces;
}

inline std::string_view Trim(std::string_view text) {
    constexpr std::string_view blanks = " \t\r\n";
    const auto first = text.find_first_not_of(blanks);
    // Text of blanks alone has no first character to count from. For " a b " first is 1 and the
    // last is 3, so 3 characters remain. The result points into the caller's text.
    return first == std::string_view::npos ? std::string_view()
                                           : text.substr(first, text.find_last_not_of(blanks) + 1 - first);
}

inline bool Contains(const std::vector<std::string>& codes, std::string_view code) {
    return std::find(codes.begin(), codes.end(), code) != codes.end();
}

}  // namespace quillora::localization
