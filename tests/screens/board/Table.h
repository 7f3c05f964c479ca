/*
 * Sets up a playable board for the tests: a real view from the board template, a real game and
 * saver, and small replacements for remote configuration, vibration and the session. A test
 * changes setup if it needs to and calls Deal, which connects the parts, initializes and lays them
 * out, and makes the tiles interactive. After that it reaches tiles and cells through Tile, Slot
 * and Place. The board points to services that the fixture owns, and the view lives under the
 * fixture's own screen object.
 */
#pragma once

#include "engine/base/Log.h"
#include "game/analytics/DudurazarAnalytics.h"
#include "game/model/TestGame.h"
#include "game_data/Program.h"
#include "game_data/games/GameInstanceSavers.h"
#include "screens/board/RandomFingers.h"
#include "screens/board/clues/HintBackgrounds.h"
#include "screens/board/grid/GridCellView.h"
#include "screens/board/input/InputController.h"
#include "screens/board/input/InputStateMachine.h"
#include "screens/board/layout/GameScreenLayoutBuilder.h"
#include "screens/board/layout/GameScreenLayouts.h"
#include "screens/board/moves/GameInstanceAnimations.h"
#include "screens/board/moves/OpponentView.h"
#include "screens/board/pools/GameViewPools.h"
#include "screens/board/score/ScoreboardView.h"
#include "screens/board/styles/GameWindowStyleController.h"
#include "screens/board/tiles/DynamicOffsetController.h"
#include "screens/board/tiles/TileHighlightController.h"
#include "shell/config/ConfigController.h"
#include "shell/services/SoundManager.h"
#include "shell/services/VibrationManager.h"
#include "ui/framework/layout/SafeAreaContent.h"

namespace quillora::board::test {

struct FixedConfig : core::VInitializeBase, platform::IConfigController {
    engine::Value values;

    // The reader runs for a key that is present and is left alone otherwise; the result tells
    // which it was.
    bool Read(const std::string& key, const Reader& reader) const override {
        const engine::Value* value = values.find(key);
        if (value) reader(*value);
        return value;
    }
    engine::Event<>& ConfigUpdated() override { return _updated; }
    bool IsConfigLoaded() const override { return true; }
    std::string GetParamDictionaryJson() const override { return values.text(); }

private:
    // The values are already there, so nothing has to load.
    void OnInitialize() override { SetInitialized(); }
    engine::Event<> _updated;
};

struct FeltVibrations : engine::Tracked, shell::IVibrationManager {
    // In the order they came; tests compare the whole list or clear it first.
    std::vector<shell::VibrationType> felt;
    void Vibrate(shell::VibrationType type) override { felt.push_back(type); }
};

/// A board without a session: nobody takes turns.
struct LoneBoard : BoardDependencies {
    // Takes the board while its parts are still unset, so it is not started before Deal has filled
    // them in.
    InputStateMachine input{*this};

    bool IsGameStarted() const override { return true; }
    // Routines run on the Animations part, so nothing can be started before Deal has found it.
    engine::RoutineHandle Start(engine::Routine routine) override { return Animations->start(std::move(routine)); }
    void RefillEmptyLetterInHandForTutorial(game::PlayerType player) override {
        GameInstance->RefillEmptyLetterInHand(player);
    }
    // The end of a game opens no other screen here.
    void InvokeWinScreen() override {}
};

/// The board on a phone, set up in the session's order, with the player to move.
class TableTest : public testing::Test, public Player {
protected:
    TableTest() {
        // An exception that lands in the log fails the running test. Tests without expectations of
        // their own, such as those that destroy the view, rely on this.
        engine::Log::onEntry().subscribe(&board, [](const engine::LogEntry& entry) {
            EXPECT_NE(entry.type, engine::LogType::Exception) << entry.message << "\n" << entry.stackTrace;
        });
        program.Context().Bind(_sound);
        program.Context().Bind(_analytics);
        program.StartSaves();
        // Zoom stays off until the tutorial is completed; a test that needs the tutorial sets this
        // back before it deals.
        program.saves->TutorialProgress.SetTutorialCompleted(true);
        _screen.add<engine::Canvas>();
        _screen.add<engine::CanvasScaler>();
    }
    // Runs before the members are destroyed, so the view goes while the board and the services
    // that it uses still exist.
    ~TableTest() override { _screen.destroy(); }

    /// Starts the game that `setup` describes, with this remote configuration.
    void Deal(std::string_view config = "{}") {
        // Has to be filled before the parts are initialized, as they get their switches from it.
        _config.values = engine::Value::parse(config);
        Connect();
        board.StyleController->Initialize(board);
        Part<HintBackgroundsController>().Initialize(board);
        board.ScoreboardView->Initialize(board);
        board.GridView->Initialize(board);
        board.ZoomBehaviour->Initialize(board);
        board.Animations->Initialize(board);
        Hand().Init(board);
        // Comes between initializing the parts and filling them: the slots and the hand are built
        // after the layout is known.
        LayOut();
        board.ScoreboardView->Setup();
        board.GridView->RebuildLetterSlots();
        Hand().UpdateUserHand(true);
        board.StyleController->ApplyStyle(setup.Style);
        board.input.Start();
        board.GameInstanceSaver->Save();
        board.DynamicOffsetController->Setup(board);
        Part<TileHighlightController>().Initialize(board);
        board.GridView->UpdateCellStates();
        // Stands in for the session giving the turn to the player; without it a tile ignores taps.
        for (const auto& tile : Hand().Letters()) tile->SetInteractable(true);
        // Lets whatever dealing has set in motion come to rest, so that tests start from a still
        // board.
        step(0.5f);
    }

