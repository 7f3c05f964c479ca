/*
 * Runs the wallets widget over the host window and checks that the earned amounts reach the chips
 * and that the screen ends properly. `launch` replaces the widget, starts its animation and counts
 * the completions; `totals` reads the chips, and `expectCollected` holds what must be true at each
 * proper end. The tests disturb the way there with ads, rewarded popups, taps, turns of the
 * device, withdrawn wallets and a destroyed widget.
 */
#include "Widgets.h"
#include "engine/base/Random.h"
#include "ui/widgets/wallets/NimboRewardBadgeBehaviour.h"
#include "ui/widgets/wallets/NimboWalletsWidgetController.h"

namespace quillora::widgets {

namespace {

using Texts = std::vector<std::string>;

class WalletsTest : public WidgetsTest {
protected:
    WalletsTest() : WidgetsTest("tablet") {}

    /// Wallet n, from 1, has the identity n and held 100·n before.
    void launch(std::vector<int> amounts, std::set<unsigned> doubling = {}, std::string reward = "direct") {
        if (widget) widget->object().destroy();
        std::vector<NimboWalletDataPair> wallets;
        for (unsigned n = 1; const int amount : amounts) {
            // UpdateAmountRequest answers 42 for wallet 1 and -1 for the others, where -1 means
            // that the shown total stays. WalletCollectReward adds up what doubling credits.
            wallets.push_back(
                {templateOf<NimboWalletChipsBehaviour>("widgets/wallets/chip"),
                 templateOf<NimboRewardBadgeBehaviour>("widgets/wallets/badge"),
                 std::make_shared<NimboWalletData>(NimboWalletData{
                     .Id = {n},
                     .StartAmount = 100 * static_cast<int>(n),
                     .Amount = amount,
                     .RewardedEnable = doubling.contains(n),
                     .WalletCollectReward = [this](NimboWalletData& wallet) { credited += wallet.Amount; },
                     .UpdateAmountRequest =
                         [](const NimboWalletData& wallet) { return wallet.Id.SystemId == 1 ? 42 : -1; }})});
            ++n;
        }
        auto data = std::make_shared<NimboWalletsWidgetData>(
            NimboWidgetId(), wallets, NimboWalletWidgetRewardedData{&rewarded, reward}, nullptr,
            NimboWidgetAnalyticsData(), [this] { return &windows; }, nullptr, 375.f, false, 0);
        data->EnableForceAnimationKillLogic = true;
        data->HideWinScreenButtons = [this](auto...) { hostButtonsShown = false; };
        data->ShowWinScreenButtons = [this](auto...) { hostButtonsShown = true; };
        widget = &templateOf<AbstractWidgetController>("widgets/wallets/widget").instantiate(host->GetView());
        widget->Initialize(data);
        widget->Show();
        widget->Subscribe();
        // Reset just before the animation, so each launch is judged by its own completions.
        // `credited` isn't reset and runs on through a test.
        completions = 0;
        if (widget->HasAnimation()) widget->LaunchAnimation([this] { ++completions; });
    }
    Texts totals() {
        Texts shown;
        auto chips = widget->object().allInChildren<NimboWalletChipsBehaviour>();
        // Puts the texts in the order of the wallets, whatever the order of the chips in the tree.
        std::ranges::sort(chips, {}, &NimboWalletChipsBehaviour::Index);
        for (const auto* chip : chips) shown.push_back(chip->getInChildren<engine::Label>()->text());
        return shown;
    }
    void expectCollected(const Texts& expected) {
        // One completion exactly: none would leave the player stuck, two would end the screen
        // twice.
        EXPECT_EQ(completions, 1);
        EXPECT_TRUE(isHostOnTop());
        EXPECT_TRUE(hostButtonsShown);
        EXPECT_EQ(totals(), expected);
    }

