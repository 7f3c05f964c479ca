/*
 * Turns lists of match results and of small vectors into bytes for the saves and back. Results
 * take two bits each, vectors one byte each, and both keep their order.
 */
#include "game_data/saves/Converters.h"

namespace quillora::game {

namespace {

constexpr std::size_t resultsPerByte = 4;

// Results 0 to 3 of a byte get shifts 6, 4, 2 and 0; result 5 is the second of its byte and gets
// 4.
constexpr int ShiftOf(std::size_t result) {
    return 6 - 2 * static_cast<int>(result % resultsPerByte);
}

}  // namespace

std::vector<std::uint8_t> MatchResultsConverter::EncodeMatchResults(std::span<const MatchResult> results) {
    // Rounds up: five results need (5 + 3) / 4 = 2 bytes. They start as zero, which the |= below
    // relies on.
    std::vector<std::uint8_t> encoded((results.size() + resultsPerByte - 1) / resultsPerByte);
    for (std::size_t i = 0; i < results.size(); ++i)
        encoded[i / resultsPerByte] |= static_cast<std::uint8_t>(static_cast<int>(results[i]) << ShiftOf(i));
    return encoded;
}

std::vector<MatchResult> MatchResultsConverter::DecodeMatchResults(std::span<const std::uint8_t> encodedResults) {
    std::vector<MatchResult> results;
    for (std::size_t i = 0; i < encodedResults.size() * resultsPerByte; ++i)
        results.push_back(static_cast<MatchResult>(encodedResults[i / resultsPerByte] >> ShiftOf(i) & 3));
    // At most the last four results may be dropped, as only the last byte can have unused bits.
    // With two bytes `certain` is 8 - 4 = 4; with none it is 0.
    const std::size_t certain = results.size() - std::min(results.size(), resultsPerByte);
    while (results.size() > certain && results.back() == MatchResult::None) results.pop_back();
    return results;
}

std::vector<std::uint8_t> Vector2IntConverter::Vector2IntToBytes(std::span<const engine::Vec2i> vectors) {
    std::vector<std::uint8_t> bytes;
    for (const auto vector : vectors) bytes.push_back(Vector2IntToBytes(vector));
    return bytes;
}

std::vector<engine::Vec2i> Vector2IntConverter::BytesToVector2Int(std::span<const std::uint8_t> bytes) {
    std::vector<engine::Vec2i> vectors;
    for (const auto byte : bytes) vectors.push_back(ByteToVector2Int(byte));
    return vectors;
}

}  // namespace quillora::game
