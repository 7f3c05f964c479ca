#pragma once

#include "game/model/level/GridPosition.h"
#include "screens/board/layout/GameScreenLayoutData.h"
#include "screens/session/tutorial/ITutorialVisual.h"
#include "shell/locks/Locker.h"

namespace quillora::board {
class DraggableLetter;
}

namespace quillora::session {

class GameInstanceDependencies;

/// A guided moment of the game screen. The grid can't be zoomed while it is shown.
class AbstractTutorial : public engine::Component {
public:
    void Init(GameInstanceDependencies& dependencies, ITutorialVisual& visual);
    void Show();
    void Hide();
    bool IsShown() const { return _isShown; }

protected:
    using Tiles = std::span<const engine::Ref<board::DraggableLetter>>;

    /// In real seconds after it has been hidden, the board is as it was before.
    static constexpr float RestoreDelay = 0.3f;

    virtual void ShowInternal() = 0;
    virtual void HideInternal() = 0;
    virtual void InitInternal() {}

    GameInstanceDependencies& Dependencies() const { return *_dependencies; }
    ITutorialVisual& Visual() const { return *_visual; }
    const board::GameScreenLayoutData& Layout() const;
    Tiles Hand() const;

    /// For its routine: however that ends, the tutorial doesn't stay.
    [[nodiscard]] engine::AtEnd HideAtEnd();

    /// Around the tiles of the hand, with as much room as the layout leaves.
    board::LayoutRect GetHandHighlight() const;
    /// Where the hint button stands on the screen. Tablets enlarge it, and may move it with its row.
    board::LayoutRect GetHintButtonRect() const;
    /// Until one of the tiles lies in a cell. At first no touch counts, so that the player sees what is asked.
    engine::Routine WaitForPlayerMove(bool hideTooltipOnTouch, Tiles lettersToMove);

    void SendDisplay(std::string_view screen) const;
    void SendAction(std::string_view screen) const;

    std::optional<shell::Locker> ScreenLocker;  ///< named after the tutorial's own class

private:
    engine::Ref<GameInstanceDependencies> _dependencies;
    engine::Ref<ITutorialVisual> _visual;
    bool _isShown = false;
    engine::AtEnd _zoom;  // the grid isn't zoomed while it is shown

    REFLECT(AbstractTutorial, (engine::Component))
};

}  // namespace quillora::session
