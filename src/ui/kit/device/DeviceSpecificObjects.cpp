/*
 * Fits objects to the kind of screen, in two ways: one component shows a different instance for
 * each kind, the other switches named objects on and off. Both apply their settings on waking and
 * again when the orientation changes.
 */
#include "ui/kit/device/DeviceSpecificObjects.h"

namespace quillora::kit {

using engine::Object;

Object& DeviceSpecificObject::Apply(engine::RectTransform& parent, Object* current) const {
    const ObjectSettings& settings = Value();
    Object& instance = current ? *current : settings.Object->instantiate(&parent.object());
    instance.setActive(true);
    instance.rect().setLocalPosition(settings.LocalPosition);
    instance.rect().setScale(settings.LocalScale);
    return instance;
}

// Returns the slot itself and not a copy, so that `ShowSpecificObject` can store a new instance in
// it.
engine::Ref<Object>& DeviceSpecificObjectComponent::SpecificObject() {
    if (!core::ScreenUtils::IsTablet()) return _phoneObject;
    return core::ScreenUtils::IsLandscape() ? _tabletLandscapeObject : _tabletPortraitObject;
}

void DeviceSpecificObjectComponent::ShowSpecificObject() {
    // All are hidden first, as a turned tablet needs another instance than before; `Apply` then
    // switches the right one on.
    for (const auto& instance : {_phoneObject, _tabletLandscapeObject, _tabletPortraitObject})
        if (instance) instance->setActive(false);
    SpecificObject() = &Value->Apply(rect(), SpecificObject().get());
}

void DeviceSpecificObjectState::Apply(const ObjectMap& objectMap) const {
    for (const auto& [name, state] : Value().ObjectStates)
        if (const auto found = objectMap.find(name); found != objectMap.end() && found->second)
            found->second->setActive(state);
}

void DeviceSpecificObjectStateComponent::OnAwake() {
    // If a name occurs twice, the later object replaces the earlier.
    for (const auto& [name, object] : _objects) _objectMap[name] = object;
    Value->Apply(_objectMap);
}

}  // namespace quillora::kit