    engine::Ref<AbstractWidgetController> widget;
    int completions = 0, credited = 0;
    bool hostButtonsShown = true;
};

TEST_F(WalletsTest, BadgesLandOnTheirChipsAndOnlyThenAreCounted) {
    launch({5, 0, 9, 20});
    step(0.7f + 0.6f + 1.13f);  // in, up, and the flights
    const auto chips = widget->object().allInChildren<NimboWalletChipsBehaviour>();
    const auto badges = screen.allInChildren<NimboRewardBadgeBehaviour>();
    // The wallet that earned 0 has neither a badge nor a chip, so three are left of four.
    ASSERT_EQ(badges.size(), 3u);
    for (const auto* badge : badges)
        EXPECT_LT((badge->rect().position() - chips.at(badge->Index)->Icon->rect().position()).length(), 1);
    // The badges have arrived, but the chips still show the old amounts.
    EXPECT_EQ(totals(), (Texts{"100", "300", "400"}));

    step(0.2f);
    // These compare strings, which works as numbers do because both sides have three digits.
    EXPECT_GT(totals()[1], "300");
    EXPECT_LT(totals()[1], "309");
    EXPECT_EQ(completions, 0);
    step(0.9f);
    expectCollected({"105", "309", "420"});

    widget->OnScreenShow();
    // Wallet 1 takes the 42 it was answered; the others got -1 and keep their totals.
    EXPECT_EQ(totals(), (Texts{"42", "309", "420"}));
}

TEST_F(WalletsTest, RowsFlowAndNothingEarnedIsNothingShown) {
    launch({0, 0});
    EXPECT_FALSE(widget->object().active());
    launch({1, 1, 1, 1});
    step(5);
    // Four chips need two rows of 40 with a gap of 8; without wallet 2 the other three fit into
    // one.
    EXPECT_EQ(widget->rect().height(), 40 + 8 + 40);
    widget->OnWidgetTerminationRequest({2});
    step();
    EXPECT_EQ(widget->rect().height(), 40);
}

TEST_F(WalletsTest, DoublingTheLastOfferClosesTheScreen) {
    launch({5, 9}, {1, 2});
    step(3);
    // While offers are open the host's buttons stay hidden.
    EXPECT_FALSE(hostButtonsShown);
    tapText("+5");
    ads.Play(true);
    step(3);
    tapText("+10");  // only once
    // Had the second tap started an ad, this would complete it and double the wallet again.
    ads.Play(true);
    EXPECT_EQ(completions, 0);
    tapText("+9");
    ads.Play(true);
    step(5);
    // 100 + 2·5 and 200 + 2·9. The callback credits just the added half, 5 + 9 = 14.
    expectCollected({"110", "218"});
    EXPECT_EQ(credited, 14);
}

TEST_F(WalletsTest, AfterTheRewardedPopupOrAnErrorTheScreenAnswersAgain) {
    ads.isReady = false;
    // "strict" opens the popup, which is refused; "unknown" ends in an error without one. Both
    // must leave the offer open, hence the second try.
    for (const std::string reward : {"strict", "unknown"}) {
        launch({5}, {1}, reward);
        step(3);
        for (int tries = 0; tries < 2; ++tries) {
            tapText("+5");
            step(0.6f);
            if (reward == "strict") tapText("Not now");
            step(0.6f);
        }
        // Back must not end the screen while an offer is open; that is left to "Collect".
        key(engine::Key::Back);
        step(4);
        EXPECT_EQ(completions, 0);
        tapText("Collect");
        step(4);
        expectCollected({"105"});
    }
}

TEST_F(WalletsTest, AnOfferThatEndsBeneathTheRewardedPopupClosesTheScreen) {
    ads.isReady = false;
    launch({5}, {1});
    step(3);
    tapText("+5");
    step(7.5f + 5);  // the popup's wait earns it
    // The wait is the second failed attempt of "direct", so the wallet is doubled for free, and
    // with its last offer gone the screen closes by itself.
    expectCollected({"110"});

    launch({5}, {1});
    step(3);
    tapText("+5");
    step(1);
    // Without a network, refusing the popup also ends the offer, so the screen closes with the
    // plain amount and no tap on "Collect".
    setOnline(false);
    tapText("Not now");
    step(4);
    expectCollected({"105"});
}

TEST_F(WalletsTest, AnyInterruptionAtAnyMomentEndsInOneCompletionAndTheRightTotals) {
    // The fixed seed makes a failing run repeatable, and the loop stops at the first failure so
    // that its trace names the right run.
    engine::Random random(7);
    engine::Device& device = engine::app().device();
    for (int run = 0; run < 200 && !HasFailure(); ++run) {
        const int count = random.between(1, 4), deed = random.between(0, 2), withdrawn = random.between(1, count);
        const bool offers = random.below(3) == 0;
        const float moment = random.between(0.f, 4.5f);
        SCOPED_TRACE(fmt::format("{} wallets, offer {}, deed {} at {}", count, offers, deed, moment));
        // Goes in small steps and stops at the completion. With an offer open the screen waits for
        // the player, so "Collect" is tapped once the top window is subscribed and shows it.
        const auto pass = [&](float seconds) {
            for (; seconds > 0 && completions == 0; seconds -= 0.05f) {
                engine::app().step(std::min(seconds, 0.05f));
                if (offers && windows.GetTop()->IsSubscribed() && label("Collect")) tapText("Collect");
            }
        };
        launch(std::vector(count, 7), offers ? std::set{1u} : std::set<unsigned>());
        pass(moment);
        if (deed == 0) tap(engine::Vec2{10, 10});
        if (deed == 1) {
            using enum engine::ScreenOrientation;
            // The orientation carries over to later runs, so the turns go both ways.
            device.turn(device.orientation() == Portrait ? LandscapeLeft : Portrait);
            step();
            widget->OnOrientationChanged();
        }
        if (deed == 2) widget->OnWidgetTerminationRequest({static_cast<unsigned>(withdrawn)});
        pass(6);
        // Time for a wrong second completion to show itself before the count is checked.
        engine::app().stepFor(1, 0.25f);

        Texts expected;
        for (int n = 1; n <= count; ++n)
            if (deed != 2 || n != withdrawn) expected.push_back(std::to_string(100 * n + 7));
        expectCollected(expected);
        // Withdrawing the sole wallet leaves nothing to show, and the widget must switch itself
        // off.
        EXPECT_EQ(widget->object().active(), !expected.empty());
    }
}

TEST_F(WalletsTest, TheScreenClosesWhenItsWidgetIsGone) {
    // By the times of the first test these fall into the badges' coming in, their rise and their
    // flight.
    for (const float moment : {0.3f, 1.f, 2.f}) {
        launch({5, 6});
        step(moment);
        widget->object().destroy();
        step(4);
        EXPECT_EQ(completions, 1);
        EXPECT_TRUE(isHostOnTop());
    }
}

}  // namespace

}  // namespace quillora::widgets
