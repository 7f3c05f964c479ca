#pragma once

#include <functional>
#include <string>

#include "engine/base/Ref.h"

namespace quillora::platform {

/// Feeds a service with data that arrives from its plug-in.
class DataUpdater : public engine::Tracked {
public:
    using DataUpdated = std::function<void(const std::string& data)>;

    void Initialize(DataUpdated onDataUpdated) {
        _onDataUpdated = std::move(onDataUpdated);
        OnInitialize();
    }

protected:
    /// Listens for the messages, then starts the plug-in.
    virtual void OnInitialize() = 0;
    void OnDataReceived(const std::string& data) { _onDataUpdated(data); }

private:
    DataUpdated _onDataUpdated;
};

}  // namespace quillora::platform
