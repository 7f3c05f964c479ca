#include "Player.h"
#include "engine/draw/Image.h"
#include "engine/draw/Mask.h"
#include "engine/input/HitTest.h"
#include "engine/ui/Button.h"
#include "engine/ui/Toggle.h"

namespace {

using namespace engine;

/// Writes down what its object hears.
class Witness : public Image,
                public PointerDownHandler,
                public PointerUpHandler,
                public ClickHandler,
                public PointerOverHandler {
public:
    std::vector<std::string> heard;
    std::function<void()> whenPressed;

    std::string taken() {
        std::string all;
        for (const auto& word : std::exchange(heard, {})) all += (all.empty() ? "" : " ") + word;
        return all;
    }
    void onPointerDown(const PointerEvent&) override {
        heard.push_back("down");
        if (whenPressed) whenPressed();
    }
    void onPointerUp(const PointerEvent&) override { heard.push_back("up"); }
    void onPointerClick(const PointerEvent&) override { heard.push_back("click"); }
    void onPointerEnter(const PointerEvent&) override { heard.push_back("enter"); }
    void onPointerExit(const PointerEvent&) override { heard.push_back("exit"); }
};

class Draggable : public Witness, public DragHandler {
public:
    Vec2 way;
    void onPotentialDrag(const PointerEvent&) override { heard.push_back("potential"); }
    void onBeginDrag(const PointerEvent&) override { heard.push_back("begin"); }
    void onDrag(const PointerEvent& event) override { way += event.delta; }
    void onEndDrag(const PointerEvent&) override { heard.push_back("end"); }
};

class InputTest : public PlayerTest {};

TEST_F(InputTest, AFingerIsHeardFromEnteringToLeaving) {
    auto& tile = make<Draggable>("Tile", {300, 300}, {100, 100});
    tap(tile);
    EXPECT_EQ(tile.taken(), "enter down potential up click exit");

    // Too short a way for a drag.
    press(tile);
    moveBy({app().input().dragThreshold() * 0.9f, 0}, 0, 1);
    release();
    EXPECT_EQ(tile.taken(), "enter down potential up click exit");

    press(tile);
    moveBy({200, 0}, 0, 2);
    EXPECT_EQ(tile.way, Vec2(200, 0));
    EXPECT_EQ(tile.taken(), "enter down potential exit begin");
    release();
    EXPECT_EQ(tile.taken(), "up end");
}

TEST_F(InputTest, APressedObjectKeepsItsFingerWhateverBecomesOfIt) {
    auto& tile = make<Draggable>("Tile", {300, 300}, {100, 100});
    auto& group = tile.object().add<CanvasGroup>();
    tile.whenPressed = [&] {
        group.setBlocksRaycasts(false);
        tile.rect().setPosition({900, 900});
    };
    press(tile);
    moveBy({0, 300});
    release();
    EXPECT_EQ(tile.way, Vec2(0, 300));
    EXPECT_EQ(tile.taken(), "enter down potential exit begin up end");

    // A finger at rest clicks what has shrunk away from it, but not what something else has covered.
    auto& button = make<Witness>("Button", {300, 1000}, {100, 100});
    button.whenPressed = [&] { button.rect().setScale(0.9f); };
    tap(Vec2{252, 1000});
    EXPECT_EQ(button.taken(), "enter down up click exit");
    button.whenPressed = [&] { make<Image>("Popup", {500, 1000}, {900, 900}); };
    tap(button);
    EXPECT_EQ(button.taken(), "enter down up exit");
}

TEST_F(InputTest, DestroyingDuringAPressEndsItQuietly) {
    auto& list = make<Draggable>("List", {500, 500}, {800, 800});
    auto& button = make<Witness>("Button", {500, 500}, {100, 100}, &list.object());
    Ref<Witness> alive = &button;
    button.whenPressed = [&] { button.object().destroy(); };
    press(button);
    EXPECT_FALSE(alive);
    moveBy({100, 0});
    list.object().destroy();
    moveBy({100, 0});
    release();
}

TEST_F(InputTest, DraggingAListTakesThePressFromItsButtons) {
    auto& list = make<Draggable>("List", {500, 500}, {800, 800});
    auto& button = make<Witness>("Button", {500, 500}, {400, 400}, &list.object());
    press(button);
    moveBy({0, 100});
    EXPECT_EQ(button.taken(), "enter down up");
    release();
    EXPECT_EQ(button.taken(), "exit");
    EXPECT_EQ(list.taken(), "enter potential begin end exit");
}

TEST_F(InputTest, HitsFollowTheDrawingOrderOfNestedCanvases) {
    const auto top = [](Vec2 place) {
        const auto hits = graphicsAt(place);
        return hits.empty() ? "" : hits[0]->object().name();
    };
    auto& back = make<Image>("Back", {300, 300}, {200, 200});
    auto& raised = make<Image>("Raised", {300, 300}, {100, 100}, &back.object());
    auto& front = make<Image>("Front", {300, 300}, {200, 200});
    EXPECT_EQ(top({300, 300}), "Front");

    auto& canvas = raised.object().add<Canvas>();
    EXPECT_EQ(top({300, 300}), "Front");
    canvas.setOverrideSorting(true);
    canvas.setSortingOrder(1);
    EXPECT_EQ(top({300, 300}), "Raised");
    EXPECT_EQ(top({390, 300}), "Front");
    canvas.setEnabled(false);
    EXPECT_EQ(top({300, 300}), "Front");
    canvas.setEnabled(true);

    // What lies above the canvas in the tree still decides whether fingers reach it.
    auto& group = back.object().add<CanvasGroup>();
    group.setBlocksRaycasts(false);
    EXPECT_EQ(top({300, 300}), "Front");
    raised.object().add<CanvasGroup>().setIgnoreParentGroups(true);
    EXPECT_EQ(top({300, 300}), "Raised");
    back.object().add<Raycaster>().setEnabled(false);
    EXPECT_EQ(top({300, 300}), "Front");

    front.setRaycastTarget(false);
    EXPECT_EQ(top({300, 300}), "");
}

TEST_F(InputTest, HitsFollowMirroredTurnedAndPaddedRectangles) {
    auto& image = make<Image>("Image", {500, 500}, {200, 100});
    image.rect().setPivot({0, 0.5f});
    image.rect().setPosition({500, 500});
    const struct {
        Vec3 scale;
        float turn;
        Insets padding;
        Vec2 hit, miss;
    } cases[] = {
        {{1, 1, 0}, 0, {}, {690, 500}, {490, 500}},   {{-1, 1, 1}, 0, {}, {310, 500}, {510, 500}},
        {{-1, 1, 1}, 90, {}, {500, 310}, {500, 510}}, {{1, 1, 1}, 0, {-20, -20, 30, 0}, {715, 500}, {600, 530}},
        {{2, 1, 1}, 0, {}, {890, 500}, {600, 551}},
    };
    for (const auto& c : cases) {
        image.rect().setScale(c.scale);
        image.rect().setRotation(c.turn);
        image.setRaycastPadding(c.padding);
        EXPECT_EQ(graphicsAt(c.hit).size(), 1u) << c.hit.x << " " << c.hit.y;
        EXPECT_EQ(graphicsAt(c.miss).size(), 0u) << c.miss.x << " " << c.miss.y;
    }
}

TEST_F(InputTest, WhatAMaskHidesIsNotHit) {
    auto& window = make<Image>("Window", {300, 300}, {200, 200});
    window.object().add<RectMask>();
    make<Image>("Row", {300, 400}, {200, 100}, &window.object());
    EXPECT_EQ(graphicsAt({300, 390}).size(), 2u);
    EXPECT_EQ(graphicsAt({300, 410}).size(), 0u);
}

TEST_F(InputTest, EveryFrameShowsOnePhaseOfEachFinger) {
    Input& input = app().input();
    // A whole tap between two frames.
    input.touch(3, {10, 10}, TouchPhase::Began);
    input.touch(3, {14, 10}, TouchPhase::Moved);
    input.touch(3, {20, 10}, TouchPhase::Ended);
    step();
    EXPECT_EQ(input.touches().at(0).phase, TouchPhase::Began);
    step();
    EXPECT_EQ(input.touches().at(0).phase, TouchPhase::Ended);
    EXPECT_EQ(input.touches().at(0).delta, Vec2(10, 0));
    EXPECT_FALSE(input.isTouching());
    step();
    EXPECT_TRUE(input.touches().empty());

    // A finger whose end was never told.
    press(Vec2{10, 10});
    input.touch(0, {50, 50}, TouchPhase::Began);
    step();
    EXPECT_EQ(input.touches().at(0).phase, TouchPhase::Cancelled);
    step();
    EXPECT_EQ(input.touches().at(0).phase, TouchPhase::Began);
}

TEST_F(InputTest, ASecondFingerIsHeardWithMultiTouchOnly) {
    auto& left = make<Witness>("Left", {200, 200}, {100, 100});
    auto& right = make<Witness>("Right", {600, 200}, {100, 100});
    press(left, 0);
    press(right, 1);
    EXPECT_EQ(app().input().touches().size(), 2u);
    release(0);
    release(1);
    EXPECT_EQ(left.taken() + ", " + right.taken(), "enter down up click exit, enter down up click exit");

    app().input().setMultiTouch(false);
    press(left, 0);
    press(right, 1);
    EXPECT_EQ(app().input().touches().size(), 1u);
    release(0);
    EXPECT_EQ(right.taken(), "");

    // The mouse pinches about the place where it began to.
    app().input().setMultiTouch(true);
    app().input().mouse({400, 400}, false, true);
    app().input().mouse({450, 400}, true, true);
    step();
    ASSERT_EQ(app().input().touches().size(), 2u);
    EXPECT_EQ(app().input().touches()[1].position, Vec2(350, 400));
    // Also when it hasn't moved since, its two fingers lie apart.
    app().input().mouse({450, 400}, false);
    step();
    app().input().mouse({450, 400}, true, true);
    step();
    ASSERT_EQ(app().input().touches().size(), 2u);
    EXPECT_GT((app().input().touches()[1].position - app().input().touches()[0].position).length(), 100);
}

class Painted : public Button {
public:
    std::string states;

protected:
    void onStateChanged(State state, bool instant) override {
        states += std::string(enumName(state)) + (instant ? "! " : " ");
    }
};

TEST_F(InputTest, ButtonsTellTheirStatesAndClickOnlyWhileInteractable) {
    auto& panel = make<CanvasGroup>("Panel", {500, 500}, {500, 500});
    auto& image = make<Image>("Button", {500, 500}, {100, 100}, &panel.object());
    auto& button = image.object().add<Painted>();
    int clicks = 0;
    button.onClick.subscribe([&] { ++clicks; });
    tap(button);
    EXPECT_EQ(std::exchange(button.states, ""), "Normal! Highlighted Pressed Highlighted Normal ");
    EXPECT_EQ(clicks, 1);

    panel.setInteractable(false);
    tap(button);
    EXPECT_EQ(std::exchange(button.states, ""), "Disabled ");
    EXPECT_EQ(clicks, 1);
    button.object().setParent(&screen);
    EXPECT_EQ(std::exchange(button.states, ""), "Normal ");
}

TEST_F(InputTest, APlainButtonDarkensWhilePressed) {
    auto& image = make<Image>("Button", {500, 500}, {100, 100});
    auto& button = image.object().add<Button>();
    press(button);
    EXPECT_NE(image.tint(), button.tints().pressed);
    step(button.tints().fadeDuration);
    EXPECT_EQ(image.tint(), button.tints().pressed);
    button.setTransition(Control::Transition::None);
    EXPECT_EQ(image.tint(), Color::white());
}

TEST_F(InputTest, AGroupKeepsOneToggleOn) {
    auto& group = screen.add<ToggleGroup>();
    std::vector<Toggle*> rows;
    std::string told;
    for (int i = 0; i < 3; ++i) {
        auto& row = make<Image>("Row", {500, 300.f + 100 * float(i)}, {400, 80}).object().add<Toggle>();
        row.setGroup(&group);
        row.onValueChanged.subscribe([&told, i](bool on) { told += std::to_string(i) + (on ? "+" : "-"); });
        rows.push_back(&row);
    }
    rows[0]->setIsOn(true);
    tap(rows[2]);
    tap(rows[2]);
    EXPECT_EQ(told, "0+0-2+");
}

}  // namespace
