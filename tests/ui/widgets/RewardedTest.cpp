/*
 * Sends reward requests through scripted taps, ad events and waits, and compares the states the
 * caller hears with the expected sequence. `request` appends each state to `heard`, and `perform`
 * turns words into deeds with time between them. What a key allows is set in the "rewards" asset
 * that the fixture writes. The journal's status events are the second witness: they tell how a
 * request ended even when the caller hears no more.
 */
#include "Widgets.h"

namespace quillora::widgets {

namespace {

class RewardedTest : public WidgetsTest {
protected:
    // Writes the states in one line, with the details in brackets when they come along:
    // "CompletedAd(2,tried)" is a count of 2 given because attempts had failed. Later requests
    // append to the same line until it is cleared.
    void request(const std::string& key) {
        rewarded.GetReward(
            key,
            [this](RewardedState state, int count, const core::IFallbackData*, const RewardedAdditionalData* why) {
                heard += (heard.empty() ? "" : " ") + std::string(engine::enumName(state));
                if (why)
                    heard +=
                        fmt::format("({}{}{})", count, why->IsFreeKey ? ",free" : "", why->IsFreeAfter ? ",tried" : "");
            },
            true, 30000);
    }
    /// The deeds are words, and each has time to take effect.
    void perform(const std::string& deeds) {
        std::istringstream words(deeds);
        // Comes before the first deed, so an empty script also gives the request time to act.
        step(0.5f);
        for (std::string deed; words >> deed; step(0.5f)) {
            if (deed == "watch" || deed == "skip") ads.Play(deed == "watch");
            if (deed == "ok") tapText("Watch a video");
            if (deed == "again") tapText("Try again");
            if (deed == "cancel") tapText("Not now");
            if (deed == "pay") tapText("Price: 5 for 3");
            if (deed == "back") key(engine::Key::Back);
            // With the half second that follows, long enough for a popup's attempt to find no ad
            // and give up.
            if (deed == "wait") step(7);
            // No event announces the ad; the extra second lets the popup notice it by itself.
            if (deed == "loaded") ads.isReady = true, step(1);
            if (deed == "lost") ads.RewardedStateChanged().raise(platform::AdState::noads);
            if (deed == "abort") rewarded.Abort();
        }
    }

