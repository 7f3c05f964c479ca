#pragma once

#include <vector>

#include "engine/assets/Template.h"
#include "engine/draw/Graphic.h"
#include "engine/ui/Button.h"

namespace quillora::modules {

/// A row with a dot for each page. All of it is one button, which leads on to the last page and then back to the first.
class Paginator : public engine::Component {
public:
    /// The row is shown for two pages or more.
    void Configure(int count);
    void Select(int index);

    engine::Color ActiveColor() const { return _activeColor; }
    engine::Color InactiveColor() const { return _inactiveColor; }
    void SetActiveColor(engine::Color color);
    void SetInactiveColor(engine::Color color);

    /// With whether it leads forward.
    engine::Event<bool> OnPaginatorClick;

protected:
    void onCreated() override;

private:
    engine::Object& Row() const { return *_activeDot->object().parent(); }

    engine::Ref<engine::Button> _paginatorButton;
    engine::Ref<engine::Graphic> _activeDot;
    engine::TemplateOf<engine::Graphic> _inactiveDotPrefab;
    engine::Color _activeColor{1, 1, 1, 1}, _inactiveColor{1, 1, 1, 115 / 255.f};

    std::vector<engine::Ref<engine::Graphic>> _inactiveDots;
    int _currentCount = 0;
    bool _isForwardMove = true;

    REFLECT(Paginator, (engine::Component), _paginatorButton, _activeDot, _inactiveDotPrefab, _activeColor,
            _inactiveColor)
};

}  // namespace quillora::modules
