// The board with a shipped level, some moves into a game, so that every state of a cell can be seen.

#include "engine/app/Application.h"
#include "engine/assets/Bundle.h"
#include "engine/base/Registration.h"
#include "game_data/levels/BuiltInLevelsConfig.h"
#include "platform/config/IConfigController.h"
#include "screens/board/clues/HintBackgrounds.h"
#include "screens/board/clues/HintsEnlarger.h"
#include "screens/board/grid/GridView.h"
#include "screens/board/layout/GameScreenLayoutBuilder.h"
#include "screens/board/layout/GameScreenLayouts.h"
#include "screens/board/pools/GameViewPools.h"
#include "screens/board/score/ScoreboardView.h"
#include "screens/board/styles/GameWindowStyleController.h"
#include "screens/board/tiles/UserLetterHandBehaviour.h"
#include "screens/board/zoom/ZoomBehaviour.h"
#include "storage/record/GeneratedContainer.h"
#include "ui/framework/layout/SafeAreaContent.h"

namespace gallery {

using namespace quillora;
using namespace quillora::board;
using game::GridPosition;
using game::PlayerType;

namespace {

// Says that it is loaded and yet finds no entry, so the board can be set up without any
// configuration behind it.
struct NoConfig : core::VInitializeBase, platform::IConfigController {
    bool Read(const std::string&, const Reader&) const override { return false; }
    engine::Event<>& ConfigUpdated() override { return _updated; }
    bool IsConfigLoaded() const override { return true; }
    std::string GetParamDictionaryJson() const override { return {}; }

private:
    void OnInitialize() override { SetInitialized(); }
    engine::Event<> _updated;
};

// Takes the place of a running session. Routines run on the grid view, so GridView must be set
// before anything calls Start. The refill and the win screen do nothing, which leaves the board in
// the state that ShowStates gives it.
struct BoardWithoutSession : BoardDependencies {
    bool IsGameStarted() const override { return true; }
    engine::RoutineHandle Start(engine::Routine routine) override { return GridView->start(std::move(routine)); }
    void RefillEmptyLetterInHandForTutorial(PlayerType) override {}
    void InvokeWinScreen() override {}
};

template <class Record>
Record Read(const engine::Bundle& file, const std::string& name) {
    return *storage::GeneratedContainer<Record>::DeserializeContainer(file.read(name).value());
}

}  // namespace

/// The board lies behind the gallery's bar and has the whole screen.
class BoardExample : public engine::Component {
protected:
    // The order of the three steps is fixed: SetUpBoard needs the game instance that StartGame
    // makes, and ShowStates needs the slots that SetUpBoard builds.
    void onCreated() override {
        engine::Object& frame = object().root();
        if (!frame.get<engine::CanvasScaler>()) return;  // the scene is only being checked
        _view = &engine::app().assets().get<engine::Template>("board/board").instantiate(&frame);
        _view->setSiblingIndex(1);
        StartGame();
        SetUpBoard();
        ShowStates();
    }
    void onDestroyed() override {
        // The board hangs under the root object, not under this component, so it is removed here.
        // _view is empty when onCreated returned early.
        if (_view) _view->destroy();
    }

private:
    template <class T>
    T& Part() const {
        // The result is dereferenced at once, so the board's template must contain each part that
        // is asked for.
        return *_view->getInChildren<T>();
    }

    void StartGame() {
        auto& assets = engine::app().assets();
        const std::string* path = assets.get<kelda::vexa::BuiltInLevelsConfig>("vexa/levels").Find(_level, 0);
        auto file = engine::Bundle::fromMemory(assets.files().read(*path).value());
        const auto description = Read<game::LevelBundleRecord>(*file, game::levelBundleName);
        const auto data = Read<game::LevelBundleDataRecord>(*file, description.LevelBundleDataPath);

        game::GameInstanceSetup setup{.Style = _style, .LetterHandSize = _hand};
        setup.LevelConfig = std::make_shared<game::LevelConfig>(
            kelda::vexa::VexaLevel{}, 1, engine::Vec2i{description.Width, description.Height}, data, "", file.get());
        assets.adopt(std::move(file));
        // The built-in default balance, so the example doesn't depend on the shipped numbers.
        setup.BalanceConfig = std::make_shared<game::BalanceConfig>(game::BalanceConfig::CreateDefault());
        setup.BotConfig = setup.BalanceConfig->BotsConfig->GetBotConfig(game::BotType::Medium);
        _board.GameInstance = std::make_shared<game::GameInstance>(setup);
        // Only the user's hand is dealt, as no opponent's turn is played here.
        _board.GameInstance->RefillEmptyLetterInHand(PlayerType::User);
    }