    std::string heard;
};

TEST_F(RewardedTest, EveryPathEndsInItsFinalStateOnce) {
    // With Free the ad is not ready either, so a reward there proves that none was needed.
    enum Supply { Ready, NoAd, Free };
    const struct {
        const char* key;
        Supply supply;
        const char *deeds, *states;
        // 0 means no reward, 1 a reward by ad or for free, 2 one that was paid for. In the NoAd
        // rows "lenient" is rewarded at its first failed attempt, without a popup; "direct" needs
        // two, so the popup opens and its wait makes the second. After an abort the caller hears
        // nothing more, but the status is still written.
        int status;
    } paths[] = {
        {"direct", Free, "", "CompletedAd(2,free) ClosedAd FinallyDone", 1},
        {"direct", Ready, "watch", "ShownAd CompletedAd(2) ClosedAd FinallyDone", 1},
        {"direct", Ready, "skip", "ShownAd ClosedAd FinallyDone", 0},
        {"lenient", NoAd, "", "CompletedAd(2,tried) FinallyDone", 1},
        {"lenient", Ready, "lost", "CompletedAd(2,tried) FinallyDone", 1},
        {"direct", NoAd, "wait", "PopupShown CompletedAd(2,tried) ClosedPopup FinallyDone", 1},
        {"direct", NoAd, "loaded watch", "PopupShown ShownAd CompletedAd(2) ClosedAd ClosedPopup FinallyDone", 1},
        {"direct", NoAd, "loaded skip", "PopupShown ShownAd ClosedAd ClosedPopup FinallyDone", 0},
        {"strict", NoAd, "wait again wait again wait back cancel", "PopupShown ClosedPopup FinallyDone", 0},
        {"offer", Ready, "cancel", "PopupShown ClosedPopup FinallyDone", 0},
        {"offer", Ready, "ok cancel pay watch", "PopupShown ShownAd CompletedAd(2) ClosedAd ClosedPopup FinallyDone",
         1},
        {"offer", Ready, "ok skip ok lost cancel", "PopupShown ShownAd ClosedAd ClosedPopup FinallyDone", 0},
        {"offer", Free, "ok", "PopupShown CompletedAd(2,free) ClosedAd ClosedPopup FinallyDone", 1},
        {"offer", NoAd, "pay", "PopupShown CompletedAd(3) ClosedAd ClosedPopup FinallyDone", 2},
        {"offer", NoAd, "ok wait", "PopupShown CompletedAd(2,tried) ClosedPopup FinallyDone", 1},
        {"offer", Ready, "ok abort", "PopupShown", 0},
    };
    for (const auto& path : paths) {
        SCOPED_TRACE(std::string(path.key) + ": " + path.deeds);
        // The journal keeps growing from row to row, so only the increase counts.
        const std::size_t statusesBefore = Journal::Events("rewarded_popup_status").size();
        heard.clear();
        ads.isReady = path.supply == Ready;
        // The manager is shared by the rows, so a free status left by an earlier one must be taken
        // back.
        rewarded.SetFreeStatus(path.key, path.supply == Free);
        request(path.key);
        perform(path.deeds);
        perform("watch");  // somebody else's

        EXPECT_EQ(heard, path.states);
        EXPECT_TRUE(isHostOnTop());
        const auto statuses = Journal::Events("rewarded_popup_status");
        // Stops the test here if nothing was written, before `back()` reads the list.
        ASSERT_EQ(statuses.size(), statusesBefore + 1);
        EXPECT_EQ(statuses.back().at("state").asInteger(), path.status);
    }
}

TEST_F(RewardedTest, AnUnknownKeyIsAnErrorAndNothingElse) {
    // Keys are case-sensitive: "direct" exists, "Direct" doesn't. The error comes without a
    // FinallyDone.
    request("Direct");
    perform("watch");
    EXPECT_EQ(heard, "Error");
    EXPECT_TRUE(Journal::Events("rewarded_popup_status").empty());
}

TEST_F(RewardedTest, ASecondRequestIsRewardedOnce) {
    request("direct");
    // Made while the first is still under way; it adds no states of its own.
    request("direct");
    perform("watch");
    EXPECT_EQ(heard, "ShownAd CompletedAd(2) ClosedAd FinallyDone");
}

TEST_F(RewardedTest, AnAbortClosesAPopupThatIsStillOnItsWayIn) {
    request("offer");
    // Short enough that the popup is still moving in when the abort arrives.
    step(0.1f);
    rewarded.Abort();
    step(1);
    EXPECT_TRUE(isHostOnTop());
}

TEST_F(RewardedTest, TheEndOfOneRequestMayMakeTheNext) {
    rewarded.GetReward(
        "offer",
        [this](RewardedState state, auto...) {
            // The new request is made from inside the callback of the old one, so the manager must
            // already be free by then. The states of the first request aren't written to `heard`.
            if (state == RewardedState::FinallyDone) request("direct");
        },
        false, 0);
    ads.isReady = false;
    perform("cancel");
    EXPECT_TRUE(label("No video right now"));
    // The price button belongs to "offer" and must not linger in the popup of "direct".
    EXPECT_FALSE(label("Price: 5 for 3"));
    perform("wait");
    EXPECT_EQ(heard, "PopupShown CompletedAd(2,tried) ClosedPopup FinallyDone");
    EXPECT_TRUE(isHostOnTop());
}

TEST_F(RewardedTest, WithImmediateAttemptsTheButtonPressesItselfWhenTheNetworkIsBack) {
    config.values["immediate_cash_attempt"] = 1;
    ads.isReady = false;
    setOnline(false);
    request("direct");
    perform("wait");
    // Online, the same wait would have earned the reward; offline it doesn't count as an attempt.
    EXPECT_EQ(heard, "PopupShown");
    setOnline(true);
    perform("loaded watch");
    EXPECT_EQ(heard, "PopupShown ShownAd CompletedAd(2) ClosedAd ClosedPopup FinallyDone");
    EXPECT_EQ(Journal::Events("rewarded_popup_open").at(0).at("reason").asString(), "no_internet");
    // The ad started without a tap, so no action of the player may be recorded.
    EXPECT_TRUE(Journal::Events("rewarded_popup_action").empty());
}

TEST_F(RewardedTest, MissingTemplatesOfAnItemGiveWayToTheCommonOnes) {
    // The missing templates are logged as errors, which would otherwise fail the test.
    expectsErrors = true;
    request("broken");
    step(0.5f);
    // 32 above the title of 28, no content, two buttons of 50 that are 10 apart, and 16 below them.
    EXPECT_EQ(windows.GetTop()->GetView()->find("Content/Card")->rect().size(), engine::Vec2(327, 186));
    perform("cancel");
    EXPECT_EQ(heard, "PopupShown ClosedPopup FinallyDone");
}

}  // namespace

}  // namespace quillora::widgets
