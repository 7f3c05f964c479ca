/*
 * Gathers fixed values in nested structs that only serve as scopes: save keys and ids, screen and
 * placement names, text keys, priorities and log tags. Code refers to them by member, so a member
 * can be renamed freely, while changing a value also affects whatever was stored or reported under
 * it. Apart from the table of bot types and the log tags, all are compile-time constants.
 */
#pragma once

#include <cstdint>
#include <map>

#include "core/log/Tag.h"
#include "game/model/GameTypes.h"

namespace quillora::shell {

/// Names and numbers that several parts of the game share. Most travel to files, analytics or the advertising service
/// as they are spelled here, so their slips stay.
struct Constants {
    static constexpr char ModuleVersion[] = "3.17.1";
    // Fixed at compile time, so switching it takes a rebuild.
    static constexpr bool IsLogs = false;
    static constexpr int DefaultBalanceConfigVersion = 2;
    static constexpr char DefaultBalanceConfigName[] = "config_v";
    static constexpr float SupportMessagesCheckInterval = 30;  ///< seconds
    static constexpr int MultiplayerInviteCodeLength = 6;

    struct GameData {
        static constexpr char DefaultProgressKey[] = "Default";
        static constexpr char DailyChallengePrefix[] = "DC";
        static constexpr char EventsCorePrefix[] = "EC";
        static constexpr char MultiplayerLevelSaveKeyFormat[] = "MP-{0}-{1}-{2}";
        // The first two parts of the save key above: with 7, 3 and 1 the game is saved under
        // "MP-7-3-1", and this gives "MP-7-3". Change both formats together.
        static constexpr char MultiplayerLevelDeleteKeyFormat[] = "MP-{0}-{1}";
        static constexpr char MigrationFlagsDataFileName[] = "MigrationFlagsData";
        static constexpr char GameInProgressDataFileName[] = "GameInProgressData";

        static const std::map<int, game::BotType>& BalanceLevelDifficultyToBotType() {
            // Built on the first call and kept until the program ends, so the returned reference
            // stays valid. Only 1 to 3 have an entry, for example 2 for Medium; a caller has to
            // deal with other levels itself.
            static const std::map<int, game::BotType> types = {
                {1, game::BotType::Easy}, {2, game::BotType::Medium}, {3, game::BotType::Hard}};
            return types;
        }
    };

    /// The ids that save files have taken. A new kind of file takes a free one.
    struct SerializerContainer {
        // Together with the older ids below, 1 to 8 and 10 to 14 are taken, so 15 is the first
        // above them all. The compiler doesn't notice a number given twice.
        static constexpr int UserProfileData = 1;
        static constexpr int NotificationsProfileData = 4;
        static constexpr int BalanceConfig = 5;
        static constexpr int GameInstancesStorageData = 8;
        static constexpr int MigrationFlagsData = 10;
        static constexpr int UserContentProgressData = 11;
        static constexpr int UserConsumableItemsData = 12;
        static constexpr int UserTutorialProgressData = 13;
        static constexpr int UserProgressAnalyticsData = 14;
        // Of earlier versions, read by the migrations.
        static constexpr int GameProfileData = 2;
        // Still reserved: with such an id on a new kind of file, its data couldn't be told from an
        // old file's.
        static constexpr int AnalyticsProfileData = 3;
        static constexpr int GameInProgressData = 6;
        static constexpr int UserProgressData = 7;
    };

    /// The same for the records inside them.
    struct SerializerClass {
        // Numbered apart from the files, so one name can have two ids: NotificationsProfileData is
        // 4 as a file and 5 as a record. Counting the older ones below, the highest taken is 26.
        static constexpr int UserProfileData = 1;
        static constexpr int NotificationsProfileData = 5;
        static constexpr int BalanceConfig = 6;
        static constexpr int BotsConfig = 7;
        static constexpr int BotConfig = 8;
        static constexpr int BotDifficultyAdjustmentConfig = 9;
        static constexpr int RulesConfig = 10;
        static constexpr int GameInstanceData = 14;
        static constexpr int GameInstancesStorageData = 15;
        static constexpr int GameInstanceAnalyticsData = 16;
        static constexpr int MigrationFlagsData = 19;
        static constexpr int GameInstanceLastMoveAnalyticsData = 20;
        static constexpr int CompletedLevelData = 21;
        static constexpr int UserContentProgressData = 22;
        static constexpr int UserConsumableItemsData = 23;
        static constexpr int UserTutorialProgressData = 24;
        static constexpr int UserProgressAnalyticsData = 25;
        // The highest so far; a new record can take 27.
        static constexpr int LocaleContentProgressData = 26;
        // Of earlier versions, read by the migrations.
        static constexpr int GameProfileData = 2;
        static constexpr int CurrentGameData = 3;
        // The file of this name has 3, so the two lists can't stand in for each other.
        static constexpr int AnalyticsProfileData = 4;
        static constexpr int GameInProgressData = 11;
        static constexpr int UserProgressData = 12;
        static constexpr int UserLevelsProgressData = 13;
        // Only its name's ending sets it apart from UserProgressAnalyticsData, which is 25. Mixing
        // them up would compile and pick the wrong record.
        static constexpr int UserProgressAnalytics = 17;
    };

