// Whatever the servers of the games with friends answer must give a value or a reason, and what is read of a game's
// state must stay within it.
#include <cstdlib>

#include "core/json/Json.h"
#include "modules/multiplayer/protocol/MainServerRecords.h"
#include "modules/multiplayer/protocol/MultiplayerDataSerializer.h"

using namespace quillora;
using namespace quillora::multiplayer;

namespace {

void readState(std::span<const std::byte> bytes) {
    std::optional<GameResponseData> answer, again;
    std::string error;
    if (!MultiplayerDataSerializer::TryDeserialize(bytes, answer, &error)) {
        if (error.empty()) std::abort();
        return;
    }
    const GameState& state = answer->GameState;
    if (std::abs(state.PlayerScore()) > 32768 || std::abs(state.OpponentScore()) > 32768) std::abort();
    if (state.IsWhole() && state.Width && state.Height) static_cast<void>(state.Field[state.Width * state.Height - 1]);
    Bytes written;
    if (!MultiplayerDataSerializer::TrySerialize(*answer, written)) return;
    if (!MultiplayerDataSerializer::TryDeserialize(written, again)) std::abort();
}

template <class Record>
void readJson(const std::string& text) {
    try {
        Record record;
        json::FromValue(engine::Value::parse(text), record);
    } catch (const engine::ValueError&) {
        // The reason.
    }
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    readState(std::as_bytes(std::span(data, size)));
    const std::string text(reinterpret_cast<const char*>(data), size);
    readJson<MatchResponseData>(text);
    readJson<NewGameResponseData>(text);
    readJson<ProfileResponseData>(text);
    return 0;
}
