#pragma once

#include "modules/multiplayer/MultiplayerActiveGameData.h"
#include "modules/multiplayer/MultiplayerManagerSetup.h"
#include "modules/multiplayer/protocol/CommandPool.h"
#include "modules/multiplayer/protocol/GameServerCommands.h"
#include "modules/multiplayer/protocol/MainServerCommands.h"
#include "modules/multiplayer/protocol/NotificationServerCommands.h"

namespace quillora::multiplayer {

/// The client of the games with friends: whoever wants something of a server asks here. Every answer first changes what
/// the device keeps, and then reaches the caller, who reads `IsSuccessful` and `ErrorReason` of the command that he
/// gets. He gets it once, and must not keep it.
///
///     _manager->RequestJoin(code, engine::whileAlive(this, [this](const RequestJoinCommand& command) {
///         if (command.IsSuccessful()) ... command.RoomId() ...
///     }));
///
/// Of most requests only the newest counts: it aborts the one before, whose caller hears of that. While the mode is
/// switched off no request is made, and no callback called.
class MultiplayerManager : public engine::Tracked {
public:
    template <class Command>
    using Callback = std::function<void(const Command&)>;

    ~MultiplayerManager() override;
    /// Once.
    void Initialize(MultiplayerManagerSetup setup, engine::Ref<const MultiplayerManagerSettings> settings);
    bool IsInitialized() const { return _setup.has_value(); }
    /// A server has accepted the player.
    bool IsProfileInitialized() const { return _isProfileInitialized; }

    // What it works with; only while it is initialised.
    multiplayer::ProfileDataManager& ProfileDataManager() const { return *Setup().ProfileDataManager; }
    multiplayer::GameHubDataManager& GameHubDataManager() const { return *Setup().GameHubDataManager; }
    MultiplayerNotificationController& NotificationController() const { return *Setup().NotificationController; }
    IMultiplayerLevelAdapter& LevelAdapter() const { return *Setup().LevelAdapter; }
    IMultiplayerUiAdapter& UiAdapter() const { return *Setup().UiAdapter; }
    IMultiplayerAnalytics& Analytics() const { return *Setup().Analytics; }

    const MultiplayerActiveGameData& ActiveGameData() const { return _activeGameData; }
    int ActiveGameCount() const;
    int FriendCount() const;
    int FinishedGameCount() const;
    /// Everybody the player can play with.
    int TotalFriendCount() const { return ActiveGameCount() + FriendCount(); }
    std::uint64_t TotalFinishedGameCount() const { return IsInitialized() ? ProfileDataManager().GameCount() : 0; }
    /// Never empty.
    std::string PlayerName() const;

    // Of these several may be on their way at once.
    void RequestProfile(Callback<RequestProfileCommand> callback = nullptr);
    void RequestProfile(const std::string& userName, Callback<RequestProfileCommand> callback);
    engine::Ref<RequestGameStateCommand> RequestGameState(const std::string& roomId, const std::string& sessionId,
                                                          Callback<RequestGameStateCommand> callback);
    // Of each of these one.
    engine::Ref<RequestCodeCommand> RequestCode(Callback<RequestCodeCommand> callback);
    void RequestJoin(const std::string& inviteCode, Callback<RequestJoinCommand> callback);
    void RequestGameHub(Callback<RequestGameHubCommand> callback = nullptr);
    /// `roomId` is that of the friend.
    void RequestStartGame(const std::string& roomId, Callback<RequestStartGameCommand> callback);
    /// Score and hand are those after the move.
    engine::Ref<RequestGameActionCommand> RequestGameAction(const std::string& roomId, const std::string& sessionId,
                                                            int score, const std::u16string& hand,
                                                            const std::vector<LetterData>& letters,
                                                            Callback<RequestGameActionCommand> callback);
    void RequestGameSwap(const std::string& roomId, const std::string& sessionId, const std::u16string& hand,
                         Callback<RequestGameSwapCommand> callback);
    engine::Ref<RequestCommand> RequestToNotificationSubscribe(
        const std::string& token, Callback<RequestToNotificationSubscribeCommand> callback);
    engine::Ref<RequestCommand> RequestToNotificationUnsubscribe(
        Callback<RequestToNotificationUnsubscribeCommand> callback);

    /// Goes to a running game. The reason is only there for a start that has failed; `None` means that the game is
    /// over. It takes some seconds; who may turn away meanwhile says so with `isWanted`.
    void StartLevel(const std::string& roomId, const std::string& sessionId, std::uint32_t levelId,
                    std::uint32_t levelVersion, const std::string& fromScreenId,
                    std::function<void(bool isStarted, ErrorReason reason)> callback,
                    std::function<bool()> isWanted = nullptr);

    // What a board has shown, which is no news any more.
    void KeepFriendsMove(const std::string& roomId, const GameState& state);
    void KeepResult(const std::string& roomId, int playerScore, int opponentScore);

    /// Keeps the hub up to date from now on, at the pace of the remote configuration.
    void StartMultiplayerLoop();
    void StopMultiplayerLoop();

    engine::Event<> GameHubDataChangedEvent;
    /// After every request, whoever made it.
    engine::Event<const RequestCommand&> RequestCommandSuccessEvent, RequestCommandFailEvent;

    /// For the log of the mode.
    static void LogE(const std::string& message);

private:
    const MultiplayerManagerSetup& Setup() const { return _setup.value(); }
    std::string Locale() const { return Setup().LocaleAdapter->Locale(); }

    template <class Command>
    Command& Renew(std::unique_ptr<Command>& command);
    template <class Command>
    void Execute(Command& command, Callback<Command> callback, Callback<Command> ownWork = nullptr,
                 std::function<void()> afterwards = nullptr);
    void AddStartedGame(const RequestNewGameCommand& command);
    void UpdateGameHubData(const RequestGameHubCommand& command);
    void OnMoveAccepted(const std::string& roomId);
    void StartReceivedLevel(const MultiplayerActiveGameData& game, std::uint32_t levelVersion,
                            const std::string& fromScreenId, std::function<void(bool, ErrorReason)> callback,
                            std::function<bool()> isWanted);
    engine::Routine KeepGameHubUpToDate();

    std::optional<MultiplayerManagerSetup> _setup;
    engine::Ref<const MultiplayerManagerSettings> _settings;
    std::optional<RequestServices> _requestServices;
    bool _isProfileInitialized = false;
    MultiplayerActiveGameData _activeGameData;
    engine::RoutineHandle _loop;
    float _gameHubUpdateInterval = MultiplayerConstants::GameHubUpdateInterval;  // seconds

    CommandPool<RequestProfileCommand> _profileCommands;
    CommandPool<RequestGameStateCommand> _gameStateCommands;
    std::unique_ptr<RequestCodeCommand> _codeCommand;
    std::unique_ptr<RequestGameHubCommand> _gameHubCommand;
    std::unique_ptr<RequestJoinCommand> _joinCommand;
    std::unique_ptr<RequestStartGameCommand> _startGameCommand;
    std::unique_ptr<RequestGameActionCommand> _gameActionCommand;
    std::unique_ptr<RequestGameSwapCommand> _gameSwapCommand;
    std::unique_ptr<RequestToNotificationSubscribeCommand> _notificationSubscribeCommand;
    std::unique_ptr<RequestToNotificationUnsubscribeCommand> _notificationUnsubscribeCommand;

    REFLECT(MultiplayerManager, (engine::Tracked))
};

}  // namespace quillora::multiplayer
