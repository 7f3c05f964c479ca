/*
 * Sends the requests of the games with friends, keeps their results in the stored profile and game
 * hub, and tells listeners. `Initialize` has to come first; before it, requests send nothing and
 * counts are zero. Each request takes a command, either from a pool or the single one of its kind,
 * and goes through `Execute`, which updates the stores before the caller hears of the success.
 * While the loop runs, it fetches the profile and then the hub at intervals. Whatever changes a
 * game locally drops or repeats a hub request already on its way, whose answer could be out of
 * date.
 */
#include "modules/multiplayer/MultiplayerManager.h"

#include "core/log/VLog.h"
#include "core/time/Updaters.h"
#include "engine/app/Application.h"
#include "engine/motion/Answer.h"
#include "engine/platform/Saves.h"
#include "modules/multiplayer/GameHubMerge.h"
#include "net/Call.h"

namespace quillora::multiplayer {

using net::Call;

MultiplayerManager::~MultiplayerManager() {
    // The loop runs on the shared `CoroutineManager` and uses this object, so it mustn't outlive
    // it.
    _loop.stop();
}

void MultiplayerManager::Initialize(MultiplayerManagerSetup setup,
                                    engine::Ref<const MultiplayerManagerSettings> settings) {
    // Comes before everything else, as the lines below read it through `Setup()`. `_settings` has
    // to stay as well, because the request services keep a pointer to its network configuration.
    _setup = std::move(setup);
    _settings = std::move(settings);
    const platform::INimboAppController& app = *Setup().NimboAppController;
    _requestServices.emplace(
        RequestServices{.Network = Setup().Network,
                        .HeadersBuilder = RequestHeadersBuilder(app.Qaid(), app.Quid(), Setup().LocaleAdapter.get()),
                        .NetworkConfig = &_settings->NetworkConfig(),
                        .JsonProvider = Setup().JsonProvider});
    LevelAdapter().SubscribeCatalogs();
    LevelAdapter().FetchRemoteCatalogs();
    // The profile request carries the language, so a change is sent to the server with the name
    // left as it is.
    Setup().LocaleAdapter->LocaleChangeEvent.subscribe(this, [this](const std::string&) { RequestProfile(); });
    // The loop reads the interval when it begins a wait. A wait that has already begun keeps its
    // old length.
    Setup().NimboConfig->ConfigUpdated().subscribe(this,
                                                   [this] { _gameHubUpdateInterval = Setup().GetUpdateInterval(); });
    Setup().NimboAppController->RemoveUserData().subscribe(this, [this](const platform::DataRemoved& done) {
        _isProfileInitialized = false;  // the name has gone, too
        done();
    });
}

// This count and the two below are zero before initialisation, when there is no hub to ask.
int MultiplayerManager::ActiveGameCount() const {
    return IsInitialized() ? static_cast<int>(GameHubDataManager().ActiveGames().size()) : 0;
}
int MultiplayerManager::FriendCount() const {
    return IsInitialized() ? static_cast<int>(GameHubDataManager().Friends().size()) : 0;
}
int MultiplayerManager::FinishedGameCount() const {
    return IsInitialized() ? static_cast<int>(GameHubDataManager().FinishedGames().size()) : 0;
}

std::string MultiplayerManager::PlayerName() const {
    const std::string name = IsInitialized() ? ProfileDataManager().UserName() : "";
    return name.empty() ? MultiplayerConstants::DefaultPlayerName : name;
}

void MultiplayerManager::LogE(const std::string& message) {
    log::VDebug::LogE(MultiplayerLogs::Tag, message);
}

/// The one command of its kind, ready for its next use. Whoever still waits for it hears that it is aborted.
template <class Command>
Command& MultiplayerManager::Renew(std::unique_ptr<Command>& command) {
    // The object is reused and never replaced, so a reference given out earlier still points to a
    // live command. It is made on first use, since the request services exist only after
    // `Initialize`.
    if (command)
        command->AbortAndReset();
    else
        command = std::make_unique<Command>(*_requestServices);
    return *command;
}

/// A success first does the manager's own work. `afterwards` comes last, whatever the result.
template <class Command>
void MultiplayerManager::Execute(Command& command, Callback<Command> callback, Callback<Command> ownWork,
                                 std::function<void()> afterwards) {
    // The own work comes first, so the callback and the listeners already find the new data in the
    // stores. `afterwards` has to be last because it may return the command to its pool, and
    // everyone before it still reads the command.
    command.OnSuccess.subscribe(this, [=, this, &command](RequestCommand&) {
        Call(ownWork, command);
        Call(callback, command);
        RequestCommandSuccessEvent.raise(command);
        if (afterwards) afterwards();
    });
    // The same callback hears of a failure, so it has to ask the command whether it was
    // successful. The own work is left out, and the stores stay as they were.
    command.OnFail.subscribe(this, [=, this, &command](RequestCommand&) {
        LogE(command.ErrorMessage());
        Call(callback, command);
        RequestCommandFailEvent.raise(command);
        if (afterwards) afterwards();
    });
    // Sent only once both handlers are in place, so that even an immediate answer is heard.
    command.Execute();
}

void MultiplayerManager::RequestProfile(Callback<RequestProfileCommand> callback) {
    if (IsInitialized()) RequestProfile(ProfileDataManager().UserName(), std::move(callback));
}

void MultiplayerManager::RequestProfile(const std::string& userName, Callback<RequestProfileCommand> callback) {
    if (!IsInitialized()) return;
    // Taken from a pool, so several profile requests can run side by side, while a command from
    // `Renew` aborts the one before it.
    RequestProfileCommand& command = _profileCommands.Take(*_requestServices);
    command.SetParams(userName, Locale());
    const auto keepName = [this](const RequestProfileCommand& answered) {
        // An empty name in the answer doesn't overwrite the stored one, but the profile still
        // counts as initialised.
        if (!answered.UserName().empty()) ProfileDataManager().SetUserName(answered.UserName());
        _isProfileInitialized = true;
    };
    Execute<RequestProfileCommand>(command, std::move(callback), keepName,
                                   [this, &command] { _profileCommands.Return(command); });
}

engine::Ref<RequestGameStateCommand> MultiplayerManager::RequestGameState(const std::string& roomId,
                                                                          const std::string& sessionId,
                                                                          Callback<RequestGameStateCommand> callback) {
    // The callback isn't called in this case, so the empty reference is the only sign that nothing
    // was sent.
    if (!IsInitialized()) return nullptr;
    RequestGameStateCommand& command = _gameStateCommands.Take(*_requestServices);
    command.SetParams(roomId, sessionId);
    Execute<RequestGameStateCommand>(command, std::move(callback), nullptr,
                                     [this, &command] { _gameStateCommands.Return(command); });
    // Good for following or aborting this one request. After the answer the command goes back to
    // the pool, where another request may take it.
    return &command;
}

engine::Ref<RequestCodeCommand> MultiplayerManager::RequestCode(Callback<RequestCodeCommand> callback) {
    if (!IsInitialized()) return nullptr;
    Execute(Renew(_codeCommand), std::move(callback));
    return _codeCommand.get();
}

void MultiplayerManager::RequestJoin(const std::string& inviteCode, Callback<RequestJoinCommand> callback) {
    if (!IsInitialized()) return;
    Renew(_joinCommand).SetParams(inviteCode);
    // Runs before the caller's callback, which can therefore already look up the new game in the
    // hub.
    Execute<RequestJoinCommand>(*_joinCommand, std::move(callback), [this](const RequestJoinCommand& command) {
        AddStartedGame(command);
        GameHubDataManager().SaveData();
    });
}

void MultiplayerManager::RequestStartGame(const std::string& roomId, Callback<RequestStartGameCommand> callback) {
    if (!IsInitialized()) return;
    Renew(_startGameCommand).SetParams(roomId);
    const auto keepGame = [this](const RequestStartGameCommand& command) {
        AddStartedGame(command);
        // Whoever plays with the player is shown with that game only, which is the rule
        // `MergeFriends` keeps too.
        GameHubDataManager().Friends().erase(command.OpponentUserId());
        GameHubDataManager().SaveData();
    };
    Execute<RequestStartGameCommand>(*_startGameCommand, std::move(callback), keepGame);
}

void MultiplayerManager::AddStartedGame(const RequestNewGameCommand& command) {
    // A hub that was asked for before may not have the game yet, and the next one would make news of it.
    if (_gameHubCommand) _gameHubCommand->Abort();
    // The highest possible priority puts the game above all others until the server ranks it, as
    // `GameHubMerge` counts only from 0 up to the length of the list less one. Saving is left to
    // the caller, which may have more to change first.
    GameHubDataManager().AddActiveGame({.Priority = std::numeric_limits<std::uint32_t>::max(),
                                        .UserId = command.OpponentUserId(),
                                        .SessionId = command.SessionId(),
                                        .RoomId = command.RoomId(),
                                        .LevelId = command.LevelId(),
                                        .LevelVersion = command.LevelVersion(),
                                        .Status = MultiplayerGameStatus::CanMakeMove,
                                        .OpponentName = command.OpponentName()});
}

void MultiplayerManager::RequestGameHub(Callback<RequestGameHubCommand> callback) {
    if (!IsInitialized()) return;
    Execute<RequestGameHubCommand>(Renew(_gameHubCommand), std::move(callback),
                                   [this](const RequestGameHubCommand& command) { UpdateGameHubData(command); });
}

void MultiplayerManager::UpdateGameHubData(const RequestGameHubCommand& command) {
    const auto& server = *command.GameHub();
    // A change and its news: neither is ever on the disk alone.
    auto deed = engine::app().saves().together();
    ProfileDataManager().SetGameCount(server.Statistics.GameCount);
    ProfileDataManager().SetWinCount(server.Statistics.WinCount);
    // `_activeGameData` keeps the last game after it has been left, so its room counts only while
    // a level is active. Otherwise the merge would stay silent about that game's moves.
    const std::string playedRoomId = LevelAdapter().IsActiveMultiplayerLevel() ? _activeGameData.RoomId : "";
    const bool hasChanged = GameHubMerge(GameHubDataManager(), NotificationController(), playedRoomId).Merge(server);
    // An answer without changes is neither saved nor announced. The very first one goes on even
    // when it is empty, so that the next has a state to be compared with.
    if (!hasChanged && GameHubDataManager().HasPrevState()) return;
    // Only after the merge, which reads this flag to keep the first batch of games from becoming
    // news.
    GameHubDataManager().SetHasPrevState(true);
    GameHubDataManager().SaveData();
    NotificationController().SaveData();
    // The writing is closed before the event is raised, so whatever a listener saves isn't part of
    // it.
    deed.end();
    GameHubDataChangedEvent.raise();
}

// Brings the stored game to the state that its board has received. A room that isn't among the
// running games changes nothing.
void MultiplayerManager::KeepFriendsMove(const std::string& roomId, const GameState& state) {
    multiplayer::ActiveGameData* game = GameHubDataManager().GetActiveGame(roomId);
    if (!game) return;
    game->Status = MultiplayerGameStatus::CanMakeMove;
    game->PlayerScore = state.PlayerScore();
    game->OpponentScore = state.OpponentScore();
    GameHubDataManager().SaveData();
    // One that was asked for before would take the move back, and the next one make news of it.
    if (_gameHubCommand) _gameHubCommand->Abort();
}

void MultiplayerManager::KeepResult(const std::string& roomId, int playerScore, int opponentScore) {
    auto& hub = GameHubDataManager();
    if (const multiplayer::ActiveGameData* game = hub.GetActiveGame(roomId)) {
        // The priority marks a result that the server hasn't listed yet. `GameHubMerge` then keeps
        // it, and doesn't take the game for a new one while the server still calls it running.
        hub.AddFinishedGame({.Priority = FinishedGameData::PriorityUntilListed,
                             .UserId = game->UserId,
                             .RoomId = roomId,
                             .LevelId = game->LevelId,
                             .OpponentName = game->OpponentName,
                             .OpponentScore = opponentScore,
                             .PlayerScore = playerScore});
        // `game` points into this map, so the entry goes only after its fields have been copied. A
        // room that isn't running skips all this and just asks for the hub.
        hub.ActiveGames().erase(roomId);
        hub.SaveData();
    }
    RequestGameHub();  // anew, as one that was asked for before may still have the game
}

engine::Ref<RequestGameActionCommand> MultiplayerManager::RequestGameAction(
    const std::string& roomId, const std::string& sessionId, int score, const std::u16string& hand,
    const std::vector<LetterData>& letters, Callback<RequestGameActionCommand> callback) {
    if (!IsInitialized()) return nullptr;
    RequestGameActionCommand& command = Renew(_gameActionCommand);
    command.SetParams(roomId, sessionId, score, hand, letters);
    // Carries the success from the own work to the step after the callback. It is shared because
    // each of the two lambdas has its own copy of its captures.
    const auto isAccepted = std::make_shared<bool>();
    Execute<RequestGameActionCommand>(
        command, std::move(callback), [isAccepted](const RequestGameActionCommand&) { *isAccepted = true; },
        [this, isAccepted, roomId] {
            // Waits until the callback is done. If that has called `KeepResult`, the game is no
            // longer among the running ones, and `OnMoveAccepted` can't set it back to a status of
            // play.
            if (*isAccepted) OnMoveAccepted(roomId);
        });
    return &command;
}

void MultiplayerManager::OnMoveAccepted(const std::string& roomId) {
    if (multiplayer::ActiveGameData* game = GameHubDataManager().GetActiveGame(roomId)) {
        // Holds until the server's next answer, so the lists don't offer a move that has just been
        // made.
        game->Status = MultiplayerGameStatus::MoveHasBeenMade;
        GameHubDataManager().SaveData();
    }
    // Also aborts a hub request sent before the move, whose answer might still say that it is the
    // player's turn.
    RequestGameHub();
}

void MultiplayerManager::RequestGameSwap(const std::string& roomId, const std::string& sessionId,
                                         const std::u16string& hand, Callback<RequestGameSwapCommand> callback) {
    if (!IsInitialized()) return;
    Renew(_gameSwapCommand).SetParams(roomId, sessionId, hand);
    // No own work here: a swap leaves the stored game as it is, and only the callback and the
    // listeners hear of it.
    Execute(*_gameSwapCommand, std::move(callback));
}

engine::Ref<RequestCommand> MultiplayerManager::RequestToNotificationSubscribe(
    const std::string& token, Callback<RequestToNotificationSubscribeCommand> callback) {
    if (!IsInitialized()) return nullptr;
    // Subscribing and unsubscribing have a command each, so a new request of one kind doesn't
    // abort the other.
    Renew(_notificationSubscribeCommand).SetParams(token, Locale());
    Execute(*_notificationSubscribeCommand, std::move(callback));
    return _notificationSubscribeCommand.get();
}

engine::Ref<RequestCommand> MultiplayerManager::RequestToNotificationUnsubscribe(
    Callback<RequestToNotificationUnsubscribeCommand> callback) {
    if (!IsInitialized()) return nullptr;
    Execute(Renew(_notificationUnsubscribeCommand), std::move(callback));
    return _notificationUnsubscribeCommand.get();
}

// Fetches the current state first and starts the level from the answer. Every refusal here reaches
// the callback, even the one before initialisation, so a caller that shows a waiting indicator can
// count on it.
void MultiplayerManager::StartLevel(const std::string& roomId, const std::string& sessionId, std::uint32_t levelId,
                                    std::uint32_t levelVersion, const std::string& fromScreenId,
                                    std::function<void(bool, ErrorReason)> callback, std::function<bool()> isWanted) {
    if (!IsInitialized()) return Call(callback, false, ErrorReason::Unknown);
    NotificationController().SoftHideToast();
    RequestGameState(roomId, sessionId, [=, this](const RequestGameStateCommand& command) {
        if (!command.IsSuccessful()) return Call(callback, false, command.ErrorReason());
        // No start, but no error either: `None` together with false tells the caller that the game
        // is already over.
        if (command.GameState().Finished) return Call(callback, false, ErrorReason::None);
        StartReceivedLevel(
            {.RoomId = roomId, .SessionId = sessionId, .LevelId = levelId, .InitialGameState = command.GameState()},
            levelVersion, fromScreenId, callback, isWanted);
    });
}

void MultiplayerManager::StartReceivedLevel(const MultiplayerActiveGameData& game, std::uint32_t levelVersion,
                                            const std::string& fromScreenId,
                                            std::function<void(bool, ErrorReason)> callback,
                                            std::function<bool()> isWanted) {
    // The fresh state is newer than the hub's, so the list shows the right turn even if the level
    // then fails to start.
    if (multiplayer::ActiveGameData* stored = GameHubDataManager().GetActiveGame(game.RoomId))
        stored->Status = game.InitialGameState.Active ? MultiplayerGameStatus::CanMakeMove
                                                      : MultiplayerGameStatus::WaitingForOpponent;
    const auto onFound = [this, game, isWanted](const std::string& locale) {
        // Asked at the last moment, as the player may have gone elsewhere during the requests.
        // `_activeGameData` is written only after that, so a start nobody wants any more leaves
        // the previous game's data alone.
        if (isWanted && !isWanted()) return false;
        _activeGameData = game;
        _activeGameData.Locale = locale;
        return true;
    };
    LevelAdapter().RequestLevelStart(
        game.LevelId, levelVersion, fromScreenId, onFound, [this, roomId = game.RoomId, callback](bool isStarted) {
            // The notification has served its purpose once the level is open. After a failed start
            // it stays, and the player can try again from it.
            if (isStarted) NotificationController().RemoveNotification(roomId, true);
            Call(callback, isStarted, isStarted ? ErrorReason::None : ErrorReason::Unknown);
        });
}

void MultiplayerManager::StartMultiplayerLoop() {
    auto* host = core::CoroutineManager::Instance();
    // A second call while the loop runs does nothing, so there is never more than one.
    // Initialisation is needed because a request without it wouldn't answer, and the loop would
    // wait forever.
    if (!IsInitialized() || _loop.isRunning() || !host) return;
    _gameHubUpdateInterval = Setup().GetUpdateInterval();
    _loop = host->StartCor(KeepGameHubUpToDate());
}

void MultiplayerManager::StopMultiplayerLoop() {
    // Without a running loop nothing is aborted, so a hub request made by someone else can finish.
    if (!_loop.isRunning()) return;
    // Stopped before the abort, so that the aborted request finds no loop to wake.
    _loop.stop();
    if (_gameHubCommand) _gameHubCommand->Abort();
}

engine::Routine MultiplayerManager::KeepGameHubUpToDate() {
    while (true) {
        // Offline, the round sends nothing and just waits for the interval before it looks again.
        if (utils::ApplicationUtils::IsInternetConnection()) {
            const engine::Answer<bool> isSuccessful;
            const auto answer = [tell = isSuccessful.callback()](const RequestCommand& command) {
                tell(command.IsSuccessful());
            };
            // Kept from before the request, because a successful answer marks the profile as
            // initialised and asking again after the wait would give the opposite.
            const bool asksForProfile = !IsProfileInitialized();
            asksForProfile ? RequestProfile(answer) : RequestGameHub(answer);
            co_await isSuccessful.wait();
            // With the profile in hand the next round asks for the hub at once. At an interval of
            // 30 seconds the first hub would otherwise come half a minute late. A failed profile
            // request does wait, so the server isn't asked without pause.
            if (asksForProfile && *isSuccessful) continue;
        }
        // Read anew in each round, which is how a changed configuration takes effect without
        // restarting the loop.
        co_await engine::realSeconds(_gameHubUpdateInterval);
    }
}

}  // namespace quillora::multiplayer
