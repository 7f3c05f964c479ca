#pragma once

#include "core/di/Initialize.h"

namespace quillora::shell {

/// Ready when the start-up is complete: `ProjectContext::AddCallback([](InitializationFinish&) { ... })`. Nothing that
/// it waits for may need the network.
class InitializationFinish : public core::VInitializeBase {
public:
    /// Before it is bound.
    template <class... Services>
    void WaitFor() {
        DependOn<Services...>();
    }

protected:
    void OnInitialize() override { SetInitialized(); }

private:
    REFLECT(InitializationFinish, (core::VInitializeBase))
};

}  // namespace quillora::shell
