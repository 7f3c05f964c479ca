/*
 * Builds small parts of the event screens from JSON templates and lets simulated time pass to
 * watch them: a holder that fades, a gift box that swings, a text that follows the language and an
 * avatar badge that makes its entrance. The lengths given to step decide which moment of a
 * movement the checks see, so they are tied to the durations of the animations.
 */
#include "localization/Languages.h"
#include "modules/events_core/banners/SimpleBannerHolder.h"
#include "modules/events_core/ui/components/CommonAvatarBadge.h"
#include "modules/events_core/ui/components/CommonEventsGiftBox.h"
#include "modules/events_core/ui/components/CommonEventsLocalizedTmpText.h"

namespace {

using namespace quillora::events;

class EventComponentsTest : public LanguagesTest {
protected:
    template <class T>
    T& build(const std::string& name) {
        // The name is given without \".json\" and has to be one of _assets, since the result is
        // used unchecked.
        return _assets.get<engine::Template>(name)->instantiate<T>(&screen);
    }

private:
    // The path \".\" names the object itself. late_text is built on text and changes just its size
    // and the delay before its lines are ordered.
    MadeAssets _assets{
        {{"holder.json", R"({ "name": "Holder", "CanvasGroup": {}, "LayoutElement": {},
            "SimpleBannerHolder": { "canvasGroup": ".", "layoutElement": ".", "contentParent": "." } })"},
         {"gift.json", R"({ "name": "Gift", "CommonEventsGiftBox": { "box": ".", "targetAngle": 20 } })"},
         {"text.json", R"({ "use": "widgets/text", "rect": { "at": "center", "size": [120, 200] },
            "CommonEventsLocalizedTmpText": { "key": "events_over_text", "needFixLinesOrder": true } })"},
         {"late_text.json", R"({ "use": "text", "rect": { "size": [700, 200] },
            "set": { "CommonEventsLocalizedTmpText.useFrameDelayToFixLinesOrder": true } })"}}};
};

TEST_F(EventComponentsTest, AHolderFadesInOnlyTheFirstTimeAndDropsAFadeThatIsOvertaken) {
    auto& holder = build<SimpleBannerHolder>("holder");
    const engine::CanvasGroup& group = *holder.get<engine::CanvasGroup>();
    std::string done;
    holder.PreConfigure(200);
    holder.DoAnimationShow(true, [&] { done += "first"; });
    step(0.25f);
    EXPECT_TRUE(group.alpha() > 0 && group.alpha() < 1);
    // Hiding starts while the first fade is halfway, so the callback of that fade must never run;
    // \"first\" is missing from the final text.
    holder.DoAnimationHide([&] { done += "hidden"; });
    step(0.6f);
    EXPECT_EQ(group.alpha(), 0);
    holder.DoAnimationShow(false, [&] { done += ", again"; });
    // No time passes between the second show and this check, so the holder must be fully visible,
    // and its callback called, at once.
    EXPECT_EQ(group.alpha(), 1);
    EXPECT_EQ(done, "hidden, again");
}

TEST_F(EventComponentsTest, AGiftRestsShakesAndIsPutBackWhenSwitchedOff) {
    auto& gift = build<CommonEventsGiftBox>("gift");
    const auto angle = [&] { return gift.rect().rotation().z; };
    // The first swing ends 3.1 seconds after the start and the next one 3.7 seconds later, a wait
    // that also holds the rest of the first shake. At 0.2 seconds before each end the box still
    // rests at 9.
    for (const float untilFirstSwingEnds : {3.1f, 3.7f}) {
        step(untilFirstSwingEnds - 0.2f);
        EXPECT_EQ(angle(), 9);
        step(0.2f);
        EXPECT_NEAR(angle(), -20, 4);
    }
    // The box is caught in mid-swing and must return to its resting angle without another step.
    gift.setEnabled(false);
    EXPECT_EQ(angle(), 9);
}

TEST_F(EventComponentsTest, ATextCatchesUpWithTheLanguageAndMayWaitForItsWidthToOrderItsLines) {
    Start();
    StartFonts();
    auto& atOnce = build<engine::Label>("text");
    auto& late = build<engine::Label>("late_text");
    BindToEvent(screen, 900, 7);
    EXPECT_EQ(late.text(), texts->GetValueByKey("events_over_text"));

    late.object().setActive(false);
    texts->SetLanguage("ar");
    late.object().setActive(true);
    // The label was 700 wide when it was switched on. Lines ordered at that moment would break in
    // other places than those of the label that is 120 wide, so the order has to wait for this
    // width.
    late.rect().setWidth(atOnce.rect().width());
    step(0.1f);
    EXPECT_GT(std::ranges::count(atOnce.text(), '\n'), 1);
    EXPECT_EQ(late.text(), atOnce.text());
}

TEST_F(EventComponentsTest, AnAvatarBadgeThatIsTappedOnItsWayInArrivesAndAnswers) {
    auto& badge = open<CommonAvatarBadge>("events/avatar_badge");
    int clicks = 0;
    badge.Subscribe([&] { badge.DoAnimateClick([&] { ++clicks; }); });
    badge.DoPromoAnimation(5);
    step(0.2f);
    // The badge is still scaled to nothing when the tap comes, yet the tap must count once and
    // leave the badge at full size.
    EXPECT_EQ(badge.AvatarRootRt().scale().x, 0);
    tap(&badge);
    step(0.5f);
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(badge.AvatarRootRt().scale().x, 1);
    EXPECT_FALSE(badge.get<engine::Canvas>()->overrideSorting());
}

}  // namespace
