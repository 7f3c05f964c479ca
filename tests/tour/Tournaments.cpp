/*
 * Plays the weekly tournament in three legs: a full run that ends with medals, one with the
 * connection lost now and then, and one with player avatars. The weekly helpers start the
 * tournament and add scores, real games show the widgets on the win screen, and a jump of the date
 * brings the end. The avatar leg sets up a second tournaments module beside the game's own and
 * drives it through its UI controller, with the Avatars class supplying the pictures.
 */
#include "player/Tournaments.h"
#include "app/modules/awards/AwardsWrapper.h"
#include "core/data/DataProvider.h"
#include "engine/assets/Assets.h"
#include "modules/tournaments/ui/TournamentsUiController.h"
#include "modules/tournaments/ui/avatars/PlayerAvatarView.h"
#include "net/resources/ResourcesProvider.h"
#include "platform/app/INimboAppController.h"
#include "platform/config/NimboAbController.h"
#include "shell/services/ZendeskWrapper.h"
#include "storage/LocalStorage.h"

#include "Tour.h"

namespace {

const Leg whole("tournament", [](Tour& tour) {
    weekly::begin(tour);
    tour.look("banner", 2);
    weekly::tapBanner(tour);
    tour.waitForScreen("tournaments_tutorial_popup");
    for (const char* page : {"rivals", "points"}) {
        tour.look(std::string("tutorial_") + page);
        tour.tapText(tour.text("tournaments_tutorial_next"));
    }
    // The last page has no next button but an OK, so it is looked at outside the loop.
    tour.look("tutorial_medals");
    tour.go("tournaments_ok", "tournaments_calibration");
    tour.look("first_levels");
    tour.back();
    tour.waitForScreen("main_screen");

    tour.startGame();
    tour.skipToLastMove(5);
    tour.playToEnd();
    tour.look("widget_joined", 3);
    // The game just won finishes the calibration, so the way to the menu first leads to the popup
    // that says so.
    tour.tapText(tour.text("win_screen_button_main"));
    tour.waitForScreen("tournaments_calibration_finished_pop_up");
    tour.look("joined");
    tour.go("tournaments_ok", "main_screen");

    weekly::score(tour, 180);
    weekly::tapBanner(tour);
    tour.waitForScreen("tournaments_leaderboards");
    tour.look("leaderboard", 2);
    tour.tapText(tour.text("tournaments_leaderboards_tab_1"));
    tour.look("best_games", 2);
    tour.back();
    tour.waitForScreen("main_screen");

    tour.startGame();
    tour.skipToLastMove(5);
    tour.playToEnd();
    tour.look("widget", 3);
    tour.go("tournaments_widget_see_all", "tournaments_leaderboards");
    tour.look("card", 4);
    tour.back();
    tour.waitForScreen("win_screen");
    tour.go("win_screen_button_main", "main_screen");

    weekly::score(tour, 30000);  // more than anybody else can have at the end
    tour.look("banner_news", 2);
    // Eight days are more than the week a tournament lasts, so its end has passed whenever in the
    // week it began.
    tour.setDate(tour.date().AddDays(8));
    tour.waitForScreen("tournaments_finish_awards", 30);
    tour.look("medal");
    tour.tapText(tour.text("tournaments_finished_btn_next"));
    tour.look("last_medal");
    tour.go("tournaments_finished_btn_ok", "main_screen");
});

/// Without a connection now and then, and with an end that wins nothing.
const Leg offline("tournament_offline", [](Tour& tour) {
    // Cuts the connection in two places: the device goes offline, and the local services stop
    // answering requests under this path. Both are undone together, the services first, so that
    // they answer by the time the device is online.
    const auto setOnline = [&](bool isOnline) {
        isOnline ? tour.services().heal() : tour.services().spoil("/2.0", services::Fault::Silence);
        tour.setOnline(isOnline);
    };
    // The whole game is played offline, from its start to the return to the menu. The connection
    // comes back only then, so the steps that follow can count on it.
    const auto playOffline = [&](const char* widget) {
        setOnline(false);
        tour.startGame();
        tour.skipToLastMove(5);
        tour.playToEnd();
        tour.look(widget, 3);
        tour.go("win_screen_button_main", "main_screen");
        setOnline(true);
    };
    // Two levels calibrate: the offline game below is the first, and the score of 300 is the
    // second, after which the popup about the finished calibration is awaited.
    weekly::begin(tour, {.levelsToCalibrate = 2});
    setOnline(false);
    weekly::tapBanner(tour);
    tour.waitForScreen("tournaments_no_internet_pop_up");
    tour.look("no_connection");
    tour.go("tournaments_ok", "main_screen");
    playOffline("widget_first_levels");

    weekly::score(tour, 300);
    tour.waitForScreen("tournaments_calibration_finished_pop_up");
    tour.go("tournaments_ok", "main_screen");
    weekly::score(tour, 1);
    playOffline("widget_places");
    // Who comes back much later isn't told any more.
    const std::int64_t left = weekly::current()->FinishDate() - tour.services().clock().unixSeconds();
    tour.setDate(tour.date().AddSeconds(static_cast<double>(left + 60)));
    tour.waitForScreen("tournaments_tournament_next_time_pop_up", 30);
    tour.look("next_time");
    tour.go("tournaments_ok", "main_screen");
});

/// Of a game whose players have avatars: some of the words' pictures.
class Avatars : public engine::Tracked, public quillora::tournaments::IPlayerAvatarController {
public:
    bool AreAvatarsEnabled() const override { return true; }
    bool AreSpecialAvatarsEnabled() const override { return true; }
    engine::TemplateOf<quillora::tournaments::PlayerAvatarView> AvatarViewPrefab() const override {
        return engine::TemplateOf<quillora::tournaments::PlayerAvatarView>(
            &engine::app().assets().get<engine::Template>("tournaments/avatar"));
    }
    engine::Ref<engine::Sprite> DefaultAvatarSprite() const override { return Picture("egg"); }
    // Answers at once, so the callback runs before this method returns.
    void LoadAvatar(std::uint32_t, OnLoaded onLoaded) override { onLoaded(true, Picture("owl")); }
    // Picks the picture by the length of the name, so a player keeps the same animal each time. A
    // length of 5 gives index 5, the tiger, and 9 gives 9 % 7 = 2, the koala. Lengths divisible by
    // four get no answer at all, so the leaderboard also shows players whose picture hasn't come.
    void LoadAvatar(const std::string& name, bool, std::uint32_t, OnLoaded onLoaded) override {
        constexpr const char* Animals[] = {"fox", "panda", "koala", "lion", "penguin", "tiger", "frog"};
        if (name.size() % 4 != 0) onLoaded(true, Picture(Animals[name.size() % std::size(Animals)]));
    }
    int GetUserStage(const std::string&, bool) const override { return 0; }
    // The sprites belong to the game's assets and aren't counted here, so there is nothing to
    // release or to cache.
    void ReleaseAvatar(engine::Ref<engine::Sprite>) override {}
    void CacheAvatars(const std::vector<std::uint32_t>&) override {}
    void ClaimAvatar(std::uint32_t, std::string_view) override {}
    void SetAvatar(std::uint32_t) override {}

private:
    static engine::Ref<engine::Sprite> Picture(const std::string& name) {
        return &engine::app().assets().get<engine::Sprite>("words/pictures/" + name);
    }

