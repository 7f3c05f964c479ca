/*
 * Asks the server for catalogs and saves each new one to a file, where it waits as a pending
 * catalog. A request carries the etag of the newest catalog known here, so the server can answer
 * that nothing has changed. `_downloads` holds the running download for each type and locale, and
 * every download that isn't replaced ends in `Finish`, whether it succeeded, failed or couldn't
 * start. `UpdatePendingCatalogs` has to be called after files were taken, or their entries would
 * linger.
 */
#include "game_data/catalogs/VexaRemoteCatalogLoader.h"

#include "core/di/ProjectContext.h"
#include "engine/platform/Files.h"
#include "game_data/catalogs/CatalogAnalytics.h"
#include "net/Call.h"

namespace kelda::vexa {

using quillora::core::ProjectContext;
using quillora::platform::QuilloraAnalytics;
namespace net = quillora::net;

VexaRemoteCatalogLoader::VexaRemoteCatalogLoader(const ISavedCatalogEtagProvider& etagProvider,
                                                 const IVexaNetworkConfig& networkConfig)
    : _etagProvider(etagProvider),
      _networkConfig(networkConfig),
      _network(ProjectContext::GetInstance<net::VNetwork>()),
      _localeProvider(ProjectContext::GetInstance<quillora::game::ILocaleProvider>()),
      _headers(*ProjectContext::GetInstance<quillora::platform::INimboAppController>(),
               ProjectContext::GetInstance<quillora::platform::INimboAbController>()) {}

void VexaRemoteCatalogLoader::FetchRemoteCatalogs(CatalogType type) {
    for (const auto& locale : _localeProvider->SupportedLocaleCodes()) FetchRemoteCatalog(type, locale);
}

void VexaRemoteCatalogLoader::FetchRemoteCatalog(CatalogType type, const std::string& locale, Callback callback) {
    // Creates an empty slot when nothing is running for this type and locale.
    auto& running = _downloads[{type, locale}];
    if (running) _network->Abort(running->RequestId);
    const auto download = std::make_shared<Download>();
    // The slot is filled before the request starts, so that `Finish` finds it even for a download
    // that fails at once. `Finish` erases the slot, so `running` mustn't be used after `Execute`.
    running = download;
    download->Result = {type, locale};
    download->OnDone = std::move(callback);
    try {
        Execute(download);
        SendLevelsUpdateNeeded(locale);
    } catch (const std::exception& error) {
        // A request that can't even be started ends like a failed one: it is reported and the
        // callback is called.
        download->Result.ErrorMessage = error.what();
        Finish(download);
    }
}

void VexaRemoteCatalogLoader::Execute(const DownloadPtr& download) {
    auto& result = download->Result;
    const bool isMultiplayer = result.CatalogType == CatalogType::Multiplayer;
    result.Url = _networkConfig.ApiUrl() + (isMultiplayer ? "/api/v1/content/multiplayer" : "/api/v1/content/general");
    // The answer can come when the loader is gone, so both callbacks check `self` before they call
    // into it. They share ownership of `download`, which stays valid regardless.
    const engine::Ref self(this);
    download->RequestId =
        _network->Get({.Url = result.Url,
                       .Headers = _headers.GetHeaders(result.Locale, GetEtag(result.CatalogType, result.Locale)),
                       .OnSuccess =
                           [self, download](const auto& response) {
                               if (self) self->OnSuccess(download, response);
                           },
                       .OnFailed =
                           [self, download](const auto& failure) {
                               download->Result.ErrorMessage =
                                   fmt::format("Download error. Reason: {}, Code: {}", engine::enumName(failure.Reason),
                                               failure.ResponseCode);
                               if (self) self->Finish(download);
                           },
                       .DisposeDownloadHandlerAfterSuccess = false});
}

std::string VexaRemoteCatalogLoader::GetEtag(CatalogType type, const std::string& locale) const {
    // A pending catalog is newer than the saved one. Without this check, a catalog that waits to
    // be applied would be downloaded again at each fetch.
    for (const auto& pending : _pendingCatalogs)
        if (pending.IsFor(type, locale)) return pending.Etag;
    return _etagProvider.GetEtagOfSavedCatalog(type, locale);
}

void VexaRemoteCatalogLoader::OnSuccess(const DownloadPtr& download,
                                        const net::VNetworkRequestSucceedResult& response) {
    auto& result = download->Result;
    if (const auto tag = response.ResponseHeaders.find("X-Nimbo-ETag"); tag != response.ResponseHeaders.end())
        result.ResponseEtag = tag->second;
    const auto body = response.DownloadHandler ? response.DownloadHandler->bytes() : std::span<const std::byte>();
    // Other successful codes, such as 304 for an unchanged catalog, pass through with neither an
    // error nor a new catalog.
    if (response.ResponseCode == 200) {
        // Without its tag a catalog couldn't be named in later requests, so it is refused like an
        // empty one.
        if (result.ResponseEtag.empty() || body.empty()) {
            result.ErrorMessage = "The answer lacks its tag or its body";
        } else {
            const auto path =
                VexaPathHelper::GetCatalogPath(_networkConfig.Target(), result.CatalogType, result.Locale);
            try {
                // The directory may not exist before the first download. A failure here is caught
                // below as well, since `filesystem_error` derives from `std::system_error`.
                std::filesystem::create_directories(path.parent_path());
                engine::replaceFile(path, body);
                result.IsNewCatalogDownloaded = true;
            } catch (const std::system_error&) {
                result.ErrorMessage = "Write to file error";
            }
        }
    }
    Finish(download);
}

void VexaRemoteCatalogLoader::Finish(const DownloadPtr& download) {
    const auto& result = download->Result;
    // Erased before the callback runs, so the callback can fetch the same catalog again without
    // aborting anything. `download` mustn't refer to the pointer in the map itself, as `result`
    // would then dangle.
    _downloads.erase({result.CatalogType, result.Locale});
    if (!result.ErrorMessage.empty())
        QuilloraAnalytics::GameHandledException(result.Url, quillora::platform::HandledExceptionReason::download_error,
                                                {}, fmt::format("Locale: {}, {}", result.Locale, result.ErrorMessage));
    const auto isSame = [&](const auto& pending) { return pending.IsFor(result.CatalogType, result.Locale); };
    if (result.IsNewCatalogDownloaded && std::ranges::none_of(_pendingCatalogs, isSame))
        _pendingCatalogs.push_back({result.CatalogType, result.Locale, result.ResponseEtag});
    // Comes last, when a new catalog is already listed as pending, so the callback can apply it
    // right away. It is called for failures too.
    net::Call(download->OnDone, result);
}

void VexaRemoteCatalogLoader::UpdatePendingCatalogs() {
    // An entry goes only when its file is known to be missing; if that can't be found out, it
    // stays for a later try.
    std::erase_if(_pendingCatalogs, [&](const auto& pending) {
        std::error_code unreadable;
        return !std::filesystem::exists(
                   VexaPathHelper::GetCatalogPath(_networkConfig.Target(), pending.CatalogType, pending.Locale),
                   unreadable) &&
               !unreadable;
    });
}

}  // namespace kelda::vexa
