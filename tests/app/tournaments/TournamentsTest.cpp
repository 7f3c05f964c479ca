/*
 * Runs the app against a local tournament service and checks both sides: what the player sees, and
 * which scores the service was sent and has kept. Tests move the date, spoil the service's
 * answers, and stop the app in an orderly way or by a kill, to show that scores and medals arrive
 * once and aren't lost. A tournament is set up at the service, usually before the app starts;
 * levels are then won or points handed over directly. The service's records are read through its
 * request log and its store, so they stay available while the app is stopped.
 */
#include <fstream>

#include "FullDisk.h"
#include "app/modules/awards/AwardsWrapper.h"
#include "app/modules/tournaments/TournamentsWrapper.h"
#include "core/data/DataProvider.h"
#include "modules/tournaments/backend/KnownTournaments.h"
#include "modules/tournaments/event/TournamentsEventController.h"
#include "platform/app/INimboAppController.h"
#include "player/BoardPlayer.h"
#include "services/Bodies.h"
#include "services/LocalServices.h"
#include "storage/LocalStorage.h"

namespace quillora::tournaments {
namespace {

using services::Fault;
using Scores = std::vector<int>;

// The path under which the service is asked, used both to spoil its answers and to pick its
// requests from the log.
constexpr char Service[] = "/2.0";
constexpr std::int64_t Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;

// Keeps no state of its own. The helpers ask the app or the service anew on each call, which is
// what lets them work across restarts.
class TournamentsTest : public BoardTest {
protected:
    TournamentsTest() {
        setServices(Services::Up);
        setConfig("rate_us_enabled", 0);
    }

    // Null when there is no wrapper or no current tournament, so conditions that run during a
    // start test it before use. The pointer belongs to the app and must be fetched again after a
    // restart.
    TournamentEvent* tournament() const {
        const auto wrapper = core::ProjectContext::GetInstance<app::TournamentsWrapper>();
        return wrapper ? wrapper->TournamentsController().CurrentTournament() : nullptr;
    }
    bool hasContent() const {
        return TournamentsController::Instance()->EventController().ResourcesLoader().CurrentBundleData();
    }
    // The service gets its tournament first, so that the app finds it when it starts.
    void startInTournament(services::TournamentRun run, std::int64_t seconds = 7 * Day) {
        services().tournaments().start(std::move(run), seconds);
        startPastFirstLevel();
        waitForTournament();
    }
    void waitForTournament() {
        // A tournament that still waits for an update is not enough, because its data may change
        // with the answer.
        waitUntil("the tournament", [&] { return tournament() && !tournament()->WaitingForUpdate(); });
    }
    /// An ordinary level, whose last move alone is played. Answers the score.
    int win() {
        startGame();
        skipToLastMove(5);
        playToEnd();
        // Read before the button leads away from the level.
        const int score = game().GetScore(game::PlayerType::User);
        waitForScreen("win_screen");
        tapText(text("win_screen_button_main"));
        reachMenu();
        return score;
    }
    /// Closes what the tournament has to say on the way.
    void reachMenu() {
        // The menu counts as reached only when it has stayed for a second, since a popup may still
        // open over it. The calibration's popup is closed on the way, and the condition is then
        // tried again.
        waitUntil("the menu", [&] {
            if (screen() == "tournaments_calibration_finished_pop_up") tapText(text("tournaments_ok"));
            return screen() == "main_screen" && !waitAtMost(1, [&] { return screen() != "main_screen"; });
        });
    }
    std::string user() const { return service<platform::INimboAppController>().Quid(); }

