#pragma once

#include "modules/multiplayer/protocol/RequestCommand.h"

// The main server knows the players, their friends and their games.
namespace quillora::multiplayer {

/// Tells the server the player's name, and gets the one that it has.
class RequestProfileCommand : public RequestCommand {
public:
    explicit RequestProfileCommand(const RequestServices& services);

    void SetParams(std::string userName, std::string locale);
    /// After the answer, the server's.
    const std::string& UserName() const { return _userName; }
    void Reset() override;

protected:
    Bytes GetRequestBody() const override;
    net::Headers GetAdditionalHeaders(const Bytes& body) const override;
    std::optional<Refusal> ProcessResponseData(std::span<const std::byte> body) override;
    multiplayer::ErrorReason ParseErrorReason(const std::vector<std::string>& errors) const override;

private:
    std::string _userName, _locale;

    REFLECT(RequestProfileCommand, (RequestCommand))
};

/// Gets the code with which a friend can join.
class RequestCodeCommand : public RequestCommand {
public:
    explicit RequestCodeCommand(const RequestServices& services);

    const std::string& InviteCode() const { return _inviteCode; }
    void Reset() override;

protected:
    std::optional<Refusal> ProcessResponseData(std::span<const std::byte> body) override;

private:
    std::string _inviteCode;

    REFLECT(RequestCodeCommand, (RequestCommand))
};

/// Base of the two ways to a game. The results are there after the answer.
class RequestNewGameCommand : public RequestCommand {
public:
    const std::string& RoomId() const { return _game.RoomId; }
    const std::string& SessionId() const { return _game.SessionId; }
    std::uint32_t LevelId() const { return _game.LevelId; }
    std::uint32_t LevelVersion() const { return _game.LevelVersion(); }
    const std::string& OpponentName() const { return _game.OpponentName; }
    const std::string& OpponentUserId() const { return _game.OpponentUserId; }
    void Reset() override;

protected:
    using RequestCommand::RequestCommand;
    std::optional<Refusal> ProcessResponseData(std::span<const std::byte> body) override;
    virtual multiplayer::ErrorReason ReasonOfRefusal(const std::vector<std::string>& errors) const = 0;

    StartedGame _game;

private:
    REFLECT(RequestNewGameCommand, (RequestCommand))
};

/// With a friend's code.
class RequestJoinCommand : public RequestNewGameCommand {
public:
    explicit RequestJoinCommand(const RequestServices& services);

    void SetParams(std::string code) { _inviteCode = std::move(code); }

protected:
    net::Headers GetAdditionalHeaders(const Bytes& body) const override;
    multiplayer::ErrorReason ParseErrorReason(const std::vector<std::string>& errors) const override;
    multiplayer::ErrorReason ReasonOfRefusal(const std::vector<std::string>& errors) const override {
        return ParseErrorReason(errors);
    }

private:
    std::string _inviteCode;

    REFLECT(RequestJoinCommand, (RequestNewGameCommand))
};

/// With somebody the player has played before. The game gets a room of its own.
class RequestStartGameCommand : public RequestNewGameCommand {
public:
    explicit RequestStartGameCommand(const RequestServices& services);

    void SetParams(std::string roomId) { _game.RoomId = std::move(roomId); }

protected:
    net::Headers GetAdditionalHeaders(const Bytes& body) const override;
    multiplayer::ErrorReason ReasonOfRefusal(const std::vector<std::string>&) const override {
        return ErrorReason::InvalidResponseData;
    }

private:
    REFLECT(RequestStartGameCommand, (RequestNewGameCommand))
};

/// Gets all of the player's games and friends.
class RequestGameHubCommand : public RequestCommand {
public:
    explicit RequestGameHubCommand(const RequestServices& services);

    /// None before an answer.
    const std::optional<ServerGameHub>& GameHub() const { return _gameHub; }
    void Reset() override;

protected:
    std::optional<Refusal> ProcessResponseData(std::span<const std::byte> body) override;

private:
    std::optional<ServerGameHub> _gameHub;

    REFLECT(RequestGameHubCommand, (RequestCommand))
};

}  // namespace quillora::multiplayer
