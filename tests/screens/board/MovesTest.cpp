/*
 * Plays whole moves on a dealt board and looks at cells, tiles, scores, vibrations and sounds
 * while the move animations run. Submit loads the hand, carries tiles to cells, lets the game
 * judge the letters and hands the results to the animations. Show notes the start time, and StepTo
 * then runs frames up to a moment counted from it. Deal has to come first, and changes to setup
 * before that, because the game is built from setup there.
 */
#include "engine/draw/Renderer.h"
#include "engine/sound/AudioSource.h"
#include "screens/board/Table.h"

namespace quillora::board::test {

using game::PlayerType;

class MovesTest : public TableTest {
protected:
    /// The first tiles get these letters, are carried to these cells and submitted.
    void Submit(std::u16string letters, const std::vector<game::GridPosition>& cells) {
        board.GameInstance->SetHandLetters(PlayerType::User, letters);
        Hand().UpdateUserHand(false);
        std::vector<game::LetterMove> moves;
        // The loop runs over the cells, so surplus letters stay in the hand; there must be at
        // least as many letters as cells. Index i is the letter, the tile and the hand position in
        // the move at once.
        for (int i = 0; i < std::ssize(cells); ++i) {
            Place(i, cells[i]);
            moves.push_back({letters[i], i, cells[i]});
        }
        results = board.GameInstance->SubmitLetterOnGrid(moves);
        // Tiles vibrate when they are put down, so this leaves just what the move itself sets off.
        vibration.felt.clear();
        Show(board.Animations->PlayUserMoveAnimations(results));
    }
    void Show(engine::Routine routine) {
        _start = engine::app().clock().time();
        showing = board.Start(std::move(routine));
    }
    /// Seconds after the start of the move.
    void StepTo(double seconds) {
        while (engine::app().clock().time() - _start < seconds) step();
    }
    int Score(PlayerType player = PlayerType::User) const { return board.ScoreboardView->GetScore(player); }
    // A tile lying on a cell does not fill it; the cell fills when the animation gives it the
    // letter.
    bool IsFilled(int x, int y) { return !Slot(x, y).CellView().CanPlaceLetter(); }
    /// Of the pixels of a cell, from 0 to 255 in each channel.
    int Darkest(int x, int y) {
        const engine::Rect cell = Slot(x, y).rect().worldRectangle();
        const engine::Picture picture = engine::app().renderer().capture();
        int darkest = 3 * 255;
        // Starting one pixel in and stopping short of the far edge keeps the border and
        // half-covered pixels out.
        for (int row = int(cell.y) + 1; row < int(cell.yMax()); ++row)
            for (int column = int(cell.x) + 1; column < int(cell.xMax()); ++column) {
                // World y grows upwards and picture rows count from the top, hence the flip.
                const engine::Color32 pixel = picture.at(column, picture.size.y - 1 - row);
                darkest = std::min(darkest, pixel.r + pixel.g + pixel.b);
            }
        return darkest;
    }

