#pragma once

#include "ui/framework/layout/SafeAreaBorders.h"

namespace quillora::ui {

class IWindowsManager;

/// Places its object at a percentage of the parent's height, above the safe area's lower border if it has one.
class PercentOfParentHeight : public engine::Component {
public:
    float Percent() const { return percent; }
    void SetPercent(float value) { Change(percent, value); }
    /// Another percentage while the screen lies on its side.
    bool ChangeOnLandscape() const { return _changeOnLandscape; }
    void SetChangeOnLandscape(bool change) { Change(_changeOnLandscape, change); }
    float PercentOnLandscape() const { return _percentOnLandscape; }
    void SetPercentOnLandscape(float value) { Change(_percentOnLandscape, value); }

protected:
    void onStarted() override;

private:
    template <class T>
    void Change(T& field, T value) {
        if (std::exchange(field, value) != value) Place();
    }
    void Place();

    float percent = 0;
    engine::Ref<SafeAreaBorders> _safeArea;
    bool _changeOnLandscape = false;
    float _percentOnLandscape = 0;
    engine::Ref<IWindowsManager> _windowsManager;

    REFLECT(PercentOfParentHeight, (engine::Component), percent, _safeArea, _changeOnLandscape, _percentOnLandscape)
};

}  // namespace quillora::ui