    void SetUpBoard() {
        // Each reference's own type decides which component is looked up. This has to run before
        // the Initialize calls, which are handed _board and may read any of these parts.
        const auto find = [this]<class... Parts>(engine::Ref<Parts>&... parts) { ((parts = &Part<Parts>()), ...); };
        find(_board.PoolsContainer, _board.StyleController, _board.GridView, _board.ScoreboardView,
             _board.UserLetterHandBehaviour, _board.ZoomBehaviour);
        _board.NimboConfig = &_config;
        Part<HintBackgroundsController>().Initialize(_board);
        Part<HintsEnlarger>().Initialize(_board);
        _board.ScoreboardView->Initialize(_board);
        _board.GridView->Initialize(_board);
        _board.ZoomBehaviour->Initialize(_board);
        _board.UserLetterHandBehaviour->Init(_board);

        Part<ui::SafeAreaContent>().ApplyForce();
        // Every style but Default takes the Blue layout.
        const auto type =
            _style == GameWindowStyle::Default ? GameScreenLayoutType::Default : GameScreenLayoutType::Blue;
        const auto layout = Part<GameScreenLayoutBuilder>().Build(_board.GameInstance->LevelConfig().Size, type, _hand);
        // The game and both layouts below share this one result, so they agree on the sizes.
        _board.GameInstance->GameScreenLayoutData = layout;
        Part<GameScreenStaticLayout>().Rebuild(*layout);
        Part<GameScreenDynamicLayout>().Rebuild(*layout);

        _board.ScoreboardView->Setup();
        // Must come before ShowStates, which picks its cells from these slots.
        _board.GridView->RebuildLetterSlots();
        _board.UserLetterHandBehaviour->UpdateUserHand(false);
        _board.StyleController->ApplyStyle(_style);
        _board.GridView->UpdateCellStates();
        Part<HintsEnlarger>().Enable();
    }

    /// From the top: found letters, the opponent's last ones, a placed tile, hints, and where a tile would land.
    void ShowStates() {
        // Gathered once, before any cell is filled, so the indices below keep their meaning. The
        // level needs at least 17 open cells, or at(16) throws, and an 18th if the highlight is to
        // have a cell of its own.
        std::vector<LetterSlot*> open;
        for (const auto& slot : _board.GridView->LetterSlots())
            if (slot->IsAvailable()) open.push_back(slot.get());
        game::GameInstance& game = *_board.GameInstance;
        // Fills cells 0 to 8. The last two, 7 and 8, are then named as the opponent's last move,
        // which leaves 0 to 6 as letters found earlier.
        for (int i = 0; i < 9; ++i) game.Grid[open.at(i)->GridPosition()].State = game::CellState::Filled;
        game.LastMovePlayer = PlayerType::Opponent;
        game.LastMove = {open.at(7)->GridPosition(), open.at(8)->GridPosition()};
        // Called after the cells and the last move are set in the game, so that the view is
        // refreshed from all of them together.
        _board.GridView->UpdateCellStates();

        for (const auto& tile : _board.UserLetterHandBehaviour->Letters()) tile->SetInteractable(true);
        // Takes the second tile, so _hand must be at least 2. Cell 9 stays open between the found
        // letters and this tile.
        _board.UserLetterHandBehaviour->Letters()[1]->PlaceInSlot(*open.at(10), false);
        for (const int i : {12, 15, 16}) open.at(i)->CellView().AppearAsHint(false);
        open.back()->CellView().ShowHighlight();
        // These numbers go to the scoreboard alone; the score in the game instance stays as it
        // was.
        _board.ScoreboardView->SetScore(PlayerType::User, 23, false);
        _board.ScoreboardView->SetScore(PlayerType::Opponent, 118, true);
    }

    GameWindowStyle _style = GameWindowStyle::Default;
    std::uint32_t _level = 0;  // its id
    int _hand = 5;

    // Declared before _board, which keeps a pointer to it, so it is destroyed after _board.
    NoConfig _config;
    BoardWithoutSession _board;
    engine::Ref<engine::Object> _view;

    REFLECT(BoardExample, (engine::Component), _style, _level, _hand)
};

const engine::Registered<BoardExample> boardExample;

}  // namespace gallery
