#pragma once

#include <stdexcept>
#include <vector>

#include "engine/motion/Routine.h"
#include "engine/object/Component.h"

namespace quillora::core {

class IVUpdate {
public:
    virtual ~IVUpdate() = default;
    virtual void VUpdate() = 0;
};

class IVLateUpdate {
public:
    virtual ~IVLateUpdate() = default;
    virtual void VLateUpdate() = 0;
};

/// Calls objects that are no components once a frame. An object added twice is called twice; one added during the pass
/// waits for the next frame, and one removed during the pass is not called any more.
class VUpdater : public engine::Component {
public:
    /// Made when first asked for; none while no application runs.
    static VUpdater* Instance();
    void Add(IVUpdate& object) { _updates.push_back(&object); }
    void Remove(IVUpdate& object);

protected:
    void onUpdate() override;

private:
    std::vector<IVUpdate*> _updates;
    std::size_t _next = 0, _end = 0;  // of the running pass

    REFLECT(VUpdater, (engine::Component))
};

/// The same after everything else in the frame has been updated.
class VLateUpdater : public engine::Component {
public:
    static VLateUpdater* Instance();
    void Add(IVLateUpdate& object) { _updates.push_back(&object); }
    void Remove(IVLateUpdate& object);

protected:
    void onLateUpdate() override;

private:
    std::vector<IVLateUpdate*> _updates;
    std::size_t _next = 0, _end = 0;

    REFLECT(VLateUpdater, (engine::Component))
};

struct CoroutineManagerException : std::runtime_error {
    explicit CoroutineManagerException(const std::string& message = {}) : std::runtime_error(message) {}
};

/// Runs the routines of code that is no component.
class CoroutineManager : public engine::Component {
public:
    static CoroutineManager* Instance();
    engine::RoutineHandle StartCor(engine::Routine routine) { return start(std::move(routine)); }
    void StopCor(engine::RoutineHandle& handle);

private:
    REFLECT(CoroutineManager, (engine::Component))
};

}  // namespace quillora::core
