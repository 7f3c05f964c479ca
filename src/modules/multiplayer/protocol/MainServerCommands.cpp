/*
 * Exchanges JSON with the main server for the profile, the invite code, a new game by joining or
 * starting, and the hub of all games. Every ProcessResponseData takes the same steps: unreadable
 * text, a refusal by the server and missing content each end in a Refusal, and only then is the
 * result kept in the command. Player names are cut to the storage limit before anyone can read
 * them from the command. Reset empties parameters and results for the next use.
 */
#include "modules/multiplayer/protocol/MainServerCommands.h"

#include "modules/multiplayer/Constants.h"
#include "storage/files/HashUtils.h"
#include "storage/record/Codec.h"

namespace quillora::multiplayer {

using Reason = multiplayer::ErrorReason;
using Headers = MultiplayerConstants::Headers;
using Network = MultiplayerConstants::Network;

namespace {

constexpr char Unreadable[] = "Invalid response data";

std::string Joined(const std::vector<std::string>& errors) {
    return fmt::format("{}", fmt::join(errors, ","));
}

/// Only the first text counts.
Reason Find(std::initializer_list<std::pair<std::string_view, Reason>> known, const std::vector<std::string>& errors) {
    for (const auto& [text, reason] : known)
        if (!errors.empty() && errors.front() == text) return reason;
    // Also the answer when the list of errors is empty.
    return Reason::Unknown;
}

/// To what a record can hold: what couldn't be saved would be news again at each start.
void CutName(std::string& name) {
    if (name.size() <= storage::sizeLimit) return;
    // In UTF-8 the later bytes of a letter have the form 10xxxxxx. If the first byte to be cut is
    // one of those, the cut moves back to the letter's first byte and the whole letter goes. With
    // a limit of 10 and a two-byte letter at 9 and 10, the name ends up 9 bytes long. The index is
    // valid because the name is longer than the limit here.
    std::size_t end = storage::sizeLimit;
    while (end > 0 && (name[end] & 0xC0) == 0x80) --end;  // not within a letter
    name.resize(end);
}

}  // namespace

RequestProfileCommand::RequestProfileCommand(const RequestServices& services)
    : RequestCommand(services, {MethodType::Post, ServerType::Main, Network::ProfileApiEndpoint, ContentType::Json}) {}

void RequestProfileCommand::SetParams(std::string userName, std::string locale) {
    _userName = std::move(userName);
    _locale = std::move(locale);
}

void RequestProfileCommand::Reset() {
    RequestCommand::Reset();
    // Clears the locale and the name, which is either the one asked for or the one received.
    SetParams({}, {});
}

Bytes RequestProfileCommand::GetRequestBody() const {
    auto profile = engine::Value::object();
    // Without a name the server gets an empty object rather than an empty name.
    if (!_userName.empty()) profile.set("name", _userName);
    const std::string text = Services().JsonProvider->Write(profile);
    const auto bytes = std::as_bytes(std::span(text));
    // Copies the bytes, as the span only looks into the local `text`.
    return {bytes.begin(), bytes.end()};
}

net::Headers RequestProfileCommand::GetAdditionalHeaders(const Bytes& body) const {
    // Order matters: salt, body, then Quid, which the game server's hash doesn't include. The
    // locale is sent beside the hash and isn't covered by it.
    const std::string hashed = Services().NetworkConfig->GetMainHashSalt() +
                               std::string(reinterpret_cast<const char*>(body.data()), body.size()) +
                               Services().HeadersBuilder.Quid();
    return {{Headers::HashHeader,
             data_management::HashUtils::GetHashDefaultEncoding(hashed, data_management::HashAlgorithmType::SHA256)},
            {Headers::LocaleHeader, _locale}};
}

std::optional<RequestCommand::Refusal> RequestProfileCommand::ProcessResponseData(std::span<const std::byte> body) {
    const auto answer = ReadJson<ProfileResponseData>(body);
    if (!answer) return Refusal{Reason::InvalidResponseData, Unreadable};
    // The server's texts are kept in the message even when the reason is Unknown.
    if (!answer->success) return Refusal{ParseErrorReason(answer->errors), Joined(answer->errors)};
    const auto name = answer->content.find("name");
    if (name == answer->content.end()) return Refusal{Reason::InvalidResponseData, "No name in content"};
    // The member now changes its role from the name that was asked for to the one the server has
    // given. After any failure above it still holds the former.
    _userName = name->second;
    CutName(_userName);
    return {};
}

Reason RequestProfileCommand::ParseErrorReason(const std::vector<std::string>& errors) const {
    return Find({{"wrong qaid", Reason::WrongQaid}}, errors);
}

RequestCodeCommand::RequestCodeCommand(const RequestServices& services)
    : RequestCommand(services, {MethodType::Post, ServerType::Main, Network::CodeApiEndpoint, ContentType::Json}) {}

void RequestCodeCommand::Reset() {
    RequestCommand::Reset();
    _inviteCode.clear();
}

std::optional<RequestCommand::Refusal> RequestCodeCommand::ProcessResponseData(std::span<const std::byte> body) {
    const auto answer = ReadJson<CodeResponseData>(body);
    if (!answer) return Refusal{Reason::InvalidResponseData, Unreadable};
    // No texts are told apart here: each refusal gets the same reason, and the server's words are
    // found only in the message.
    if (!answer->success) return Refusal{Reason::InvalidResponseData, Joined(answer->errors)};
    const auto code = answer->content.find("code");
    if (code == answer->content.end()) return Refusal{Reason::InvalidResponseData, "No code parameter in content."};
    _inviteCode = code->second;
    return {};
}

void RequestNewGameCommand::Reset() {
    RequestCommand::Reset();
    _game = {};
}

// Serves both joining by code and starting in a known room, which differ in endpoint and header
// but get the same kind of answer.
std::optional<RequestCommand::Refusal> RequestNewGameCommand::ProcessResponseData(std::span<const std::byte> body) {
    const auto answer = ReadJson<NewGameResponseData>(body);
    if (!answer) return Refusal{Reason::InvalidResponseData, Unreadable};
    if (!answer->success) return Refusal{ReasonOfRefusal(answer->errors), Joined(answer->errors)};
    // A success without a game is of no use to the caller, so it counts as unreadable.
    if (!answer->Content) return Refusal{Reason::InvalidResponseData, Unreadable};
    _game = *answer->Content;
    // Done on the kept copy, after the assignment, or the full name would overwrite the cut one.
    CutName(_game.OpponentName);
    return {};
}

RequestJoinCommand::RequestJoinCommand(const RequestServices& services)
    : RequestNewGameCommand(services,
                            {MethodType::Post, ServerType::Main, Network::JoinApiEndpoint, ContentType::Json}) {}

// The invite code travels in a header, and the body plays no part in it.
net::Headers RequestJoinCommand::GetAdditionalHeaders(const Bytes&) const {
    return {{Headers::CodeHeader, _inviteCode}};
}

Reason RequestJoinCommand::ParseErrorReason(const std::vector<std::string>& errors) const {
    // Texts are compared exactly: "join: active game already exists" gives FoundActiveGame, while
    // the same words with anything added give Unknown. A new refusal of the server needs an entry
    // here to be recognized.
    return Find({{"join: no available levels", Reason::NoAvailableLevels},
                 {"join: active game already exists", Reason::FoundActiveGame},
                 {"join: invite code is not found", Reason::InviteCodeNotFound},
                 {"join: finished game already exists", Reason::FinishedGameAlreadyExists}},
                errors);
}

RequestStartGameCommand::RequestStartGameCommand(const RequestServices& services)
    : RequestNewGameCommand(services,
                            {MethodType::Post, ServerType::Main, Network::GameApiEndpoint, ContentType::Json}) {}

// The room decides who the opponent is, so it has to be set before the command is sent.
net::Headers RequestStartGameCommand::GetAdditionalHeaders(const Bytes&) const {
    return {{Headers::RoomIdHeader, RoomId()}};
}

RequestGameHubCommand::RequestGameHubCommand(const RequestServices& services)
    : RequestCommand(services, {MethodType::Get, ServerType::Main, Network::GamesApiEndpoint, ContentType::Json}) {}

void RequestGameHubCommand::Reset() {
    RequestCommand::Reset();
    // None, rather than an empty hub, so that no answer can't be mistaken for a player without
    // games.
    _gameHub.reset();
}

std::optional<RequestCommand::Refusal> RequestGameHubCommand::ProcessResponseData(std::span<const std::byte> body) {
    auto answer = ReadJson<MatchResponseData>(body);
    if (!answer) return Refusal{Reason::InvalidResponseData, Unreadable};
    if (!answer->success) return Refusal{ParseErrorReason(answer->errors), Joined(answer->errors)};
    if (!answer->gameHubData) return Refusal{Reason::InvalidResponseData, Unreadable};
    // Moved, since the lists may be long and `answer` isn't needed afterwards; that is why it
    // isn't const here.
    _gameHub = std::move(answer->gameHubData);
    // All three lists carry names that go into saved records, so a list added to the hub with
    // names in it needs the same cut.
    for (ServerActiveGame& game : _gameHub->ActiveGames) CutName(game.OpponentName);
    for (ServerFinishedGame& game : _gameHub->FinishedGames) CutName(game.OpponentName);
    for (ServerFriend& each : _gameHub->Friends) CutName(each.Name);
    return {};
}

}  // namespace quillora::multiplayer
