#include "engine/app/Application.h"
#include "platform/app/INimboAppController.h"
#include "platform/standin/Plugin.h"
#include "platform/standin/StandIn.h"

namespace quillora::platform::standin {

namespace {

void TellConsent() {
    SendMessage("VConsent", engine::Value::object({{"consent", Remembered("consent", false)}}).text());
}

void Begin() {
    const std::string answer = Fact("consent", std::string(engine::app().settings().window ? "ask" : "accepted"));
    if (answer != "ask") Remember("consent", answer == "accepted");
    TellConsent();
}

int Region() {
    const auto region = engine::enumValue<NimboRegion>(Fact("region", std::string("Other")));
    return static_cast<int>(region.value_or(NimboRegion::Other));
}

const Plugin consent = Plugin(AndroidModule::Consent)
                           .On("ConsentInit", Begin)
                           .On("SubscribeOnConsentChanges", [] {})
                           .On("SubscribeOnDeleteUserData", [] {})
                           .On("HasConsent", [] { return Remembered("consent", false); })
                           .On("SendEventWithConsentParams", [](const std::string&) {})
                           .On("DeleteUserDataFinished", [] {})
                           .On("GetApplies", Region);

}  // namespace

}  // namespace quillora::platform::standin
