/*
 * Turns JSON or a binary container into texts by key. Each form first fills the list, which is the
 * stored part, and BuildDictionary then moves it into the dictionary and sets the two flags from
 * the arguments.
 */
#include "localization/texts/LocalizationData.h"

#include "core/json/Json.h"
#include "storage/record/GeneratedContainer.h"

namespace quillora::localization {

namespace {

/// The list moves into the dictionary, as nobody needs both.
bool BuildDictionary(LocalizationData& data, bool isArabic, bool isDefault, std::string& error) {
    data.IsArabic = isArabic;
    data.IsDefault = isDefault;
    for (auto& [key, value] : data.LocalizationList) {
        if (key.empty()) {
            error = "A text has no key";
            return false;
        }
        // An entry that is already there stays as it is: with the keys a, b, a the third one
        // fails, and place points to the first a.
        if (const auto [place, isNew] = data.LocalizationDictionary.try_emplace(std::move(key), std::move(value));
            !isNew) {
            error = fmt::format("The key \"{}\" is there twice", place->first);
            return false;
        }
    }
    data.LocalizationList.clear();
    return true;
}

}  // namespace

bool LocalizationTextFileUtils::TryParse(std::string_view json, bool isArabic, bool isDefault, LocalizationData& data,
                                         std::string& error) {
    // Also empties the dictionary, which isn't in the record; keys left from an earlier file would
    // count as duplicates.
    data = {};
    try {
        json::FromValue(engine::Value::parse(json), data);
    } catch (const engine::ValueError& wrong) {
        error = fmt::format("{}: {}", wrong.line, wrong.what());
        return false;
    }
    return BuildDictionary(data, isArabic, isDefault, error);
}

bool LocalizationTextFileUtils::TryParse(std::span<const std::byte> bytes, bool isArabic, bool isDefault,
                                         LocalizationData& data, std::string& error) {
    std::optional<LocalizationData> read;
    if (!storage::GeneratedContainer<LocalizationData>::DeserializeContainerSafe(bytes, read) || !read) {
        error = "Can't deserialize bytes with nimbo serializer";
        return false;
    }
    // Until here the caller's data is untouched, so a container that can't be read leaves it as it
    // was.
    data = std::move(*read);
    return BuildDictionary(data, isArabic, isDefault, error);
}

}  // namespace quillora::localization
