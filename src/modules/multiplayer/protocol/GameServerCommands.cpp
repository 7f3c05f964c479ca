/*
 * Fills the binary requests to the game server and judges its answers. SetParams writes a
 * command's record, from which the body is serialized and then hashed for a header, so it has to
 * be called before the command is sent. The answer ends up in ProcessResponseData, shared by all
 * three commands: an empty result means success, a Refusal carries reason and text.
 */
#include "modules/multiplayer/protocol/GameServerCommands.h"

#include "modules/multiplayer/Constants.h"
#include "storage/files/HashUtils.h"

namespace quillora::multiplayer {

using Reason = multiplayer::ErrorReason;

namespace {

void SetIds(auto& request, const std::string& roomId, const std::string& sessionId) {
    request.SessionId = UUID::FromString(sessionId);
    request.RoomId = UUID::FromString(roomId);
}

}  // namespace

RequestGameBaseCommand::RequestGameBaseCommand(const RequestServices& services)
    : RequestCommand(services, {MethodType::Post, ServerType::Game, MultiplayerConstants::Network::GameStateApiEndpoint,
                                ContentType::Binary}) {}

// Drops the answer so that a reused command can't show an earlier game; GameState() throws until
// the next one is read. The request record may stay, since each SetParams overwrites all of it.
void RequestGameBaseCommand::Reset() {
    RequestCommand::Reset();
    _responseData.reset();
}

net::Headers RequestGameBaseCommand::GetAdditionalHeaders(const Bytes& body) const {
    // The salt comes first, then the exact bytes of the body. The size is passed because a binary
    // body may contain zeros, which would otherwise end the string early.
    const std::string hashed = Services().NetworkConfig->GetGameHashSalt() +
                               std::string(reinterpret_cast<const char*>(body.data()), body.size());
    return {{MultiplayerConstants::Headers::HashHeader,
             data_management::HashUtils::GetHashDefaultEncoding(hashed, data_management::HashAlgorithmType::SHA256)}};
}

std::optional<RequestCommand::Refusal> RequestGameBaseCommand::ProcessResponseData(std::span<const std::byte> body) {
    std::string error;
    if (!MultiplayerDataSerializer::TryDeserialize(body, _responseData, &error))
        return Refusal{Reason::InvalidResponseData, error};
    // A refused answer stays in `_responseData`, where callers can still read it.
    if (_responseData->Success) return {};
    const auto& errors = _responseData->Errors;
    return Refusal{ParseErrorReason(errors), fmt::format("{}", fmt::join(errors, ErrorSeparator()))};
}

void RequestGameBaseCommand::ReportUnserialized(const std::string& error) const {
    ReportFailure(platform::HandledExceptionReason::parse_error, "Failed to serialize game request data: " + error);
}

void RequestGameStateCommand::SetParams(const std::string& roomId, const std::string& sessionId) {
    SetIds(_requestData, roomId, sessionId);
}

Reason RequestGameStateCommand::ParseErrorReason(const std::vector<std::string>& errors) const {
    // The whole text of the first error must match; an empty list counts as Unknown.
    const bool isUnknownGame = !errors.empty() && errors.front() == "get_game: game not found";
    return isUnknownGame ? Reason::GameNotFound : Reason::Unknown;
}

void RequestGameActionCommand::SetParams(const std::string& roomId, const std::string& sessionId, int score,
                                         std::u16string_view hand, const std::vector<LetterData>& letters) {
    _roomId = roomId;
    SetIds(_requestData, roomId, sessionId);
    // A score below 0 wraps: -5 is sent as 65531, and GameState turns such a value back into -5 by
    // reading it as signed 16 bits.
    _requestData.Score = static_cast<std::uint16_t>(score);
    _requestData.Chars.clear();
    // Row before column, one byte each: a letter at X 3, Y 7 adds 7, 3. The list was cleared
    // first, or a reused command would send the cells of its last move too.
    for (const LetterData& letter : letters)
        for (const int place : {letter.Y, letter.X}) _requestData.Chars.push_back(static_cast<std::byte>(place));
    // Each UTF-16 unit of the hand becomes one number.
    _requestData.Hand.assign(hand.begin(), hand.end());
}

void RequestGameActionCommand::Reset() {
    RequestGameBaseCommand::Reset();
    _roomId.clear();
}

void RequestGameSwapCommand::SetParams(const std::string& roomId, const std::string& sessionId,
                                       std::u16string_view hand) {
    _roomId = roomId;
    SetIds(_requestData, roomId, sessionId);
    _requestData.Hand.assign(hand.begin(), hand.end());
}

void RequestGameSwapCommand::Reset() {
    RequestGameBaseCommand::Reset();
    _roomId.clear();
}

}  // namespace quillora::multiplayer
