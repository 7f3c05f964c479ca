/*
 * Looks a name up in an ordered list of folders and makes the tags by which answers are compared
 * with a client's copy.
 */
#include "services/Content.h"

#include <fmt/format.h>

#include "engine/platform/Files.h"
#include "storage/files/CrcCalculator.h"
#include "storage/files/FileBinaryDataProvider.h"

namespace services {

Content::Content(std::vector<std::filesystem::path> folders) : _folders(std::move(folders)) {
    // Appended last, so a file in a folder that was handed in hides the one of the same name here.
    _folders.insert(_folders.end(), {POOLS, SERVICES_CONTENT});
}

std::optional<std::string> Content::read(const std::string& name) const {
    for (const auto& folder : _folders) {
        try {
            const auto bytes = engine::loadFile(quillora::data_management::PathOfKey(folder, name));
            return std::string(reinterpret_cast<const char*>(bytes.data()), bytes.size());
        } catch (const std::exception&) {
            // Not here.
        }
    }
    return std::nullopt;
}

std::string Content::tagOf(const std::string& content) {
    // Padded with zeros to eight digits: 0x1a2b becomes "00001a2b".
    return fmt::format("{:08x}", quillora::data_management::CrcCalculator::GetCrc(std::as_bytes(std::span(content))));
}

}  // namespace services
