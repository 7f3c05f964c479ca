/*
 * Tests the help desk: what a ticket carries, when the program asks for unread replies, and how a
 * visit is saved. StartDesk subscribes and binds before starting, because Start initialises the
 * container. Requests are counted in the journal, and their answers arrive in a later frame. The
 * second test is one timeline, in which each expectation depends on the time and the visits before
 * it.
 */
#include "core/app/ApplicationUtils.h"
#include "core/di/Exceptions.h"
#include "platform/Services.h"
#include "platform/support/NimboZendesk.h"
#include "platform/utils/NimboUtils.h"

namespace {

class SupportTest : public ServicesTest {
protected:
    void StartDesk() {
        _desk->UpdateMessagesCount().subscribe([this](int count) { _counts.push_back(count); });
        _desk->ZendeskClosed().subscribe([this] { ++_closed; });
        _context.BindWithImplementation<INimboZendesk>(_desk);
        _context.BindWithImplementation<INimboUtils>(_utils);
        Start();
        _app.stepFor(0.2f);
    }
    std::size_t Requests() { return Journal::Calls("ZendeskUtils.CheckTickets").size(); }
    void ExpectRequest(bool expected) {
        const std::size_t before = Requests();
        // The request is recorded at once, so it is counted before the step that brings its
        // answer.
        _desk->RequestUnreadMessagesCount();
        EXPECT_EQ(Requests() - before, expected ? 1u : 0u);
        _app.step();
    }

    std::shared_ptr<NimboZendesk> _desk = std::make_shared<NimboZendesk>();
    std::shared_ptr<NimboUtils> _utils = std::make_shared<NimboUtils>();
    std::vector<int> _counts;
    int _closed = 0;
};

TEST_F(SupportTest, ATicketCarriesWhatTheDeskNeedsToKnow) {
    WriteDeviceFile("ab_groups.jsonc", R"({"one":"a","two":"b"})");
    WriteDeviceFile("facts.jsonc", R"({"free_disk_bytes":5000})");
    EXPECT_THROW(_desk->ShowHelpCenter(0), core::VNotInitializedException);
    // May be set before the start, unlike opening the desk. The quote is dropped, so the ticket
    // carries frFR.
    _desk->SetCustomParameter(NimboZendesk::GameplayLanguage, "fr\"FR");
    StartDesk();
    _desk->SendTicketWithoutUI(0, "a text");
    const engine::Value ticket = Journal::Calls("ZendeskUtils.SendTicketWithoutUI").at(0);
    const engine::Value& fields = ticket.items()[0];
    EXPECT_EQ(fields.at("8490070238106").asString(), "frFR");
    EXPECT_EQ(fields.at("360009076018").asString(), "a,b");
    EXPECT_EQ(fields.at("8490045950362").asString(), "5000");
    EXPECT_EQ(fields.at("360012974318").asString(), _controller->Quid());
    // The time varies from run to run, so just the length of its form is compared, which is 28
    // characters.
    EXPECT_EQ(fields.at("8490058267802").asString().size(), std::string("2026-12-26T10:00:00.0000000Z").size());
    EXPECT_EQ(ticket.items()[1].asString(), "a text");
}

TEST_F(SupportTest, RepliesAreLookedForWhileOneIsExpected) {
    WriteDeviceFile("remote_config.jsonc", R"({"zendesk_days_after_ticket":2})");
    StartDesk();
    // No ticket and no visit so far, so there is no reply to look for.
    ExpectRequest(false);

    _desk->ShowHelpCenter(0);
    _app.stepFor(0.1f);
    Tap("Back to the game");  // asks at once
    _app.step();
    EXPECT_EQ(_closed, 1);
    EXPECT_EQ(_counts, std::vector<int>{0});
    // Too soon after the request made on closing; 61 seconds later the next one is let through.
    ExpectRequest(false);
    _app.stepFor(61, 1);
    ExpectRequest(true);

    _app.stepFor(61, 1);
    _desk->RequestUnreadMessagesCount();
    // An answer that isn't a number must not block the requests that follow.
    standin::SendMessage("VTicketsCountUpdated", "many");
    _app.stepFor(61, 1);
    WriteDeviceFile("facts.jsonc", R"({"unread_replies":3})");
    ExpectRequest(true);
    EXPECT_EQ(_counts.back(), 3);
    _app.stepFor(61, 1);
    ExpectRequest(false);  // as one is known

    // Opening the desk again lets a request go out, although a reply was known a moment ago.
    _desk->StartNewRequest(0);
    ExpectRequest(true);
    // Two days in microseconds, the same span as zendesk_days_after_ticket above. After the second
    // jump no reply is expected any more, despite the visit in between.
    _app.clock().setUtcMicroseconds(_app.clock().utcMicroseconds() + 2 * 86400 * 1'000'000ll);
    WriteDeviceFile("facts.jsonc", "{}");
    _desk->ShowUserTickets(0);
    _app.clock().setUtcMicroseconds(_app.clock().utcMicroseconds() + 2 * 86400 * 1'000'000ll);
    ExpectRequest(false);
}

TEST_F(SupportTest, TheDeskOpensOnAFullDiskAndTheVisitIsSavedLater) {
    StartDesk();
    const auto place = utils::ApplicationUtils::SaveDirectory() / "com.quillora.wrappers";
    std::filesystem::create_directories(place.parent_path());
    std::ofstream(place).close();  // so that the folder can't be made
    // The visit can't be saved now, but that must not keep the desk from opening.
    _desk->ShowHelpCenter(0);
    EXPECT_EQ(Journal::Calls("ZendeskUtils.ShowHelpCenter").size(), 1u);

    std::filesystem::remove(place);
    // Pausing is the occasion on which the visit is saved after all.
    _app.setPaused(true);
    core::DateTime visit;
    EXPECT_TRUE(WrapperSaveHelper().TryToRead("LastZendeskOpened", visit));
    // Success alone proves little, as reading a key that was never saved can succeed too; the year
    // shows that a real date was stored.
    EXPECT_GT(visit.Year(), 2000);
}

}  // namespace
