/*
 * Plays letters on small drawn grids and checks the points, the finished words and the state of
 * the game afterwards. Setup draws the level, Moves reads the right letters from the grid, and
 * SubmitLetterOnGrid returns one result for each move, with points for the cell apart from points
 * for words. The order of moves matters, since a word counts for the letter that fills its last
 * empty cell. The last test asks the word finder directly.
 */
#include "TestGame.h"

using namespace quillora;
using namespace quillora::game;

namespace {

class ScoringTest : public test::GameTest {
protected:
    /// What each letter of a move brings for itself and for words.
    static std::vector<std::pair<int, int>> Scores(GameInstance& game, const std::vector<LetterMove>& moves) {
        std::vector<std::pair<int, int>> scores;
        for (const auto& result : game.SubmitLetterOnGrid(moves))
            scores.emplace_back(result.CellScore, result.WordsScore());
        return scores;
    }
};
using Pairs = std::vector<std::pair<int, int>>;

TEST_F(ScoringTest, WordsCountForTheLetterThatCompletesThem) {
    GameInstance game(test::Setup({u"#####", u"#CAT#", u"#o#E#", u"#W#N#", u"#####"}));
    EXPECT_EQ(Scores(game, test::Moves(game, {{1, 1}, {2, 1}})), (Pairs{{1, 0}, {1, 0 + 1}}));  // A stands alone below
    // W ends COW, whose O was given, for 3 and is a one-letter word across for 1 more. T ends CAT
    // for 3, while TEN still lacks E and N.
    EXPECT_EQ(Scores(game, test::Moves(game, {{1, 3}, {3, 1}})), (Pairs{{1, 3 + 1}, {1, 3}}));
    EXPECT_EQ(game.OpenedCellsLeft(), 2);
    EXPECT_FALSE(game.IsGameCompleted());
    // A wrong letter costs a point and leaves its cell open. A letter for a filled cell, or for
    // the default position, neither earns nor costs anything.
    EXPECT_EQ(Scores(game, {{u'X', 0, {3, 2}}, {u'T', 0, {3, 1}}, {u'T', 0, {}}}), (Pairs{{-1, 0}, {0, 0}, {0, 0}}));
    EXPECT_EQ(game.OpenedCellsLeft(), 2);

    const auto results = game.SubmitLetterOnGrid(test::Moves(game, {{3, 3}, {3, 2}}));
    EXPECT_EQ(results[1].Words[1].Word.Text, u"TEN");
    EXPECT_EQ(results[1].Words[1].Score, 3);
    EXPECT_TRUE(game.IsGameCompleted());
    EXPECT_EQ(game.Progress(), 1);
}

TEST_F(ScoringTest, ACellOutsideTheGridIsRefusedBeforeAnythingChanges) {
    GameInstance game(test::Setup({u"####", u"#AT#", u"####"}));
    // The grid is 4 wide and 3 high, so {4, 0} lies just one column past the edge.
    for (const GridPosition outside : {GridPosition(0, 4), {4, 0}, {255, 255}}) {
        // The first move is right and would fill a cell. Two cells must still be open below, so
        // positions are checked before the first letter is placed.
        EXPECT_THROW(game.SubmitLetterOnGrid({{u'A', 0, {1, 1}}, {u'A', 1, outside}}), std::out_of_range);
        EXPECT_THROW(game.WordFinder.GetWordsByPosition(outside), std::out_of_range);
    }
    EXPECT_EQ(game.OpenedCellsLeft(), 2);
}

TEST_F(ScoringTest, AWholeHandOfRightLettersEarnsABonus) {
    auto setup = test::Setup({u"#######", u"#ABCDEF"});
    setup.DeckBonusEnabled = true;
    const auto total = [&](std::initializer_list<std::pair<int, int>> cells, bool hasFault) {
        GameInstance game(setup);
        auto moves = test::Moves(game, cells);
        // The first move costs 1 instead of earning 1, its one-letter word is lost too, and so is
        // the bonus: 10 - 2 - 1 = 7.
        if (hasFault) moves[0].Letter = u'?';
        return GetTotalScore(game.SubmitLetterOnGrid(moves), game);
    };
    const int letters = 5, singles = 5;  // each letter is a word from top to bottom
    EXPECT_EQ(total({{1, 1}, {2, 1}, {3, 1}, {4, 1}, {5, 1}}, false), letters + singles + 5);
    EXPECT_EQ(total({{1, 1}, {2, 1}, {3, 1}, {4, 1}, {5, 1}}, true), letters + singles - 2 - 1);
    // Four letters and four one-letter words give 8, with no bonus because the hand has five. The
    // row itself never scores here, as F is still missing.
    EXPECT_EQ(total({{1, 1}, {2, 1}, {3, 1}, {4, 1}}, false), 8);
}

TEST_F(ScoringTest, ScoresNeverFallBelowZero) {
    GameInstance game(test::Setup({u"###", u"#AB"}));
    game.AddScore(PlayerType::User, 3);
    // 3 - 5 stops at 0, and PrevScores keeps the 3 from before the change. SetScore below differs:
    // it moves the previous score along with the new one.
    game.AddScore(PlayerType::User, -5);
    EXPECT_EQ(game.GetScore(PlayerType::User), 0);
    EXPECT_EQ(game.PrevScores[PlayerType::User], 3);
    EXPECT_EQ(game.MatchResult(), MatchResult::Draw);
    game.SetScore(PlayerType::Opponent, 1);
    EXPECT_EQ(game.PrevScores[PlayerType::Opponent], 1);
    EXPECT_EQ(game.MatchResult(), MatchResult::Loss);
}

TEST_F(ScoringTest, AMoveIsUndoneWithACopyOfTheGrid) {
    GameInstance game(test::Setup({u"####", u"#ABC"}));
    const GridData before = game.Grid;
    game.SubmitLetterOnGrid(test::Moves(game, {{1, 1}, {2, 1}}));
    EXPECT_EQ(game.Grid.ToString(), " #  #  #  # \n #  A  B  _ \n");
    game.Grid.FillFrom(before);
    EXPECT_EQ(game.OpenedCellsLeft(), 3);
    // This grid also has eight cells, but with its sides swapped, so the shape has to match and
    // not just the number of cells.
    EXPECT_THROW(game.Grid.FillFrom(GridData(2, 4)), std::invalid_argument);
}

TEST(WordFinderTest, AWordIsEveryRunThatCannotBeLonger) {
    const GameInstance game(test::Setup({u"#####", u"#CATS", u"#O#O#", u"##A##"}));
    std::string words;
    for (const auto& [length, list] : game.WordFinder.LengthMap())
        for (const Word& word : list) words += std::to_string(length) + extensions::ToUtf8(word.Text) + " ";
    // The lower A has no neighbours across or down, yet it is listed once and not once for each
    // direction.
    EXPECT_EQ(words, "1A 1S 1O 1O 1A 2CO 2TO 4CATS ");
    // A clue cell gives a word of just itself with no text, so callers can read the first entry
    // there too.
    EXPECT_EQ(game.WordFinder.GetWordsByPosition({2, 2})[0].CellPositions, std::vector{GridPosition(2, 2)});
    EXPECT_TRUE(game.WordFinder.GetWordsByPosition({2, 2})[0].Text.empty());
}

}  // namespace
