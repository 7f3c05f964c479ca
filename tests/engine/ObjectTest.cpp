/*
 * Checks what the object tree promises when things happen at awkward moments: destruction from
 * within hooks, hidden objects, mirrored parents, stalled frames, pauses and odd label text. Each
 * test builds a few objects, mostly under the fixture's screen, lets frames pass with step() or
 * run(), and then looks at the state left behind. Where no step lies between an action and its
 * check, the effect is expected at once.
 */
#include <thread>

#include "Player.h"
#include "engine/draw/Image.h"
#include "engine/motion/Routine.h"
#include "engine/motion/Tween.h"
#include "engine/motion/Tweens.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "engine/ui/LayoutGroup.h"

namespace {

using namespace engine;

/// Does in its hooks what the test tells it to.
struct Hooks : Component {
    // A test sets only the ones it needs and the hooks call them regardless, so an empty Callback
    // must be callable, unlike an empty std::function.
    Callback<void()> disabled, destroyed, resized;
    void onDisabled() override { disabled(); }
    void onDestroyed() override { destroyed(); }
    void onRectChanged() override { resized(); }
};

class ObjectTest : public PlayerTest {};

TEST_F(ObjectTest, AHookCanReturnAPartOfADyingTreeToItsPool) {
    for (const auto hook : {&Hooks::disabled, &Hooks::destroyed}) {
        auto& grid = make<Hooks>("Grid", {}, {});
        const Ref<Image> cell = &make<Image>("Cell", {300, 300}, {100, 100}, &grid.object());
        int clicks = 0;
        cell->object().add<Button>().onClick.subscribe([&] { ++clicks; });
        // Runs while the grid is being destroyed and moves the cell out of the dying tree, once
        // from each of the two hooks.
        grid.*hook = [&] { cell->object().setParent(&screen); };
        grid.object().destroy();
        step();
        // The step has carried out the destruction, so a reference that still holds shows that the
        // cell was spared.
        ASSERT_TRUE(cell);
        tap(cell);
        EXPECT_EQ(clicks, 1);
        // The next round puts its cell in the same place, where this one would still lie.
        cell->object().destroy();
    }
}

TEST_F(ObjectTest, WhatIsNotThereIsAnErrorAndNoCrash) {
    Object& gone = Object::create("Gone", &screen);
    Object& other = Object::create("Other", &screen);
    gone.destroy();
    EXPECT_THROW(other.setParent(&gone), std::logic_error);
    EXPECT_THROW(Object::create("Late", &gone), std::logic_error);
    // Other is the only child left, at index 0: the destroyed object left its parent at once and
    // the refused one was never added.
    EXPECT_THROW(screen.child(1), std::out_of_range);
    EXPECT_EQ(other.parent(), &screen);
}

TEST_F(ObjectTest, AHiddenObjectHearsOfItsNewSizeWhenItShowsAgain) {
    auto& row = make<Hooks>("Row", {}, {100, 100});
    std::vector<float> heard;
    row.resized = [&] { heard.push_back(row.rect().width()); };
    // The first round sets the width it already has, so only 100 is heard. The second changes it
    // to 200 while hidden, which is heard after showing; the third changes nothing. That makes
    // {100, 200}.
    for (const float width : {100, 200, 200}) {
        step();
        row.object().setActive(false);
        row.rect().setWidth(width);
        step();
        row.object().setActive(true);
    }
    step();
    EXPECT_EQ(heard, (std::vector<float>{100, 200}));
}

TEST_F(ObjectTest, LayoutFollowsASwitchedLabelAndCanBeAskedOfAHiddenTree) {
    auto& column = make<VerticalLayoutGroup>("Column", {500, 500}, {300, 0});
    column.setChildControlHeight(true);
    column.object().add<ContentSizeFitter>().setVerticalFit(ContentSizeFitter::Fit::PreferredSize);
    auto& label = make<Label>("Label", {}, {300, 0}, &column.object());
    label.setText("One");
    step();
    const float line = column.rect().height();
    ASSERT_GT(line, 10);
    label.setEnabled(false);
    step();
    EXPECT_EQ(column.rect().height(), 0);

    column.object().setActive(false);
    label.setEnabled(true);
    // No step follows, so the hidden column has to be measured within this call.
    Layout::rebuildNow(column.object());
    EXPECT_EQ(column.rect().height(), line);
}

TEST_F(ObjectTest, KeepingThePlaceKeepsMirrorsAndSurvivesAParentWithoutSize) {
    RectTransform& parent = Object::create("Parent", &screen).rect();
    RectTransform& arrow = make<Image>("Arrow", {300, 400}, {80, 40}).rect();
    arrow.setScale({-1, 1, 1});
    arrow.object().setParent(&parent.object());
    // A mirror could also be expressed as a turn with another scale, so both the scale and the
    // rotation are checked.
    EXPECT_EQ(arrow.scale(), Vec3(-1, 1, 1));
    EXPECT_EQ(arrow.rotation().z, 0);

    arrow.object().setParent(&screen);
    arrow.setRotation(20);
    const auto corners = arrow.worldCorners();
    parent.setRotation(30);
    // Both factors have the size 2, so the parent mirrors but does not skew, and a rotation and a
    // scale of the child can restore its corners exactly.
    parent.setScale({2, -2, 1});
    arrow.object().setParent(&parent.object());
    EXPECT_NEAR(arrow.worldRotation(), 20, 0.001f);
    for (int i = 0; i < 4; ++i) EXPECT_NEAR((arrow.worldCorners()[i] - corners[i]).length(), 0, 0.01f);

    arrow.object().setParent(&screen);
    // Nothing can be divided by a scale of zero, so the child is expected to keep the scale it
    // had.
    parent.setScale(0);
    arrow.object().setParent(&parent.object());
    EXPECT_EQ(arrow.scale(), Vec3(-1, 1, 1));
}

TEST_F(ObjectTest, AMotionEndsWithItsOwnerAndIsFoundByItsTarget) {
    auto& owner = make<Hooks>("Owner", {}, {});
    auto& image = make<Image>("Image", {}, {});
    // Neither the call nor the end may be told, because the owner is destroyed after 0.2 s of a
    // fade that takes 1 s.
    sequence().append(fade(&image, 0).over(1)).call([] { FAIL(); }).onEnded([] { FAIL(); }).play(&owner);
    sequence().wait(0.5f).append(scale(image, 2).over(1)).play(&image);
    step(0.2f);
    Tweens& tweens = app().tweens();
    EXPECT_TRUE(tweens.isPlaying(image) && tweens.isPlaying(image.rect()));
    owner.destroy();
    // The second motion still plays and is owned by the image, but it scales the rect: motions are
    // found by target, not by owner.
    EXPECT_FALSE(tweens.isPlaying(image));
    // Only 0.2 s of the 0.5 s wait have passed, so this has to find a part that has not begun yet.
    tweens.stop(image.rect());
    step(2);
    EXPECT_EQ(image.rect().scale().x, 1);
}

TEST_F(ObjectTest, AFrameThatStallsCostsMotionsLittleAndRealWaitsAllOfIt) {
    auto& window = make<Image>("Window", {}, {});
    window.start([&]() -> Routine {
        co_await nextFrame();
        fade(&window, 0).over(0.3f).ease(linear).unscaled().play(&window);
        std::this_thread::sleep_for(std::chrono::milliseconds(400));
        // The sleep of 0.4 s covers this wait entirely, so the real clock must count all of the
        // stall.
        co_await realSeconds(0.39f);
        app().quit();
    });
    app().run();
    // With a linear fade over 0.3 s, an alpha above 0.7 means that less than 0.09 s of the stall
    // was counted.
    EXPECT_GT(window.alpha(), 0.7f);
}

TEST_F(ObjectTest, APauseCancelsFingersAndHearsNoNewOnes) {
    auto& button = make<Image>("Button", {300, 300}, {100, 100}).object().add<Button>();
    int clicks = 0;
    button.onClick.subscribe([&] { ++clicks; });
    press(button);
    app().setPaused(true);
    EXPECT_FALSE(app().input().isTouching());
    // A whole tap during the pause, which must not turn into a click afterwards.
    app().input().touch(0, {300, 300}, TouchPhase::Began);
    app().input().touch(0, {300, 300}, TouchPhase::Ended);
    step(1);
    app().setPaused(false);
    step(1);
    EXPECT_EQ(clicks, 0);
    tap(button);
    EXPECT_EQ(clicks, 1);
}

TEST_F(ObjectTest, ALabelReadsOnlySoundTagsAndNoneWhenToldSo) {
    auto& label = make<Label>("Label", {500, 500}, {900, 100});
    label.setText("<b>é</b><size=inf>");
    EXPECT_EQ(label.plainText(), "é<size=inf>");
    EXPECT_TRUE(std::isfinite(label.preferredSize().x));
    label.setReadsTags(false);
    // Unread tags count as text: 3 for the opening tag, 1 for the accented letter, 4 for the
    // closing tag and 10 for the size tag make 18.
    EXPECT_EQ(label.characters().size(), 18u);
}

TEST_F(ObjectTest, ZoomedLabelsLeaveNoGlyphsBehind) {
    auto& label = make<Label>("Label", {500, 500}, {900, 900});
    label.setText("ABCDEFGHIJKLMNOPQRSTUVWXYZ");
    label.setFontSize(200);
    step();
    const Ref<Texture> first = label.texture();
    // Zooms in small steps until the label moves to another texture. If it never does, first is
    // still held at zoom 2 and the check below fails.
    for (float zoom = 1; label.texture() == first && zoom < 2; zoom += 0.02f) {
        label.rect().setScale(zoom);
        step(0.05f);
    }
    EXPECT_FALSE(first);
}

}  // namespace
