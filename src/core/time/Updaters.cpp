#include "core/time/Updaters.h"

#include "engine/app/Application.h"
#include "engine/object/Object.h"

namespace quillora::core {

namespace {

template <class T>
T* host() {
    static engine::Ref<T> instance;
    if (!instance && engine::Application::exists()) {
        engine::Object& object = engine::Object::create(engine::typeOf<T>().shortName());
        object.keepAcrossScenes();
        instance = &object.add<T>();
    }
    return instance.get();
}

template <class T>
void remove(std::vector<T*>& updates, T& object, std::size_t& next, std::size_t& end) {
    const auto place = std::find(updates.begin(), updates.end(), &object);
    if (place == updates.end()) return;
    const std::size_t index = place - updates.begin();
    updates.erase(place);
    if (index < next) --next;
    if (index < end) --end;
}

template <class T>
void pass(std::vector<T*>& updates, std::size_t& next, std::size_t& end, void (T::*update)()) {
    end = updates.size();
    for (next = 0; next < end;) (updates[next++]->*update)();
    next = end = 0;
}

}  // namespace

VUpdater* VUpdater::Instance() {
    return host<VUpdater>();
}
void VUpdater::Remove(IVUpdate& object) {
    remove(_updates, object, _next, _end);
}
void VUpdater::onUpdate() {
    pass(_updates, _next, _end, &IVUpdate::VUpdate);
}

VLateUpdater* VLateUpdater::Instance() {
    return host<VLateUpdater>();
}
void VLateUpdater::Remove(IVLateUpdate& object) {
    remove(_updates, object, _next, _end);
}
void VLateUpdater::onLateUpdate() {
    pass(_updates, _next, _end, &IVLateUpdate::VLateUpdate);
}

CoroutineManager* CoroutineManager::Instance() {
    return host<CoroutineManager>();
}
void CoroutineManager::StopCor(engine::RoutineHandle& handle) {
    handle.stop();
}

}  // namespace quillora::core
