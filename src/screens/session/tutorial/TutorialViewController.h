#pragma once

#include "screens/board/styles/StyledSettings.h"
#include "screens/session/tutorial/AbstractTutorial.h"
#include "ui/kit/LazyInstance.h"

namespace quillora::session {

enum class TutorialType { HintButton, HintGameScreen, Gameplay };
ENUM_NAMES(TutorialType, HintButton, HintGameScreen, Gameplay)

struct TutorialView {
    TutorialType Type{};
    engine::Ref<AbstractTutorial> View;

    REFLECT(TutorialView, (), Type, View)
};

/// Shows one of the game screen's tutorials at a time. Its rectangle is the safe area's, in which the layout is
/// measured; the parts of the overlay are made when a tutorial first needs them.
class TutorialViewController : public engine::Component, public ITutorialVisual {
public:
    void Init(GameInstanceDependencies& dependencies);
    void Show(TutorialType type);
    void Hide();
    /// The screen has been laid out anew.
    void UpdateLayout() {
        if (_blackout) _blackout->UpdateShapes();
        if (_tooltip) _tooltip->UpdateLayout();
        if (_pointer) _pointer->UpdateLayout();
    }

    engine::Object& ScreenLockerObject() override { return *_screenLockerObject; }
    TutorialBlackoutController& BlackoutController() override;
    TutorialTooltip& Tooltip() override { return _tooltip.GetFrom(_tooltipTemplate.Data().load(), object()); }
    TutorialPointerController& PointerController() override { return _pointer.Get(object()); }

private:
    std::vector<TutorialView> _tutorialViews;
    engine::Ref<engine::Object> _screenLockerObject, _blackoutContainer;
    board::StyledSerializableData<engine::LazyRef<engine::Template>> _tooltipTemplate;
    kit::LazyInstance<TutorialBlackoutController> _blackout;
    kit::LazyInstance<TutorialTooltip> _tooltip;
    kit::LazyInstance<TutorialPointerController> _pointer;

    REFLECT(TutorialViewController, (engine::Component), _tutorialViews, _screenLockerObject, _blackoutContainer,
            _tooltipTemplate, _blackout, _pointer)
};

}  // namespace quillora::session
