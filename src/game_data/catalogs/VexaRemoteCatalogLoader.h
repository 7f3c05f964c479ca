#pragma once

#include <functional>
#include <map>

#include "game_data/ILocaleProvider.h"
#include "game_data/catalogs/CatalogSettings.h"
#include "game_data/catalogs/CatalogsHeadersHelper.h"
#include "net/queue/VNetwork.h"

namespace kelda::vexa {

/// How the download of one catalog ended.
struct CatalogFetchResult {
    vexa::CatalogType CatalogType;
    std::string Locale;
    std::string Url;
    bool IsNewCatalogDownloaded = false;  ///< false also when the device has the newest one already
    std::string ResponseEtag;
    std::string ErrorMessage;  ///< empty for a success
};

/// A catalog that was downloaded and isn't used yet.
struct VexaPendingCatalog {
    vexa::CatalogType CatalogType;
    std::string Locale;
    std::string Etag;

    bool IsFor(vexa::CatalogType type, const std::string& locale) const {
        return CatalogType == type && Locale == locale;
    }
};

class ISavedCatalogEtagProvider {
public:
    virtual ~ISavedCatalogEtagProvider() = default;
    /// Empty when the catalog in use has none.
    virtual std::string GetEtagOfSavedCatalog(CatalogType type, const std::string& locale) const = 0;

    REFLECT(ISavedCatalogEtagProvider, ())
};

/// Downloads catalogs that are newer than those on the device. They wait in their files until they are applied.
class VexaRemoteCatalogLoader : public engine::Tracked {
public:
    using Callback = std::function<void(const CatalogFetchResult&)>;

    /// Both must outlive it.
    VexaRemoteCatalogLoader(const ISavedCatalogEtagProvider& etagProvider, const IVexaNetworkConfig& networkConfig);

    /// For every locale that the game supports.
    void FetchRemoteCatalogs(CatalogType type);
    /// Takes the place of a download that is under way, whose callback is never called then.
    void FetchRemoteCatalog(CatalogType type, const std::string& locale, Callback callback = nullptr);

    const std::vector<VexaPendingCatalog>& PendingCatalogs() const { return _pendingCatalogs; }
    /// Drops those whose files are gone.
    void UpdatePendingCatalogs();

private:
    struct Download {
        CatalogFetchResult Result;
        Callback OnDone;
        std::uint64_t RequestId = 0;
    };
    using DownloadPtr = std::shared_ptr<Download>;

    void Execute(const DownloadPtr& download);
    void OnSuccess(const DownloadPtr& download, const quillora::net::VNetworkRequestSucceedResult& response);
    void Finish(const DownloadPtr& download);
    std::string GetEtag(CatalogType type, const std::string& locale) const;

    const ISavedCatalogEtagProvider& _etagProvider;
    const IVexaNetworkConfig& _networkConfig;
    const engine::Ref<quillora::net::VNetwork> _network;
    const engine::Ref<quillora::game::ILocaleProvider> _localeProvider;
    const CatalogsHeadersHelper _headers;
    std::map<std::pair<CatalogType, std::string>, DownloadPtr> _downloads;
    std::vector<VexaPendingCatalog> _pendingCatalogs;
};

}  // namespace kelda::vexa
