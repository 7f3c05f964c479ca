#pragma once

#include <deque>
#include <map>

#include "player/BoardPlayer.h"

/// Does to the game whatever a seed says, sensible or not. It finds buttons by itself, so a new screen needs nothing
/// here, unless the back key doesn't lead out of it (`WayOut.cpp`) or it brings a new gesture or failure (`Deeds.cpp`).
class Monkey : public BoardPlayer {
public:
    explicit Monkey(std::uint64_t seed);

    /// Chooses a device, a language and a configuration, and starts the game: as a new player or past the lessons.
    void beginLife();
    /// One deed, and a little time after it.
    void act();
    /// Comes to its senses, wherever it is, and plays a game to its end. Throws when it can't.
    void finishAGame();

    /// The last deeds, each with the screen on which it was done.
    const std::deque<std::string>& trail() const { return _trail; }
    /// How many deeds were done on each screen.
    const std::map<std::string, int>& visits() const { return _visits; }

private:
    struct Deed {
        const char* name;
        int weightAtBoard, weightElsewhere;
        void (Monkey::*perform)();
    };
    static const std::vector<Deed>& deeds();
    const Deed& chooseDeed();
    void note(std::string_view deed);
    void linger();
    bool isAtBoard() const;
    /// Throws when a daily puzzle that was won isn't any more.
    void countWonDays();

    // Deeds.cpp
    void tapButton();
    void tapButtonTwice();
    void tapTwoButtons();
    void tapAnywhere();
    void dragAnywhere();
    void pinch();
    void holdOrLetGo();
    void pressBack() { back(), step(); }  // the second frame is the one in which the game may leave the screen
    void tapCell();
    void dragTileAnywhere();
    void dragTileToItsCell();
    void playRightMove();
    void waitAWhile();
    void goAway();
    void startAgain();
    void getKilled();
    void losePower();
    void spoilServices();
    void switchNetwork() { setOnline(oneIn(2)); }
    void changeFact();
    void changeConfig();
    void turnDevice();
    void travel();
    void playOnAFullDisk();
    void damageAFile();
    void spoilLanguage();
    void hearFromAFriend();
    void offerLanguages();
    void startWithMatchesBehind(std::uint32_t matches);
    void startWithPrizesDue();
    void chooseSurroundings();

    // WayOut.cpp
    /// Throws when that makes no progress.
    void playUntil(const std::function<bool()>& isThere);
    void takeNextStep();
    void startWithSoundServices();
    void playTurn();
    bool tapIfThere(const engine::Graphic* target);

    bool oneIn(int cases) { return _random.below(cases) == 0; }
    template <class T>
    T oneOf(const std::vector<T>& all) {
        return all[_random.below(all.size())];
    }
    engine::Vec2 anywhere();
    /// The middle of something that takes a finger now; anywhere when nothing does.
    engine::Vec2 anyButton();
    Tile& anyTile();
    engine::Vec2 anyCell();
    /// Unlike `Player`'s gestures, this one goes on when the game drops the finger half-way.
    void stroke(std::vector<std::pair<engine::Vec2, engine::Vec2>> fingers, int frames);
    void letGo();

    engine::Random _random;
    bool _hasServices = false, _hasFriends = false;
    int _wonDays = 0, _damagedFiles = 0;
    std::optional<engine::Vec2> _held;  // where a finger rests, beside those that act
    std::deque<std::string> _trail;
    std::map<std::string, int> _visits;
};
