/*
 * Answers the game's rating calls with sheets in place of a store. RateDialogShow starts a routine
 * that waits, reports the dialog as shown and puts the question; the button then reports the
 * outcome. RateUsHelper puts the same question but sends the game no message about it.
 */
#include "engine/app/Application.h"
#include "engine/motion/Routine.h"
#include "platform/standin/Plugin.h"
#include "platform/standin/Sheet.h"
#include "platform/standin/StandIn.h"
#include "platform/utils/NimboUtils.h"

namespace quillora::platform::standin {

namespace {

void Tell(RateDialogState state) {
    SendMessage("VRDialogStateChanged", StateData(state));
}

void ShowQuestion(std::function<void()> rated, std::function<void()> canceled) {
    Sheet::Show("Do you like the game?", "Here the store would ask for a rating. No rating leaves this computer.",
                {{"Rate it", std::move(rated)}, Sheet::WayBack("Not now", std::move(canceled))});
}

// Either button sends two messages, the outcome first and then "closed", so a listener knows the
// result by the time the dialog ends.
void Ask() {
    Tell(RateDialogState::shown);
    const auto answer = [](RateDialogState state) {
        return [state] {
            Tell(state);
            Tell(RateDialogState::closed);
        };
    };
    ShowQuestion(answer(RateDialogState::rated), answer(RateDialogState::canceled));
}

engine::Routine AskAfter(float seconds) {
    co_await engine::realSeconds(seconds);
    Ask();
}

const Plugin rate =
    Plugin(AndroidModule::Rate).On("RateInit", [] {}).On("RateDialogShow", [](const std::string& options) {
        // The call returns true at once and the sheet follows later. A delay of 1500 ms becomes
        // 1.5 seconds, as the division is done in floating point.
        engine::app().routines().start(
            AskAfter(static_cast<float>(engine::Value::parse(options).at("show_delay_ms").asNumber()) / 1000));
        return true;
    });

const Plugin rateUsHelper =
    Plugin("com.quillora.gamebox.RateUsHelper")
        .On("ShowRateUsDialog", [] { ShowQuestion([] {}, [] {}); })
        .On("OpenAppInPlayStore", [](const std::string& identifier) {
            // Without a "store" fact the device counts as having one.
            if (!Fact("store", true)) throw core::NativeException("The device has no store");
            Sheet::Show("The store", Translated("Here the device would open:") + "\n" + identifier,
                        {Sheet::WayBack("Back to the game")});
        });

}  // namespace

}  // namespace quillora::platform::standin
