#pragma once

#include <string>
#include <utility>

namespace quillora::packages {

/// Paths with "/" between their parts, for the tools that make packages.
struct DataUtils {
    /// The folder's own name, whether or not its path ends in "/".
    static std::string GetDirectoryName(const std::string& folder);
    /// From the first "Assets/" on; the whole path when there is none.
    static std::string ToAssetsPath(const std::string& path);
    /// What stands before and after the last "/"; without one, all is the file's name. A single character is neither.
    static std::pair<std::string, std::string> SeparatePath(const std::string& path);
    static std::string FileName(const std::string& path) { return SeparatePath(path).second; }
};

}  // namespace quillora::packages
