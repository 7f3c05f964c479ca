/*
 * Holds the building blocks of theme data: entries that pair a string key with a colour, a picture
 * or a switch, a search over such entries, and the common keys. The enumerations serve as keys
 * through their members' names, not their numbers.
 */
#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"
#include "engine/draw/Texture.h"
#include "engine/object/RefReader.h"

namespace quillora::ui {

struct ThemeDataColor {
    std::string Key;
    // An entry without a colour of its own shows the same clear colour that a failed look-up
    // gives.
    engine::Color Value = engine::Color::clear();

    REFLECT(ThemeDataColor, (), Key, Value)
};

struct ThemeDataSprite {
    std::string Key;
    engine::Ref<engine::Sprite> Value;
    float PPUMultiplier = 1;  ///< the pixels-per-unit multiplier of images that show it

    REFLECT(ThemeDataSprite, (), Key, Value, PPUMultiplier)
};

struct ThemeDataBool {
    std::string Key;
    bool Value = false;

    REFLECT(ThemeDataBool, (), Key, Value)
};

/// The first entry with the key; none when there is none.
template <class Entry>
const Entry* FindEntry(const std::vector<Entry>& entries, std::string_view key) {
    // A linear search, so an earlier entry hides a later one with the same key. The result points
    // into the vector and is valid only until that is changed.
    const auto found =
        std::find_if(entries.begin(), entries.end(), [&](const Entry& entry) { return entry.Key == key; });
    return found == entries.end() ? nullptr : &*found;
}

/// Keys that every theme offers to all modules.
enum class CommonThemeColor {
    None = 0,
    MainColor = 10,
    Separator = 11,
    Background = 30,
    Background2 = 31,
    Label = 50,
    Label2 = 51,
    Label3 = 52,
    Label4 = 53,
    CalloutText = 54,
    NimboBlue = 70,
    NimboGray = 71,
    NimboOrange = 72,
    NimboGreen = 73,
    NimboRed = 74,
    NimboPink = 75,
    NimboIndigo = 76,
    NimboYellow = 77,
    NimboGray1 = 90,
    NimboGray2 = 91,
    NimboGray3 = 92,
    NimboGray4 = 93,
    NimboGray5 = 94,
    BackgroundTransparent = 110,
};
// Repeats the members of the enumeration, so a new one belongs in both places.
ENUM_NAMES(CommonThemeColor, None, MainColor, Separator, Background, Background2, Label, Label2, Label3, Label4,
           CalloutText, NimboBlue, NimboGray, NimboOrange, NimboGreen, NimboRed, NimboPink, NimboIndigo, NimboYellow,
           NimboGray1, NimboGray2, NimboGray3, NimboGray4, NimboGray5, BackgroundTransparent)

enum class CommonThemeSprite { None = 0, Background = 30, Background2 = 31 };
// Background and Background2 are also colour names; they don't clash, as colours and pictures are
// looked up separately.
ENUM_NAMES(CommonThemeSprite, None, Background, Background2)

}  // namespace quillora::ui
