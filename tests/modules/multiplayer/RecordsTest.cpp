/*
 * Pins the binary form of the multiplayer records: the full bytes of one request, the frame of the
 * others, and what scores and field mean after a round trip. The checks of bytes go through
 * written, which reports a failure yet still returns, and then through hex or frameOf, which make
 * text of them. A changed class number, field number or type shows up as a different string.
 */
#include "modules/multiplayer/protocol/MultiplayerDataSerializer.h"

using namespace quillora;
using namespace quillora::multiplayer;

namespace {

std::string hex(std::span<const std::byte> bytes) {
    return data_management::HashUtils::HashToString(bytes, false, false);
}

template <class Record>
Bytes written(const Record& record) {
    Bytes bytes;
    std::string error;
    EXPECT_TRUE(MultiplayerDataSerializer::TrySerialize(record, bytes, &error)) << error;
    return bytes;
}

/// Container, description of the classes and root marker.
template <class Record>
std::string frameOf(const Record& record) {
    const Bytes bytes = written(record);
    storage::ByteReader reader(bytes);
    const auto header = storage::SerializationHeader::Deserialize(reader);
    // The header's pointers count from the first byte of the container, so they index bytes itself
    // and not what the reader has left.
    return fmt::format("{} {} {}", header.PayloadType,
                       hex(std::span(bytes).subspan(header.DescriptionPointer, header.DescriptionLength)),
                       std::to_integer<int>(bytes[header.ContentPointer]));
}

TEST(MultiplayerRecordsTest, TheStateRequestHasTheBytesThatTheServerReads) {
    GameRequestData request;
    request.SessionId = UUID::FromString("00112233-4455-6677-8899-AABBCCDDEEFF");
    request.RoomId = UUID::FromString("{ffeeddccbbaa99887766554433221100}");
    // The header fills 19 bytes, hence the description pointer 13 in hex. Eight bytes of
    // description put the content at 1B. The content length 24, or 36 in decimal, is two ids of 2
    // + 16 bytes and leaves out the root marker before them.
    EXPECT_EQ(hex(written(request)),
              "01"
              "0100"
              "0100"
              "13000000"
              "0800"
              "1B000000"
              "24000000"
              "010201D1C902D1C9"
              "01"
              "1000"
              "00112233445566778899AABBCCDDEEFF"
              "1000"
              "FFEEDDCCBBAA99887766554433221100");
    EXPECT_EQ(UUID::FromBytes(request.SessionId), "00112233-4455-6677-8899-aabbccddeeff");
    EXPECT_EQ(UUID::FromString("no id at all"), Bytes(UUID::Size));
}

TEST(MultiplayerRecordsTest, TheContainersAreThoseThatServersAndSavedFilesHave) {
    EXPECT_EQ(frameOf(GameActionRequestData()), "3 030501D1C902D1C903CB04D1C905D1CC 3");
    EXPECT_EQ(frameOf(GameSwapRequestData()), "4 050301D1C902D1C903D1CC 5");
    // Field 3 has class 04 as its type, so the description of that class follows the first.
    EXPECT_EQ(frameOf(GameResponseData()),
              "2 020301C802D1D00304"
              "040801C802C803D1CB04D1CC05D1CC06D1C907C908C9 2");
    EXPECT_EQ(frameOf(ProfileData()), "100 640501D002CF03CF04D3D0C905C8 100");
    EXPECT_EQ(frameOf(GameHubData()),
              "101 650401C802D3D06603D3D06704D3D068"
              "660A00CD01D002D003D004CD05CD06CC07D008CC09CC"
              "670700CD01D002D003CD04D005CC06CC"
              "680400CD01D002D003D0 101");
    EXPECT_EQ(frameOf(NotificationDataContainer()),
              "102 690101D26A"
              "6A0301D002D003C9 105");
}

TEST(MultiplayerRecordsTest, ScoresBelowZeroComeThroughAndMissingOnesAreNoWholeState) {
    GameResponseData answer{.Success = true};
    // Scores are stored unsigned in 16 bits, and 0xffff is read back as -1.
    answer.GameState.Scores = {0xffff, 7};
    answer.GameState.Field = Bytes(6);
    answer.GameState.Width = 3;
    answer.GameState.Height = 2;
    std::optional<GameResponseData> read;
    ASSERT_TRUE(MultiplayerDataSerializer::TryDeserialize(written(answer), read));
    EXPECT_EQ(read->GameState.PlayerScore(), -1);
    EXPECT_EQ(read->GameState.OpponentScore(), 7);
    EXPECT_TRUE(read->GameState.IsWhole());

    read->GameState.Scores = {5};
    EXPECT_EQ(read->GameState.OpponentScore(), 0);
    EXPECT_FALSE(read->GameState.IsWhole());
    // Five bytes for 3 x 2 cells; answer still has both scores, so the field alone makes it
    // incomplete.
    answer.GameState.Field.pop_back();
    EXPECT_FALSE(answer.GameState.IsWhole());
}

}  // namespace
