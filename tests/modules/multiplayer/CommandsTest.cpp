/*
 * Sends the multiplayer commands over HTTP to a server inside the test and checks the value, the
 * reason or the number of callbacks that comes of it. The fixture writes a configuration that
 * points the main, game and notification addresses at that server, then builds the program, the
 * network and the services on it. A test puts its reply into answer before it sends, and finds the
 * request in asked afterwards. Sent commands live as long as the fixture, so a late reply can
 * still be noticed.
 */
#include "modules/multiplayer/MultiplayerManager.h"
#include "net/Program.h"
#include "services/HttpServer.h"

using namespace quillora;
using namespace quillora::multiplayer;
using services::HttpAnswer;

namespace {

struct American : engine::Tracked, IMultiplayerLocaleAdapter {
    std::string Locale() const override { return "en-US"; }
};

/// A server that answers whatever the test says.
class CommandsTest : public testing::Test {
protected:
    // The server is a member and already built here, so its address can go into the file. The file
    // must be there before Program is built on the folder, and services come last, as they point
    // to the network.
    CommandsTest() {
        const std::string url = _server.url("");
        writeFile(_folder.path / "multiplayer/network.json",
                  fmt::format(R"({{ "type": "MultiplayerNetworkConfig", "prodMainUrl": "{0}/main",
                               "prodGameUrl": "{0}/game", "prodNotificationUrl": "{0}/push",
                               "prodMainHashSalt": "salt", "prodGameHashSalt": "pepper" }})",
                              url));
        _program.emplace(_folder.path);
        _network.emplace(_program->controller.get(), _program->config.get());
        services.emplace(RequestServices{&*_network, RequestHeadersBuilder("ad", "user", &_locale),
                                         &engine::app().assets().get<MultiplayerNetworkConfig>("multiplayer/network"),
                                         &_json});
    }
    template <class Command, class... Parameters>
    Command& send(const Parameters&... parameters) {
        auto command = std::make_unique<Command>(*services);
        if constexpr (sizeof...(parameters) > 0) command->SetParams(parameters...);
        // Subscribed before Execute, because a command can fail within that call, as it does
        // without a network.
        command->OnSuccess.subscribe([this](RequestCommand&) { ++successes; });
        command->OnFail.subscribe([this](RequestCommand&) { ++failures; });
        command->Execute();
        Command& sent = *command;
        _commands.push_back(std::move(command));
        return sent;
    }
    /// "None", or the reason and the message after it.
    template <class Command, class... Parameters>
    std::string outcome(HttpAnswer given, const Parameters&... parameters) {
        answer = std::move(given);
        Command& command = send<Command>(parameters...);
        WAIT_UNTIL(command.IsDone());
        // std::size of the literal counts its closing zero, 23 for 22 characters, so the space
        // after the colon goes too and the text begins at the quoted reason.
        return command.IsSuccessful() ? "None" : command.ErrorMessage().substr(std::size("Request error. Reason:"));
    }

    HttpAnswer answer;
    services::HttpRequest asked;
    int successes = 0, failures = 0;
    std::optional<RequestServices> services;

private:
    // Members are destroyed from the last to the first: the commands, then the network and the
    // program, then the server, so no command outlives what it was sent through.
    const TemporaryFolder _folder;
    American _locale;
    json::CorvaneJsonProvider _json;
    // The comma stores the request first and then returns a copy of answer, so asked is that of
    // the latest request.
    services::HttpServer _server{[this](const services::HttpRequest& request) { return asked = request, answer; }};
    std::optional<Program> _program;
    std::optional<net::VNetwork> _network;
    std::vector<std::unique_ptr<RequestCommand>> _commands;
};

HttpAnswer json(std::string text, int status = 200) {
    return {.status = status, .body = std::move(text)};
}

TEST_F(CommandsTest, EveryAnswerOfTheMainServerGivesAResultOrItsReason) {
    const std::string name = "Ada", locale, code = "123456";
    const auto profile = [&](HttpAnswer given) {
        return outcome<RequestProfileCommand>(std::move(given), name, locale);
    };
    EXPECT_EQ(profile(json(R"({"success":true,"content":{"name":"Ada Reed"}})")), "None");
    EXPECT_EQ(asked.body, R"({"name":"Ada"})");
    EXPECT_EQ(asked.header("X-Nimbo-Locale"), "en-US");
    // The hash covers the salt, the body and the user in this order, so even one more space in the
    // body would change the header.
    EXPECT_EQ(asked.header("X-Nimbo-Hash"),
              data_management::HashUtils::GetHashDefaultEncoding(R"(salt{"name":"Ada"}user)",
                                                                 data_management::HashAlgorithmType::SHA256));
    EXPECT_EQ(profile(json(R"({"success":true,"content":{}})")), "'InvalidResponseData'. Errors: 'No name in content'");
    // The first error decides the reason: the same kind of list the other way round gives
    // 'Unknown'. The message keeps the errors in their order.
    EXPECT_EQ(profile(json(R"({"success":false,"errors":["wrong qaid","x"]})")), "'WrongQaid'. Errors: 'wrong qaid,x'");
    EXPECT_EQ(profile(json(R"({"success":false,"errors":["x","wrong qaid"]})")), "'Unknown'. Errors: 'x,wrong qaid'");
    for (const char* unreadable : {"null", "[", "7", R"({"success":true,"content":5})"})
        EXPECT_EQ(profile(json(unreadable)), "'InvalidResponseData'. Errors: 'Invalid response data'") << unreadable;
    EXPECT_EQ(profile(json("")), "'InvalidResponseData'. Errors: 'Invalid response data'");

    const auto join = [&](HttpAnswer given) { return outcome<RequestJoinCommand>(std::move(given), code); };
    EXPECT_EQ(join(json(R"({"success":false,"errors":["join: no available levels"]})", 400)),
              "'NoAvailableLevels'. Code: '400'. Message: 'join: no available levels'.");
    EXPECT_EQ(join(json(R"({"success":true,"Content":{"LevelId":-1}})")),
              "'InvalidResponseData'. Errors: 'Invalid response data'");
    EXPECT_EQ(outcome<RequestCodeCommand>(json(R"({"success":false,"errors":["x"]})")),
              "'InvalidResponseData'. Errors: 'x'");
    EXPECT_EQ(outcome<RequestGameHubCommand>(json(R"({"success":true})")),
              "'InvalidResponseData'. Errors: 'Invalid response data'");
    EXPECT_EQ(outcome<RequestToNotificationUnsubscribeCommand>({.status = 204}), "None");
    EXPECT_EQ(asked.method, "DELETE");
}

