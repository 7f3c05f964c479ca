#pragma once

#include "core/time/DateTime.h"

namespace quillora::data_management {
class IDataProvider;
}

namespace quillora::core {

/// The one clock that the game and its modules read.
class VTime {
public:
    static DateTime Now() { return UtcNow().ToLocalTime(); }
    static DateTime UtcNow();
    /// Takes the settings store and needs nothing of it.
    static void Initialize(data_management::IDataProvider&) {}
};

}  // namespace quillora::core
