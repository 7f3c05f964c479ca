#pragma once

#include <map>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Reflect.h"
#include "storage/record/Record.h"

namespace quillora::localization {

using TextsByKey = std::map<std::string, std::string, std::less<>>;

struct LocalizationItem {
    std::string Key, Value;

    static constexpr auto record =
        describe(ClassId{2}, "LocalizationItem", field<1>(&LocalizationItem::Key), field<2>(&LocalizationItem::Value));
    REFLECT(LocalizationItem, (), Key, Value)
};

/// All texts of one language file.
struct LocalizationData {
    std::vector<LocalizationItem> LocalizationList;

    // Not stored.
    TextsByKey LocalizationDictionary;
    bool IsArabic = false, IsDefault = false;

    static constexpr auto record =
        describe(ContainerId{1}, ClassId{1}, "LocalizationData", field<1>(&LocalizationData::LocalizationList))
            .tolerant();
    REFLECT(LocalizationData, (), LocalizationList)
};

/// Both forms refuse a file as a whole when a key is missing or there twice.
struct LocalizationTextFileUtils {
    /// A list of keys and values in JSON.
    static bool TryParse(std::string_view json, bool isArabic, bool isDefault, LocalizationData& data,
                         std::string& error);
    /// A binary container.
    static bool TryParse(std::span<const std::byte> bytes, bool isArabic, bool isDefault, LocalizationData& data,
                         std::string& error);
};

}  // namespace quillora::localization
