#pragma once

#include "modules/daily_challenge/content/Failures.h"
#include "modules/daily_challenge/settings/DailyChallengeSettings.h"
#include "net/queue/VNetwork.h"
#include "platform/config/NimboAbController.h"
#include "storage/Bytes.h"

namespace quillora::daily {

enum class BackendStatus { published, na, draft, testing };
ENUM_NAMES(BackendStatus, published, na, draft, testing)

enum class BackendResponseCode { Success = 200, NotModified = 304, BadRequest = 400, WrongResponseData = 1001 };

/// The requests to the content service and its hosts. It remembers nothing, and never calls back once it is gone.
class DailyChallengeBackendApi : public engine::Tracked {
public:
    using OnFailure = std::function<void(const Failure&)>;

    struct ContentRequest {
        std::string Url;         ///< of the service
        std::string ConfigHash;  ///< the tag of the stored answer; may be empty
        std::uint32_t FromDate = 0, ToDate = 0;
        OnFailure OnError;
        OnFailure OnErrorAttempt;  ///< also for the last one, before `OnError`
        /// Without a response when it is still the stored one. The service's time is 0 when it doesn't say.
        std::function<void(std::optional<DailyChallengeBackendResponseModel>, std::uint32_t serverTime,
                           const std::string& hash)>
            OnComplete;
    };

    DailyChallengeBackendApi(engine::Ref<DailyChallengeSettings> settings,
                             engine::Ref<platform::INimboAppController> appController,
                             engine::Ref<platform::INimboAbController> abController,
                             engine::Ref<net::VNetwork> network);

    /// The list of the months from one date to the other.
    void RequestContent(ContentRequest request);
    /// A package, from the first address joined with the second. The bytes last for the call.
    void RequestResource(const std::string& host, const std::string& path,
                         std::function<void(std::span<const std::byte>)> onSuccess,
                         std::function<void(const core::ServerFallbackData&)> onFailed);
    /// One that ships with the game; none when it can't be read.
    static std::optional<Bytes> RequestLocalResource(const std::string& path);

private:
    net::VNetworkRequestModel CreateRequest(std::string url, net::Headers headers) const;
    net::Headers GetContentHeaders(const ContentRequest& request) const;
    std::string UserAgent() const;
    void OnContentAnswer(const ContentRequest& request, const net::VNetworkRequestSucceedResult& result) const;
    /// No failure when `content` has months to play.
    Failure TryParseContent(const engine::DownloadHandler& body,
                            std::optional<DailyChallengeBackendResponseModel>& content) const;

    engine::Ref<DailyChallengeSettings> _settings;
    engine::Ref<platform::INimboAppController> _appController;
    engine::Ref<platform::INimboAbController> _abController;
    engine::Ref<net::VNetwork> _network;
};

}  // namespace quillora::daily