    // Searches the children of the view, so it works from Connect onwards.
    template <class T>
    T& Part() const {
        return *engine::Ref<T>(view->getInChildren<T>());
    }
    UserLetterHandBehaviour& Hand() const { return *board.UserLetterHandBehaviour; }
    DraggableLetter& Tile(int index) const { return *Hand().Letters()[index]; }
    LetterSlot& Slot(int x, int y) const {
        return *engine::Ref(board.GridView->GetLetterSlot(game::GridPosition(x, y)));
    }
    /// From a finger to the tile that it holds.
    Vec2 Lift() const { return {0, DraggableLetter::DragTranslateOffset * _screen.rect().toWorld().d}; }
    /// Where a finger holds a tile over that spot.
    Vec2 Below(Spot spot) const { return Vec2(spot) - Lift(); }
    void Place(int tile, game::GridPosition cell) {
        // The finger aims below the cell because the tile is held above it by Lift.
        drag(Tile(tile), Below(Slot(cell.X, cell.Y)));
        step(0.35f);
        // A failed assertion leaves only this helper; the calling test goes on after it.
        ASSERT_EQ(Tile(tile).CurrentSlot(), &Slot(cell.X, cell.Y));
    }

    // Declared before program, which needs its path, and therefore also destroyed after it.
    game::test::TemporaryFolder folder;
    game::test::Program program{folder.path};
    // The row is y and the character in it x, both from 0. A capital is a cell to fill and a small
    // letter a given one: in "#bAck#aA" the cell (2, 1) awaits an A, and (1, 1) already shows its
    // b.
    game::GameInstanceSetup setup =
        game::test::Setup({u"########", u"#bAck#aA", u"########", u"#STTUDIO", u"#ORANGES", u"#LETTERS", u"#PICTURE",
                           u"#MORNING", u"#HARVEST", u"#WEATHER"});
    FeltVibrations vibration;
    LoneBoard board;
    engine::Ref<engine::Object> view;

private:
    void Connect() {
        // One saver serves both the board and the game. It goes into setup before the game is made
        // from it, and gets the finished game afterwards.
        board.GameInstanceSaver = setup.InstanceSaver = std::make_shared<game::DefaultGameInstanceSaver>();
        board.GameInstance = std::make_shared<game::GameInstance>(setup);
        board.GameInstanceSaver->Init(*board.GameInstance);
        board.SaveDataManager = program.saves.get();
        board.NimboConfig = &_config;
        board.SoundManager = _sound.get();
        board.VibrationManager = &vibration;
        board.DudurazarAnalytics = _analytics.get();
        board.InputController = &_inputController;

        view = &engine::app().assets().get<engine::Template>("board/board").instantiate(&_screen);
        // Takes the type of each part from the reference that is to hold it, so another part needs
        // no more than its name in the list below.
        const auto find = [this]<class... Parts>(engine::Ref<Parts>&... parts) { ((parts = &Part<Parts>()), ...); };
        find(board.SafeArea, board.PoolsContainer, board.StyleController, board.GridView, board.ScoreboardView,
             board.OpponentView, board.UserLetterHandBehaviour, board.ZoomBehaviour, board.DynamicOffsetController,
             board.Animations, board.ButtonsContainer);
    }
    void LayOut() {
        // Any style other than Default gets the Sand layout.
        const auto type =
            setup.Style == game::GameWindowStyle::Default ? GameScreenLayoutType::Default : GameScreenLayoutType::Sand;
        board.SafeArea->Apply();
        const auto layout = Part<GameScreenLayoutBuilder>().Build(setup.LevelConfig->Size, type, setup.LetterHandSize);
        Part<GameScreenStaticLayout>().Rebuild(*layout);
        Part<GameScreenDynamicLayout>().Rebuild(*layout);
        // The game keeps the same layout object, where tests can read the places of the hand.
        board.GameInstance->GameScreenLayoutData = layout;
        board.GridView->UpdateLayout();
        board.ZoomBehaviour->UpdateLayout();
    }

    FixedConfig _config;
    InputController _inputController;
    std::shared_ptr<shell::SoundManager> _sound = std::make_shared<shell::SoundManager>();
    std::shared_ptr<game::DudurazarAnalytics> _analytics = std::make_shared<game::DudurazarAnalytics>();
    // Created by the engine and merely referred to here, which is why the destructor destroys it
    // explicitly.
    engine::Object& _screen = engine::Object::create("Screen");
};

}  // namespace quillora::board::test
