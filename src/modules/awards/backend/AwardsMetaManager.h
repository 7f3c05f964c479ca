#pragma once

#include <functional>
#include <stop_token>
#include <unordered_map>

#include "engine/base/Event.h"
#include "modules/awards/backend/ServiceRecords.h"

namespace quillora::net {
struct VNetworkRequestSucceedResult;
}

namespace quillora::awards {

class AwardsBackendController;
class AwardsDataManager;

/// The catalog, which describes every award. It is kept on the device and asked for again with its tag.
class AwardsMetaManager : public engine::Tracked {
public:
    using OnMetas = std::function<void(const std::vector<AwardsCatalogResponseAwardModel>&)>;

    /// With the stored catalog, if there is one.
    AwardsMetaManager(AwardsBackendController& backend, AwardsDataManager& dataManager);
    /// Asks for the catalog, now and in every new language.
    void Initialize();

    /// While a request is on its way, this only raises `OnUpdated(false)`.
    void UpdateAwardsCatalog();
    /// The request that is on its way goes on at once, and isn't repeated.
    void ForceLastAttemptUpdateAwardsCatalog();
    bool IsUpdating() const { return _isUpdating; }

    // What these point to lasts until the next catalog comes.
    const std::optional<AwardsCatalogResponseModel>& AwardsCatalog() const { return _awardsCatalog; }
    bool HasAwards() const { return !_cachedAwards.empty(); }
    /// None for an unknown id.
    const AwardsCatalogAwardMetaModel* ProvideMeta(std::uint32_t awardId) const;
    const AwardsCatalogResponseAwardModel* ProvideResponseAwardModel(std::uint32_t awardId) const;
    std::vector<std::string> ProvideCdns() const;

    /// Updates the catalog first when an id is unknown, and leaves out those that still are.
    void ProvideMetas(std::vector<std::uint32_t> awardIds, OnMetas onSuccess,
                      std::function<void()> onInternetRequiredError, std::stop_token cancellation = {});
    void ProvideMeta(std::uint32_t awardId, OnMetas onSuccess, std::function<void()> onInternetRequiredError,
                     std::stop_token cancellation = {});

    /// Whether the catalog is current now. The answer "not modified" ends every subscription after it is told.
    engine::Event<bool> OnUpdated;

private:
    void OnCatalogReceived(const net::VNetworkRequestSucceedResult& result);
    void Apply(AwardsCatalogResponseModel catalog);
    void FinishUpdate(bool success);
    std::vector<AwardsCatalogResponseAwardModel> Known(const std::vector<std::uint32_t>& awardIds) const;

    AwardsBackendController& _backend;
    AwardsDataManager& _dataManager;
    std::optional<AwardsCatalogResponseModel> _awardsCatalog;
    std::unordered_map<std::uint32_t, const AwardsCatalogResponseAwardModel*> _cachedAwards;
    std::string _catalogEtag;
    bool _isUpdating = false;
};

}  // namespace quillora::awards
