#pragma once

#include "engine/ui/Button.h"
#include "screens/board/clues/HintBackgrounds.h"

namespace quillora::session {

class GameInstanceDependencies;
class GameWindowTitle;
class SubmitButton;
class TutorialViewController;

/// The session's own views. Those of the board stand directly in the dependencies.
class GameInstanceViewComponents : public engine::Component {
public:
    /// Prepares the style and the clues' colours.
    void Initialize(GameInstanceDependencies& dependencies);

    engine::Ref<engine::Button> SettingsButton, BackButton;
    engine::Ref<session::SubmitButton> SubmitButton;
    engine::Ref<GameWindowTitle> Title;
    engine::Ref<TutorialViewController> TutorialController;
    engine::Ref<board::HintBackgroundsController> HintBackgroundsController;

    REFLECT(GameInstanceViewComponents, (engine::Component), SettingsButton, BackButton, SubmitButton, Title,
            TutorialController, HintBackgroundsController)
};

}  // namespace quillora::session
