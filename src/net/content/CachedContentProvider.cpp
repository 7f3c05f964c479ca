/*
 * Keeps the set of finished content files in memory and mirrors it to a list file through the data
 * provider. The constructor reads the list once; afterwards each real change writes it anew as a
 * whole. Failed writes are reported and leave the set in memory as changed.
 */
#include "net/content/CachedContentProvider.h"

#include "net/content/QlcsAnalytics.h"
#include "storage/record/GeneratedContainer.h"

namespace quillora::qlcs {

namespace {
constexpr char ListName[] = "qlcs_content.data";
constexpr std::string_view Reporter = "CachedContentProvider";
using Container = storage::GeneratedContainer<QLCSCachedContentData>;
}  // namespace

CachedContentProvider::CachedContentProvider(std::shared_ptr<data_management::IBinaryDataProvider> binaryDataProvider)
    : _binaryDataProvider(std::move(binaryDataProvider)) {
    const auto bytes = _binaryDataProvider->GetData(ListName);
    // No list yet is a normal start and isn't reported, unlike a list that is there but empty.
    if (!bytes) return;
    if (bytes->empty()) {
        QlcsAnalytics::SendGameHandledException(platform::HandledExceptionReason::no_data, Reporter,
                                                "data is null or empty");
        return;
    }
    std::optional<QLCSCachedContentData> data;
    // A list that can't be read leaves the set empty, so its files count as not cached.
    if (Container::DeserializeContainerSafe(*bytes, data) && data)
        _cachedContent = {data->CachedData.begin(), data->CachedData.end()};
}

void CachedContentProvider::AddContent(const std::string& relativePath) {
    // Adding a known path changes nothing and therefore saves a write.
    if (_cachedContent.insert(relativePath).second) OnPersistantDataUpdated();
}

void CachedContentProvider::RemoveContent(const std::string& relativePath) {
    if (_cachedContent.erase(relativePath) > 0) OnPersistantDataUpdated();
}

void CachedContentProvider::OnPersistantDataUpdated() {
    Bytes bytes;
    if (Container::SerializeContainerSafe({{_cachedContent.begin(), _cachedContent.end()}}, bytes) &&
        !_binaryDataProvider->SaveData(ListName, bytes))
        QlcsAnalytics::SendGameHandledException(platform::HandledExceptionReason::write_exception, Reporter,
                                                "issue with updating file");
}

std::filesystem::path CachedContentProvider::GetContentPath(const std::string& relativePath) const {
    const std::filesystem::path path = _binaryDataProvider->GetSaveKey(relativePath);
    // The list lies in the same folder as the content, so a content path that resolves to it would
    // overwrite or delete it.
    if (path == _binaryDataProvider->GetSaveKey(ListName))
        throw std::invalid_argument("\"" + relativePath + "\" is no content file");
    return path;
}

}  // namespace quillora::qlcs
