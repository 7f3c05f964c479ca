/*
 * Turns typed settings into text and back, and leaves the storing of that text to a derived class.
 * `SetValue` goes through `ToText` to `SetText`; `GetValue` goes through `Read`, which calls
 * `GetText` and then `FromText`. The two conversions mirror each other, so a change to one needs
 * its match in the other, or entries stored earlier stop being readable.
 */
#pragma once

#include <charconv>
#include <memory>
#include <optional>
#include <span>
#include <stdexcept>
#include <string>

#include "core/extensions/Unicode.h"
#include "core/json/Json.h"

namespace quillora::data_management {

/// Simple values are stored as plain text, all others as JSON.
template <class T>
constexpr bool IsSimple = std::is_arithmetic_v<T> || std::is_same_v<T, std::string>;
template <class T>
constexpr bool IsBytes = std::is_same_v<T, std::vector<std::byte>>;

/// With `keepsBytes`, bytes are the text as they are.
template <class T>
std::string ToText(const T& value, const json::IJsonProvider& json, bool keepsBytes = false) {
    // Without `keepsBytes` the bytes fall through to the last branch and become JSON.
    if constexpr (IsBytes<T>)
        if (keepsBytes) return {reinterpret_cast<const char*>(value.data()), value.size()};
    if constexpr (std::is_same_v<T, std::string>)
        return value;
    else if constexpr (std::is_same_v<T, bool>)
        return value ? "True" : "False";
    else if constexpr (std::is_same_v<T, char16_t>)
        return extensions::ToUtf8(value);
    else if constexpr (IsSimple<T>)
        return fmt::format("{}", value);
    else
        return json.ToJson(value);
}

/// Throws when the text is no such value.
template <class T>
T FromText(const std::string& text, const json::IJsonProvider& json, bool keepsBytes = false) {
    if constexpr (IsBytes<T>)
        if (const auto bytes = std::as_bytes(std::span(text)); keepsBytes) return {bytes.begin(), bytes.end()};
    if constexpr (std::is_same_v<T, std::string>) {
        return text;
    } else if constexpr (std::is_same_v<T, bool>) {
        // Compares the lengths as well, so "TRUE" passes but "true " does not. `word` has to be in
        // lower case, as only the stored text is lowered.
        const auto same = [&](std::string_view word) {
            return std::equal(text.begin(), text.end(), word.begin(), word.end(),
                              [](char a, char b) { return std::tolower(a) == b; });
        };
        if (same("true")) return true;
        if (same("false")) return false;
        throw std::invalid_argument("\"" + text + "\" is neither True nor False");
    } else if constexpr (std::is_same_v<T, char>) {
        if (text.size() != 1) throw std::invalid_argument("\"" + text + "\" is no single character");
        return text[0];
    } else if constexpr (std::is_same_v<T, char16_t>) {
        // Counted in UTF-16 units: a character above U+FFFF takes two and is refused.
        const std::u16string letters = extensions::ToUtf16(text);
        if (letters.size() != 1) throw std::invalid_argument("\"" + text + "\" is no single letter");
        return letters[0];
    } else if constexpr (IsSimple<T>) {
        T value{};
        // The number has to fill the whole text and fit the type: "12px" fails for any number
        // type, "300" for an 8-bit one.
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
        if (error != std::errc() || end != text.data() + text.size())
            throw std::invalid_argument("\"" + text + "\" is no such number");
        return value;
    } else {
        return json.FromJson<T>(text);
    }
}

/// A store of small settings under text keys. A missing entry reads as the default; one that does not fit the asked
/// type throws, unless the store says otherwise.
class IDataProvider {
public:
    explicit IDataProvider(std::shared_ptr<json::IJsonProvider> json) : _jsonProvider(std::move(json)) {
        // `Read`, `SetValue` and `Json` use the pointer unchecked and rely on this.
        if (!_jsonProvider) throw std::invalid_argument("jsonProvider");
    }
    virtual ~IDataProvider() = default;

    template <class T>
    void SetValue(const std::string& key, const T& value) {
        SetText(key, ToText(value, *_jsonProvider, KeepsBytes()));
    }
    // Without this overload a literal would reach the template as a char array, which is no simple
    // type, and be stored as JSON. `value` must not be null, as a string is made from it.
    void SetValue(const std::string& key, const char* value) { SetText(key, value); }
    template <class T>
    T GetValue(const std::string& key, const T& defaultValue = {}) const {
        return Read([&] { return GetText(key); }, defaultValue);
    }
    virtual void Delete(const std::string& key) = 0;
    virtual void DeleteAll() = 0;
    virtual bool HasKey(const std::string& key) const = 0;
    virtual void ForceSave() = 0;

protected:
    virtual void SetText(const std::string& key, const std::string& text) = 0;
    /// None when there is no such entry.
    virtual std::optional<std::string> GetText(const std::string& key) const = 0;
    // Asked both when writing and when reading. The answer must stay the same for as long as the
    // entries live, or raw bytes would be parsed as JSON.
    virtual bool KeepsBytes() const { return false; }
    /// Inside the `catch` of a value that can't be read. Who returns has the default in its place.
    virtual void OnUnreadable(const std::exception&) const { throw; }

    template <class T, class GetText>
    T Read(GetText getText, const T& defaultValue) const {
        // `getText` runs inside the `try`, so failing to fetch the text is handled like failing to
        // parse it.
        try {
            const std::optional<std::string> text = getText();
            return text ? FromText<T>(*text, *_jsonProvider, KeepsBytes()) : defaultValue;
        } catch (const std::exception& error) {
            // Unless overridden, this throws the error on, and the default below is not reached.
            OnUnreadable(error);
            return defaultValue;
        }
    }
    const json::IJsonProvider& Json() const { return *_jsonProvider; }

private:
    std::shared_ptr<json::IJsonProvider> _jsonProvider;

    REFLECT(IDataProvider, ())
};

}  // namespace quillora::data_management
