#pragma once

#include "engine/object/Component.h"
#include "ui/framework/themes/ThemeManager.h"

namespace quillora::ui {

/// Base of the components that give what they stand on its look from the theme: once for each theme, when first seen in
/// it and when it comes while they are seen.
class ThemedComponent : public engine::Component {
public:
    /// Finds what the component works on, once. It happens by itself before the first `OnApply`.
    void Initialize();
    void Apply();

protected:
    virtual void OnApply() = 0;
    virtual void OnInitialize() {}

    void onEnabled() override;
    void onDisabled() override { _themeChanged.end(); }

private:
    bool _isInitialized = false;
    int _theme = -1;  ///< the one that was applied
    engine::Subscription _themeChanged;

    REFLECT(ThemedComponent, (engine::Component))
};

/// Base for modules' components that theme one component of type T, which is found on the same object if it isn't
/// given.
template <class T>
class ThemedSingleBase : public ThemedComponent {
public:
    const std::string& Key() const { return _key; }
    void SetKey(std::string key) { _key = std::move(key); }
    const engine::Ref<T>& Target() const { return _target; }

protected:
    void OnInitialize() override {
        if (!_target) _target = _findInChildren ? getInChildren<T>() : get<T>();
    }

    std::string _key;
    engine::Ref<T> _target;
    bool _findInChildren = false;  ///< look further down too
};

}  // namespace quillora::ui