    REFLECT(Avatars, (engine::Tracked, quillora::tournaments::IPlayerAvatarController))
};

/// The tournaments once more, in a game with avatars.
const Leg avatars("tournament_avatars", [](Tour& tour) {
    using namespace quillora;
    // Off while the game starts and passes its first level, and on again before the module below
    // is set up.
    tour.setConfig("tournaments_enabled", 0);
    tour.setServices(GamePlayer::Services::Up);
    tour.services().liveOps().suspendSchedule();
    // Started three days ago with a length of seven, so four days are left, and the later jump of
    // eight days passes the end.
    tour.services().tournaments().start(
        {.start = tour.services().clock().unixSeconds() - 3 * weekly::Day, .levelsToCalibrate = 1, .avatar = 7},
        7 * weekly::Day);
    tour.startPastFirstLevel();
    tour.setConfig("tournaments_enabled", 1);
    tour.wait(1.5f);

    auto& game = tour.service<app::TournamentsWrapper>();
    // Declared before the module, which receives a pointer to it: locals are destroyed in reverse
    // order, so the avatars outlive the module.
    Avatars avatars;
    tournaments::TournamentsController module;
    // The module borrows the adapters and services of the running game; the avatar controller is
    // the one part supplied by this leg.
    module.Initialize({.AppStateSender = &game.AppStateSender(),
                       .UiAdapter = &game.UiAdapter(),
                       .AbController = &tour.service<platform::INimboAbController>(),
                       .SoundsAdapter = &game.SoundsAdapter(),
                       .DataProvider = &tour.service<data_management::IDataProvider>(),
                       .LocalStorage = &tour.service<storage::LocalStorage>(),
                       .RequestsProvider = &game.RequestsProvider(),
                       .ResourcesProvider = &tour.service<qgas::ResourcesProvider>(),
                       .AwardsManager = &tour.service<app::AwardsWrapper>().AwardsManager(),
                       .AppController = &tour.service<platform::INimboAppController>(),
                       .ConfigController = &tour.service<platform::IConfigController>(),
                       .Zendesk = &static_cast<platform::NimboZendesk&>(tour.service<shell::ZendeskWrapper>()),
                       .PlayerAvatarController = &avatars},
                      &engine::app().assets().get<tournaments::TournamentsSettings>("tournaments/settings"));
    weekly::waitForAnswer(tour);
    // One level goes into the calibration, as set by levelsToCalibrate above, so a second score
    // follows for the leaderboard.
    weekly::score(tour, 40);
    weekly::score(tour, 180);
    // Clicked through this module's controller and not with weekly::tapBanner, so that the screens
    // are opened by the module that knows the avatars.
    module.UiController().OnBannerClicked();
    tour.waitForScreen("tournaments_tutorial_popup");
    // Two taps lead to the third and last page, where the button is an OK.
    for (int page = 0; page < 2; ++page) tour.tapText(tour.text("tournaments_tutorial_next"));
    tour.go("tournaments_ok", "tournaments_avatars_promotion_pop_up");
    tour.look("promotion");
    tour.go("tournaments_ok", "tournaments_leaderboards");
    tour.look("leaderboard", 5);
    tour.tapText(tour.text("tournaments_leaderboards_tab_1"));
    // Changing the tab brings up a message, which has to be confirmed before the leaderboard can
    // be used again.
    tour.go("tournaments_ok", "tournaments_leaderboards");
    tour.wait(5);
    tour.tapPicture("events/popups/gift");
    tour.look("gift");
    tour.back();
    tour.waitForScreen("main_screen");

    weekly::score(tour, 9000);
    tour.setDate(tour.date().AddDays(8));
    // The finish popup is asked for by hand below, so the tournament must already count as
    // finished.
    tour.waitUntil("the end", [] { return weekly::current()->IsFinished(); });
    module.UiController().ShowFinishPopUp();
    tour.waitForScreen("tournaments_finish_awards");
    tour.tapText(tour.text("tournaments_finished_btn_next"));
    tour.tapText(tour.text("tournaments_finished_btn_ok"));
    tour.waitForText(tour.text("tournaments_finished_avatar_title"));
    tour.look("avatar_won");
    tour.go("tournaments_finished_avatar_btn_apply", "main_screen");
});

}  // namespace
