#pragma once

#include "net/ServerSettings.h"

namespace quillora::qgas {

/// The service of the remote resources. Times are in seconds.
class QGASServerLink : public net::BaseServerLink {
public:
    static constexpr char ModuleNameConst[] = "QGAS";

    std::string ModuleName() const override { return ModuleNameConst; }
    /// Ends in "/"; what is asked for follows directly.
    std::string GetLink() const override { return _link; }
    void SetLink(std::string link) { _link = std::move(link); }
    /// Of each request, of reading from the cache and of waiting for a turn; 0 is none.
    int GetTimeout() const override { return _timeOut; }
    void SetTimeout(int timeout) { _timeOut = timeout; }
    std::vector<int> GetRequestDelays() const override { return _requestDelays; }

    /// Without a first byte for so long, a host counts as silent.
    float GetRequestStartedTimeOutSeconds() const { return _requestStartedTimeOutSeconds; }
    void SetRequestStartedTimeOutSeconds(float value) { _requestStartedTimeOutSeconds = value; }
    /// A download that stands still for so long is given up.
    float GetRequestDoesntProgressTimeOutSeconds() const { return _requestDoesntProgressTimeOutSeconds; }
    void SetRequestDoesntProgressTimeOutSeconds(float value) { _requestDoesntProgressTimeOutSeconds = value; }

private:
    int _timeOut = 0;
    std::vector<int> _requestDelays{30, 60, 120, 240, 300};
    float _requestStartedTimeOutSeconds = 5, _requestDoesntProgressTimeOutSeconds = 10;
    std::string _link;

    REFLECT(QGASServerLink, (net::BaseServerLink), _timeOut, _requestDelays, _requestStartedTimeOutSeconds,
            _requestDoesntProgressTimeOutSeconds, _link)
};

}  // namespace quillora::qgas
