#pragma once

#include "engine/base/Subscriptions.h"
#include "engine/motion/Routine.h"
#include "modules/common/retries/RetryLadder.h"
#include "modules/events_core/analytics/AnalyticsTypes.h"
#include "modules/events_paper_plane/progress/PaperPlaneTournamentEventProgressProvider.h"
#include "net/queue/VNetwork.h"
#include "platform/app/INimboAppController.h"
#include "platform/config/NimboAbController.h"

namespace quillora::paper_plane {

/// Keeps one event in step with the service of the tournaments: sends the planes of won levels, fetches the
/// leaderboard, and asks again when the service wants it, when the network is back, and when the player returns.
///
/// Once stopped it is silent for good: what is still on its way changes nothing.
class PaperPlaneTournamentEventBackend : public engine::Tracked {
public:
    struct Services {
        engine::Ref<net::VNetwork> Network;
        engine::Ref<platform::INimboAppController> AppController;
        engine::Ref<platform::INimboAbController> AbController;
        std::string Address;  ///< of the service, without a slash at its end
        std::function<void()> SaveMetaData;
    };

    PaperPlaneTournamentEventBackend(std::shared_ptr<PaperPlaneTournamentEventMetaData> metaData,
                                     PaperPlaneTournamentEventProgressProvider& progress, Services services);
    ~PaperPlaneTournamentEventBackend() override { Stop(); }

    void Initialize();
    void Stop();

    /// One at a time: with one on its way, a request without retries only makes its next attempt the last.
    void RequestData(bool withRetries, float timeout = TimeOutSeconds);
    static constexpr float TimeOutSeconds = 10, TimeOutForOpenScreenSeconds = 5;

    bool RequestInProgress() const { return _isRequestInProgress; }
    bool IsLastRequestWasSuccessful() const { return _isLastRequestSuccessful; }
    bool IsDataReceived() const { return _isDataReceived; }
    /// On the service's clock, of this run's last answer with the event's data; 0 before any. An answer with the time
    /// alone doesn't know who has won.
    std::uint32_t DataTime() const { return _dataTime; }
    /// Without an answer too.
    bool IsSilent() const { return !_progress.HasResponse() || _progress.LastResponse().IsSilent; }
    bool IsUnpublished() const { return _progress.HasResponse() && _metaData->BackendData.IsUnpublished; }
    /// The service has players, and wants the event to be seen.
    bool IsVisible() const { return !IsSilent() && !IsUnpublished() && _progress.HasUsers(); }

    /// An answer has come, perhaps one that there is nothing new.
    engine::Event<> DataReceived;
    engine::Event<events::ExceptionReason> DataReceiveFailed;
    engine::Event<> ServerTimeUpdated;
    /// The service doesn't know the event any more.
    engine::Event<> Unpublished;

private:
    using Headers = engine::WebHeaders;

    net::Headers CreateHeaders() const;
    std::vector<std::byte> GetRequestBodyData();
    void OnSuccess(const net::VNetworkRequestSucceedResult& result);
    void OnFailed(events::ExceptionReason reason, std::int64_t responseCode);
    void AcknowledgeSentLevels();
    /// False when it is of no use. What it lacks stays as it was.
    bool TakeResponse(PaperPlaneTournamentResponseDataModel response);
    bool SaveServerTime(const Headers& headers);
    void RequestTime();
    /// On the service's clock.
    std::uint32_t In(core::TimeSpan wait) const;
    /// 0: the service hasn't said when.
    void PlanNextRequest(std::uint32_t serverTime);
    void PlanNextRequestAfterFailure(std::int64_t responseCode);
    engine::Routine WaitForNextRequest();
    engine::Routine WatchNetwork();

    const std::shared_ptr<PaperPlaneTournamentEventMetaData> _metaData;
    PaperPlaneTournamentEventProgressProvider& _progress;
    const Services _services;

    bool _isRequestInProgress = false, _isTimeRequestInProgress = false, _isLastRequestSuccessful = false;
    bool _isDataReceived = false, _isStopped = false;
    std::uint32_t _dataTime = 0;
    std::uint64_t _requestId = 0;
    std::vector<std::int32_t> _levelsInRequest;  ///< their keys
    modules::RetryLadder _retries;
    engine::RoutineHandle _wait, _network;
    engine::Subscriptions _whileRunning;

    REFLECT(PaperPlaneTournamentEventBackend, (engine::Tracked))
};

}  // namespace quillora::paper_plane