    struct Request {
        std::string user;
        Scores scores;
    };
    /// Those that the service was sent, with what they carried.
    std::vector<Request> requests() {
        std::vector<Request> all;
        for (const services::HttpRequest& request : services().requests()) {
            if (request.path != Service) continue;
            all.push_back({std::string(request.header("X-Nimbo-Quid"))});
            // A request without games stays in the list with no scores, which lets tests count
            // requests that merely ask for news.
            for (const auto& game : services::recordOf<TournamentsRequestData>(request).Games)
                all.back().scores.push_back(game.Score);
        }
        return all;
    }
    /// Only the requests with scores.
    std::vector<Scores> sentScores() {
        std::vector<Scores> all;
        for (const Request& request : requests())
            if (!request.scores.empty()) all.push_back(request.scores);
        return all;
    }
    // Reads the service's store for the present user and its current tournament, so it needs the
    // service to have one.
    std::vector<services::PlayedLevel> keptLevels() {
        const auto player = services::levelsIn(services().store().read("tournaments/players/" + user()));
        return player.in(services().tournaments().current()->id);
    }
};

TEST_F(TournamentsTest, OneThatEndsBeneathItsTutorialGivesTheMenuBack) {
    startPastFirstLevel();
    waitForTournament();
    const auto open = [&] {
        wait(3);
        tapText(text("tournaments_banner_open"));
        waitUntil("the tournament's screen", [&] { return screen().starts_with("tournaments_"); });
    };
    open();
    waitForScreen("tournaments_tutorial_popup");
    leave();
    // A whole week passes while the app is left with the tutorial open, so the tournament beneath
    // it ends unseen.
    engine::app().step(7 * Day);
    comeBack();
    waitForScreen("main_screen");
    waitForTournament();  // the next one
    // Opening the next one shows that the menu reacts to taps again.
    open();
}

TEST_F(TournamentsTest, LevelsWonOfflineReachTheServiceInOneRequestAtItsOwnTimes) {
    // The service's clock runs five hours ahead, which is why five hours are added to each time
    // noted below.
    setServicesAhead(core::TimeSpan::FromSeconds(5 * Hour));
    startInTournament({.levelsToCalibrate = 1});
    setOnline(false);
    // Besides being offline the app gets no answer from the service, so the three levels pile up.
    services().spoil(Service, Fault::Silence);
    Scores scores;
    std::vector<core::DateTime> times;
    for (int level = 0; level < 3; ++level) {
        scores.push_back(win());
        times.push_back(date().AddHours(5));
        setDate(date().AddHours(1));
    }
    // Three levels are won, but one calibration game is still left, because the count moves with
    // the service's answers.
    EXPECT_EQ(tournament()->CalibrationGamesLeft(), 1);
    kill();
    services().heal();
    setOnline(true);
    // Marks where the log stands, so that attempts made before the kill aren't compared.
    const std::size_t before = sentScores().size();
    start();
    waitUntil("the leaderboards", [&] { return tournament() && tournament()->HasLeaderboards(); });

    const auto sent = sentScores();
    // All three scores have to arrive in a single request and in the order in which they were won.
    EXPECT_EQ(std::vector(sent.begin() + before, sent.end()), std::vector<Scores>{scores});
    const auto kept = keptLevels();
    ASSERT_EQ(kept.size(), 3u);
    for (std::size_t i = 0; i < kept.size(); ++i) {
        // Turns ticks into seconds since the Unix epoch, the unit in which the service keeps its
        // times.
        const std::int64_t expected =
            (times[i].Ticks() - core::DateTime::UnixEpochTicks) / core::TimeSpan::TicksPerSecond;
        EXPECT_NEAR(static_cast<double>(kept[i].time), static_cast<double>(expected), 2 * Minute);
    }
    // The first level is used up by the calibration. With scores of 10, 20 and 30 the first
    // leaderboard has the sum 20 + 30 = 50 and the second the best, 30.
    EXPECT_EQ(tournament()->GetPlayerScore(0), scores[1] + scores[2]);
    EXPECT_EQ(tournament()->GetPlayerScore(1), std::max(scores[1], scores[2]));
}

TEST_F(TournamentsTest, ThePlaceIsLostToRivalsWhoPlayOn) {
    startInTournament({.levelsToCalibrate = 1});
    // One win calibrates, and the second is the first to bring points.
    win();
    win();
    waitUntil("a place", [&] { return tournament()->HasPoints(); });
    ASSERT_EQ(tournament()->Leaderboards().size(), 2u);
    const std::size_t players = tournament()->Leaderboards()[0].Data.size();
    EXPECT_GT(players, 20u);
    EXPECT_LE(players, 201u);
    const int rank = tournament()->GetPlayerRank(0);
    setDate(date().AddDays(2));
    // A higher rank number is a worse place, and the player has won nothing in these two days.
    waitUntil("the news", [&] { return tournament()->GetPlayerRank(0) > rank; });
}

TEST_F(TournamentsTest, AWonTournamentBringsItsMedalsOnceAndMakesWayForTheNext) {
    startInTournament({.levelsToCalibrate = 1}, 2 * Hour);
    const std::string first = tournament()->Id();
    // The first tournament lasts two hours and this one begins after three. Four hours later, when
    // the app starts again, the first is over and the second is under way.
    services().tournaments().start({.start = services().clock().unixSeconds() + 3 * Hour}, 7 * Day);
    win();
    win();
    waitUntil("a place", [&] { return tournament()->HasPoints(); });
    // Without a place among the medals there would be nothing to award, and the wait for the
    // awards would fail for the wrong reason.
    ASSERT_LT(tournament()->GetPlayerRank(0), services::Tournaments::MedalPlaces);
    quit();
    setDate(date().AddHours(4));
    start();
    waitForScreen("tournaments_finish_awards", 30);
    tapText(text("tournaments_finished_btn_next"));
    tapText(text("tournaments_finished_btn_ok"));
    waitUntil("the next tournament", [&] { return tournament() && tournament()->Id() != first; });
    EXPECT_TRUE(hasContent());
    const auto medals = [&] { return service<app::AwardsWrapper>().AwardsManager().GetEventsAwards().size(); };
    waitUntil("the medals", [&] { return medals() == 2; });
    // A second start must neither award the medals again nor bring the old tournament back.
    restart();
    waitForTournament();
    EXPECT_NE(tournament()->Id(), first);
    EXPECT_EQ(medals(), 2u);
}

TEST_F(TournamentsTest, TheSamePlaceTwentyWeeksLaterIsAnotherMedal) {
    startPastFirstLevel();
    // Hands points over without playing a level, and waits until the service has answered.
    const auto score = [&](int points) {
        service<app::TournamentsWrapper>().LevelCompleted(points);
        waitForTournament();
    };
    for (const std::size_t medals : {2, 4}) {
        waitForTournament();
        // The small scores lead through the calibration, and the last is large enough for the same
        // top place in both rounds.
        for (const int points : {40, 41, 42, 90'000}) score(points);
        reachMenu();
        setDate(date().AddDays(7));
        waitForScreen("tournaments_finish_awards", 30);
        tapText(text("tournaments_finished_btn_next"));
        tapText(text("tournaments_finished_btn_ok"));
        waitUntil("the medals",
                  [&] { return service<app::AwardsWrapper>().AwardsManager().GetEventsAwards().size() == medals; });
        quit();
        // With the seven days above this makes 7 + 19 * 7 = 140 days, which are twenty weeks
        // between the two rounds. The count must then go from 2 to 4, so equal medals are not
        // taken for the same one.
        setDate(date().AddDays(19 * 7));
        startInMenu();
    }
}

TEST_F(TournamentsTest, AScoreThatAFullDiskRefusesIsKeptOnceThereIsRoom) {
    startInTournament({});
    services().spoil(Service, Fault::Silence);
    setOnline(false);
    {
        // The disk is full only within this block, so the score can't be saved at the moment it
        // comes in.
        const FullDisk full;
        service<app::TournamentsWrapper>().LevelCompleted(77);
    }
    // Leaving gives the app another chance to write, now that there is room. The kill directly
    // after it allows no orderly end, so the score has to be on the disk already.
    leave();  // to make room
    kill();
    services().heal();
    setOnline(true);
    start();
    waitUntil("the score", [&] { return keptLevels().size() == 1; });
    EXPECT_EQ(sentScores().back(), Scores{77});
}

TEST_F(TournamentsTest, WithoutTheServicesStateALongEndedOneStillBringsItsMedals) {
    startInTournament({.levelsToCalibrate = 1}, 2 * Hour);
    const std::string first = tournament()->Id();
    win();
    win();
    const std::filesystem::path folder = TournamentsPaths::Directory();
    quit();
    // Removes the file and its backups alike, since a remaining backup could restore the state.
    for (const int number : {0, 1, 2, 3})
        std::filesystem::remove(folder / storage::Backups::GetBackupName("last_request", number));
    // The tournament ended two hours after its start, so three days later it is long over, and the
    // service already runs another.
    setDate(date().AddDays(3));
    services().tournaments().start({}, 7 * Day);
    start();
    waitForScreen("tournaments_finish_awards", 30);
    tapText(text("tournaments_finished_btn_next"));
    tapText(text("tournaments_finished_btn_ok"));
    waitUntil("the next tournament", [&] { return tournament() && tournament()->Id() != first; });
}

TEST_F(TournamentsTest, AKillBetweenAnAnswerAndItsStateEndsNoLaterTournament) {
    startInTournament({.levelsToCalibrate = 1}, 2 * Hour);
    services().tournaments().start({.start = services().clock().unixSeconds() + 3 * Hour}, 7 * Day);
    win();
    win();
    service<app::TournamentsWrapper>().LevelCompleted(9000);  // a medal whatever the rivals do
    waitForTournament();
    const std::filesystem::path folder = TournamentsPaths::Directory(), before = dataFolder() / "before";
    quit();
    // Taken after quitting, when the files are at rest, and before the end is known.
    std::filesystem::copy(folder, before);
    setDate(date().AddHours(2));
    start();
    waitForScreen("tournaments_finish_awards", 30);
    quit();
    // Puts back only the older last_request files. The folder then looks as if the app had been
    // killed after saving the answer but before saving the state that belongs to it.
    for (const auto& file : std::filesystem::directory_iterator(before))
        if (file.path().filename().string().starts_with("last_request"))
            std::filesystem::copy(file, folder, std::filesystem::copy_options::overwrite_existing);
    // The second tournament ends 7 days and 3 hours after the beginning, and the date is now 8
    // days and 2 hours after it. The old state therefore speaks of tournaments that are both over,
    // and the present one must still come up.
    setDate(date().AddDays(8));
    services().tournaments().start({}, 7 * Day);
    const std::string present = services().tournaments().current()->id;
    start();
    waitUntil("the present tournament", [&] { return tournament() && tournament()->Id() == present; });
}

TEST_F(TournamentsTest, OneThatTheServiceHasForgottenIsCalledOffADayAfterItsEnd) {
    startInTournament({}, 2 * Hour);
    // Built from the files that the running app has saved, so that it knows the tournament just
    // started.
    const KnownTournaments known{TournamentsFiles(service<storage::LocalStorage>())};
    const std::int64_t end = tournament()->FinishDate();
    // An hour after the end the service may still come back to the tournament; a full day after it
    // the answer is turned into a forced end.
    for (const auto& [time, isCalledOff] : {std::pair(end + Hour, false), std::pair(end + Day, true)}) {
        TournamentsResponseData answer = known.Data();
        // The answer names another tournament, which is how the known one counts as forgotten.
        answer.TournamentOptionalField.front().Uuid = "the next one";
        known.CallOffForgotten(answer, time);
        EXPECT_EQ(answer.IsForceKill(), isCalledOff);
        // An answer that leaves out the known tournament is valid only once it calls that one off.
        EXPECT_EQ(known.IsValid(answer), isCalledOff);
    }
}

TEST_F(TournamentsTest, WhatWasWonBeforeTheServicesTimeWasKnownFollowsItsFirstAnswer) {
    startInTournament({});
    quit();
    // The app starts anew without hearing from the service, so it has no service time to date the
    // scores by.
    services().spoil(Service, Fault::Silence);
    setOnline(false);
    startInMenu();
    const int score = win();
    setDate(date().AddHours(3));  // both count as won when the service hears of them
    for (int i = 0; i < 2; ++i) service<app::TournamentsWrapper>().LevelCompleted(7);
    // Sets the date back, so the last two scores carry a time three hours ahead of the one at
    // which the service gets them.
    setDate(date().AddHours(-3));
    kill();
    services().heal();
    setOnline(true);
    start();
    waitUntil("the scores", [&] { return keptLevels().size() == 3; });
    // The order of winning is kept, although the times had to be worked out afterwards.
    EXPECT_EQ(sentScores().back(), (Scores{score, 7, 7}));
}

TEST_F(TournamentsTest, AfterFailuresTheServiceIsAskedLessAndLessOften) {
    startInTournament({});
    // Moves the date on and counts the requests that this sets off, including those of the second
    // that follows.
    const auto passes = [&](std::int64_t seconds) {
        const std::size_t before = requests().size();
        setDate(date().AddSeconds(static_cast<double>(seconds)));
        wait(1);
        return requests().size() - before;
    };
    // Exactly four requests fail: the regular one below and one for each row of waits.
    services().spoil(Service, Fault::Status, 4, 502);
    EXPECT_EQ(passes(10 * Minute), 1u);
    // The shortest and longest wait in minutes after each further failure. For the first row 3 *
    // 60 - 5 = 175 seconds must pass without a request, and 2 * 60 + 5 = 125 more, five minutes in
    // all, must bring exactly one.
    const std::int64_t waits[][2] = {{3, 5}, {10, 15}, {300, 359}};
    for (const auto& [shortest, longest] : waits) {
        EXPECT_EQ(passes(shortest * Minute - 5), 0u) << shortest;
        EXPECT_EQ(passes((longest - shortest) * Minute + 5), 1u) << longest;
    }
    // After the fourth failure the app stops asking on its own for at least these twelve hours; a
    // new score makes it ask again.
    EXPECT_EQ(passes(12 * Hour), 0u);
    services().heal();
    win();
    waitUntil("the score", [&] { return keptLevels().size() == 1; });

    // A service that names the time is asked then.
    services().spoil(Service, Fault::Busy, 2);
    EXPECT_EQ(passes(10 * Minute), 1u);
    // The busy answer asks for ten minutes. After 595 seconds there is still no request, and five
    // seconds later there is one.
    EXPECT_EQ(passes(10 * Minute - 5), 0u);
    EXPECT_EQ(passes(5), 1u);
}

TEST_F(TournamentsTest, NoAnswerThatIsNotTheServicesCostsAScore) {
    // Five games to calibrate are more than the four wins below, so the calibration doesn't end
    // during the test.
    startInTournament({.levelsToCalibrate = 5});
    Scores scores;
    const auto winWhile = [&](Fault fault) {
        services().spoil(Service, fault);
        scores.push_back(win());
        wait(2);
        services().heal();
    };
    // A login page, a wrong checksum and an empty answer must all count as no answer, so the
    // scores stay in the queue.
    for (const Fault fault : {Fault::LogInPage, Fault::WrongChecksum, Fault::Empty}) winWhile(fault);
    scores.push_back(win());
    // The last request has to carry all four scores, those of the spoiled rounds included.
    waitUntil("all scores", [&] { return sentScores().back() == scores; });
    wait(1);
    // The service may have received some scores more than once by now, but it must keep each level
    // a single time.
    EXPECT_EQ(keptLevels().size(), scores.size());
}

TEST_F(TournamentsTest, WhatAnotherUserHasWonGoesOutUnderThatUser) {
    startInTournament({});
    setOnline(false);
    services().spoil(Service, Fault::Silence);
    const int score = win();
    const std::string before = user();
    // The user changes while a score still waits to be sent.
    service<platform::INimboAppController>().SetQuid("somebody-else");
    quit();
    services().heal();
    setOnline(true);
    // Counts from here, because the log also holds the requests from before the change.
    const std::size_t sent = requests().size();
    startInMenu();
    waitForTournament();
    waitUntil("both users' requests", [&] { return requests().size() >= sent + 2; });
    const auto all = requests();
    // The former user gets a single request, which carries the score; the requests of the new one
    // must carry none.
    EXPECT_EQ(std::count_if(all.begin() + sent, all.end(), [&](const Request& each) { return each.user == before; }),
              1);
    for (std::size_t i = sent; i < all.size(); ++i)
        EXPECT_EQ(all[i].scores, all[i].user == before ? Scores{score} : Scores{});
}

TEST_F(TournamentsTest, NoDamagedByteKeepsScoresFromTheServiceOrTheTournamentFromThePlayer) {
    startInTournament({});
    setOnline(false);
    services().spoil(Service, Fault::Silence);
    const int score = win();
    const std::string current = tournament()->Id();
    // For each kind of file a text that it contains, so that the damage hits real content. Files
    // without the text are passed over.
    const std::pair<const char*, std::string> texts[] = {
        {"saved_game_results", user()}, {"last_request", current}, {"tournaments_response", current}};
    quit();
    int damaged = 0;
    for (const auto& file :
         std::filesystem::directory_iterator(dataFolder() / "files/save/ops/com.quillora.tournaments"))
        for (const auto& [name, text] : texts) {
            if (!file.path().filename().string().starts_with(name)) continue;
            std::fstream stream(file.path(), std::ios::in | std::ios::out | std::ios::binary);
            const auto at = std::string(std::istreambuf_iterator<char>(stream), {}).find(text);
            if (at == std::string::npos) continue;
            // Writing starts at the place that was found, so one byte is overwritten and the file
            // keeps its length.
            stream.seekp(static_cast<std::streamoff>(at));
            stream.put(1);
            ++damaged;
        }
    // Guards the test itself: with fewer damaged files the checks below would prove too little.
    EXPECT_GE(damaged, 3);
    services().heal();
    setOnline(true);
    startInMenu();
    waitUntil("the score", [&] { return !keptLevels().empty(); });
    EXPECT_EQ(sentScores().back(), Scores{score});
    // The tournament comes back under the same id, although the files that name it were damaged.
    waitUntil("the tournament", [&] { return tournament() && tournament()->Id() == current; });
}

TEST_F(TournamentsTest, ATournamentThatIsCalledOffVanishesWithoutAWord) {
    startInTournament({.levelsToCalibrate = 1});
    win();
    win();
    const std::string first = tournament()->Id();
    services().tournaments().callOff(first);
    // The app asks for news every ten minutes, so eleven are enough for it to hear of this.
    setDate(date().AddMinutes(11));
    waitUntil("its end", [&] { return !tournament(); });
    // No awards come up, even though the two wins had brought the player onto the leaderboards.
    EXPECT_EQ(screen(), "main_screen");
    services().tournaments().start({}, 7 * Day);
    restart();
    waitForTournament();
    EXPECT_NE(tournament()->Id(), first);
}

TEST_F(TournamentsTest, TheScoresOfAnOlderVersionAreTakenOver) {
    services().tournaments().start({}, 7 * Day);
    // With tournaments switched off the app leaves the old settings alone while they are being
    // written.
    setConfig("tournaments_enabled", 0);
    startPastFirstLevel();
    EXPECT_EQ(tournament(), nullptr);
    auto& settings = service<data_management::IDataProvider>();
    const std::int64_t played = services().clock().unixSeconds();
    // Builds one saved result as the older version kept it. The id also shifts the time by that
    // many seconds, so no two results share one.
    const auto game = [&](std::int64_t id, int score) {
        return engine::Value::parse(fmt::format(
            R"({{"ResultId": {}, "Token": "{}", "Result": {{"GameInfo": {{"time": {}, "score": {}}}, "hasServerTimeStamp": true}}}})",
            id, user(), played + id, score));
    };
    auto queue = engine::Value::array();
    // The ids run from 1 to 3. The score of -1 is no valid result and must be dropped, which
    // leaves two levels for the service.
    for (const int score : {40, 50, -1}) queue.add(game(queue.items().size() + 1, score));
    settings.SetValue("TournamentsSavedGameResults", queue);
    settings.SetValue("TournamentsUserToken", user());
    // A text where a stored request would be must not keep the scores beside it from being taken
    // over.
    settings.SetValue("TournamentsSingleRequest", "no answer at all");
    quit();
    setConfig("tournaments_enabled", 1);
    startInMenu();
    waitUntil("the scores", [&] { return keptLevels().size() == 2; });
    EXPECT_EQ(sentScores(), (std::vector<Scores>{{40, 50}}));
    // The old keys have to be gone, or the same scores would be taken over again at the next
    // start.
    for (const char* key : {"SavedGameResults", "UserToken", "SingleRequest"})
        EXPECT_FALSE(service<data_management::IDataProvider>().HasKey(std::string("Tournaments") + key)) << key;
}

}  // namespace
}  // namespace quillora::tournaments
