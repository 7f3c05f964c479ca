#pragma once

#include "engine/ui/Button.h"
#include "ui/kit/buttons/ButtonAnimators.h"

namespace quillora::kit {

/// A button of the game's screen, which shows a press as the window's style has it. Until it is initialised, and in the
/// default style, it is a plain button.
class StyledAnimatedButton : public engine::Button {
public:
    /// With the game's dependencies, of which it needs the `StyleController` only.
    template <class Dependencies>
    void Initialize(const Dependencies& dependencies) {
        auto controller = dependencies.StyleController;
        _styleChanged.end();
        _styleChanged = controller->OnStyleChanged.subscribe(
            this, [this, controller] { UpdateImplementation(controller->CurrentStyle()); });
        UpdateImplementation(controller->CurrentStyle());
    }
    game::GameWindowStyle Style() const { return _style; }

protected:
    void onStateChanged(State state, bool instant) override;
    void onDestroyed() override;

private:
    void UpdateImplementation(game::GameWindowStyle style);

    ButtonAnimatorProvider _animatorProvider;
    game::GameWindowStyle _style = game::GameWindowStyle::Default;
    engine::Subscription _styleChanged;

    REFLECT(StyledAnimatedButton, (engine::Button), _animatorProvider)
};

}  // namespace quillora::kit
