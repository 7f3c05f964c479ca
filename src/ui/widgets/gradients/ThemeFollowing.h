#pragma once

#include "ui/framework/themes/ThemeManager.h"
#include "ui/widgets/gradients/GradientPoints.h"

namespace quillora::widgets {

/// With the present theme's colours; one that it lacks is transparent black.
inline GradientPoints InPresentTheme(const ThemedGradientPoints& themed) {
    GradientPoints points;
    for (const NimboThemedGradientPoint& point : themed) {
        points.push_back({point.Position});
        ui::ThemeManager::GetColorStatic(point.ColorKey, points.back().Color);
    }
    return points;
}

/// Base of the gradients that are drawn anew when the theme changes.
template <class Effect>
class ThemeFollowing : public Effect {
public:
    /// It follows the theme only when its owner calls `UpdateData` or `Subscribe`.
    bool ManualInitialize = false;

    void Initialize() {
        if (!std::exchange(_isInitialized, true)) OnInitialize();
    }
    /// Takes over the present theme, if that is another one.
    void UpdateData() {
        Initialize();
        if (std::exchange(_theme, ui::ThemeManager::ThemeStatic()) != ui::ThemeManager::ThemeStatic()) OnUpdateData();
    }
    virtual void Subscribe() {
        Unsubscribe();
        _themeChanged = ui::ThemeManager::OnThemeChanged.subscribe(this, [this] { UpdateData(); });
    }
    virtual void Unsubscribe() { _themeChanged.end(); }

protected:
    virtual void UpdateGradientPointsList() {}
    virtual void OnInitialize() { UpdateGradientPointsList(); }
    virtual void OnUpdateData() {
        UpdateGradientPointsList();
        this->markForRebuild();
    }

    void onCreated() override {
        if (ManualInitialize) return;
        Subscribe();
        UpdateData();
    }

private:
    int _theme = -1;
    bool _isInitialized = false;
    engine::Subscription _themeChanged;
};

}  // namespace quillora::widgets
