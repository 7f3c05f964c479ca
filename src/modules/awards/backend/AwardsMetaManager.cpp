/*
 * Keeps the award catalog in memory and answers lookups by award id through an index of pointers
 * into it. The constructor fills both from the stored file; later requests send the stored tag, so
 * an unchanged catalog needs no new body. Whatever the answer, a request ends in `FinishUpdate`,
 * which frees the next one and raises `OnUpdated`. `ProvideMetas` waits for that event when it
 * lacks an id.
 */
#include "modules/awards/backend/AwardsMetaManager.h"

#include "modules/awards/Constants.h"
#include "modules/awards/backend/AwardsBackendController.h"
#include "modules/awards/backend/AwardsDataManager.h"
#include "modules/awards/backend/AwardsSerializer.h"
#include "net/Call.h"

namespace quillora::awards {

AwardsMetaManager::AwardsMetaManager(AwardsBackendController& backend, AwardsDataManager& dataManager)
    : _backend(backend), _dataManager(dataManager) {
    auto saved = _dataManager.GetSavedCatalogFile();
    // The tag is read only along with a readable catalog. A tag alone could bring "not modified"
    // with nothing in memory to fall back on.
    if (!saved) return;
    Apply(std::move(*saved));
    _catalogEtag = _dataManager.GetSavedCatalogEtag();
}

void AwardsMetaManager::Initialize() {
    _backend.OnNeedUpdateCatalog.subscribe(this, &AwardsMetaManager::UpdateAwardsCatalog);
    UpdateAwardsCatalog();
}

void AwardsMetaManager::UpdateAwardsCatalog() {
    if (std::exchange(_isUpdating, true)) return OnUpdated.raise(false);
    _backend.GetAwardMetas(
        _catalogEtag, [this](const auto& result) { OnCatalogReceived(result); },
        [this](const auto&) { FinishUpdate(false); });
}

void AwardsMetaManager::ForceLastAttemptUpdateAwardsCatalog() {
    if (_isUpdating) _backend.ForceLastAttemptGetAwardMetas();
}

void AwardsMetaManager::OnCatalogReceived(const net::VNetworkRequestSucceedResult& result) {
    if (result.ResponseCode == Constants::NotModified) {
        if (_catalogEtag.empty()) return FinishUpdate(false);  // the device has no catalog that could be the same
        FinishUpdate(true);
        return OnUpdated.clear();
    }
    const auto body = result.DownloadHandler->bytes();
    auto catalog = TryDeserialize<AwardsCatalogResponseModel>(body);
    // An unreadable body leaves the catalog, its tag and the file as they were.
    if (!catalog) return FinishUpdate(false);

    const auto header = result.ResponseHeaders.find(Constants::EtagHeader);
    const auto etag = header == result.ResponseHeaders.end() ? std::nullopt : std::optional(header->second);
    _dataManager.SetSavedCatalogFile(body, etag);
    _catalogEtag = etag.value_or("");
    Apply(std::move(*catalog));
    FinishUpdate(true);
}

void AwardsMetaManager::Apply(AwardsCatalogResponseModel catalog) {
    _awardsCatalog = std::move(catalog);
    // The old pointers refer to entries of the replaced catalog, so the index is rebuilt from
    // `_awardsCatalog` itself. Id 0 is left out, and of duplicates the first stays: ids 7, 0, 7
    // give one entry.
    _cachedAwards.clear();
    for (const auto& entry : _awardsCatalog->Content)
        if (entry.Meta.AwardId != 0) _cachedAwards.try_emplace(entry.Meta.AwardId, &entry);
}

void AwardsMetaManager::FinishUpdate(bool success) {
    // Cleared before the event, so that a subscriber can start the next update from its handler.
    _isUpdating = false;
    OnUpdated.raise(success);
}

const AwardsCatalogResponseAwardModel* AwardsMetaManager::ProvideResponseAwardModel(std::uint32_t awardId) const {
    const auto found = _cachedAwards.find(awardId);
    return found == _cachedAwards.end() ? nullptr : found->second;
}

const AwardsCatalogAwardMetaModel* AwardsMetaManager::ProvideMeta(std::uint32_t awardId) const {
    const auto* entry = ProvideResponseAwardModel(awardId);
    return entry ? &entry->Meta : nullptr;
}

std::vector<std::string> AwardsMetaManager::ProvideCdns() const {
    return _awardsCatalog ? _awardsCatalog->Cdn : std::vector<std::string>();
}

std::vector<AwardsCatalogResponseAwardModel> AwardsMetaManager::Known(
    const std::vector<std::uint32_t>& awardIds) const {
    std::vector<AwardsCatalogResponseAwardModel> entries;
    for (const std::uint32_t id : awardIds)
        if (const auto* entry = ProvideResponseAwardModel(id)) entries.push_back(*entry);
    return entries;
}

void AwardsMetaManager::ProvideMetas(std::vector<std::uint32_t> awardIds, OnMetas onSuccess,
                                     std::function<void()> onInternetRequiredError, std::stop_token cancellation) {
    const auto answer = [=, this](bool success) {
        if (cancellation.stop_requested()) return;
        success ? net::Call(onSuccess, Known(awardIds)) : net::Call(onInternetRequiredError);
    };
    // `Known` gives one entry for each known id, repeats included, so equal sizes mean that none
    // is missing. For {3, 9} with only 3 known, 1 differs from 2 and an update follows.
    if (Known(awardIds).size() == awardIds.size()) return answer(true);
    // Shared, because the handler has to end a subscription that is assigned only after the
    // handler is made. Subscribing comes before the update, which can raise the event at once.
    const auto once = std::make_shared<engine::Subscription>();
    *once = OnUpdated.subscribe([once, answer](bool success) {
        once->end();
        answer(success);
    });
    UpdateAwardsCatalog();
}

void AwardsMetaManager::ProvideMeta(std::uint32_t awardId, OnMetas onSuccess,
                                    std::function<void()> onInternetRequiredError, std::stop_token cancellation) {
    ProvideMetas({awardId}, std::move(onSuccess), std::move(onInternetRequiredError), std::move(cancellation));
}

}  // namespace quillora::awards
