/*
 * Plays batches of seeded games, prints their averages and turns them into the exit code. main
 * creates the Application before anything else, because loading levels and seeding both go through
 * it. Each game starts from a generator seeded with its loop index, so every configuration meets
 * the same seeds. Results are joined with &=, which doesn't stop at a failure, so the later checks
 * still run and print.
 */
#include <cstdio>
#include <cstdlib>

#include "TutorialGame.h"

namespace {

using namespace quillora;

/// Ten in a row have every size, and easy and hard ones.
std::vector<std::shared_ptr<const game::LevelConfig>> TenLevels() {
    std::vector<std::shared_ptr<const game::LevelConfig>> levels;
    for (std::uint32_t id = 67200; id < 67210; ++id) levels.push_back(test::ShippedLevel(id));
    return levels;
}

/// For somebody who makes no mistake but doesn't plan, with a hand of each size.
bool AreTutorialsWon(int games) {
    struct Player {
        int handSize;
        std::size_t tilesInTurn;
        int fewestWinsInHundred;
    };
    bool areWon = true;
    for (const std::uint32_t version : {1720445001, 1720445002, 1720445003}) {
        // The tutorials share id 1, so the version picks the level, and the script below as well.
        const auto level = test::ShippedLevel(1, version);
        const auto& script = engine::app().assets().get<shell::TutorialSettings>(fmt::format("tutorials/{}", version));
        // Hand size, most tiles in a turn, fewest wins in a hundred: {5, 3, 90} holds five
        // letters, places up to three and must win 90 %.
        for (const auto [handSize, tiles, fewestWins] : {Player{5, 5, 97}, {5, 3, 90}, {4, 4, 90}, {6, 6, 90}}) {
            int won = 0, lead = 0;
            for (int seed = 0; seed < games; ++seed) {
                engine::app().random() = engine::Random(seed);
                test::TutorialGame match(level, script, handSize, {.tries = 100, .mistakes = 0, .mostTiles = tiles});
                const int result = match.PlayForLead();
                won += result > 0;
                lead += result;
            }
            std::printf("tutorial %u, %zu of %d tiles a turn: %d %% won, by %d points on average\n", version, tiles,
                        handSize, 100 * won / games, lead / games);
            areWon &= 100 * won >= fewestWins * games;
        }
    }
    return areWon;
}

/// The levels after the tutorial, against the first opponent, for somebody who knows most answers.
bool AreFirstLevelsMostlyWon(int games) {
    constexpr test::Skill good{.tries = 85, .mistakes = 3};
    constexpr int fewestWinsInHundred = 75;
    bool areWon = true;
    for (const std::uint32_t id : {13276, 13277, 67134, 48523, 70001, 70002, 71001, 71002}) {
        const auto level = test::ShippedLevel(id);
        int won = 0;
        for (int seed = 0; seed < games; ++seed) {
            // Has to come before the match is made, since its constructor already deals the hands.
            engine::app().random() = engine::Random(seed);
            test::WholeGame match(level, game::BotType::Easy, 5, good);
            match.PlayToEnd(true);
            won += match.Game().MatchResult() == game::MatchResult::Win;
        }
        std::printf("%u: %d open cells, %d %% won by a good player\n", id, level->OpenCellsCount(), 100 * won / games);
        // Multiplied out, so that no division rounds the limit. For 251 games it is 75 * 251 =
        // 18825, which takes 189 wins; 188 give only 18800.
        areWon &= 100 * won >= fewestWinsInHundred * games;
    }
    return areWon;
}

}  // namespace

/// Fails when a game doesn't end, a stronger opponent scores less, or the tutorial or the first levels are lost.
int main(int count, char** arguments) {
    const int games = count > 1 ? std::atoi(arguments[1]) : 500;
    engine::Application app;
    const auto levels = TenLevels();

    // The + 1 leaves at least one game when the count is 0 or 1, because the percentage is divided
    // by it.
    bool isAsItShouldBe = AreFirstLevelsMostlyWon(games / 2 + 1);
    isAsItShouldBe &= AreTutorialsWon(100);
    double weakerScore = 0;
    for (const auto type : {game::BotType::Easy, game::BotType::Medium, game::BotType::Hard}) {
        int unfinished = 0, won = 0;
        double turns = 0, userScore = 0, opponentScore = 0;
        for (int seed = 0; seed < games; ++seed) {
            app.random() = engine::Random(seed);
            // Seed 13 gives the fourth level, a hand of 5 and the opponent the first turn. The
            // combinations repeat after 30 seeds.
            test::WholeGame match(levels[seed % levels.size()], type, 4 + seed % 3);
            const auto& game = match.Game();
            turns += match.PlayToEnd(seed % 2 == 0);
            unfinished += !game.IsGameCompleted();
            won += game.MatchResult() == game::MatchResult::Win;
            userScore += game.GetScore(game::PlayerType::User);
            opponentScore += game.GetScore(game::PlayerType::Opponent);
        }
        std::printf("%-6s %d games, %d unfinished, %.1f turns, user %.1f points, opponent %.1f points, %.0f %% won\n",
                    std::string(engine::enumName(type)).c_str(), games, unfinished, turns / games, userScore / games,
                    opponentScore / games, 100. * won / games);
        // Totals can be compared because each type plays equally many games. The types must run
        // from weakest to strongest, and the first has to score above 0.
        isAsItShouldBe &= unfinished == 0 && opponentScore > weakerScore;
        weakerScore = opponentScore;
    }
    return isAsItShouldBe ? 0 : 1;
}