    /// A window's id is also its screen and placement in analytics.
    struct ScreenId {
        // These are character arrays, and == on two of them compares addresses, not text. Compare
        // ids as std::string_view.
        static constexpr char Splash[] = "splash_window";
        static constexpr char WinScreen[] = "win_screen";
        // Spelled right, it would count as another screen in analytics, apart from the earlier
        // events.
        static constexpr char LoseScreen[] = "loose_screen";
        static constexpr char TieScreen[] = "tie_screen";
        static constexpr char GameScreen[] = "game_screen";
        static constexpr char Settings[] = "settings";
        static constexpr char Options[] = "options";
        static constexpr char About[] = "about";
        static constexpr char LanguageSettings[] = "language_settings";
        static constexpr char MainScreen[] = "main_screen";
        static constexpr char WaitingIndicator[] = "waiting_indicator";
        static constexpr char AreYouSurePopup[] = "are_you_sure_popup";
        static constexpr char NoInternet[] = "no_internet";
        static constexpr char NoConnection[] = "no_connection";
        static constexpr char SomethingWrong[] = "something_wrong";
        static constexpr char TournamentsLeaderboards[] = "tournaments_leaderboards";
        static constexpr char TournamentsActionSheet[] = "tournaments_action_sheet";
        static constexpr char MeWindow[] = "me";
        static constexpr char AwardsScreen[] = "awards_screen";
        static constexpr char DcActionSheetPopup[] = "dc_action_sheet";
        static constexpr char Calendar[] = "calendar";
        // The value doesn't follow the member's name, so search for both when tracing an event.
        static constexpr char MultiplayerScreen[] = "play_with_friend_screen";
        static constexpr char AddFriend[] = "add_friend";
        static constexpr char EditNamePopup[] = "edit_name";
        static constexpr char FriendCode[] = "friend_code";
        static constexpr char FriendCodeInvalid[] = "friend_code_invalid";
        // Nothing in the toasts' values marks them as such, and some come close to a window's:
        // this one is "friend_added", the window above "add_friend".
        static constexpr char ToastFriendAdded[] = "friend_added";
        static constexpr char ToastNewFriendGameStarted[] = "new_friend_game_started";
        static constexpr char ToastFriendGameFinished[] = "friend_game_finished";
        static constexpr char ToastFriendMadeMove[] = "friend_made_move";
        static constexpr char ConnectionProblem[] = "connection_problem";
    };

    struct Deeplinks {
        // Both links share the scheme and differ only in what follows it. The system opens the app
        // for a scheme that the app has registered, so a change here has to be made in the
        // registration too.
        static constexpr char DeepLinkUniversal[] = "quilloragametemplate://universal";
        static constexpr char DeepLinkLiveops[] = "quilloragametemplate://liveops";
    };

    struct AdsPlacements {
        static constexpr char StartNewMatch[] = "game_start";
        static constexpr char ContinueMatch[] = "game_continue";
        static constexpr char GameScreenProgress[] = "gamescreen_progress";
        static constexpr char GameScreenProgressIsReadyFalse[] = "gamescreen_progress_is_ready_false";
        static constexpr char GameOver[] = "game_over";
        static constexpr char GameHintRewarded[] = "game_hint";
        static constexpr char GameSwapRewarded[] = "game_swap";
        // The spelling belongs to the placement's name; corrected here alone, it would no longer
        // match what is set up under it.
        static constexpr char GameOverPptRewarded[] = "paper_streek_save";
        // The same text as ScreenId::GameScreen, but this one names an advertising placement. They
        // are separate constants, so changing one leaves the other as it is.
        static constexpr char GameScreenBanner[] = "game_screen";
    };

