/*
 * Checks the computer opponent: which moves it finds, which of them it plays and how its
 * difficulty changes with the results. On random grids the game's search is compared with
 * PlainSearch, a slow model that tries everything; where scores tie the order decides, so both
 * have to prefer the same combination. Moves are compared as text, so a different letter, cell or
 * order shows up. The difficulty test runs the update against a progress kept in memory.
 */
#include "TestGame.h"
#include "game/model/bots/BotDifficulty.h"

using namespace quillora;
using namespace quillora::game;

namespace {

class OpponentTest : public test::GameTest {
protected:
    /// A text of the moves: "A(1,2) B(3,4) ".
    static std::string Text(const std::vector<LetterMove>& moves) {
        std::string text;
        for (const auto& move : moves)
            text += fmt::format("{}({},{}) ", extensions::ToUtf8(move.Letter), move.Position.X, move.Position.Y);
        return text;
    }
    // Without given moves the opponent chooses for itself.
    static std::string Play(GameInstance& game, std::optional<std::vector<LetterMove>> given = {}) {
        std::vector<LetterMove> moves;
        for (const auto& result : game.ProceedBotMove(given)) moves.push_back(result.Move);
        return Text(moves);
    }
};

/// The rules of the search, literally: every combination in order, each letter by letter through the calculator.
struct PlainSearch {
    // With mayStay a slot may keep its letter. Without it each slot has to be played, and one that
    // fits no cell leaves no combination at all.
    PlainSearch(GameInstance& game, std::u16string_view letters, bool mayStay) {
        std::vector<std::vector<GridPosition>> options(letters.size());
        std::size_t rows = 1;
        for (std::size_t slot = 0; slot < letters.size(); ++slot) {
            // Staying is the first option and is written as GridPosition::Zero, so that position
            // must not be a playable cell. The cells follow column by column, and this order
            // settles ties.
            if (mayStay) options[slot].push_back(GridPosition::Zero);
            for (int x = 0; x < game.Grid.Width(); ++x)
                for (int y = 0; y < game.Grid.Height(); ++y)
                    if (const auto& cell = game.Grid[GridPosition(x, y)];
                        cell.State == CellState::Unfilled && cell.CorrectLetter == letters[slot])
                        options[slot].push_back({x, y});
            rows *= options[slot].size();
        }
        ScoreCalculator calculator(game.Grid, game.WordFinder, *game.Setup.BalanceConfig->RulesConfig);
        for (std::size_t row = 0; row < rows; ++row) {
            auto& moves = all.emplace_back().first;
            // Reads row as a number whose last digit, the last slot, changes fastest. With 2 and 3
            // options, row 4 takes option 4 % 3 = 1 in the last slot and 4 / 3 = 1 in the first.
            // There is no division by zero, because a slot without options makes rows 0.
            for (std::size_t slot = letters.size(), rest = row; slot-- > 0; rest /= options[slot].size())
                if (const auto position = options[slot][rest % options[slot].size()]; position != GridPosition::Zero)
                    moves.insert(moves.begin(), {letters[slot], static_cast<int>(slot), position});
            for (const auto& result : calculator.GetScore(moves)) all.back().second += result.TotalScore();
        }
    }
    int Best() const {
        int best = 0;
        for (const auto& [moves, score] : all) best = std::max(best, score);
        return best;
    }
    std::vector<LetterMove> Closest(int min, int max) const {
        const std::pair<std::vector<LetterMove>, int>* closest = nullptr;
        for (const auto& row : all) {
            // A combination without points is no answer, so a range of 0 to 0 gets the smallest
            // positive score.
            if (row.second <= 0) continue;
            // The first one inside the range wins, even if a later one lies nearer to its middle.
            if (row.second >= min && row.second <= max) return row.first;
            // Twice the distance to the middle of the range, which avoids halves. For 4 to 3 the
            // middle is 3.5, and scores of 3 and 4 both give 1.
            const auto distance = [&](int score) { return std::abs(2 * score - min - max); };
            // Strictly less, so the earlier of two equally distant rows stays.
            if (!closest || distance(row.second) < distance(closest->second)) closest = &row;
        }
        return closest ? closest->first : std::vector<LetterMove>();
    }
    std::vector<std::pair<std::vector<LetterMove>, int>> all;
};

TEST_F(OpponentTest, TheSearchFindsWhatLookingAtEveryCombinationFinds) {
    auto& random = _app.random();
    for (int round = 0; round < 150; ++round) {
        std::vector<std::u16string> rows(5, std::u16string(5, u'#'));
        // The top row and the left column stay without letters. Of the other cells about three
        // quarters get one, and two thirds of those are open.
        for (int cell = 6; cell < 25; ++cell)
            if (cell % 5 && random.below(4))
                rows[cell / 5][cell % 5] = (random.below(3) ? u"ABCD" : u"abcd")[random.below(4)];
        // Guarantees an open cell in every grid.
        rows[1][1] = u'A';
        GameInstance game(test::Setup(rows));
        std::u16string hand;
        // The fifth character is the zero of an empty slot.
        for (int slot = 0; slot < 4; ++slot) hand += u"ABCD\0"[random.below(5)];

        int best = 0;
        for (const auto& result : game.MoveScoreCalculator.GetMaxScore(hand)) best += result.TotalScore();
        // The best score may leave letters unplayed only if the hand has an empty slot; with a
        // full hand all four have to be placed.
        EXPECT_EQ(best, PlainSearch(game, hand, hand.find(u'\0') != hand.npos).Best()) << game.Grid.ToString();
        const PlainSearch search(game, hand, true);
        // Among the ranges are a reversed one, 4 to 3, which no score lies in, and one so high
        // that the best score is the nearest.
        for (const auto& [min, max] : {std::pair(0, 0), {1, 2}, {3, 3}, {4, 3}, {5, 8}, {9, 14}, {32767, 32767}})
            EXPECT_EQ(Text(game.MoveScoreCalculator.GetMovesForScore(hand, min, max)), Text(search.Closest(min, max)))
                << game.Grid.ToString() << extensions::ToUtf8(hand) << min << " to " << max;
    }
}

TEST_F(OpponentTest, ItPlaysItsBestOnlyWhenTheEndIsNear) {
    const auto setup = test::Setup({u"#######", u"#ABCDEF", u"#######", u"#GHIJKx"});
    GameInstance game(setup);
    game.SetHandLetters(PlayerType::User, u"F");
    game.SetHandLetters(PlayerType::Opponent, u"GHIJK");
    EXPECT_EQ(Play(game), "I(3,3) J(4,3) K(5,3) ");  // 6 of 16 points: from 30 to 50 percent
    EXPECT_EQ(game.GetScore(PlayerType::Opponent), 6);
    EXPECT_EQ(game.LetterHands[PlayerType::Opponent].ToString(), "G, H, -, -, -");
    // The hand isn't refilled between the plays, so this one uses it up and the next has nothing
    // to play.
    EXPECT_EQ(Play(game), "G(1,3) H(2,3) ");
    EXPECT_EQ(Play(game), "");

    GameInstance tutorial(setup);
    tutorial.SetHandLetters(PlayerType::User, u"F");
    tutorial.SetHandLetters(PlayerType::Opponent, u"GHIJK");
    const auto given = test::Moves(tutorial, {{1, 3}});
    EXPECT_EQ(Play(tutorial, given), "G(1,3) ");
    // The cell is filled by now, so the given move no longer applies and the opponent chooses for
    // itself.
    EXPECT_EQ(Play(tutorial, given), "H(2,3) I(3,3) J(4,3) K(5,3) ");

    GameInstance last(setup);
    last.SetHandLetters(PlayerType::Opponent, u"GHIJK");
    // Grid and hand are those of the first game, but the user holds nothing, and now all five
    // letters are played.
    EXPECT_EQ(Play(last), "G(1,3) H(2,3) I(3,3) J(4,3) K(5,3) ");
}

TEST_F(OpponentTest, TheEasyOneAddsALetterThatHelpsNobody) {
    auto setup = test::Setup({u"######", u"#ABCDE", u"#fGHIJ", u"#kLMNO"});
    setup.BotConfig = setup.BalanceConfig->BotsConfig->GetBotConfig(BotType::Easy);
    GameInstance game(setup);
    game.SetHandLetters(PlayerType::User, u"O");
    game.SetHandLetters(PlayerType::Opponent, u"ABCDG");
    // B stands above G, and their column still lacks L, which the user, holding only O, can't add.
    EXPECT_EQ(Play(game), "G(2,2) B(2,1) ");  // A would complete a word
}

TEST_F(OpponentTest, DifficultyFollowsTheLatestResults) {
    struct Progress : IOpponentProgress {
        std::vector<MatchResult> MatchResults() const override { return results; }
        BotType CurrentBotType() const override { return type; }
        void SetCurrentBotType(BotType next) override { type = next; }
        // Counts only the saves that aren't forced, so a forced one would fail the check for 1
        // below.
        void Save(bool force) override { saves += !force; }
        std::vector<MatchResult> results;
        BotType type;
        int saves = 0;
    };
    struct Case {
        // The latest result comes last: in lwww the loss drops out of the three that count.
        std::string_view results;  ///< w, l and d
        BotType type, lastGame, next;
        int gameCount = 3;
    };
    using enum BotType;
    // Too few results lead to Easy, as ww does from Hard. A last game against another type leaves
    // the type as it is. A draw costs less than a loss: over four games wwwd moves Easy up and
    // wwwl doesn't.
    const Case cases[] = {
        {"ww", Hard, Hard, Easy},         {"lwww", Medium, Medium, Hard},  {"www", Hard, Hard, Hard},
        {"www", Easy, Easy, Medium},      {"www", Custom, Custom, Medium}, {"wwl", Hard, Hard, Medium},
        {"wwl", Hard, Medium, Hard},      {"llw", Medium, Medium, Easy},   {"lld", Custom, Custom, Medium},
        {"wwd", Easy, Easy, Easy},        {"wwwd", Easy, Easy, Medium, 4}, {"wwwl", Easy, Easy, Easy, 4},
        {"www", Medium, Medium, Easy, 2},
    };
    for (const auto& [results, type, lastGame, next, gameCount] : cases) {
        Progress progress;
        for (const char result : results)
            progress.results.push_back(result == 'w'   ? MatchResult::Win
                                       : result == 'l' ? MatchResult::Loss
                                                       : MatchResult::Draw);
        progress.type = type;
        auto adjustment = BotDifficultyAdjustmentConfig::CreateDefault();
        adjustment.GameCount = gameCount;
        BotDifficultyUpdateCommand(progress, lastGame, adjustment).Execute();
        EXPECT_EQ(progress.type, next) << results << " against " << engine::enumName(type);
        // Saved once in each case, even where the type stays the same.
        EXPECT_EQ(progress.saves, 1);
        // The provider isn't told whom the last game was against, so it can agree with the command
        // only where that was the current type.
        if (lastGame != type) continue;
        EXPECT_EQ(BotDifficultyProvider::GetCurrentBotType(progress.results, type, adjustment), next) << results;
    }
}

}  // namespace
