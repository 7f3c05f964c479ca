// Lets the monkey loose on the game:
//
//   monkey [steps] [seed]
//
// Each life of a monkey begins on a fresh device, has a seed of its own, counting up from the given one, and ends with
// a game that is played to its end. The first error ends a life; `monkey 1000 <its seed>` lives it again.

#include <cstdio>

#include "Monkey.h"

namespace {

constexpr int StepsOfALife = 1000;

struct Tally {
    int steps = 0, lives = 0, failures = 0;
    std::map<std::string, int> visits;
};

void live(std::uint64_t seed, int steps, Tally& tally) {
    Monkey monkey(seed);
    int done = 0;
    std::string failure;
    try {
        monkey.beginLife();
        for (; done < steps && monkey.errors().empty(); ++done) monkey.act();
        if (monkey.errors().empty()) monkey.finishAGame();
        if (monkey.errors().empty()) monkey.quit();
    } catch (const std::exception& error) {
        failure = error.what();
    }
    if (!monkey.errors().empty()) failure = monkey.errors().front();

    tally.steps += done;
    ++tally.lives;
    for (const auto& [screen, count] : monkey.visits()) tally.visits[screen] += count;
    if (failure.empty()) return fmt::print("Seed {}: well after {} steps\n", seed, done);

    ++tally.failures;
    fmt::print("Seed {} FAILED after {} steps: {}\n  {}\n", seed, done, failure, fmt::join(monkey.trail(), "\n  "));
    if (!monkey.isRunning()) return;
    const auto picture = std::filesystem::temp_directory_path() / fmt::format("monkey-{}.png", seed);
    monkey.savePicture(picture);
    fmt::print("  {}\n", picture.string());
}

}  // namespace

int main(int argc, char** argv) {
    std::setvbuf(stdout, nullptr, _IOLBF, 0);
    const int steps = argc > 1 ? std::atoi(argv[1]) : StepsOfALife;
    std::uint64_t seed = argc > 2 ? std::strtoull(argv[2], nullptr, 10) : 1;
    if (steps <= 0) {
        fmt::print(stderr, "monkey [steps] [seed]\n");
        return 2;
    }
    Tally tally;
    for (int left = steps; left > 0; left -= StepsOfALife) live(seed++, std::min(left, StepsOfALife), tally);

    fmt::print("{} steps in {} lives, of which {} failed. Steps on each screen:\n", tally.steps, tally.lives,
               tally.failures);
    for (const auto& [screen, count] : tally.visits) fmt::print("{:8} {}\n", count, screen.empty() ? "(none)" : screen);
    return tally.failures == 0 ? 0 : 1;
}
