/*
 * Checks how the flexible height of a layout element follows the events of a banner carousel. One
 * template puts the carousel, the layout element and the controller on the same object. The test
 * sets the carousel's banner count, raises one of its events, lets time pass and reads the height.
 */
#include "screens/menus/BannerSpace.h"
#include "ui/framework/Windows.h"

namespace quillora::menus {
namespace {

class TestCarousel : public BannerCarousel {
public:
    void Initialize() override {}
    void Subscribe() override {}
    void Unsubscribe() override {}
    void ShowAll() override {}
    void HideAll() override {}
    void OnOrientationChanged() override {}
    int BannersCount() const override { return Count; }
    engine::RectTransform* DcPlayButtonRectTransform() const override { return nullptr; }

    int Count = 0;

    REFLECT(TestCarousel, (BannerCarousel))
};
const engine::Registered<TestCarousel> testCarousel;

class BannerSpaceTest : protected ui::WrittenAssets, public PlayerTest {
protected:
    BannerSpaceTest() : PlayerTest(Settings()) {
        Write("space", R"({ "LayoutElement": {}, "TestCarousel": {},
                            "BannerSpaceController": { "spaceElement": ".", "bannerController": "." } })");
    }
};

TEST_F(BannerSpaceTest, MovesOnlyForTheFirstBannerAndTheLast) {
    auto& banners = open<TestCarousel>("space");
    const auto shareAfter = [&](int count, engine::Event<>& event, float seconds) {
        // The count comes before the event, so a handler that asks for it gets the new number.
        banners.Count = count;
        event.raise();
        step(seconds);
        return banners.get<engine::LayoutElement>()->flexibleHeight();
    };
    const float growing = shareAfter(1, banners.BannerShowing, 0.35f);
    EXPECT_TRUE(growing > 0.2f && growing < 0.9f) << growing;
    EXPECT_EQ(shareAfter(1, banners.BannerShown, 0), 1);
    // A second banner that comes or goes leaves the share at 1; only a hiding with count 0 shrinks
    // it.
    EXPECT_EQ(shareAfter(2, banners.BannerShowing, 0.3f), 1);
    EXPECT_EQ(shareAfter(1, banners.BannerHiding, 0.3f), 1);
    EXPECT_FLOAT_EQ(shareAfter(0, banners.BannerHiding, 0.5f), 0.13f);
}

}  // namespace
}  // namespace quillora::menus
