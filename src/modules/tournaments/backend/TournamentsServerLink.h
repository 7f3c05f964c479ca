/*
 * Holds the addresses and the timeout of the tournaments service as reflected settings, and hands
 * them to the network layer through the overrides of its base class.
 */
#pragma once

#include "modules/tournaments/Constants.h"
#include "net/ServerSettings.h"

namespace quillora::tournaments {

enum class TournamentsServerTarget { Develop, Release, Test };
ENUM_NAMES(TournamentsServerTarget, Develop, Release, Test)

class TournamentsServerLink : public net::BaseServerLink {
public:
    std::string ModuleName() const override { return std::string(Module.Name); }
    // Empty until the settings give a release address, as the field has no default.
    std::string GetLink() const override { return _releaseUrl; }
    int GetTimeout() const override { return _requestTimeout; }
    /// The module repeats its requests itself.
    std::vector<int> GetRequestDelays() const override { return {}; }

private:
    TournamentsServerTarget _target = TournamentsServerTarget::Release;
    std::string _releaseUrl, _developUrl, _testUrl;
    // Holds unless the reflected settings bring another value.
    int _requestTimeout = 5;

    REFLECT(TournamentsServerLink, (net::BaseServerLink), _target, _releaseUrl, _developUrl, _testUrl, _requestTimeout)
};

}  // namespace quillora::tournaments
