// What comes from outside: the service's records, links and the intents of notifications.
#include <gtest/gtest.h>

#include "modules/events_core/config/MasterConfig.h"
#include "modules/events_core/links/EventDeeplink.h"
#include "modules/events_core/links/EventNotificationIntent.h"

namespace {

using namespace quillora;
using namespace quillora::events;

TEST(LiveOpsRecordsTest, AListOfHostsHasTheBytesThatTheServiceSpeaks) {
    Bytes bytes;
    ASSERT_TRUE(EventsCoreSerializer::TrySerialize(CdnResponse{true, CdnContent{{"a"}}, {}}, bytes));
    std::string hex;
    for (const std::byte each : bytes) hex += fmt::format("{:02X}", std::to_integer<int>(each));
    // Two hex digits stand for each byte, and the whole text is compared, so a change in the
    // layout or in how the empty last field is written shows here.
    EXPECT_EQ(hex,
              "01"
              "02000100130000000E002100000008000000"
              "010301C8020203D1D0020101D1D0"
              "01"
              "0101000100610000");
}

TEST(LiveOpsRecordsTest, AConfigurationIsTheSameInAnyOrderAndAnotherWithANewPackage) {
    // The events differ in their id alone, which keeps them apart once their order is reversed.
    const auto event = [](std::uint32_t id) {
        return MasterConfigEvent{.Meta = MasterConfigEventMeta{107, id, 5, "cards", 60, {{1, 9}, {3, 2}}},
                                 .Packages = {{1, 10, 5, 99, "a", 7}, {2, 11, 5, 99, "b", 8}},
                                 .Awards = {{4, 1}}};
    };
    const MasterConfig config{true, {event(1), event(2)}, {}};
    Bytes bytes;
    std::optional<MasterConfig> read;
    ASSERT_TRUE(EventsCoreSerializer::TrySerialize(config, bytes));
    EXPECT_EQ(bytes[9], std::byte{68});  // the length of the classes' descriptions
    ASSERT_TRUE(EventsCoreSerializer::TryDeserialize(bytes, read));

    // The order is changed at three depths: the events, the packages of one event and its start
    // conditions. Equality has to ignore each of them.
    std::ranges::reverse(read->Content);
    std::ranges::reverse(read->Content[0].Packages);
    read->Content[0].Meta->StartConditions = {{3, 2}, {1, 9}};
    EXPECT_TRUE(*read == config);
    // After the reversal Content[1] is event 1. Raising a single value in one of its packages is
    // enough to make the configurations differ.
    ++read->Content[1].Packages[0].UpdatedAtUnix;
    EXPECT_FALSE(*read == config);
}

TEST(EventLinksTest, NoLinkThrowsAndTheFirstValueOfAKeyCounts) {
    const struct {
        std::string link;
        std::optional<std::string> target;
        std::optional<std::uint32_t> eventId;
    } cases[] = {
        {"ABC://PostCard?EventId=7", "postcard", 7},
        {"abc://postcard?&&=b&c=&eventid=3&eventid=4", "postcard", 3},
        {"abc://postcard?eventid=99999999999", "postcard", {}},
        {"abc://postcard?eventid=-1", "postcard", {}},
        {"a?b://c", "c", {}},
        {"abc://" + std::string(100000, 'x'), std::string(100000, 'x'), {}},
        {"https://example.org/postcard", {}, {}},
        {"abc://", {}, {}},
        {"", {}, {}},
    };
    for (const auto& each : cases) {
        const EventDeeplink link(each.link);
        EXPECT_EQ(link.IsValid ? std::optional(link.Target) : std::nullopt, each.target) << each.link;
        EXPECT_EQ(link.IsEventIdParameter(), each.eventId) << each.link;
    }
    // The text comes back in lower case, a key without a value gains its \"=\", and the second B
    // is dropped in favour of the first.
    EXPECT_EQ(EventDeeplink("ABC://PostCard?B=1&a&B=2").Text(), "abc://postcard?b=1&a=");
}

TEST(EventLinksTest, AnIntentNamesItsTypeAndPerhapsItsEvent) {
    // Type 0 marks a text that must be refused. A fourth part, as in \"events_core:101:5:x\",
    // costs the intent its event id but not its type.
    const std::tuple<std::string, std::uint32_t, std::optional<std::uint32_t>> cases[] = {
        {EventNotificationIntent::GetIntentString(107, 12), 107, 12},
        {"EVENTS_CORE:101:5", 101, 5},
        {"events_core:101", 101, {}},
        {"events_core:101:5:x", 101, {}},
        {"events_core:abc:5", 0, {}},
        {"other:101:5", 0, {}}};
    for (const auto& [text, type, id] : cases) {
        const EventNotificationIntent intent(text);
        // Validity is derived from the type column, so no valid row may use type 0.
        EXPECT_EQ(intent.IsValid, type != 0) << text;
        EXPECT_EQ(intent.EventTypeId, type) << text;
        EXPECT_EQ(intent.EventId, id) << text;
    }
}

}  // namespace
