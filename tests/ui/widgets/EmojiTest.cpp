/*
 * Sets up the emoji element with different data, plays its reaction and checks the face, the text
 * bubbles and the end of the animation. The same element is initialized repeatedly, so the tests
 * also cover what is kept or replaced between one set of data and the next.
 */
#include "Widgets.h"
#include "ui/widgets/emoji/NimboEmojiElementBase.h"

namespace quillora::widgets {

namespace {

class EmojiTest : public WidgetsTest {
protected:
    void initialize(NimboEmojiData data) {
        element.Initialize(std::move(data), asset<NimboEmojiElementBase::Emojis>("widgets/emoji/emojis"));
    }
    std::vector<float> pose() {
        std::vector<float> numbers;
        // Seven numbers are taken per part, hidden parts included. A part without a graphic counts
        // as alpha 1, so the list keeps its length and two poses can be compared directly.
        for (const auto* part : element.EmojiInstance->object().allInChildren<engine::RectTransform>()) {
            const auto* picture = part->get<engine::Graphic>();
            numbers.insert(numbers.end(),
                           {part->anchoredPosition().x, part->anchoredPosition().y, part->scale().x, part->scale().y,
                            part->rotation().z, picture ? picture->alpha() : 1, part->object().active() ? 1.f : 0.f});
        }
        return numbers;
    }

    NimboEmojiElementBase& element = open<NimboEmojiElementBase>("widgets/emoji/element");
};

TEST_F(EmojiTest, EveryFaceActsAndIsReplayedFromTheSamePoseAtAnyMoment) {
    for (int face = 1; face <= 11; ++face) {
        SCOPED_TRACE(face);
        initialize({.EmojiId = face, .Text = "Good"});
        ASSERT_EQ(element.EmojiInstance->EmojiId, face);
        const std::vector<float> start = pose();
        bool hasActed = false;
        // Each moment is where the next replay cuts in, so the reaction is interrupted at
        // different stages; the last, 3 seconds, lets it run to its end and hide the element.
        for (const float moment : {0.1f, 0.65f, 1.f, 1.45f, 1.9f, 3.f}) {
            element.PlayAnimation().play(&element);
            step(0.1f);
            // A tenth of a second into the replay the face must still stand in its first pose.
            // Anything left over from the interrupted run would show here.
            EXPECT_EQ(pose(), start);
            EXPECT_TRUE(element.object().active());
            engine::app().stepFor(moment, 0.05f);
            hasActed |= pose() != start;
        }
        EXPECT_TRUE(hasActed);
        EXPECT_FALSE(element.object().active());
    }
}

TEST_F(EmojiTest, BubblesFitTheirTextsWithinTheArea) {
    initialize({.EmojiId = 1, .Text = "Hi", .EmojiAreaSize = {300, 54}, .FitEmojiHeightInAreaSize = true});
    EXPECT_EQ(element.TextParent->size(), engine::Vec2(110, 54));
    // No SubText was given, so its bubble is hidden.
    EXPECT_FALSE(element.SubTextParent->object().active());
    EXPECT_EQ(element.rect().scale().y, 0.5f);

    const auto face = element.EmojiInstance;
    initialize({.EmojiId = 1,
                .Text = "A rare letter, and in just the right place, too",
                .SubText = "+24",
                .EmojiAreaSize = {300, 54}});
    // The id is the same as before, so the face is reused and not made again.
    EXPECT_EQ(element.EmojiInstance, face);
    // The bubble leaves 48 of the area's width free: at most 252 of 300.
    EXPECT_LE(element.TextParent->width(), 300 - 48);
    EXPECT_LE(element.Text->preferredSize().y, element.Text->rect().height() + 0.01f);
    EXPECT_LT(element.SubTextParent->worldRectangle().yMax(), element.TextParent->worldRectangle().yMin());
}

TEST_F(EmojiTest, WithoutAFaceTheTextIsShownAndTheReactionEnds) {
    // A real face comes first, so the next call has to remove it and not merely fail to make one.
    initialize({.EmojiId = 1});
    initialize({.EmojiId = 12, .Text = "Good"});
    EXPECT_FALSE(element.EmojiInstance);
    int completions = 0;
    element.PlayAnimation([&] { ++completions; }).play(&element);
    step(1);
    EXPECT_TRUE(label("Good"));
    EXPECT_EQ(element.ParticleSystem->particleCount(), 0u);
    step(1);
    // The callback still comes, and once only, although there is no face to animate.
    EXPECT_EQ(completions, 1);
}

}  // namespace

}  // namespace quillora::widgets
