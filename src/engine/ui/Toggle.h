#pragma once

#include "engine/ui/Control.h"

namespace engine {

class ToggleGroup;

/// A switch that a click turns over.
class Toggle : public Control, public ClickHandler {
public:
    Event<bool> onValueChanged;

    bool isOn() const { return _isOn; }
    void setIsOn(bool on);

    const Ref<ToggleGroup>& group() const { return _group; }
    void setGroup(Ref<ToggleGroup> group);

    void onPointerClick(const PointerEvent&) override;

protected:
    void onCreated() override;

private:
    friend class ToggleGroup;
    void showMark();

    bool _isOn = false;
    Ref<ToggleGroup> _group;
    Ref<Graphic> _mark;  ///< seen while the toggle is on

    REFLECT(Toggle, (Control), _isOn, _group, _mark)
};

/// Keeps at most one of its toggles on; a click can't switch that one off.
class ToggleGroup : public Component {
private:
    friend class Toggle;
    void switchedOn(Toggle& toggle);

    std::vector<Ref<Toggle>> _toggles;

    REFLECT(ToggleGroup, (Component))
};

}  // namespace engine
