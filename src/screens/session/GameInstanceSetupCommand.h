#pragma once

#include "engine/object/RectTransform.h"
#include "screens/board/clues/HintsEnlarger.h"
#include "screens/board/layout/GameScreenLayoutBuilder.h"
#include "screens/board/layout/GameScreenLayouts.h"

namespace quillora::game {
class IGameInstanceEntryData;
}

namespace quillora::session {

class GameInstanceDependencies;

/// The parts of the screen that are set up here and that no other component asks for.
struct GameScreenParts {
    engine::Ref<engine::RectTransform> BannerContainer;
    engine::Ref<board::GameScreenLayoutBuilder> LayoutBuilder;
    engine::Ref<board::GameScreenStaticLayout> StaticCanvasLayout;
    engine::Ref<board::GameScreenDynamicLayout> DynamicCanvasLayout;
    engine::Ref<board::SwapPopupContainerLayout> SwapPopupContainerLayout;
    engine::Ref<board::HintsEnlarger> HintsEnlarger;

    REFLECT(GameScreenParts, (), BannerContainer, LayoutBuilder, StaticCanvasLayout, DynamicCanvasLayout,
            SwapPopupContainerLayout, HintsEnlarger)
};

/// All that comes before a game's first frame: the screen is laid out, and the saved game restored or the hands dealt.
class GameInstanceSetupCommand {
public:
    GameInstanceSetupCommand(GameInstanceDependencies& dependencies, const GameScreenParts& parts)
        : _dependencies(dependencies), _parts(parts) {}

    /// False when the saved game can't be restored: that has been reported, and nothing has been saved.
    [[nodiscard]] bool Execute();
    /// The same for a game that is being played: everything finds its place again, and the player's tiles theirs.
    void LayOutAgain();

private:
    using EntryData = game::IGameInstanceEntryData;

    void Init();
    void UpdateLayouts();
    void SetupGame();
    bool TryLoadGame(const EntryData& entry);
    std::vector<game::GridPosition> OnTheGrid(std::vector<game::GridPosition> cells) const;
    void LoadScoreboard(const EntryData& entry);
    void LoadLetterHands(const EntryData& entry);
    void LoadPreSubmitLetters(const EntryData& entry);

    GameInstanceDependencies& _dependencies;
    const GameScreenParts& _parts;
};

}  // namespace quillora::session
