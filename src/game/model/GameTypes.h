/*
 * Gives the game model its shared vocabulary: who plays, in which mode and look, against how
 * strong a bot, and with what outcome. Each enum has an ENUM_NAMES list that repeats its
 * enumerators, so a new one belongs in both places. PerPlayer keeps a pair of values and uses
 * PlayerType as the index.
 */
#pragma once

#include <array>
#include <cstdint>

#include "engine/base/Reflect.h"

namespace quillora::game {

enum class PlayerType : std::uint8_t { User, Opponent };
ENUM_NAMES(PlayerType, User, Opponent)

enum class GameMode : std::uint8_t {
    Default,
    DailyChallenge,
    EventsCore,
    Postcard,
    EventPreparation,
    BookStory,
    Multiplayer,
    Unknown = 100
};
ENUM_NAMES(GameMode, Default, DailyChallenge, EventsCore, Postcard, EventPreparation, BookStory, Multiplayer, Unknown)

/// How the game window looks.
enum class GameWindowStyle { Default = 0, ClassicBlue = 3, Blue = 4, Sand = 5 };
ENUM_NAMES(GameWindowStyle, Default, ClassicBlue, Blue, Sand)

/// How strong the computer plays.
enum class BotType : std::uint8_t { Easy, Medium, Hard, Custom };
// The order counts: BotConfig::IsValid accepts difficulties up to Hard by comparison, so Custom
// has to stay behind it.
ENUM_NAMES(BotType, Easy, Medium, Hard, Custom)

/// For the user.
enum class MatchResult : std::uint8_t { None, Win, Loss, Draw };
ENUM_NAMES(MatchResult, None, Win, Loss, Draw)
constexpr bool IsWin(MatchResult result) {
    return result == MatchResult::Win;
}
constexpr bool IsLoss(MatchResult result) {
    return result == MatchResult::Loss;
}
constexpr bool IsDraw(MatchResult result) {
    return result == MatchResult::Draw;
}

/// How letters are dealt into a hand.
enum class LettersProviderType { Default, SmartSwap, PseudorandomRefillEasy, PseudorandomRefillHard };
ENUM_NAMES(LettersProviderType, Default, SmartSwap, PseudorandomRefillEasy, PseudorandomRefillHard)

/// One thing for each player.
template <class T>
class PerPlayer {
public:
    PerPlayer() = default;
    /// Both made from the same value.
    explicit PerPlayer(const auto& value) : _values{T(value), T(value)} {}

    // The enumerator's number is the index, User 0 and Opponent 1, without a range check; a third
    // kind of player would need a larger array.
    T& operator[](PlayerType player) { return _values[static_cast<std::size_t>(player)]; }
    const T& operator[](PlayerType player) const { return _values[static_cast<std::size_t>(player)]; }
    auto begin() const { return _values.begin(); }
    auto end() const { return _values.end(); }

private:
    std::array<T, 2> _values{};
};

}  // namespace quillora::game
