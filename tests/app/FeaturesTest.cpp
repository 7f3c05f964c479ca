/*
 * Checks two ways of building a feature. The initializer holds back its object until the service
 * it depends on is there, so its test needs a whole started game; the wrapper makes a controller
 * and then a facade from a configuration, and is tested alone.
 */
#include "app/features/FeatureInitializerBase.h"
#include "app/features/FeatureWrapperBase.h"
#include "game_data/saves/SaveDataManager.h"
#include "player/GamePlayer.h"

namespace quillora::app {
namespace {

struct Prize : engine::Tracked {
    int coins = 0;

    REFLECT(Prize, (engine::Tracked))
};

struct PrizeInitializer : FeatureInitializerBase<int, Prize> {
    PrizeInitializer() : FeatureInitializerBase(5) { FeatureDependsOn<game::SaveDataManager>(); }
    std::shared_ptr<Prize> CreateImplementation() override { return std::make_shared<Prize>(); }
    void InitializeImplementation(Prize& prize) override { prize.coins = FeatureConfig; }
};

using FeaturesTest = GameTest;

TEST_F(FeaturesTest, AFeatureIsFoundOnceWhatItNeedsIsReady) {
    // Leaves the consent question open, so that Initialize() is called at a moment when the prize
    // can't be built yet.
    setFact("consent", "ask");
    start();
    PrizeInitializer initializer;
    int reports = 0;
    initializer.Initialized().subscribe([&](core::IVInitialize&) { ++reports; });
    initializer.Initialize();
    EXPECT_FALSE(core::ProjectContext::GetInstance<Prize>());

    tapText("Accept");
    waitForScreen("splash_window");
    EXPECT_EQ(service<Prize>().coins, 5);
    EXPECT_EQ(reports, 1);
}

TEST(FeatureWrapperTest, BuildsOnceAndOnlyWithAConfiguration) {
    struct Wrapper : FeatureWrapperBase<int, Prize, int, int> {
        using FeatureWrapperBase::FeatureWrapperBase;
        std::shared_ptr<int> CreateController(const int& given) override { return std::make_shared<int>(given); }
        std::shared_ptr<int> CreateFacade(const int&) override { return std::make_shared<int>(*Controller() + 1); }
    };
    Prize config;
    Wrapper with(&config), without(nullptr);
    // Only the first Init may build: 1 gives a controller of 1 and a facade of 2, whereas a
    // rebuild with 5 would give 6.
    for (const int given : {1, 5}) with.Init(given), without.Init(given);
    EXPECT_EQ(*with.Facade(), 2);
    EXPECT_FALSE(without.Controller());
}

}  // namespace
}  // namespace quillora::app
