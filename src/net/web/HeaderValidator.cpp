/*
 * Checks the name and value of a header character by character and returns the first kind of error
 * found, judging the key before the value.
 */
#include "net/web/HeaderValidator.h"

#include <algorithm>

namespace quillora::net {

namespace {

bool IsKeySymbol(char c) {
    return (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z') || (c >= '0' && c <= '9') ||
           std::string_view("!#$%&'*+-.^_`|~").find(c) != std::string_view::npos;
}
// Printable ASCII without quotes, parentheses and backslash. "text/html" passes; "a (b)", a tab or
// any byte of a non-ASCII letter does not.
bool IsValueSymbol(char c) {
    return c >= ' ' && c <= '~' && std::string_view("\"()\\").find(c) == std::string_view::npos;
}

}  // namespace

HeaderErrorType HeaderValidator::ValidateHeaderKey(std::optional<std::string_view> key) {
    if (!key) return HeaderErrorType::NullKey;
    // Also true for a key of nothing but whitespace; "a b" gets past this and fails on its
    // symbols.
    if (key->find_first_not_of(" \t\r\n") == std::string_view::npos) return HeaderErrorType::EmptyKey;
    return std::all_of(key->begin(), key->end(), IsKeySymbol) ? HeaderErrorType::None
                                                              : HeaderErrorType::IncorrectSymbolsKey;
}

HeaderErrorType HeaderValidator::ValidateHeaderValue(std::optional<std::string_view> value) {
    if (!value) return HeaderErrorType::NullValue;
    // An empty value passes, unlike an empty key.
    return std::all_of(value->begin(), value->end(), IsValueSymbol) ? HeaderErrorType::None
                                                                    : HeaderErrorType::IncorrectSymbolsValue;
}

HeaderErrorType HeaderValidator::ValidateHeaderKeyValue(std::optional<std::string_view> key,
                                                        std::optional<std::string_view> value) {
    const HeaderErrorType error = ValidateHeaderKey(key);
    return error == HeaderErrorType::None ? ValidateHeaderValue(value) : error;
}

}  // namespace quillora::net
