/*
 * Holds three outside formats to fixed examples: the list of hosts in bytes, event links and the
 * intents of notifications. The list is checked in both directions, while links and intents run
 * through tables in which a field left out takes its empty default. SCOPED_TRACE adds the text of
 * the row to a failure.
 */
#include <gtest/gtest.h>

#include "modules/events_core/config/MasterConfig.h"
#include "modules/events_core/links/EventDeeplink.h"
#include "modules/events_core/links/EventNotificationIntent.h"

using namespace quillora;
using namespace quillora::events;

TEST(LiveOpsRecords, AListOfHostsIsTheBytesThatTheServiceSends) {
    // clang-format off
    const std::uint8_t sent[] = {
        0x01,                                                                                // format
        0x02, 0, 0x01, 0, 0x13, 0, 0, 0, 0x0E, 0, 0x21, 0, 0, 0, 0x08, 0, 0, 0,              // header
        0x01, 0x03, 0x01, 0xC8, 0x02, 0x02, 0x03, 0xD1, 0xD0, 0x02, 0x01, 0x01, 0xD1, 0xD0,  // two classes
        0x01,                                                                                // marker
        0x01, 0x01, 0, 0x01, 0, 'a', 0, 0};
    // clang-format on
    const auto bytes = std::as_bytes(std::span(sent));

    Bytes written;
    ASSERT_TRUE(
        EventsCoreSerializer::TrySerialize(CdnResponse{.Success = true, .Content = CdnContent{{"a"}}}, written));
    // The written bytes must match in full, length included.
    EXPECT_EQ(written, Bytes(bytes.begin(), bytes.end()));

    std::optional<CdnResponse> read;
    // Reads the fixed bytes rather than those just written, so an error that writing and reading
    // share cannot cancel itself out.
    ASSERT_TRUE(EventsCoreSerializer::TryDeserialize(bytes, read));
    EXPECT_EQ(read.value().Content.value().Api, std::vector<std::string>{"a"});
}

TEST(EventLinks, AnyTextIsALinkOrIsRefused) {
    // A refused link must also leave its target empty, which is the default here. 4294967296 is
    // one more than 32 bits can hold, so that link stays valid but has no event id.
    const struct {
        const char* text;
        bool isValid;
        const char* target = "";
        std::optional<std::uint32_t> eventId = {};
    } cases[] = {{"ABC://PostCard?EventId=7", true, "postcard", 7},
                 {"abc://postcard?eventid=1&eventid=2", true, "postcard", 1},
                 {"abc://postcard?&&=b&eventid=3&&", true, "postcard", 3},
                 {"abc://postcard?eventid=4294967296", true, "postcard"},
                 {"abc://postcard?", true, "postcard"},
                 {"a?b://postcard", true, "postcard"},
                 {"https://example.com/postcard", false},
                 {"abc://", false},
                 {"", false}};
    for (const auto& next : cases) {
        SCOPED_TRACE(next.text);
        const EventDeeplink link(next.text);
        EXPECT_EQ(link.IsValid, next.isValid);
        EXPECT_EQ(link.Target, next.target);
        EXPECT_EQ(link.IsEventIdParameter(), next.eventId);
    }
}

TEST(EventLinks, AnIntentNeedsItsMarkerAndAType) {
    // The marker is accepted in capitals. With four parts, as in \"events_core:101:5:6\", the
    // intent is valid but names no event; without a numeric type it is refused.
    const struct {
        std::string text;
        bool isValid;
        std::optional<std::uint32_t> eventId = {};
    } cases[] = {{EventNotificationIntent::GetIntentString(101, 12), true, 12},
                 {"EVENTS_CORE:101:5", true, 5},
                 {"events_core:101", true},
                 {"events_core:101:5:6", true},
                 {"events_core:abc:5", false},
                 {"events_core", false},
                 {"daily:101:5", false}};
    for (const auto& next : cases) {
        SCOPED_TRACE(next.text);
        const EventNotificationIntent intent(next.text);
        EXPECT_EQ(intent.IsValid, next.isValid);
        // The valid rows share type 101, so a row with another type would need a column of its
        // own.
        EXPECT_EQ(intent.EventTypeId, next.isValid ? 101u : 0u);
        EXPECT_EQ(intent.EventId, next.eventId);
    }
}
