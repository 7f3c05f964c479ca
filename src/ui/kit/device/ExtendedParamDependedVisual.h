#pragma once

#include "core/screen/ScreenUtils.h"
#include "engine/base/Value.h"
#include "engine/object/RefReader.h"
#include "shell/config/ConfigController.h"
#include "ui/kit/Services.h"
#include "ui/kit/screen/GameObjectActivationLocker.h"

namespace quillora::kit {

enum class DeviceType { All, Phone, Tablet };
ENUM_NAMES(DeviceType, All, Phone, Tablet)

/// An object that is seen while a value of the remote configuration is the expected one.
template <class T>
struct Visual {
    engine::Ref<engine::Object> Object;
    T ExpectedValue{};
    DeviceType DeviceTypeCondition = DeviceType::All;  ///< on other devices the object is left alone

    bool IsForThisDevice() const {
        return DeviceTypeCondition == DeviceType::All ||
               (DeviceTypeCondition == DeviceType::Tablet) == core::ScreenUtils::IsTablet();
    }
    bool IsActive() const { return Object->active(); }
    /// An object with an activation lock stays hidden as long as anyone else wants that.
    void SetActive(bool active) {
        if (!Object) return;
        auto* locker = Object->template get<GameObjectActivationLocker>();
        locker ? locker->SetGameObjectActive(active, this) : Object->setActive(active);
    }
};

/// Base of components that choose among objects by a value of the remote configuration, and follow its changes. A
/// derived class lists `_visuals` among its fields; a template gives each its "Object", its "ExpectedValue" and perhaps
/// a "DeviceTypeCondition".
template <class T>
class ExtendedParamDependedVisual : public engine::Component {
public:
    void Initialize() {
        ConfigController = FindService<platform::IConfigController>();
        OnInitialize();
    }
    void Enable() {
        Subscribe();
        UpdateVisual();
    }
    /// Hides all and follows no more changes.
    void Disable() {
        for (Visual<T>& visual : _visuals) visual.SetActive(false);
        Unsubscribe();
    }
    void Subscribe() {
        _configUpdated.end();
        _configUpdated = ConfigController->ConfigUpdated().subscribe(this, [this] { UpdateVisual(); });
        OnSubscribe();
    }
    void Unsubscribe() {
        _configUpdated.end();
        OnUnsubscribe();
    }
    void UpdateVisual() {
        if (!IsValid()) return Disable();
        const T value =
            shell::ConfigController::GetOverrideConfigValue(*ConfigController, ConfigParamName(), DefaultValue());
        for (Visual<T>& visual : _visuals)
            if (visual.IsForThisDevice()) visual.SetActive(visual.ExpectedValue == value);
        OnVisualUpdate(value);
    }

protected:
    virtual std::string ConfigParamName() const = 0;
    virtual T DefaultValue() const = 0;
    virtual bool IsValid() const { return true; }
    virtual void OnInitialize() {}
    virtual void OnSubscribe() {}
    virtual void OnUnsubscribe() {}
    virtual void OnVisualUpdate(const T& configValue) {}

    void onCreated() override {
        Initialize();
        Enable();
    }
    void onDestroyed() override { Unsubscribe(); }

    std::vector<Visual<T>> _visuals;
    engine::Ref<platform::IConfigController> ConfigController;

private:
    engine::Subscription _configUpdated;
};

}  // namespace quillora::kit

template <class T>
struct engine::Reader<quillora::kit::Visual<T>> {
    static bool perCopy() { return true; }
    static void read(const Value& value, quillora::kit::Visual<T>& out, ReadScope& scope) {
        const auto field = [&]<class Field>(std::string_view name, Field& into) {
            if (const Value* found = value.find(name)) Reader<Field>::read(*found, into, scope);
        };
        field("Object", out.Object);
        field("ExpectedValue", out.ExpectedValue);
        field("DeviceTypeCondition", out.DeviceTypeCondition);
    }
    static void redirect(quillora::kit::Visual<T>& value, const Copies& copies) {
        engine::redirect(value.Object, copies);
    }
};
