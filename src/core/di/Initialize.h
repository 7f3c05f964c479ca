#pragma once

#include <vector>

#include "core/di/Instance.h"
#include "engine/base/Event.h"

namespace quillora::core {

/// Something that starts in two steps: it is told to, and reports when it is ready. Interfaces of services derive from
/// it virtually, so that `VInitializeBase` does the work for them: `class IClock : public virtual IVInitialize`.
class IVInitialize {
public:
    virtual ~IVInitialize() = default;
    virtual bool IsInitialized() const = 0;
    virtual engine::Event<IVInitialize&>& Initialized() = 0;
    virtual void Initialize() = 0;

    REFLECT(IVInitialize, ())
};

class IVUnload {
public:
    virtual ~IVUnload() = default;
    virtual bool IsUnloaded() const = 0;
    virtual void Unload() = 0;

    REFLECT(IVUnload, ())
};

/// A class that starts only when others are ready. It names them in its constructor; base classes add theirs.
class Dependent {
public:
    const std::vector<Type>& Dependencies() const { return _dependencies; }

protected:
    ~Dependent() = default;
    template <class... Types>
    void DependOn() {
        (_dependencies.push_back(&engine::typeOf<Types>()), ...);
    }

private:
    std::vector<Type> _dependencies;
};

/// Base of the services. The container calls `Initialize` once everything the service depends on is ready; the service
/// sets itself up in `OnInitialize` and calls `SetInitialized` there or later.
class VInitializeBase : public engine::Tracked, public virtual IVInitialize, public Dependent {
public:
    bool IsInitialized() const override { return _state == InitState::Initialized; }
    engine::Event<IVInitialize&>& Initialized() override { return _initialized; }
    void Initialize() override;

protected:
    virtual void OnInitialize() = 0;
    void SetInitialized();

private:
    enum class InitState { None, Started, Initialized };
    InitState _state = InitState::None;
    engine::Event<IVInitialize&> _initialized;

    REFLECT(VInitializeBase, (engine::Tracked, IVInitialize))
};

}  // namespace quillora::core
