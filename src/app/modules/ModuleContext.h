#pragma once

#include "core/di/ProjectContext.h"

namespace quillora::app {

/// Base of the contexts that build a module and join it to the game. A context names in its constructor, with
/// `DependOn`, every service that it looks up; when those are ready and its frames have passed, it builds the module.
class ModuleContext : public core::ScriptableContext {
protected:
    /// The delay spreads the modules' starts over frames; the context's asset may set another. 0 builds at once.
    explicit ModuleContext(int initializationDelayInFrames = 0)
        : _initializationDelayInFrames(initializationDelayInFrames) {}

    /// Builds the module and binds it in `Container()`, now or later.
    virtual void OnContainerInitialize() = 0;

    /// Throws for a service that the context hasn't declared, even if it happens to be there already.
    template <class T>
    engine::Ref<T> Get() const {
        RequireDeclared(&engine::typeOf<T>());
        return core::ProjectContext::GetInstance<T>();
    }

private:
    void InitContainer() final;
    void RequireDeclared(core::Type service) const;

    int _initializationDelayInFrames;

    REFLECT(ModuleContext, (core::ScriptableContext), _initializationDelayInFrames)
};

}  // namespace quillora::app
