/*
 * Requests the list of hosts, keeps it when it isn't empty, and raises either `CdnReceived` or
 * `CdnFailed` for each answer. After a failure the next `RequestCdn` asks again.
 */
#include "modules/events_core/config/CdnController.h"

#include "modules/events_core/config/ServiceAnswers.h"

namespace quillora::events {

void CdnController::RequestCdn() {
    if (IsCdnCorrect() || IsCdnAwaited()) return;
    _isRequested = true;
    // Cleared for a repeated request, or `IsCdnAwaited` would still see the earlier answer.
    _isReceived = false;
    _requestId = _network.RequestCdn([self = engine::Ref(this)](const RequestResult& result) {
        if (self) self->OnCdnReceived(result);
    });
}

void CdnController::ForceRunLastAttempt() {
    if (IsCdnAwaited()) _network.ForceRunLastAttempt(_requestId);
}

void CdnController::OnCdnReceived(const RequestResult& result) {
    // Set before the events are raised, so a listener to `CdnFailed` can request again at once.
    _isReceived = true;
    const auto answer = ReadAnswer<CdnResponse>(result, "cdn");
    if (answer && answer->Content) _api = answer->Content->Api;
    if (IsCdnCorrect()) return CdnReceived.raise();
    // Reports only an answer that could be read but brought no hosts.
    if (answer)
        EventsCoreAnalytics::GameHandledExceptionInternal(result.Url, ExceptionReason::no_data, "cdn",
                                                          answer->Content ? "Content.Api is null" : "Content is null");
    CdnFailed.raise();
}

}  // namespace quillora::events