    /// Of the modules' banners on the main menu.
    struct BannersPriority {
        /// The place in the carousel.
        struct OrderPriority {
            // The gaps leave room for a new banner without renumbering, as 250 between 200 and
            // 300. Equal values, such as the two at 300 and the three at 400, settle no order
            // among themselves.
            static constexpr int Dc = 0;
            static constexpr int EventsCore = 200;
            static constexpr int EventPreparation = 250;
            static constexpr int FirstTryChallenge = 300;
            static constexpr int BookStory = 300;
            static constexpr int Postcard = 350;
            static constexpr int Tournament = 400;
            static constexpr int TeamRace = 400;
            static constexpr int PaperPlane = 400;
        };
        /// Which is shown first.
        struct ShowPriority {
            // A scale of its own, independent of the places above: FirstTryChallenge and BookStory
            // share place 300 there, but have 400 and 500 here. A new banner needs its value
            // chosen in each list separately.
            static constexpr int Dc = 1;
            static constexpr int EventsCore = 100;
            static constexpr int FirstTryChallenge = 400;
            static constexpr int BookStory = 500;
            static constexpr int Postcard = 400;
            static constexpr int Tournament = 300;
            static constexpr int TeamRace = 300;
            static constexpr int PaperPlane = 300;
        };
    };

    struct EventsCoreWidgetPriority {
        // Numbered without gaps, so putting one between two others means renumbering those after
        // it.
        static constexpr int PaperPlaneTournament = 0;
        static constexpr int Preparation = 1;
        static constexpr int BookStory = 2;
        static constexpr int Default = 3;
    };

    /// Keys of shared texts.
    struct Localization {
        static constexpr char CommonOkButton[] = "common_ok";
        static constexpr char CommonRestartGameButton[] = "common_button_restart_game";
        static constexpr char ActionSheetLevelStartContinueKey[] = "common_button_continue_game";
        // The same key as CommonRestartGameButton, so an edit of that text shows in both places.
        static constexpr char ActionSheetLevelStartRestartKey[] = "common_button_restart_game";
        // Shares its key with RestartPopupCancelButton below.
        static constexpr char ActionSheetLevelStartCancelKey[] = "restart_popup_button_cancel";
        static constexpr char WinScreenButtonMain[] = "win_screen_button_main";
        static constexpr char WinScreenButtonNextLevel[] = "common_button_next_game";
        static constexpr char WinScreenButtonFriends[] = "multiplayer_friends";
        // Borrowed from a banner: rewording that text changes the button on the win screen as
        // well.
        static constexpr char WinScreenButtonContinue[] = "dc_banner_continue";
        static constexpr char NoInternetPopupTitle[] = "um_no_internet_popup_title";
        static constexpr char NoInternetPopupText[] = "um_no_internet_popup_text";
        static constexpr char RestartPopupCancelButton[] = "restart_popup_button_cancel";
        static constexpr char RestartPopupTitle[] = "restart_popup_title";
        static constexpr char RestartPopupText[] = "restart_popup_body";
        static constexpr char SmthWrongPopupTitle[] = "um_smth_wrong_popup_title";
        static constexpr char SmthWrongPopupText[] = "um_smth_wrong_popup_text";
        static constexpr char SmthWrongPopupButton[] = "um_smth_wrong_popup_button";
        static constexpr char NoConnectionPopupTitle[] = "multiplayer_no_connection_popup_title";
        static constexpr char NoConnectionPopupText[] = "multiplayer_no_connection_popup_text";
    };
};

struct NotificationConstants {
    static constexpr char SmallIcon[] = "icon_0";
    /// Hours of the local day between which reminders may come; outside them the game is silent.
    static constexpr int SilentTimeStart = 10, SilentTimeEnd = 22;
    // Hour and minute make one time, 18:58, which lies between the bounds of 10 and 22. Whoever
    // moves a bound has to keep it inside, or it falls into the silent hours.
    static constexpr int PrimeTimeHours = 18, PrimeTimeMinutes = 58;
};

struct DailyChallengeConstants {
    static constexpr char QlrCatalogsFolderName[] = "catalogs";
};
struct EventsCoreConstants {
    // The same folder name as for the daily challenge, but a constant of its own, so that either
    // can change alone.
    static constexpr char QlrCatalogsFolderName[] = "catalogs";
};

struct AdsLogs {
    // Being inline, it can be defined in a header and is still one object for the whole program,
    // not one for each source file.
    static inline const log::Tag Tag{"[ads-crossword]"};
};
struct DcLogs {
    static inline const log::Tag Tag{"[dailychallenge-game]"};
};

}  // namespace quillora::shell
