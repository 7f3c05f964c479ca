#pragma once

#include "screens/board/styles/StyledSettings.h"
#include "screens/session/tutorial/AbstractTutorial.h"

namespace quillora::shell {
class WordTutorialSettings;
}

namespace quillora::session {

/// The lesson of the first game: one letter into each of two words, then the submit button. Nothing else can be done.
class GameplayTutorial : public AbstractTutorial {
protected:
    void InitInternal() override;
    void ShowInternal() override { _lesson = start(Teach()); }
    void HideInternal() override;

private:
    engine::Routine Teach();
    engine::Routine TeachWord(std::string screen, TutorialTooltipType tooltip, const shell::WordTutorialSettings* word);
    engine::Routine TeachSubmit();
    engine::Routine ChangeTooltip(TutorialTooltip::Place target, TutorialTooltipType type, std::string text);

    /// The tile in the hand that fills the word's gap; none when the script doesn't fit the level.
    board::DraggableLetter* FindTile(const shell::WordTutorialSettings& word) const;
    std::string GetTooltipText(const std::string& screen, const board::DraggableLetter& tile,
                               const shell::WordTutorialSettings& word) const;
    /// Both may be none.
    void AllowOnlyTile(const board::DraggableLetter* allowed);
    void AllowOnlyCell(game::GridPosition allowed);
    void RestoreBoard();

    board::StyledSerializableData<float> _handHighlightCornerRadius, _wordHighlightCornerRadius;
    board::StyledSerializableData<engine::Insets> _handHighlightMargin;
    engine::RoutineHandle _lesson, _tooltipChange;
    std::vector<engine::AtEnd> _restingTiles;  // no finger takes them

    REFLECT(GameplayTutorial, (AbstractTutorial), _handHighlightCornerRadius, _wordHighlightCornerRadius,
            _handHighlightMargin)
};

}  // namespace quillora::session
