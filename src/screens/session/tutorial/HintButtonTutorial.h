#pragma once

#include "screens/session/tutorial/AbstractTutorial.h"

namespace quillora::session {

/// Points at the hint button when a player who has never used it hesitates, until the screen is touched.
class HintButtonTutorial : public AbstractTutorial {
protected:
    void InitInternal() override { start(Watch()); }
    void ShowInternal() override;
    void HideInternal() override;

private:
    engine::Routine Watch();
    bool IsPlayersTurn() const;

    REFLECT(HintButtonTutorial, (AbstractTutorial))
};

}  // namespace quillora::session
