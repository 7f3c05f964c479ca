#pragma once

#include "services/Clock.h"
#include "services/Content.h"
#include "services/Store.h"

namespace services {

namespace friends {
struct Servers;
}

/// The three servers of the games with friends. They pair players by codes, deal the first hands, keep scores and hands
/// as the clients send them, and see to it that turns alternate. Any thread may use this.
///
/// For whoever plays alone there are friends of its own: their codes work any number of times, and they answer a move
/// after a while.
class Friends {
public:
    static constexpr char Path[] = "/friends/";
    struct Own {
        const char* code;
        const char* name;
        int letters;  ///< that they place in a turn, at most
    };
    static constexpr Own Owns[] = {{"111111", "Nora Lind", 1}, {"222222", "Theo", 2}, {"333333", "Mila Brook", 4}};
    static constexpr int AnswerSeconds = 8;

    Friends(const Content& content, Store& store, const Clock& clock)
        : _content(content), _store(store), _clock(clock) {}

    HttpAnswer answer(const HttpRequest& request, int renewals);

    // What other players do, for tests; `player` is a user id.
    /// Somebody accepts the player's invitation and makes the first move; answers the room.
    std::string join(const std::string& player, const std::string& name);
    /// Everybody whom the player waits for makes a move now, which is worth so many letters.
    void moveNow(const std::string& player, int letters = 2);
    /// The two play on until one cell is left, and it is this player's turn.
    void leaveLastCell(const std::string& room, const std::string& player);
    /// The same to the end of the game.
    void finishNow(const std::string& room);

private:
    /// Of all that they keep.
    void change(const std::function<void(const friends::Servers&)>& edit);

    const Content& _content;
    Store& _store;
    const Clock& _clock;
};

}  // namespace services
