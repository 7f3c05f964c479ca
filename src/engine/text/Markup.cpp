#include "engine/text/Markup.h"

#include <unicode/utf8.h>

#include <charconv>

namespace engine {

namespace {

std::optional<Color32> hexColor(std::string_view digits) {
    std::uint32_t value = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value, 16);
    if (error != std::errc() || end != digits.data() + digits.size()) return std::nullopt;
    if (digits.size() == 6) value = value << 8 | 0xff;
    if (digits.size() != 6 && digits.size() != 8) return std::nullopt;
    return Color32(value >> 24 & 0xff, value >> 16 & 0xff, value >> 8 & 0xff, value & 0xff);
}

std::optional<Color32> readColor(std::string_view value) {
    static constexpr std::pair<std::string_view, Color32> names[] = {
        {"black", {0, 0, 0}},  {"white", {255, 255, 255}}, {"red", {255, 0, 0}},      {"green", {0, 160, 0}},
        {"blue", {0, 0, 255}}, {"yellow", {255, 235, 4}},  {"orange", {255, 128, 0}}, {"magenta", {255, 0, 255}},
    };
    if (value.starts_with('#')) return hexColor(value.substr(1));
    for (const auto& [name, color] : names)
        if (name == value) return color;
    return std::nullopt;
}

class Reader {
public:
    Reader(float fontSize, std::vector<TextStyle>& styles) : _fontSize(fontSize), _styles(styles) {
        _styles.assign(1, {});
        _outerColors.clear();
        _outerSizes.clear();
    }

    /// The text between the brackets; false when it is no tag.
    bool apply(std::string_view tag) {
        TextStyle style = _styles.back();
        const auto equals = tag.find('=');
        const std::string_view name = tag.substr(0, equals);
        const std::string_view value = equals == std::string_view::npos ? std::string_view() : tag.substr(equals + 1);
        if (name == "color") {
            const auto color = readColor(value);
            if (!color) return false;
            _outerColors.push_back(style);
            style.ownColor = true;
            style.color = *color;
        } else if (tag == "/color") {
            if (!_outerColors.empty()) {
                style.ownColor = _outerColors.back().ownColor;
                style.color = _outerColors.back().color;
                _outerColors.pop_back();
            }
        } else if (name == "alpha") {
            if (value.size() != 3 || value[0] != '#') return false;
            const auto [end, error] = std::from_chars(value.data() + 1, value.data() + 3, style.color.a, 16);
            if (error != std::errc() || end != value.data() + 3) return false;
        } else if (name == "size") {
            float size = 0;
            const auto [end, error] = std::from_chars(value.data(), value.data() + value.size(), size);
            const std::string_view rest(end, value.data() + value.size());
            constexpr float Largest = 10000;
            if (error != std::errc() || !(size >= 0 && size <= Largest) || (!rest.empty() && rest != "%")) return false;
            _outerSizes.push_back(style.size);
            style.size = rest.empty() ? size / std::max(_fontSize, 0.01f) : size / 100;
        } else if (tag == "/size") {
            if (!_outerSizes.empty()) {
                style.size = _outerSizes.back();
                _outerSizes.pop_back();
            }
        } else if (tag == "b" || tag == "/b") {
            style.bold = tag == "b";
        } else if (tag == "i" || tag == "/i") {
            style.italic = tag == "i";
        } else {
            return false;
        }
        _styles.push_back(style);
        return true;
    }

private:
    // Kept from text to text, so that reading one allocates nothing.
    static inline std::vector<TextStyle> _outerColors;
    static inline std::vector<float> _outerSizes;

    float _fontSize;
    std::vector<TextStyle>& _styles;
};

}  // namespace

void readMarkup(std::string_view text, float fontSize, bool readsTags, std::vector<StyledCharacter>& characters,
                std::vector<TextStyle>& styles) {
    Reader reader(fontSize, styles);
    characters.clear();
    const auto length = static_cast<std::int32_t>(text.size());
    for (std::int32_t at = 0; at < length;) {
        const std::int32_t start = at;
        if (readsTags && text[start] == '<') {
            const auto close = text.find('>', start);
            if (close != std::string_view::npos && reader.apply(text.substr(start + 1, close - start - 1))) {
                at = static_cast<std::int32_t>(close) + 1;
                continue;
            }
        }
        UChar32 code;
        U8_NEXT_OR_FFFD(text.data(), at, length, code);
        characters.push_back({static_cast<char32_t>(code), static_cast<std::uint32_t>(start),
                              static_cast<std::uint32_t>(styles.size() - 1)});
    }
}

std::string withoutTags(std::string_view text) {
    std::vector<StyledCharacter> characters;
    std::vector<TextStyle> styles;
    readMarkup(text, 1, true, characters, styles);
    std::string plain;
    for (const StyledCharacter& character : characters) {
        auto end = static_cast<std::int32_t>(character.source);
        U8_FWD_1(text.data(), end, static_cast<std::int32_t>(text.size()));
        plain += text.substr(character.source, end - character.source);
    }
    return plain;
}

}  // namespace engine
