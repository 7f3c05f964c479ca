#pragma once

#include <set>

#include "storage/files/FileBinaryDataProvider.h"
#include "storage/record/Record.h"

namespace quillora::qlcs {

struct QLCSCachedContentData {
    std::vector<std::string> CachedData;  ///< relative paths

    static constexpr auto record =
        describe(ContainerId{1}, ClassId{1}, "QLCSCachedContentData", array<1>(&QLCSCachedContentData::CachedData))
            .tolerant();
};

/// The list of the content files that are complete. It is written whenever it changes.
class CachedContentProvider {
public:
    explicit CachedContentProvider(std::shared_ptr<data_management::IBinaryDataProvider> binaryDataProvider);

    bool HasContent(const std::string& relativePath) const { return _cachedContent.contains(relativePath); }
    void AddContent(const std::string& relativePath);
    void RemoveContent(const std::string& relativePath);
    /// Throws for a path that leads out of the folder, or to the list itself.
    std::filesystem::path GetContentPath(const std::string& relativePath) const;

private:
    void OnPersistantDataUpdated();

    const std::shared_ptr<data_management::IBinaryDataProvider> _binaryDataProvider;
    std::set<std::string> _cachedContent;
};

}  // namespace quillora::qlcs
