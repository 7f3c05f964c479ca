#include "localization/Languages.h"
#include "modules/events_core/banners/SimpleBannerHolder.h"
#include "modules/events_core/ui/components/CommonEventsGiftBox.h"

namespace {

using namespace quillora::events;

class EventComponentsTest : public PlayerTest {
protected:
    template <class T>
    T& build(const std::string& name) {
        return _assets.get<engine::Template>(name)->instantiate<T>(&screen);
    }

private:
    MadeAssets _assets{
        {{"holder.json", R"({ "name": "Holder", "CanvasGroup": {}, "LayoutElement": {},
            "SimpleBannerHolder": { "canvasGroup": ".", "layoutElement": ".", "contentParent": "." } })"},
         {"gift.json", R"({ "name": "Gift", "CommonEventsGiftBox": { "box": ".", "targetAngle": 20 } })"}}};
};

TEST_F(EventComponentsTest, AHolderFadesInOnlyTheFirstTimeAndDropsAFadeThatIsOvertaken) {
    auto& holder = build<SimpleBannerHolder>("holder");
    const engine::CanvasGroup& group = *holder.get<engine::CanvasGroup>();
    std::string done;
    holder.PreConfigure(200);
    holder.DoAnimationShow(true, [&] { done += "first"; });
    step(0.25f);
    EXPECT_TRUE(group.alpha() > 0 && group.alpha() < 1);
    holder.DoAnimationHide([&] { done += "hidden"; });
    step(0.6f);
    EXPECT_EQ(group.alpha(), 0);
    holder.DoAnimationShow(false, [&] { done += ", again"; });
    EXPECT_EQ(group.alpha(), 1);
    EXPECT_EQ(done, "hidden, again");
}

TEST_F(EventComponentsTest, AGiftRestsShakesAndIsPutBackWhenSwitchedOff) {
    auto& gift = build<CommonEventsGiftBox>("gift");
    const auto angle = [&] { return gift.rect().rotation().z; };
    for (const float untilFirstSwingEnds : {3.1f, 3.7f}) {
        step(untilFirstSwingEnds - 0.2f);
        EXPECT_EQ(angle(), 9);
        step(0.2f);
        EXPECT_NEAR(angle(), -20, 4);
    }
    gift.setEnabled(false);
    EXPECT_EQ(angle(), 9);
}

}  // namespace
