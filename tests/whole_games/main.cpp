#include <cstdio>
#include <cstdlib>

#include "WholeGame.h"

namespace {

using namespace quillora;

/// Some of every size.
std::vector<std::shared_ptr<const game::LevelConfig>> MakeLevels() {
    constexpr engine::Vec2i sizes[] = {{7, 7}, {7, 9}, {8, 10}};
    const tools::Words words("assets/words/en.tsv", "");
    tools::LevelMaker maker(words, 1);
    std::vector<std::optional<tools::Level>> sequence(6);
    std::vector<std::shared_ptr<const game::LevelConfig>> levels;
    for (std::size_t place = 0; place < sequence.size(); ++place) {
        const auto size = sizes[place % std::size(sizes)];
        sequence[place] = maker.make({size.x, size.y, 1}, sequence, place);
        levels.push_back(test::Playable(*sequence[place]));
    }
    return levels;
}

}  // namespace

/// Fails when a game doesn't end or a stronger opponent scores less.
int main(int count, char** arguments) {
    const int games = count > 1 ? std::atoi(arguments[1]) : 500;
    constexpr int mostTurns = 1000;
    engine::Application app;
    const auto levels = MakeLevels();

    bool isAsItShouldBe = true;
    double weakerScore = 0;
    for (const auto type : {game::BotType::Easy, game::BotType::Medium, game::BotType::Hard}) {
        int unfinished = 0, won = 0;
        double turns = 0, userScore = 0, opponentScore = 0;
        for (int seed = 0; seed < games; ++seed) {
            app.random() = engine::Random(seed);
            test::WholeGame match(levels[seed % levels.size()], type, 4 + seed % 3);
            const auto& game = match.Game();
            int turn = seed % 2;
            for (; turn < mostTurns && !game.IsGameCompleted(); ++turn)
                turn % 2 ? match.PlayOpponent() : match.PlayUser();
            unfinished += !game.IsGameCompleted();
            won += game.MatchResult() == game::MatchResult::Win;
            turns += turn;
            userScore += game.GetScore(game::PlayerType::User);
            opponentScore += game.GetScore(game::PlayerType::Opponent);
        }
        std::printf("%-6s %d games, %d unfinished, %.1f turns, user %.1f points, opponent %.1f points, %.0f %% won\n",
                    std::string(engine::enumName(type)).c_str(), games, unfinished, turns / games, userScore / games,
                    opponentScore / games, 100. * won / games);
        isAsItShouldBe &= unfinished == 0 && opponentScore > weakerScore;
        weakerScore = opponentScore;
    }
    return isAsItShouldBe ? 0 : 1;
}
