#pragma once

#include "modules/tournaments/backend/BackendControllerBase.h"
#include "modules/tournaments/backend/BackendErrorResponseController.h"
#include "modules/tournaments/backend/SavedGamesProvider.h"

namespace quillora::tournaments {

/// The requests of the user who is logged in, one at a time. Each takes along the scores that wait for the service.
class TournamentsRequestManager : public engine::Tracked {
public:
    /// Takes a well-formed answer; false when it doesn't fit what is known.
    using TakeAnswer = std::function<bool(TournamentsResponseData)>;

    TournamentsRequestManager(std::string token, BackendControllerBase& backend, SavedGamesProvider& games,
                              FilePtr<LastRequestData> lastRequest, const ITournamentsAppStateSender& appStateSender)
        : _token(std::move(token)),
          _backend(backend),
          _games(games),
          _lastRequest(std::move(lastRequest)),
          _appStateSender(appStateSender) {}
    ~TournamentsRequestManager() override {
        if (_handle) _backend.Abort(_handle->Id());
    }

    const std::string& Token() const { return _token; }
    bool HasActiveRequest() const { return _hasActiveRequest; }
    /// Nothing while another is on its way. The id is that of the tournament that the player looks at, or had before an
    /// upgrade.
    void SendRequestToServer(RequestReason reason, const std::string& tournamentId = {});

    TakeAnswer OnAnswer;
    engine::Event<> OnResponseFail;
    /// After a failure: when to ask again; none for the time that the service has set.
    engine::Event<std::optional<core::TimeSpan>> OnResponseRetry;

private:
    TournamentsRequestData CreateRequestWithGeneralData() const;
    void OnResponse(const net::WebRequestResponse& response, RequestReason reason, const TournamentsRequestData& sent,
                    const SavedGamesProvider::Games& games);

    const std::string _token;
    BackendControllerBase& _backend;
    SavedGamesProvider& _games;
    const FilePtr<LastRequestData> _lastRequest;
    const ITournamentsAppStateSender& _appStateSender;
    BackendErrorResponseController _errors;
    bool _hasActiveRequest = false;
    net::IWebRequestProvider::Handle _handle;
};

}  // namespace quillora::tournaments
