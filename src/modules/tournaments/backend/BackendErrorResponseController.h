#pragma once

#include "modules/common/retries/RetryLadder.h"
#include "net/web/IWebRequestProvider.h"

namespace quillora::tournaments {

/// Decides after a failed request when the service is asked again, and remembers for it what went wrong.
class BackendErrorResponseController {
public:
    enum class Next {
        AsPlanned,  ///< at the time that the answer's headers have set
        After,      ///< after `Wait`
        Never       ///< not by itself
    };
    struct Decision {
        Next When = Next::Never;
        core::TimeSpan Wait = {};
    };

    Decision RegisterFail(const net::WebRequestResponse& response);
    void RegisterSuccess();
    /// For a request that somebody has caused: only those of the clock come less and less often.
    void ResetRetries() { _ladder.Reset(); }

    int LastErrorCode() const { return _lastErrorCode; }
    const std::string& LastErrorMessage() const { return _lastErrorMessage; }

private:
    Decision Climb();
    void SetLastErrorData(int code, const net::WebRequestResponse::ByteArray& message);

    static constexpr core::TimeSpan Minute = core::TimeSpan::FromMinutes(1);

    modules::RetryLadder _ladder{{{3, 5, Minute}, {10, 15, Minute}, {300, 359, Minute}}};
    int _lastErrorCode = -1;
    std::string _lastErrorMessage;
};

}  // namespace quillora::tournaments
