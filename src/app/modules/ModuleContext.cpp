/*
 * Runs a module's build a set number of frames late and rejects lookups of services that the
 * context did not declare.
 */
#include "app/modules/ModuleContext.h"

#include "core/extensions/Delays.h"
#include "core/time/Updaters.h"

namespace quillora::app {

void ModuleContext::InitContainer() {
    // The reference is tested when the build runs, since the context may be gone after the delay.
    const auto build = [self = engine::Ref(this)] {
        if (self) self->OnContainerInitialize();
    };
    extensions::DelayFrames(*core::CoroutineManager::Instance(), build, _initializationDelayInFrames);
}

void ModuleContext::RequireDeclared(core::Type service) const {
    if (std::ranges::find(Dependencies(), service) != Dependencies().end()) return;
    throw std::logic_error(
        fmt::format("{} looks up {} without depending on it", engine::typeOf(*this).shortName(), service->shortName()));
}

}  // namespace quillora::app
