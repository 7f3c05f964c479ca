/*
 * Settles whether the player consents, remembers it as "consent" and sends it as "VConsent". Each
 * answer goes through Answer(), whether it comes from a fact, from memory, from a button or by
 * default. HasConsent() reads only what is remembered, so it is false until the first answer.
 */
#include "engine/app/Application.h"
#include "platform/app/INimboAppController.h"
#include "platform/standin/Plugin.h"
#include "platform/standin/Sheet.h"
#include "platform/standin/StandIn.h"

namespace quillora::platform::standin {

namespace {

bool HasConsent() {
    return Remembered("consent", false);
}

// Remembers first, so that whoever gets the message and asks HasConsent() finds the new answer.
void Answer(bool isAccepted) {
    Remember("consent", isAccepted);
    SendMessage("VConsent", engine::Value::object({{"consent", isAccepted}}).text());
}

void Ask() {
    Sheet::Show("Your privacy",
                "Here the game would ask whether it may use your data for statistics and advertisements. "
                "On this test device nothing leaves your computer, whatever you choose.",
                {{"Accept", [] { Answer(true); }}, {"Refuse", [] { Answer(false); }}});
}

// A fact of "accepted" or "refused" wins and replaces the remembered answer. The fact "ask" counts
// only while nothing is remembered. Without a window the default is to accept, as nobody could
// press a button.
void Begin() {
    const std::string fact = Fact("consent", std::string());
    if (fact == "accepted" || fact == "refused")
        Answer(fact == "accepted");
    else if (!Remembered("consent").isNull())
        Answer(HasConsent());
    else if (fact == "ask" || engine::app().settings().window)
        Ask();
    else
        Answer(true);
}

void ShowRights() {
    Sheet::Show("Your rights",
                HasConsent() ? "You have accepted the use of your data." : "You have refused the use of your data.",
                {Sheet::WayBack("Close"),
                 {"Change my answer", Ask},
                 {"Delete my data", [] { SendMessage("VDeleteUserData"); }},
                 {"Contact support", [] { SendMessage("VContactSupport"); }}});
}

// Copies the pointers, not the texts, so pass string literals or others that live as long as the
// plug-in.
auto Page(const char* title, const char* text) {
    return [=] { Sheet::Show(title, text, {Sheet::WayBack("Close")}); };
}

int Region() {
    // A name that isn't a region counts as Other.
    const auto region = engine::enumValue<NimboRegion>(Fact("region", std::string("Other")));
    return static_cast<int>(region.value_or(NimboRegion::Other));
}

const Plugin consent =
    Plugin(AndroidModule::Consent)
        .On("ConsentInit", Begin)
        .On("SubscribeOnConsentChanges", [] {})
        .On("SubscribeOnDeleteUserData", [] {})
        .On("HasConsent", HasConsent)
        .On("ShowPrivacySettings", ShowRights)
        .On("ShowPrivacyPreferences", Ask)
        .On("ShowPrivacyPolicy", Page("Privacy policy", "Here the maker's privacy policy would open."))
        .On("ShowTerms", Page("Terms of use", "Here the maker's terms of use would open."))
        .On("SendEventWithConsentParams", [](const std::string&) {})
        .On("DeleteUserDataFinished", [] {})
        .On("GetApplies", Region);

}  // namespace

}  // namespace quillora::platform::standin
