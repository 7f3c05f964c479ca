#pragma once

#include <cstddef>
#include <string>
#include <vector>

namespace quillora::tools {

struct ArchiveFile {
    std::string name;
    std::vector<std::byte> bytes;
};

/// A zip archive with the files in that order. The same files give the same bytes.
std::vector<std::byte> Pack(const std::vector<ArchiveFile>& files);

}  // namespace quillora::tools
