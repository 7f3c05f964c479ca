#pragma once

#include "modules/events_core/analytics/EventsCoreAnalytics.h"
#include "modules/events_core/config/MasterConfig.h"
#include "modules/events_core/config/SubControllerNetwork.h"

namespace quillora::events {

/// The record in an answer of the live-ops service. None when the request has failed, the body is no such record or
/// the service itself tells of errors; each is reported about `subject`. `parsePrefix` goes before a reader's message.
template <class Answer>
std::optional<Answer> ReadAnswer(const RequestResult& result, const char* subject,
                                 const std::string& parsePrefix = {}) {
    std::optional<Answer> answer;
    std::string error;
    if (!result.Success) {
        EventsCoreAnalytics::DownloadError(subject, result.Reason, result.Error, result.Url);
    } else if (!EventsCoreSerializer::TryDeserialize(result.Data, answer, &error) || !answer) {
        EventsCoreAnalytics::GameHandledExceptionInternal(result.Url, ExceptionReason::parse_error, subject,
                                                          parsePrefix + error);
    } else if (!answer->Success) {
        error =
            answer->Errors.empty() ? "unknown server errors (empty)" : fmt::to_string(fmt::join(answer->Errors, ", "));
        EventsCoreAnalytics::DownloadError(subject, "Backend", error, result.Url);
    } else {
        return answer;
    }
    return std::nullopt;
}

}  // namespace quillora::events
