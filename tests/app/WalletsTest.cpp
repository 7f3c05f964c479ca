#include "app/StandIns.h"
#include "engine/assets/Assets.h"
#include "game/flow/GameModules.h"
#include "player/BoardPlayer.h"
#include "ui/framework/windows/WindowsManager.h"
#include "ui/widgets/rewarded/RewardedManager.h"
#include "ui/widgets/wallets/WalletData.h"

namespace {

using namespace quillora;
using namespace quillora::widgets;

/// A module whose one wallet of 30 has earned 12, and offers to double that.
struct Coins : engine::Tracked, game::IWalletsWidgetProvider {
    Coins() {
        module.Bind<IWalletsWidgetProvider>(*this);
        registerStandIns(module);
    }
    // The binding refers to this object, so the module has to leave the project context before the
    // object is gone.
    ~Coins() override { core::ProjectContext::UnregisterContext(module); }

    template <class T>
    static engine::TemplateOf<T> Looks(const std::string& name) {
        return engine::TemplateOf<T>(&engine::app().assets().get<engine::Template>("widgets/wallets/" + name));
    }

    std::optional<NimboWidgetDataPair> TryGetWidget(game::GameMode) override {
        using core::ProjectContext;
        const NimboWalletDataPair wallet{
            Looks<NimboWalletChipsBehaviour>("chip"), Looks<NimboRewardBadgeBehaviour>("badge"),
            std::make_shared<NimboWalletData>(NimboWalletData{
                .Icon = &engine::app().assets().get<engine::Sprite>("gallery/widgets/coin"),
                .StartAmount = 30,
                .Amount = 12,
                .RewardedEnable = true,
                .WalletCollectReward = [this](NimboWalletData& doubled) { credited += doubled.Amount; }})};
        const NimboWalletWidgetRewardedData rewarded{RewardedManagerContext::GetInstance<RewardedManager>(),
                                                     "game_swap"};
        const auto windows = [] { return ProjectContext::GetInstance<ui::WindowsManager>().get(); };
        return NimboWidgetDataPair{
            Looks<AbstractWidgetController>("widget"),
            std::make_shared<NimboWalletsWidgetData>(NimboWidgetId(), std::vector{wallet}, rewarded, nullptr,
                                                     NimboWidgetAnalyticsData(), windows, nullptr, 411.f, true, 30000)};
    }

    core::ContextBase module;
    int credited = 0;
};

TEST_F(BoardTest, AWalletOnTheGameEndWindowIsDoubledByAVideo) {
    startGame();
    // Must exist before the game ends, and outlive the windows, because the collect callback holds
    // a pointer to it.
    Coins coins;
    playToEnd();

    waitForScreen("g_wallets_collect");
    tapText("+12");
    tapText("Close");
    waitForText("+24");
    waitForScreen("win_screen");
    // The wallet starts at 30 and the doubled earnings are 2 * 12 = 24, which makes 54.
    EXPECT_TRUE(sees("54"));
    // The callback is handed 12 in all, not the 24 shown.
    EXPECT_EQ(coins.credited, 12);
}

}  // namespace
