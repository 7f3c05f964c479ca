/*
 * Checks the balance of the postcard event and the bytes of its finish record. A table of small
 * balances is given to FindErrors, the files of the fuzz corpus are replayed through the fuzz
 * target, and a written finish record must hold fixed class descriptions and be refused when read
 * as another record.
 */
#include <gtest/gtest.h>

#include "engine/platform/Files.h"
#include "modules/events_postcard/balance/BalanceHelper.h"
#include "modules/events_postcard/data/PostcardCommonData.h"

using namespace quillora;
using namespace quillora::postcard;

// No header declares the fuzz target, so this signature has to match its definition, which must be
// linked in.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size);

namespace {

TEST(PostcardBalance, NamesAllThatIsWrongWithIt) {
    using Numbers = std::vector<std::uint32_t>;
    // An award stands at the running total of levels: stages of 9, 16 and 225 need awards at 9, 25
    // and 250. Counts of 4 and 256 are refused although they are squares.
    const struct {
        Numbers stages, awards, amounts;
        const char* error;
    } cases[] = {
        {{9, 16, 225}, {9, 25, 250}, {}, ""},
        {{4}, {4}, {}, "stage[0]-wrong-levels-count"},
        {{9, 10}, {9, 19}, {}, "stage[1]-wrong-levels-count"},
        {{256}, {256}, {}, "stage[0]-wrong-levels-count"},
        {{0}, {0}, {}, "stage[0]-list-is-null"},
        {{9, 16}, {9, 24}, {1}, "award[1]-wrong-position"},
        {{9, 9}, {9}, {}, "wrong-awards-count"},
        {{}, {9}, {}, "stages-list-is-null-or-empty"},
        {{9}, {}, {0, 5, 0}, "reward-0-amount-is-zero,reward-2-amount-is-zero,awards-list-is-null-or-empty"},
    };
    for (const auto& each : cases) {
        PostcardEventBalanceData balance;
        for (const std::uint32_t levels : each.stages) balance.Stages.emplace_back().Levels.resize(levels);
        for (const std::uint32_t level : each.awards) balance.Awards.push_back({.Level = level});
        for (const std::uint32_t amount : each.amounts) balance.Rewards.push_back({.Amount = amount});
        EXPECT_EQ(PostcardEventBalanceDataExt::FindErrors(balance), each.error);
    }
}

TEST(PostcardBalance, WithstandsWhatTheFuzzerFound) {
    // The path is relative, so the test depends on the directory it is started from.
    for (const auto& file : std::filesystem::directory_iterator("tests/modules/events_postcard/fuzz/corpus")) {
        const auto bytes = engine::loadFile(file.path());
        // The target aborts when a rule is broken, which ends the whole test program and not just
        // this test.
        LLVMFuzzerTestOneInput(reinterpret_cast<const std::uint8_t*>(bytes.data()), bytes.size());
    }
}

TEST(PostcardFiles, DescribeTheirRecordsAsOlderVersionsDidAndAreNotMistakenForEachOther) {
    Bytes bytes;
    ASSERT_TRUE(PostcardCommonDataSerializer::TrySerialize(PostcardFinishData(), bytes));
    // clang-format off
    const std::vector<std::uint8_t> described{
        11, 1, 1, 210, 12,
        12, 11, 10, 13, 11, 209, 6, 1, 205, 2, 205, 3, 205, 4, 201, 5, 207, 6, 201, 7, 205, 8, 208, 9, 201,
        13, 2, 1, 209, 4, 2, 210, 4};
    // clang-format on
    EXPECT_FALSE(std::ranges::search(bytes, std::as_bytes(std::span(described))).empty());

    std::optional<PostcardCommonData> common;
    std::string error;
    EXPECT_FALSE(PostcardCommonDataSerializer::TryDeserialize(bytes, common, &error));
    // The marker tells the records apart: the finish record carries 11 where the common data
    // expects 10.
    EXPECT_NE(error.find("wrong marker. has: 11, wait: 10"), std::string::npos) << error;
}

}  // namespace
