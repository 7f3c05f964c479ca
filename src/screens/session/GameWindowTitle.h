/*
 * Writes the current game's title into a label. `Initialize` has to come before `UpdateTitle`,
 * which reads the title through the dependencies afresh at each call.
 */
#pragma once

#include "engine/text/Label.h"
#include "screens/board/BoardDependencies.h"

namespace quillora::session {

class GameWindowTitle : public engine::Component {
public:
    void Initialize(board::BoardDependencies& dependencies) { _dependencies = &dependencies; }
    void UpdateTitle() { _gameTitleText->setText(_dependencies->GameInstance->GameTitle); }

private:
    engine::Ref<engine::Label> _gameTitleText;
    engine::Ref<board::BoardDependencies> _dependencies;

    REFLECT(GameWindowTitle, (engine::Component), _gameTitleText)
};

}  // namespace quillora::session