    std::vector<game::MoveResult> results;
    engine::RoutineHandle showing;

private:
    double _start = 0;
};

TEST_F(MovesTest, RightLettersStayAndWrongOnesFlyBack) {
    Deal();
    Submit(u"TUZAA", {{3, 3}, {4, 3}, {5, 6}});
    // Checked before any further frame, so the vibration has to come at once. One right letter is
    // enough for Success; the all-wrong move below gives Failure.
    EXPECT_EQ(vibration.felt, std::vector{shell::VibrationType::Success});
    StepTo(0.55);
    EXPECT_FALSE(IsFilled(3, 3));
    StepTo(0.65);
    EXPECT_TRUE(IsFilled(3, 3) && IsFilled(4, 3));
    EXPECT_TRUE(Slot(5, 6).IsAvailable());
    StepTo(0.95);
    EXPECT_EQ(Score(), 0);
    StepTo(1.85);
    // Two right letters bring 1 each and the wrong one takes 1 away: 2 - 1 = 1.
    EXPECT_EQ(Score(), 1);
    EXPECT_TRUE(showing.isRunning());
    StepTo(2);
    EXPECT_FALSE(showing.isRunning());
    EXPECT_TRUE(IsHome(Tile(0)) && !Tile(0).IsShown());
    EXPECT_TRUE(IsHome(Tile(2)) && Tile(2).IsShown());
    EXPECT_EQ(Tile(2).GetLetter(), u'Z');
}

TEST_F(MovesTest, ARightLetterStaysDarkWhileItsTileFades) {
    Deal();
    Submit(u"TAAAA", {{3, 3}});
    // Measured while the tile still covers the cell. If the cell's own letter came in too slowly
    // under the fading tile, the darkest pixel would grow lighter than this by more than 10 of
    // 765.
    const int ink = Darkest(3, 3);
    for (const double moment : {0.65, 0.7, 0.75, 0.85, 1.}) {
        StepTo(moment);
        EXPECT_LE(Darkest(3, 3), ink + 10) << moment;
    }
}

TEST_F(MovesTest, WrongLettersNeverShowAScoreBelowZero) {
    Deal();
    Submit(u"ZAAAA", {{3, 3}});
    EXPECT_EQ(vibration.felt, std::vector{shell::VibrationType::Failure});
    StepTo(2);
    EXPECT_EQ(Score(), 0);

    // What a move has taken below zero, its word makes up for first.
    Submit(u"ZZAAA", {{3, 3}, {4, 3}, {7, 1}});
    while (showing.isRunning()) step();
    // The third result is the A at (7, 1), which completes "aa" although both other letters are
    // wrong.
    EXPECT_GT(results[2].WordsScore(), 0);
    EXPECT_EQ(Score(), std::max(0, GetTotalScore(results, *board.GameInstance)));
}

TEST_F(MovesTest, BonusLettersAndWordsAddUpToTheGamesScoreShortestWordFirst) {
    setup.DeckBonusEnabled = true;
    setup.LetterHandSize = 4;
    Deal();
    Submit(u"AATU", {{2, 1}, {7, 1}, {3, 3}, {4, 3}});
    // The bonus of 4 already shows when Submit returns, so it is the first entry. Four letters
    // then make 8, the two single-letter words 9 and 10, "aa" 12 and "back" 16.
    std::vector<int> shown{Score()};
    while (showing.isRunning()) {
        step();
        if (Score() != shown.back()) shown.push_back(Score());
    }
    // Bonus, letters, two words down of one letter each, "aa", "back".
    EXPECT_EQ(shown, (std::vector{4, 8, 9, 10, 12, 16}));
    EXPECT_EQ(Score(), GetTotalScore(results, *board.GameInstance));
}

TEST_F(MovesTest, TheWordsOfATurnSoundHigherAndHigher) {
    auto& assets = engine::app().assets();
    sound::PlaybackController::AddSettings(&assets.get<sound::SoundEngineSettingsScriptable>("sound/project"));
    const auto* clip = &assets.get<engine::AudioClip>("sound/word_success");
    // Gathers the different pitches of the word sound in the order they are first heard, until the
    // animation ends. Equal pitches count once, so four entries in sorted order mean that each
    // word sounds higher than the last.
    const auto pitches = [&] {
        std::vector<float> heard;
        while (showing.isRunning()) {
            step();
            for (const auto& root : engine::app().scenes().persistent().roots())
                for (const auto* source : root->allInChildren<engine::AudioSource>())
                    if (source->clip() == clip && !std::ranges::count(heard, source->pitch()))
                        heard.push_back(source->pitch());
        }
        return heard;
    };
    // Each free cell ends a word across and one down.
    setup = game::test::Setup({u"########", u"#bAck#aA", u"########", u"#hEn####", u"########", u"#WEATHER"});
    Deal();
    Submit(u"AAEEE", {{2, 1}, {7, 1}});
    const auto four = pitches();
    ASSERT_EQ(four.size(), 4);
    EXPECT_TRUE(std::ranges::is_sorted(four));
    Submit(u"EEEEE", {{2, 3}});
    // One cell ends two words, and the new turn starts again from the lowest pitch.
    EXPECT_EQ(pitches(), std::vector(four.begin(), four.begin() + 2));
}

TEST_F(MovesTest, TheOpponentsLettersFlyInOneByOneAndAreReused) {
    Deal();
    const auto letters = board.OpponentView->object().allInChildren<OpponentLetterView>();
    const auto lyingOn = [&](int x, int y) {
        const auto found = std::ranges::find_if(
            letters, [&](auto* letter) { return letter->isActiveAndEnabled() && IsAt(letter, Slot(x, y)); });
        return found == letters.end() ? "" : (*found)->getInChildren<engine::Label>()->text();
    };
    // The index -1 stands where a user's move has the hand position; an opponent's letter comes
    // from the pool instead.
    Show(board.Animations->PlayOpponentMoveAnimations({{.Move{u't', -1, {3, 3}}}, {.Move{u'u', -1, {4, 3}}}}, 2));
    StepTo(0.45);
    EXPECT_EQ(lyingOn(3, 3) + lyingOn(4, 3), "T");
    StepTo(1.05);
    EXPECT_EQ(lyingOn(3, 3) + lyingOn(4, 3), "TU");
    EXPECT_FALSE(IsFilled(3, 3));
    StepTo(1.25);
    EXPECT_TRUE(IsFilled(3, 3) && IsFilled(4, 3));
    EXPECT_EQ(Score(PlayerType::Opponent), 0);
    StepTo(2.5);
    EXPECT_EQ(Score(PlayerType::Opponent), 2);
    EXPECT_FALSE(showing.isRunning());
    EXPECT_EQ(lyingOn(3, 3), "");

    // With no moves the routine is over before Start returns. The idle count then shows that the
    // letters of the move before went back to the pool.
    Show(board.Animations->PlayOpponentMoveAnimations({}, 0));
    EXPECT_FALSE(showing.isRunning());
    EXPECT_EQ(board.OpponentView->get<OpponentLettersPool>()->IdleCount(), letters.size());
}

}  // namespace quillora::board::test
