/*
 * Runs delayed actions, tweens and fades on a host object and reads the results after exact spans
 * of time. The waits belong to the host, so switching it off ends them. Counters in the fixture or
 * the test show how often an action ran, and steps are placed shortly before and after the moment
 * when something is due.
 */
#include "Player.h"
#include "ui/kit/motion/CoroutineUtils.h"
#include "ui/kit/motion/Faces.h"
#include "ui/kit/motion/TweenUtils.h"

namespace quillora::kit {
namespace {

using namespace CoroutineUtils;

class KitMotionTest : public PlayerTest {
protected:
    engine::CanvasGroup& host = make<engine::CanvasGroup>("Host", {200, 200}, {100, 60});
    int done = 0;
    const Action count = [this] { ++done; };
};

TEST_F(KitMotionTest, TheClickGuardLetsOneActionThroughAtATime) {
    shell::BoolWrapper lock;
    int clicks = 0;
    const auto click = [&] { return TryDoDelayAction(&host, count, [&] { ++clicks; }, lock, 0.2f); };
    EXPECT_TRUE(click());
    step(0.1f);
    // Only 0.1 of the 0.2 seconds has passed, so the lock still holds, and this refused click must
    // add to neither counter.
    EXPECT_FALSE(click());
    EXPECT_EQ(done, 0);
    step(0.2f);
    EXPECT_EQ(std::pair(clicks, done), std::pair(1, 1));
    EXPECT_TRUE(click());
}

TEST_F(KitMotionTest, TheClickGuardIsFreeAgainWhenItsWaitIsStoppedOrNeverStarts) {
    shell::BoolWrapper lock;
    TryDoDelayAction(&host, count, nullptr, lock, 0.2f);
    // Switching the host off stops the wait: the delayed action is lost, but the lock has to be
    // given back or later clicks would be refused for good.
    host.object().setActive(false);
    step(0.5f);
    EXPECT_FALSE(lock);
    // On an inactive host the wait can't start, so the call reports false and must not leave the
    // lock taken.
    EXPECT_FALSE(TryDoDelayAction(&host, count, nullptr, lock, 0.2f));
    EXPECT_FALSE(lock);
    EXPECT_EQ(done, 0);
}

TEST_F(KitMotionTest, ActionsWaitForTheirFramesOrTheirCondition) {
    // With 0 frames the action runs inside the call, before any step.
    DoAfterFrames(&host, 0, count);
    EXPECT_EQ(done, 1);
    DoAfterFrames(&host, 2, count);
    step();
    EXPECT_EQ(done, 1);
    step();
    EXPECT_EQ(done, 2);

    std::vector<bool> timedOut;
    const auto note = [&](bool late) { timedOut.push_back(late); };
    // The argument tells whether time ran out: a condition that holds reports false, and one that
    // is still unmet after 1 second reports true.
    PendingActionByCondition(&host, [] { return true; }, note, 1);
    PendingActionByCondition(&host, [] { return false; }, note, 1);
    step(0.9f);
    EXPECT_EQ(timedOut, std::vector{false});
    step(0.2f);
    EXPECT_EQ(timedOut, (std::vector{false, true}));
}

TEST_F(KitMotionTest, ScalingAboutTheCentreGivesThePivotBackHoweverItEnds) {
    engine::RectTransform& rect = host.rect();
    // With the pivot in a corner, plain scaling would shift the centre; the tween has to move the
    // pivot and later restore it.
    rect.setPivot({0, 1});
    for (const bool complete : {false, true}) {
        rect.setScale(1);
        const engine::Vec2 position = rect.anchoredPosition(), centre = rect.worldRectangle().center();
        const auto playing = TweenkitExtensions::DOScaleFromCenterPivot(rect, 2, 1).play(&host);
        step(0.5f);
        EXPECT_GT(rect.scale().x, 1.2f);
        EXPECT_LT((rect.worldRectangle().center() - centre).length(), 0.01f);
        // Killed halfway, once left where it is and once completed. Either way pivot and position
        // must come back, though the scale may differ, which is why each pass resets it.
        TweenUtils::TweenSafeKill(playing, complete);
        EXPECT_EQ(rect.pivot(), (engine::Vec2{0, 1}));
        EXPECT_EQ(rect.anchoredPosition(), position);
    }
}

TEST_F(KitMotionTest, AFadeBetweenFacesTurnsRoundFromWhereItIs) {
    const engine::Ref on(&host), off(&make<engine::CanvasGroup>("Off", {}, {}));
    ShowFaces({{on, true}, {off, false}});
    engine::Animation fade;
    fade.play(FadeFaces({{on, false}, {off, true}}));
    step(0.1f);
    const float reached = off->alpha();
    // The second fade begins from the alpha reached after 0.1 seconds. Had it started from a full
    // face, off would jump and miss the 0.05 allowed one frame later.
    fade.play(FadeFaces({{on, true}, {off, false}}));
    step();
    EXPECT_NEAR(off->alpha(), reached, 0.05f);
    step(0.3f);
    EXPECT_EQ(std::pair(on->alpha(), off->alpha()), std::pair(1.f, 0.f));
}

}  // namespace
}  // namespace quillora::kit
