/*
 * Plays with friends against local services: entering codes, the list of games, and one game from
 * its first move to its end. The local services act as the other players, and can be told to join,
 * to finish a game or to spoil an answer. The tour and those services run side by side, so a
 * change made on one side is awaited on the other before anything is looked at. All three legs
 * begin with openFriends.
 */
#include "Tour.h"
#include "modules/multiplayer/MultiplayerManager.h"
#include "platform/app/INimboAppController.h"
#include "screens/session/GameInstanceDependencies.h"
#include "screens/session/GameInstanceViewComponents.h"
#include "screens/session/turns/SubmitButton.h"
#include "services/LocalServices.h"

using namespace quillora;
using multiplayer::MultiplayerNotificationType;
using session::SubmitButtonState;

namespace {

constexpr char Window[] = "play_with_friend_screen";

multiplayer::MultiplayerManager& friends(const Tour& tour) {
    return tour.service<multiplayer::MultiplayerManager>();
}

std::string me(const Tour& tour) {
    return tour.service<platform::INimboAppController>().Quid();
}

/// With the games with friends switched on.
void openFriends(Tour& tour) {
    // The feature, the interval and the services are set before the start, and the friends' window
    // is opened only when the profile is ready.
    tour.setInAsset("multiplayer/settings.json", "isFeatureEnabled", true);
    tour.setConfig("multiplayer_update_interval", 2);
    tour.setServices(Tour::Services::Up);
    tour.startInMenu();
    tour.waitUntil("the server", [&] { return friends(tour).IsProfileInitialized(); });
    tour.go("multiplayer_friends", Window);
}

void openCode(Tour& tour) {
    tour.go("multiplayer_add_friend", "add_friend");
    tour.go("multiplayer_enter_code", "friend_code");
}

void enterCode(Tour& tour, const std::string& code) {
    tour.wait(1);
    // A key is found by the name of its label's parent, "Key9" for a 9, and not by the label's
    // text. The labels are asked for anew for each digit.
    for (const char digit : code)
        for (const engine::Label* label : sight::labels())
            if (label->object().parent()->name() == std::string("Key") + digit) tour.tap(*label);
    tour.tapText(tour.text("multiplayer_start_game"));
}

const Leg codes("friends_codes", [](Tour& tour) {
    openFriends(tour);
    tour.look("nobody");
    tour.tapPicture("multiplayer/ui/pencil");
    tour.look("name");
    tour.tapPicture("kit/icons/close");
    tour.waitForScreen(Window);

    tour.go("multiplayer_add_friend", "add_friend");
    tour.look("invitation");
    tour.tapText(tour.text("multiplayer_copy_code"));
    tour.look("copied", 0.5f);
    tour.go("multiplayer_enter_code", "friend_code");
    tour.look("code");
    // Leaves the message open, so the caller has to tap its way out before the next code.
    const auto refuse = [&](const char* name, const std::string& code) {
        enterCode(tour, code);
        tour.look(name, 2);
    };
    refuse("unknown_code", "987654");
    tour.tapText(tour.text("multiplayer_try_again"));
    // The game begins, but nobody hears of it.
    tour.services().spoil("/api/v1/join", services::Fault::Status, 1);
    refuse("failed_code", "222222");
    tour.tapText(tour.text("multiplayer_try_again"));
    // The same digits as before: the failed attempt has already begun the game, so the code is now
    // refused as played.
    refuse("played_code", "222222");
    tour.tapText(tour.text("multiplayer_view_games"));
    tour.waitForScreen(Window);

    tour.waitUntil("the game", [&] { return friends(tour).ActiveGameCount() == 1; });
    // Takes the first active game, which is why exactly one is awaited above. Once it's finished,
    // its code is refused for yet another reason.
    tour.services().friends().finishNow(friends(tour).GameHubDataManager().ActiveGames().begin()->key());
    openCode(tour);
    refuse("known_code", "222222");
});

const Leg hub("friends_games", [](Tour& tour) {
    openFriends(tour);
    // Four games are joined and finished at once, and three more stay open, which gives the 3
    // active ones awaited below.
    auto& others = tour.services().friends();
    for (const char* name : {"Wolfgang Amadeus M.", "Zoë", "mia", "Théo Garnier"})
        others.finishNow(others.join(me(tour), name));
    for (const char* name : {"Maximiliane Brandt", "Ada", "Ben Yu"}) others.join(me(tour), name);
    tour.waitUntil("the games", [&] { return friends(tour).ActiveGameCount() == 3; });
    auto& news = friends(tour).NotificationController();
    // Clears the news that the joined games may have brought, so no toast lies over the list.
    news.RemoveAllNotifications();
    news.HideToast();
    tour.look("games");
    // Kept as a point, because the text moves with the list: both swipes start from the same
    // place, while their goal is looked up each time.
    const engine::Vec2 from = Spot(tour.findText(tour.text("multiplayer_start_new_game")));
    for (int swipe = 0; swipe < 2; ++swipe) tour.drag(from, tour.findText(tour.text("multiplayer_add_friend")));
    tour.look("finished");

    // Over another window, as the news about one's friends isn't news on their own.
    tour.go("tab_home", "main_screen");
    // The null pointer just tells enumMembers which type is meant. A member added to the enum gets
    // its toast without a change here.
    for (const auto& [name, type] : enumMembers(static_cast<MultiplayerNotificationType*>(nullptr))) {
        // The last toast and its news go first, and the wait gives them time to disappear, so each
        // picture shows one type.
        news.HideToast();
        news.RemoveAllNotifications();
        tour.wait(2);
        news.AddNotification("", "Maximiliane Brandt", type);
        tour.look(fmt::format("toast_{}", name));
    }
});

const Leg game("friends_game", [](Tour& tour) {
    openFriends(tour);
    openCode(tour);
    enterCode(tour, "333333");
    tour.waitForTurn();
    tour.look("board");
    tour.setOnline(false);
    tour.settle();  // an answer would close the message again
    // Submitted without a connection to bring up the offline message. The tiles are placed after
    // the connection is back.
    tour.submit();
    tour.look("offline");
    tour.setOnline(true);
    tour.wait(1);
    tour.placeRightTiles(2);
    tour.submit();
    // Awaited by the button's state, since the friend answers by itself and the waiting is soon
    // over.
    tour.waitUntil("the friend's turn", [&] {
        return tour.session().ViewComponents->SubmitButton->State() == SubmitButtonState::WaitForOpponent;
    });
    tour.look("waiting");
    tour.waitForTurn();
    // One request for the game fails, so this move is refused. After the message the game is
    // opened again from the list by the friend's name.
    tour.services().spoil("/friends/game", services::Fault::Status, 1);
    tour.submit();
    tour.waitForScreen("connection_problem");
    tour.look("refused");
    tour.tapText(tour.text("common_ok"));
    tour.tapText("Mila Brook");
    tour.waitForTurn();
    tour.playToEnd();
    tour.look("end", 3);
});

}  // namespace
