#pragma once

#include "core/di/Initialize.h"
#include "shell/locks/Locker.h"

namespace quillora::kit {

/// Keeps the safe area as it is while anyone asks, whatever the status bar does meanwhile.
class SafeAreaUpdateLocker : public core::VInitializeBase {
public:
    SafeAreaUpdateLocker();

    /// Until the answer goes.
    [[nodiscard]] engine::AtEnd Hold() { return _locker.Hold(); }
    void Clear() { _locker.Clear(); }

protected:
    void OnInitialize() override { SetInitialized(); }

private:
    shell::Locker _locker{"SafeAreaUpdateLocker"};

    REFLECT(SafeAreaUpdateLocker, (core::VInitializeBase))
};

}  // namespace quillora::kit
