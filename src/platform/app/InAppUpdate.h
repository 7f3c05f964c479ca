#pragma once

namespace quillora::platform {

/// A newer version of the game, fetched by the store.
class InAppUpdate {
public:
    static bool IsUpdateReadyToInstall();
    /// True when the installation has begun.
    static bool TryToInstallUpdate();
};

}  // namespace quillora::platform
