/*
 * Makes a player's picture out of a name. The letters come from the cleaned name, but the colours
 * from a hash of the name as given, so two names that look alike once cleaned can have different
 * colours. UpdateState sets both; UpdateBackgroundColor can also be called alone and leaves the
 * letters.
 */
#include "ui/widgets/players/MultiplayerAvatarView.h"

#include "core/extensions/Unicode.h"
#include "core/extensions/UpperCase.h"
#include "engine/app/Application.h"
#include "engine/platform/Device.h"
#include "ui/widgets/players/PlayerNames.h"

namespace quillora::widgets {

namespace {

std::string_view FirstCharacter(std::string_view text) {
    // In UTF-8 the bytes after a character's first are 10xxxxxx. "é" is C3 A9, so both are taken;
    // an empty text gives an empty result.
    const auto continues = [](char byte) { return (byte & 0xc0) == 0x80; };
    std::size_t length = 1;
    while (length < text.size() && continues(text[length])) ++length;
    return text.substr(0, length);
}

bool IsArabicLetter(std::string_view character) {
    const std::u16string units = extensions::ToUtf16(character);
    return !units.empty() && units[0] >= 0x600 && units[0] < 0x700;
}

/// The device's, whatever the game's is.
std::string OwnersLanguage() {
    const auto& languages = engine::app().device().languages();
    return languages.empty() ? "" : languages.front().code;
}

/// Of the first word, and of one that follows it after a single space.
std::string Initials(std::string_view name) {
    name.remove_prefix(std::min(name.find_first_not_of(" \t\r\n"), name.size()));
    const std::string first(FirstCharacter(name));
    std::string second;
    const std::size_t space = name.find(' ');
    // "Ann Lee" gives "AL"; with two spaces between the words it is only "A".
    if (space != name.npos && !name.substr(space + 1).starts_with(' ')) second = FirstCharacter(name.substr(space + 1));
    return extensions::ToUpper(IsArabicLetter(first) ? second + first : first + second, OwnersLanguage());
}

std::uint32_t HashOf(const std::string& name) {
    std::uint32_t halves[] = {5381, 5381};
    std::size_t place = 0;
    for (const char16_t unit : extensions::ToUtf16(name)) {
        std::uint32_t& half = halves[place++ % 2];
        half = (half * 33) ^ unit;
    }
    const std::uint32_t hash = halves[0] + halves[1] * 1566083941u;
    // The size of the hash as a signed number. 0x80000000 has no positive counterpart and stays as
    // it is, which the unsigned remainder later copes with.
    return static_cast<std::int32_t>(hash) < 0 ? -hash : hash;
}

}  // namespace

void MultiplayerAvatarView::UpdateState(const std::string& userName) {
    _initialsText->setText(userName.empty() ? "" : Initials(ShownName(userName)));
    UpdateBackgroundColor(userName);
}

void MultiplayerAvatarView::UpdateBackgroundColor(const std::string& userName) {
    if (!_colorSettings || _colorSettings->Gradients.empty()) return;
    // Adding, removing or reordering gradients changes the colours of existing names.
    const GradientColors& colors = _colorSettings->Gradients[HashOf(userName) % _colorSettings->Gradients.size()];
    _upperColor->setColor(colors.Color1);
    _lowerColor->setColor(colors.Color2);
}

}  // namespace quillora::widgets