TEST_F(CommandsTest, ANameIsCutBetweenTwoLettersToWhatARecordHolds) {
    // The letter takes two bytes in UTF-8, so the name ends just above the limit. The expected
    // sizeLimit - 1 holds for an odd limit: with 7, a name of 8 bytes is cut to 6, as 7 would
    // split the fourth letter.
    std::string name;
    while (name.size() <= storage::sizeLimit) name += "\u00E9";
    answer = json(fmt::format(R"({{"success":true,"gameHubData":{{"ActiveGames":[{{"OpponentName":"{0}"}}],
                                  "FinishedGames":[{{"OpponentName":"{0}"}}],"Friends":[{{"Name":"{0}"}}]}}}})",
                              name));
    auto& command = send<RequestGameHubCommand>();
    WAIT_UNTIL(command.IsDone());
    const ServerGameHub& hub = command.GameHub().value();
    for (const auto& cut : {hub.ActiveGames[0].OpponentName, hub.FinishedGames[0].OpponentName, hub.Friends[0].Name})
        EXPECT_TRUE(cut == name.substr(0, storage::sizeLimit - 1)) << cut.size();
}

TEST_F(CommandsTest, AMoveTellsItsCellsRowFirstAndTheServersRefusal) {
    const std::string id = "00112233-4455-6677-8899-aabbccddeeff";
    Bytes refusal;
    MultiplayerDataSerializer::TrySerialize(GameResponseData{.Errors = {"get_game: game not found", "other"}}, refusal);
    // The length is given because a container holds zero bytes, at which a plain C string would
    // end.
    const HttpAnswer refused{.body{reinterpret_cast<const char*>(refusal.data()), refusal.size()}};
    EXPECT_EQ(outcome<RequestGameActionCommand>(refused, id, id, 70000, std::u16string(u"АБВ"),
                                                std::vector<LetterData>{{3, 5}, {4, 5}}),
              "'Unknown'. Errors: 'get_game: game not foundother'");
    // Read before the next command is sent, which would overwrite asked.
    std::optional<GameActionRequestData> move;
    ASSERT_TRUE(MultiplayerDataSerializer::TryDeserialize(std::as_bytes(std::span(asked.body)), move));
    // Each pair is sent in reverse: {3, 5} becomes 05 03 and {4, 5} becomes 05 04.
    EXPECT_EQ(data_management::HashUtils::HashToString(move->Chars, false, false), "05030504");
    // The low 16 bits of the score are what arrives: 70000 - 65536 = 4464.
    EXPECT_EQ(move->Score, 4464);
    EXPECT_EQ(move->Hand, (std::vector<std::int32_t>{1040, 1041, 1042}));
    EXPECT_EQ(outcome<RequestGameStateCommand>(refused, id, id),
              "'GameNotFound'. Errors: 'get_game: game not found,other'");
    EXPECT_TRUE(
        outcome<RequestGameStateCommand>({.body = "no container"}, id, id).starts_with("'InvalidResponseData'"));
}

TEST_F(CommandsTest, ASilentServerIsGivenUpInTimeAndNotHeardLater) {
    answer.ending = HttpAnswer::Ending::Silent;
    auto& command = send<RequestCodeCommand>();
    engine::app().stepFor(5.6f, 1.f / 60);
    EXPECT_EQ(command.ErrorReason(), ErrorReason::TimeOut);
    settle();
    EXPECT_EQ(failures, 1);
    EXPECT_EQ(successes, 0);
}

TEST_F(CommandsTest, AnAbortedCommandCanBeSentAgainAtOnce) {
    answer = json(R"({"success":true,"content":{"code":"123456"}})");
    auto& command = send<RequestCodeCommand>();
    command.OnFail.subscribe([&](RequestCommand&) {
        // From within the old exchange, as a manager does that is asked again.
        command.Reset();
        // Adds 10 where the handler from send adds 1, so the total tells them apart: 10 means that
        // Reset dropped the old handler and that the aborted exchange reported no success.
        command.OnSuccess.subscribe([this](RequestCommand&) { successes += 10; });
        command.Execute();
    });
    EXPECT_TRUE(command.Abort());
    EXPECT_EQ(failures, 1);
    WAIT_UNTIL(successes > 0);
    pass(6);
    EXPECT_EQ(successes, 10) << "only the second exchange has come to its end";
    EXPECT_EQ(command.InviteCode(), "123456");
    EXPECT_FALSE(command.Abort());
}

TEST_F(CommandsTest, WithoutANetworkTheReasonComesWithinTheCall) {
    engine::app().device().setReachability(engine::Reachability::None);
    auto& command = send<RequestCodeCommand>();
    // No wait before this check: the reason must be there when send returns.
    EXPECT_EQ(command.ErrorReason(), ErrorReason::NoInternet);
    pass(6);
    EXPECT_EQ(failures, 1) << "the time-out of a command that has ended does nothing";
}

}  // namespace
