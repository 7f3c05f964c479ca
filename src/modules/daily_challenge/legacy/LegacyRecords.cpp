/*
 * Reads a month's name, first padding a one-digit month: 5_2023 becomes 05_2023 and fits the
 * pattern.
 */
#include "modules/daily_challenge/legacy/LegacyRecords.h"

namespace quillora::daily {

std::optional<core::DateTime> FromDateStringBackend(std::string_view monthText) {
    const bool hasOneDigit = monthText.find('_') == 1;
    return core::DateTime::ParseExact((hasOneDigit ? "0" : "") + std::string(monthText), "MM_yyyy");
}

}  // namespace quillora::daily
