#pragma once

#include <deque>

#include "engine/base/Event.h"
#include "modules/awards/AwardsManagerSetup.h"
#include "modules/awards/backend/ServiceRecords.h"
#include "net/queue/VNetworkRequestModel.h"

namespace quillora::awards {

class AwardsDataManager;
class AwardsManagerSettings;

/// One of the two services. The first server error that is noted switches it off for the rest of the run.
struct AwardsRequests {
    std::string ServerUrl;
    std::int64_t ErrorCode = 0;  ///< the status that has switched it off

    bool IsAllowed() const { return ErrorCode == 0; }
    void NoteStatus(std::int64_t status);
    /// The answer to every request once it is off.
    net::VNetworkRequestFailedResult Refusal() const;
};

/// The only one here who talks to servers. No callback is called once it is gone.
class AwardsBackendController : public engine::Tracked {
public:
    template <class T>
    using OnList = std::function<void(const std::vector<T>&)>;
    using OnAnswer = std::function<void(const net::VNetworkRequestSucceedResult&)>;
    using OnFailure = std::function<void(const net::VNetworkRequestFailedResult&)>;

    AwardsBackendController(const AwardsManagerSetup& setup, const AwardsManagerSettings& settings,
                            AwardsDataManager& dataManager);

    /// The player's awards that the service has got since its last answer.
    void GetUserAwards(OnList<UserAwardsResponseAwardModel> onSuccess, OnFailure onFailed,
                       std::function<void()> notModified);
    /// One after the other. A post that fails is dropped without a word.
    void PostUserClaimedAwards(std::vector<UserClaimedAwardModel> userAwards, OnList<UserClaimedAwardModel> onSuccess);
    /// The catalog in the present language; the caller reads the answer.
    void GetAwardMetas(const std::string& etag, OnAnswer onSuccess, OnFailure onFailed);
    void ForceLastAttemptGetAwardMetas();
    /// The ids of awards of the older format.
    void Migrate(std::vector<std::string> legacyAwardIds, OnList<AwardsMigrationResponseAwardModel> onSuccess,
                 std::function<void()> onFailed);

    // Whether each service is still asked, and the status that has switched it off; 0 switches it on again.
    bool RequestsIsAllowedToUp() const { return _upRequests.IsAllowed(); }
    bool RequestsIsAllowedToAwards() const { return _awardsRequests.IsAllowed(); }
    std::int64_t& ErrorCodeToUp() { return _upRequests.ErrorCode; }
    std::int64_t& ErrorCodeToAwards() { return _awardsRequests.ErrorCode; }

    /// The language is no longer the one in which the catalog was asked for.
    engine::Event<> OnNeedUpdateCatalog;

private:
    struct UserProfilePostRequestData {
        UserClaimedAwardsModel UserAwards;
        OnList<UserClaimedAwardModel> OnSuccess;
    };

    net::VNetworkRequestModel RequestTo(std::string url, OnAnswer onAnswer, OnFailure onFailed);
    void TrySendNextPost();
    void FinishPost();
    void FinishCatalogRequest(std::int64_t status, const std::function<void()>& tellCaller);
    void CheckLanguage();

    const AwardsManagerSetup _setup;
    AwardsDataManager& _dataManager;
    AwardsRequests _upRequests, _awardsRequests;

    std::deque<UserProfilePostRequestData> _requestsList;
    bool _userProfilePostInProgress = false;

    bool _catalogRequestInProgress = false, _catalogRequestInQueue = false;
    std::uint64_t _getAwardMetasRequestId = 0;
    std::string _actualLocalizationCode;
};

}  // namespace quillora::awards
