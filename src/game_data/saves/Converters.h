#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/base/Math.h"
#include "game/model/GameTypes.h"

namespace quillora::game {

/// Packs match results four to a byte, the first in the highest bits.
struct MatchResultsConverter {
    static std::vector<std::uint8_t> EncodeMatchResults(std::span<const MatchResult> results);
    /// `None` at the end of the last byte can't be told from unused bits and is left out.
    static std::vector<MatchResult> DecodeMatchResults(std::span<const std::uint8_t> encodedResults);
};

/// Packs two coordinates from 0 to 15 into a byte.
struct Vector2IntConverter {
    static constexpr std::uint8_t Vector2IntToBytes(engine::Vec2i vector) {
        return static_cast<std::uint8_t>(vector.x << 4 | vector.y);
    }
    static constexpr engine::Vec2i ByteToVector2Int(std::uint8_t value) { return {value >> 4, value & 15}; }
    static std::vector<std::uint8_t> Vector2IntToBytes(std::span<const engine::Vec2i> vectors);
    static std::vector<engine::Vec2i> BytesToVector2Int(std::span<const std::uint8_t> bytes);
};

}  // namespace quillora::game
