#pragma once

#include "modules/multiplayer/protocol/MultiplayerDataSerializer.h"
#include "modules/multiplayer/protocol/RequestCommand.h"

// The game server has the state of each running game. It tells the requests apart by their bodies.
namespace quillora::multiplayer {

/// The cell of a letter that was placed.
struct LetterData {
    int X = 0, Y = 0;  ///< column and row

    friend bool operator==(const LetterData&, const LetterData&) = default;
    std::string ToString() const { return fmt::format("LetterData {{ X = {}, Y = {} }}", X, Y); }
};

class RequestGameBaseCommand : public RequestCommand {
public:
    /// None before a readable answer, which may be a refusal.
    const std::optional<GameResponseData>& ResponseData() const { return _responseData; }
    /// How the game stands after the request; only after a success.
    const multiplayer::GameState& GameState() const { return _responseData.value().GameState; }
    void Reset() override;

protected:
    explicit RequestGameBaseCommand(const RequestServices& services);
    net::Headers GetAdditionalHeaders(const Bytes& body) const override;
    std::optional<Refusal> ProcessResponseData(std::span<const std::byte> body) override;
    /// Between the server's errors, when a refusal is told.
    virtual std::string_view ErrorSeparator() const { return ""; }

    /// Nothing, after a report, when it can't be done.
    template <class Record>
    Bytes Serialize(const Record& record) const {
        Bytes bytes;
        std::string error;
        if (!MultiplayerDataSerializer::TrySerialize(record, bytes, &error)) ReportUnserialized(error);
        return bytes;
    }

private:
    void ReportUnserialized(const std::string& error) const;

    std::optional<GameResponseData> _responseData;

    REFLECT(RequestGameBaseCommand, (RequestCommand))
};

class RequestGameStateCommand : public RequestGameBaseCommand {
public:
    explicit RequestGameStateCommand(const RequestServices& services) : RequestGameBaseCommand(services) {}

    void SetParams(const std::string& roomId, const std::string& sessionId);
    const GameRequestData& RequestData() const { return _requestData; }

protected:
    Bytes GetRequestBody() const override { return Serialize(_requestData); }
    multiplayer::ErrorReason ParseErrorReason(const std::vector<std::string>& errors) const override;
    std::string_view ErrorSeparator() const override { return ","; }

private:
    GameRequestData _requestData;

    REFLECT(RequestGameStateCommand, (RequestGameBaseCommand))
};

/// The player's move. A player who places nothing passes.
class RequestGameActionCommand : public RequestGameBaseCommand {
public:
    explicit RequestGameActionCommand(const RequestServices& services) : RequestGameBaseCommand(services) {}

    /// Score and hand are those after the move; `letters` are the cells that it has filled.
    void SetParams(const std::string& roomId, const std::string& sessionId, int score, std::u16string_view hand,
                   const std::vector<LetterData>& letters);
    const std::string& RoomId() const { return _roomId; }
    const GameActionRequestData& RequestData() const { return _requestData; }
    void Reset() override;

protected:
    Bytes GetRequestBody() const override { return Serialize(_requestData); }
    float GetTimeout() const override { return Services().NetworkConfig->GameServerActionTimeOut(); }

private:
    GameActionRequestData _requestData;
    std::string _roomId;

    REFLECT(RequestGameActionCommand, (RequestGameBaseCommand))
};

/// The player's hand after an exchange of letters.
class RequestGameSwapCommand : public RequestGameBaseCommand {
public:
    explicit RequestGameSwapCommand(const RequestServices& services) : RequestGameBaseCommand(services) {}

    void SetParams(const std::string& roomId, const std::string& sessionId, std::u16string_view hand);
    const std::string& RoomId() const { return _roomId; }
    const GameSwapRequestData& RequestData() const { return _requestData; }
    void Reset() override;

protected:
    Bytes GetRequestBody() const override { return Serialize(_requestData); }
    float GetTimeout() const override { return Services().NetworkConfig->GameServerActionTimeOut(); }

private:
    GameSwapRequestData _requestData;
    std::string _roomId;

    REFLECT(RequestGameSwapCommand, (RequestGameBaseCommand))
};

}  // namespace quillora::multiplayer
