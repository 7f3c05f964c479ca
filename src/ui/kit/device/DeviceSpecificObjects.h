#pragma once

#include <map>

#include "engine/assets/Template.h"
#include "ui/framework/controls/settings/DeviceSpecificComponent.h"

namespace quillora::kit {

struct ObjectSettings {
    engine::Ref<engine::Template> Object;
    engine::Vec3 LocalPosition, LocalScale{1, 1, 1};

    REFLECT(ObjectSettings, (), Object, LocalPosition, LocalScale)
};

class DeviceSpecificObject : public ui::DeviceSpecificValue<ObjectSettings> {
public:
    /// Shows and places the instance for the present screen; it is made when there is none yet.
    engine::Object& Apply(engine::RectTransform& parent, engine::Object* current) const;

    REFLECT(DeviceSpecificObject, (engine::Settings), _phoneValue, _tabletPortraitValue, _tabletLandscapeValue)
};

/// Shows another template below its object on a phone, an upright tablet and one held sideways.
class DeviceSpecificObjectComponent : public ui::DeviceSpecificComponent {
public:
    engine::Ref<DeviceSpecificObject> Value;

    /// The instance for the present screen.
    engine::Ref<engine::Object>& SpecificObject();

protected:
    void OnAwake() override { ShowSpecificObject(); }
    void OnOrientationChanged(ui::NimboScreenOrientation) override { ShowSpecificObject(); }

private:
    void ShowSpecificObject();

    engine::Ref<engine::Object> _phoneObject, _tabletLandscapeObject, _tabletPortraitObject;

    REFLECT(DeviceSpecificObjectComponent, (ui::DeviceSpecificComponent), Value)
};

struct DeviceSpecificObjectStateData {
    std::string Name;
    bool State = false;

    REFLECT(DeviceSpecificObjectStateData, (), Name, State)
};

struct ObjectStateSettings {
    std::vector<DeviceSpecificObjectStateData> ObjectStates;

    REFLECT(ObjectStateSettings, (), ObjectStates)
};

class DeviceSpecificObjectState : public ui::DeviceSpecificValue<ObjectStateSettings> {
public:
    using ObjectMap = std::map<std::string, engine::Ref<engine::Object>>;
    /// Names that the map lacks are passed over.
    void Apply(const ObjectMap& objectMap) const;

    REFLECT(DeviceSpecificObjectState, (engine::Settings), _phoneValue, _tabletPortraitValue, _tabletLandscapeValue)
};

struct DeviceSpecificObjectData {
    std::string Name;
    engine::Ref<engine::Object> Object;

    REFLECT(DeviceSpecificObjectData, (), Name, Object)
};

/// Switches named objects on and off by the kind of screen.
class DeviceSpecificObjectStateComponent : public ui::DeviceSpecificComponent {
public:
    engine::Ref<DeviceSpecificObjectState> Value;

protected:
    void OnAwake() override;
    void OnOrientationChanged(ui::NimboScreenOrientation) override { Value->Apply(_objectMap); }

private:
    std::vector<DeviceSpecificObjectData> _objects;
    DeviceSpecificObjectState::ObjectMap _objectMap;

    REFLECT(DeviceSpecificObjectStateComponent, (ui::DeviceSpecificComponent), Value, _objects)
};

}  // namespace quillora::kit
