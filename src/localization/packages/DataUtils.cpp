/*
 * Cuts path strings by their text alone; nothing is looked up on the disk.
 */
#include "localization/packages/DataUtils.h"

namespace quillora::packages {

std::string DataUtils::GetDirectoryName(const std::string& folder) {
    // Joining "" ends "a/b" with a slash and leaves "a/b/" as it is, so either way "b" comes out.
    return (std::filesystem::path(folder) / "").parent_path().filename();
}

std::string DataUtils::ToAssetsPath(const std::string& path) {
    const auto assets = path.find("Assets/");
    return assets == std::string::npos ? path : path.substr(assets);
}

std::pair<std::string, std::string> DataUtils::SeparatePath(const std::string& path) {
    if (path.size() <= 1) return {};
    const auto last = path.rfind('/');
    if (last == std::string::npos) return {"", path};
    return {path.substr(0, last), path.substr(last + 1)};
}

}  // namespace quillora::packages
