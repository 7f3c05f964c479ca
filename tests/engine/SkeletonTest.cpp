/*
 * Tests animations of a skeleton that is opened from a template. Bones are posed at a given time
 * or played frame by frame, and their transforms are compared with the places the template gave
 * them.
 */
#include "engine/motion/Skeleton.h"

#include "Player.h"

namespace engine {
namespace {

class SkeletonTest : public PlayerTest {};

TEST_F(SkeletonTest, BonesFollowTheirKeysFromTheirPlacesInTheTemplate) {
    auto& skeleton = open<Skeleton>("gallery/skeleton");
    const RectTransform& arm = skeleton.object().find("Arm")->rect();
    const RectTransform& hand = skeleton.object().find("Arm/Hand")->rect();
    EXPECT_EQ(skeleton.duration("wave"), 1.f);
    EXPECT_FALSE(skeleton.duration("dance"));

    skeleton.pose("wave", 0.25f);
    skeleton.pose("wave", 0.25f);  // poses don't add up
    // The arm rests at 10 degrees and the animation adds 40 at this time. A second pose starts
    // from the rest again, otherwise this would be 90.
    EXPECT_FLOAT_EQ(arm.rotation().z, 10 + 40);
    EXPECT_EQ(hand.scale().x, 1) << "before its first key";

    const Vec3 before = hand.position();
    skeleton.play("wave");
    step(0.5f);
    skeleton.stop();
    step(1);
    EXPECT_NEAR(arm.rotation().z, 90, 6);
    EXPECT_NE(hand.position(), before) << "carried by the arm";

    skeleton.play("wave");
    step(2);
    EXPECT_FLOAT_EQ(arm.rotation().z, 10);
    EXPECT_FLOAT_EQ(hand.scale().x, 1.5f) << "the last pose stays";
}

}  // namespace
}  // namespace engine
