/*
 * Checks three foundations of the awards module: the binary frame of its records, the conversion
 * of time stamps and the Hijri calendar. One helper serializes a record and reads its header back,
 * so the expected numbers stand as literals that a change of the format breaks. The other two
 * tests compare conversions with known dates and with the day that follows.
 */
#include "modules/awards/HijriDate.h"
#include "modules/awards/backend/AwardsSerializer.h"
#include "modules/awards/backend/ServiceRecords.h"

using namespace quillora;
using namespace quillora::awards;
using core::DateTime;

namespace {

/// The container's id, the length of its description, the root's marker, the length of the content.
template <class Record>
std::vector<int> frameOf(const Record& record) {
    const Bytes bytes = Serialize(record);
    storage::ByteReader reader(bytes);
    const auto header = storage::SerializationHeader::Deserialize(reader);
    // ContentPointer counts from the start of the container, so it indexes the same bytes that the
    // header was read from.
    return {header.PayloadType, header.DescriptionLength, static_cast<int>(bytes[header.ContentPointer]),
            static_cast<int>(header.ContentLength)};
}

TEST(AwardRecordsTest, TheContainersAreThoseThatServersAndOlderFilesHave) {
    using Frame = std::vector<int>;
    EXPECT_EQ(frameOf(AwardsCatalogRequestModel{.Ab = {"a"}}), (Frame{1, 8, 1, 7}));
    EXPECT_EQ(frameOf(AwardsCatalogResponseModel{.Content = {{}}}), (Frame{2, 37, 3, 4 + 5 + 16}));
    EXPECT_EQ(frameOf(UserAwardsResponseModel{.Awards = {{}}}), (Frame{3, 19, 6, 10 + 16}));
    EXPECT_EQ(frameOf(UserClaimedAwardsModel{{{}}}), (Frame{4, 15, 7, 2 + 14}));
    EXPECT_EQ(frameOf(AwardsMigrationRequestModel{}), (Frame{6, 5, 12, 2}));
    EXPECT_EQ(frameOf(AwardsMigrationResponseModel{{{}}}), (Frame{7, 11, 14, 2 + 6}));
    EXPECT_EQ(frameOf(AwardsSyncData{}), (Frame{11, 10, 2, 4}));
    EXPECT_EQ(frameOf(AwardsDataModel{.ChallengeModels = {std::make_shared<AwardChallengeModel>()},
                                      .EventModels = {std::make_shared<AwardEventModel>()}}),
              (Frame{10, 58, 1, 18 + 30 + 24}));
}

TEST(AwardRecordsTest, TimeStampsOutsideTheCalendarReadAs1970) {
    // One day and 59 seconds are 86400 + 59; the further 0.9 s is cut off, not rounded up.
    EXPECT_EQ(DateTimeExtensions::ToUnixTime(DateTime(1970, 1, 2, 0, 0, 59).AddSeconds(0.9)), 86459u);
    EXPECT_EQ(DateTimeExtensions::ToDateTimeFromUnix(86459), DateTime(1970, 1, 2, 0, 0, 59));
    EXPECT_EQ(DateTimeExtensions::ToDateTimeFromUnix(UINT64_MAX), DateTime(1970, 1, 1));
}

TEST(AwardRecordsTest, HijriDatesFollowEachOtherWithoutAGap) {
    const auto parts = [](DateTime date) {
        const HijriDate hijri = HijriDate::Of(date);
        return std::tuple(hijri.Year, hijri.Month, hijri.Day);
    };
    EXPECT_EQ(parts(DateTime(2000, 1, 1)), std::tuple(1420, 9, 25));
    for (DateTime day(2000, 1, 1); day.Year() < 2031; day = day.AddDays(1)) {
        const auto [year, month, number] = parts(day);
        const auto next = parts(day.AddDays(1)), nextMonth = std::tuple(year + month / 12, month % 12 + 1, 1);
        // A month has 29 or 30 days, so after day 29 either successor is right, after day 30 only
        // the first of the next month. Month 12 leads to year + 1 and to 12 % 12 + 1 = 1.
        ASSERT_TRUE((number < 30 && next == std::tuple(year, month, number + 1)) || (number >= 29 && next == nextMonth))
            << day.Format("yyyy-MM-dd");
    }
}

}  // namespace
