/*
 * Plays the friends' part of the app as a player would: taps on texts and pictures, then checks on
 * the screen, the service's requests and the app's own data. Each test starts the app among
 * friends or past the first level. It then lets local services act as the other side, by joining a
 * game, finishing it, or answering late or with silence. Most steps depend on the one before, so a
 * wait for a text or screen stands between an action and whatever relies on it.
 */
#include <thread>

#include "engine/ui/InputField.h"
#include "game/flow/GameController.h"
#include "modules/multiplayer/notifications/MultiplayerBadgeController.h"
#include "modules/multiplayer/ui/hub/MultiplayerCellViews.h"
#include "modules/multiplayer/ui/popups/EnterFriendCodePopupController.h"
#include "modules/multiplayer/ui/toast/MultiplayerToastView.h"
#include "platform/app/INimboAppController.h"
#include "platform/standin/Advertisement.h"
#include "player/FriendsPlayer.h"

using namespace quillora;
using namespace multiplayer;

namespace {

// Adds the way into the friends' window and the code keypad to what FriendsTest offers.
class FriendsWindowTest : public FriendsTest {
protected:
    void openFriends() {
        startAmongFriends();
        tapText(text("multiplayer_friends"));
        waitForScreen("play_with_friend_screen");
    }
    // Types on the keypad by looking through the visible labels for one whose parent object is
    // called "Key" plus the digit, so '7' taps the label under "Key7". A digit without such a key
    // is passed over silently, and the code is then sent with fewer digits.
    void enter(const std::string& code) {
        wait(0.5f);
        for (const char digit : code)
            for (const engine::Label* label : sight::labels())
                if (label->object().parent()->name() == std::string("Key") + digit) tap(*label);
        tapText(text("multiplayer_start_game"));
    }
    std::string me() const { return service<platform::INimboAppController>().Quid(); }
};

TEST_F(FriendsWindowTest, ACodeLeadsToAGameAndAWrongOneToAnotherTry) {
    openFriends();
    EXPECT_TRUE(sees(text("multiplayer_nobody_yet")));
    tapText(text("multiplayer_add_friend"));
    tapText(text("multiplayer_copy_code"));
    waitForText(text("multiplayer_copied"));
    tapText(text("multiplayer_enter_code"));
    waitForText(text("multiplayer_code_title"));
    enter("987654");
    waitForText(text("multiplayer_code_unknown_title"));
    wait(1);
    tapText(text("multiplayer_try_again"));
    wait(1);
    enter("111111");
    ASSERT_TRUE(waitForTurn());

    // The game is in the window now, and its code leads there.
    back();
    waitForText("Nora Lind");
    EXPECT_EQ(screen(), "play_with_friend_screen");
    tapText(text("multiplayer_add_friend"));
    tapText(text("multiplayer_enter_code"));
    // The same code a second time must lead to the game that is already there, by way of a popup
    // that offers the list.
    enter("111111");
    waitForText(text("multiplayer_code_playing_title"));
    wait(1);
    tapText(text("multiplayer_view_games"));
    waitForScreen("play_with_friend_screen");
    tapText("Nora Lind");
    EXPECT_TRUE(waitForTurn());
}

TEST_F(FriendsWindowTest, AFriendsMoveIsToldOnceInWhateverSceneAndTheBadgeStays) {
    startAmongFriends();
    services().friends().join(me(), "<b>Ada");
    waitForText(text("multiplayer_toast_joined_title"), 4);
    tapPicture("kit/icons/close");
    // After these seconds the closed toast must still be gone, while the badge keeps its picture,
    // because closing the toast doesn't count as having seen the news.
    wait(6);
    EXPECT_FALSE(sees(text("multiplayer_toast_joined_title")));
    EXPECT_TRUE(find<multiplayer::MultiplayerBadgeController>()->getInChildren<engine::Image>()) << "the news";

    tapText(text("multiplayer_friends"));
    waitForText("<b>Ada");
}

TEST_F(FriendsWindowTest, ACodeThatIsPutAwayStartsNoGame) {
    openFriends();
    tapText(text("multiplayer_add_friend"));
    tapText(text("multiplayer_enter_code"));
    // Only the next request for a game is answered late, which leaves time to close the popup in
    // between.
    services().spoil("/friends/game", services::Fault::Late, 1);
    wait(0.5f);
    // 111111 is the code that opens a game in the first test, so the game expected at the end
    // needs the seventh digit to be dropped.
    find<EnterFriendCodePopupController>()->SetCode("1111112");  // a code has six
    tapText(text("multiplayer_start_game"));
    // Going back before the request has reached the service would leave no answer to come late.
    waitUntil("the question", [&] { return !services().requestsTo("/friends/game").empty(); });
    back();
    // The sleep lets real seconds pass until the late answer is due, and the wait after it gives
    // the app time to handle it.
    std::this_thread::sleep_for(std::chrono::seconds(services::LocalServices::LateSeconds));
    wait(3);
    EXPECT_NE(screen(), "game_screen");
    EXPECT_FALSE(find<platform::standin::Advertisement>());
    EXPECT_EQ(friends().ActiveGameCount(), 1) << "it waits in the window";
}

TEST_F(FriendsWindowTest, TheLateAnswerToANameLeavesTheNextOneToItsWriter) {
    openFriends();
    // Opens the name editor and types, but leaves saving to the caller.
    const auto write = [&](const char* name) {
        tapPicture("multiplayer/ui/pencil");
        waitForScreen("edit_name");
        wait(0.5f);
        type(name);
    };
    write("Mona");
    // The answer to "Mona" arrives while "Lisa" is being written. It must not close the editor,
    // which by then belongs to another edit.
    services().spoil("/api/v1/profile", services::Fault::Late, 1);
    tapText(text("multiplayer_save"));
    back();
    wait(0.5f);
    write("Lisa");
    std::this_thread::sleep_for(std::chrono::seconds(services::LocalServices::LateSeconds));
    wait(3);
    EXPECT_EQ(screen(), "edit_name");
}

TEST_F(FriendsWindowTest, AToastOverAnotherGameStaysClosedOrLeadsOut) {
    startPastFirstLevel();
    startGame();
    // The room is kept because finishNow needs it further down to end this very game.
    const auto room = services().friends().join(me(), "Ada");
    waitForText(text("multiplayer_toast_joined_title"));
    tapPicture("kit/icons/close");
    back();
    waitForScreen("main_screen");
    // waitAtMost tells whether the toast came up within three seconds; one that was closed during
    // a game must not return on the menu.
    EXPECT_FALSE(waitAtMost(3, [&] { return sees(text("multiplayer_toast_joined_title")); }));

    startGame();
    services().friends().finishNow(room);
    waitForText(text("multiplayer_toast_over_title"));
    tapText(text("multiplayer_view"));
    waitForScreen("play_with_friend_screen");
    EXPECT_FALSE(service<game::GameController>().CurrentGame()) << "a change of language would lead to the menu";
}

TEST_F(FriendsWindowTest, ANameIsShownInItsOwnScriptAndWithoutWhatNoFontHas) {
    openFriends();
    // The pictures, with their variation selector and skin tone, fall away together with the
    // spaces around them, which leaves "Ada Reed" and the initials "AR".
    services().friends().join(me(), "\U0001F3AE Ada \u2764\uFE0F Reed \U0001F44D\U0001F3FD");
    waitForText("Ada Reed");
    EXPECT_TRUE(sees("AR"));
    services().friends().join(me(), "\u0645\u0646\u0649 \u0633");
    // The letters are expected in their joined presentation forms, whereas the initials below keep
    // the plain letters, with that of the second word first.
    waitForText("\uFEE3\uFEE8\uFEF0 \uFEB1");  // joined
    EXPECT_TRUE(sees("\u0633\u0645"));
    // Hebrew letters next to Latin ones are dropped like the symbols and give no initial, so "Z"
    // stands alone.
    services().friends().join(me(), "\u2665 Zo\u00EB \u2605 \u05D3\u05D5\u05D3");
    waitForText("Zo\u00EB");
    EXPECT_TRUE(sees("Z"));
    services().friends().join(me(), "\u0E2A\u0E21 \u0905");
    // Nothing of the Thai and Devanagari letters is left, and an empty name is replaced.
    waitForText("Anonymous");
    // In Turkish a small i has the dotted capital U+0130, so the initial depends on the device's
    // language.
    engine::app().device().setLanguages({{"tr", "TR", ""}});
    services().friends().join(me(), "ilker");
    waitForText("ilker");
    EXPECT_TRUE(sees("\u0130"));
}

TEST_F(FriendsWindowTest, ARowLeadsToTheFriendOnWhomTheFingerCameDown) {
    openFriends();
    // Makes a friend by joining and finishing a game at once. The count in before is taken when
    // the condition is created, ahead of the waiting, so that the new friend is noticed.
    const auto play = [&](const char* name) {
        services().friends().finishNow(services().friends().join(me(), name));
        waitUntil(name, [&, before = friends().FriendCount()] { return friends().FriendCount() > before; });
    };
    play("Ada");
    play("Ben");  // he has her row now
    auto* row = find<MultiplayerFriendCellView>();
    // In this state a tap on the row must lead nowhere.
    row->SetStatus(MultiplayerFriendStatus::WaitForPlay);
    tap(*row);
    EXPECT_EQ(screen(), "play_with_friend_screen");
    row->SetStatus(MultiplayerFriendStatus::ReadyToPlay);
    // Cleo arrives while the finger is down and may take over the row, as Ben did with Ada's. The
    // release must still open a game with Ben, on whom the press began.
    press(*row);
    play("Cleo");
    release();
    ASSERT_TRUE(waitForTurn());
    EXPECT_TRUE(sees(text("game_screen_vs") + " Ben"));
}

TEST_F(FriendsWindowTest, ACardWithoutAnAnimationComesAndGoesAtOnce) {
    startAmongFriends();
    services().friends().join(me(), "Ada");
    waitForText(text("multiplayer_toast_joined_title"), 4);
    wait(0.5f);
    auto* card = find<MultiplayerToastView>();
    const engine::Vec2 place = card->rect().anchoredPosition();
    int ends = 0;
    // With false both calls must be done when they return. No wait follows them, yet the card is
    // already inactive here, and ends is 2 after the second call.
    card->PlayHide([&] { ++ends; }, false);
    EXPECT_FALSE(card->object().active());
    EXPECT_EQ(card->rect().anchoredPosition(), place);
    card->PlayShow([&] { ++ends; }, false);
    EXPECT_EQ(ends, 2);
    EXPECT_TRUE(sees(text("multiplayer_toast_joined_title")));
    EXPECT_EQ(card->rect().anchoredPosition(), place);
}

TEST_F(FriendsWindowTest, ANewNameIsTheServersToo) {
    setLanguage("fr");
    openFriends();
    tapPicture("multiplayer/ui/pencil");
    waitForText(text("multiplayer_name_title"));
    wait(0.5f);
    // The field starts with the French default name, and typing adds to it, hence "Joueur 1Wren".
    EXPECT_EQ(find<engine::InputField>()->text(), "Joueur 1");
    const std::string name = "Joueur 1Wren";
    tap(*find<engine::InputField>());
    type("Wren");
    tapText(text("multiplayer_save"));
    waitForScreen("play_with_friend_screen");
    EXPECT_TRUE(sees(name));
    EXPECT_EQ(friends().ProfileDataManager().UserName(), name);
}

TEST_F(FriendsWindowTest, WhoeverHasTheDataDeletedKeepsTheServersName) {
    startAmongFriends();
    const std::string name = friends().PlayerName();
    openSettings();
    tapText(text("settings_privacy_rights"));
    tapText("Delete my data");
    go("common_done", "main_screen");
    tapText(text("multiplayer_friends"));
    waitForText(name);
}

TEST_F(FriendsWindowTest, ASilentServerLeavesNobodyWaiting) {
    openFriends();
    setServices(Services::Silent);
    tapText(text("multiplayer_add_friend"));
    waitForText(text("multiplayer_no_connection_popup_title"), 11);
    tapText(text("common_ok"));
    waitForScreen("play_with_friend_screen");
}

TEST_F(FriendsWindowTest, ASilentCatalogOfNewerLevelsIsGivenUp) {
    openFriends();
    ASSERT_EQ(join("111111"), ErrorReason::None);
    services().renewCatalogs();
    // A reference to the entry itself, so the condition below sees LevelVersion change while
    // before holds the old number. It relies on the entry being updated in place.
    const auto& game = friends().GameHubDataManager().ActiveGames().begin()->value;
    waitUntil("the newer level", [&, before = game.LevelVersion] { return game.LevelVersion > before; });
    services().spoil("/api/v1/content/multiplayer", services::Fault::Silence);
    tapText("Nora Lind");
    waitForText(text("um_smth_wrong_popup_title"), 12);
    tapText(text("common_ok"));
    services().heal();
    // After the failure the same tap must work again, so giving up may not leave the game blocked.
    tapText("Nora Lind");
    EXPECT_TRUE(waitForTurn());
}

}  // namespace
