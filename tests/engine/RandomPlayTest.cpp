/*
 * Plays at random on a screen that keeps changing and expects the tree to stay consistent. Each
 * round may grow the tree, disturbs one object, checks all Meddlers and sends touches, with or
 * without a frame in between. The Meddlers carry the same disturbance into the hooks, so changes
 * also happen in the middle of other changes. At the end the object count has to be back where it
 * began.
 */
#include <random>

#include "Player.h"
#include "engine/draw/Image.h"
#include "engine/draw/Mask.h"
#include "engine/motion/Routine.h"
#include "engine/object/ObjectLife.h"
#include "engine/platform/Device.h"
#include "engine/ui/Button.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/ScrollView.h"

namespace {

using namespace engine;

/// Meddles with the tree from every hook, and sees that its hooks come in their order.
class Meddler : public Component {
public:
    // A component may go only if it was never created or has heard of its destruction.
    ~Meddler() override { EXPECT_TRUE(_state == State::New || _state == State::Destroyed); }
    // Has to be set before the first hook, since pass() calls it unconditionally and an empty
    // std::function throws.
    std::function<void(Meddler&)> meddle;
    /// It runs just when it should.
    bool isSound() const {
        return (_state == State::On) == (enabled() && object().activeInHierarchy()) && _state != State::Destroyed;
    }

private:
    enum class State { New, Off, On, Destroyed };
    // The state changes before meddle runs, because meddling may call further hooks on the same
    // component. If onEnabled() ends up disabling it, the nested onDisabled() must already find
    // On.
    void pass(State from, State to) {
        EXPECT_EQ(std::exchange(_state, to), from);
        start([this]() -> Routine {
            // Started from every hook, the last one included; the routine must not go on once the
            // component is destroyed.
            co_await nextFrame();
            EXPECT_FALSE(isDestroyed());
        });
        meddle(*this);
    }
    void onCreated() override { pass(State::New, State::Off); }
    void onEnabled() override { pass(State::Off, State::On); }
    void onDisabled() override { pass(State::On, State::Off); }
    void onDestroyed() override { pass(State::Off, State::Destroyed); }

    State _state = State::New;
};

class RandomPlayTest : public PlayerTest {
protected:
    std::mt19937 random{1};
    // Gives 0 to count - 1, so count has to be at least 1.
    int any(int count) { return std::uniform_int_distribution(0, count - 1)(random); }
    Vec2 anywhere() { return {float(any(1080)), float(any(2340))}; }

    bool meddling = true;

    Object* anyObject() { return anyBelow(&screen); }
    // Goes down a level with a chance of three in four and stops where there are no children. From
    // the screen it therefore returns the screen itself at least one time in four.
    Object* anyBelow(Object* object) {
        while (object->childCount() > 0 && any(4) > 0) object = &object->child(any(int(object->childCount())));
        return object;
    }
    void grow() {
        auto& image = make<Image>("Image", anywhere(), {float(50 + any(800)), float(50 + any(800))}, anyObject());
        Object& object = image.object();
        const auto meddle = [this](Meddler& meddler) {
            // One hook in four meddles, and none once the test clears up.
            if (!meddling || any(4) > 0) return;
            Object* near = meddler.object().parent();
            disturb(anyBelow(near && any(2) ? near : &meddler.object()));
        };
        // Of twelve draws four make a Meddler and two, 10 and 11, a button; the others make one
        // kind each.
        switch (any(12)) {
            case 6:
            case 7:
            case 8:
            case 9:
                // The function is handed over while the component is added, so that onCreated()
                // can already call it.
                object.add<Meddler>([&](Meddler& meddler) { meddler.meddle = meddle; });
                break;
            case 0:
                object.add<ScrollView>().setContent(&Object::create("Content", &object).rect());
                break;
            case 1:
                object.add<VerticalLayoutGroup>().setChildForceExpandHeight(true);
                break;
            case 2:
                object.add<Canvas>().setOverrideSorting(any(2) == 0);
                break;
            case 3:
                object.add<CanvasGroup>().setInteractable(any(2) == 0);
                break;
            case 4:
                object.add<RectMask>();
                break;
            case 5:
                object.add<ContentSizeFitter>().setVerticalFit(ContentSizeFitter::Fit::PreferredSize);
                break;
            default:
                object.add<Button>().onClick.subscribe([this] { disturb(anyObject()); });
        }
    }
    /// What a click, or anybody else, may do to the tree at any moment.
    void disturb(Object* object) {
        // The screen has to outlast the test, so it gets a new child instead of being disturbed.
        if (object == &screen) return grow();
        Meddler* meddler = object->get<Meddler>();
        switch (any(9)) {
            case 0:
                // Uses the object right after its destruction, which must do no harm within the
                // same call.
                return object->destroy(), object->setAsLastSibling();
            case 5:
                return meddler ? meddler->destroy() : void();
            case 6:
                return meddler ? meddler->setEnabled(!meddler->enabled()) : void();
            case 1:
                return object->setActive(!object->active());
            case 2:
                return object->setSiblingIndex(any(5));
            case 3:
                return object->rect().setScale({any(2) ? 1.f : -1.f, 1, 0});
            case 4:
                return Layout::rebuildNow(*object);
            default:
                Object* parent = anyObject();
                // The new parent must not lie below the object, or the tree would close into a
                // ring.
                if (!parent->isChildOf(*object)) object->setParent(parent, any(2) == 0);
        }
    }
};

TEST_F(RandomPlayTest, NothingThatAPlayerDoesBreaksAChangingScreen) {
    // Whatever the fixture has made is counted first, so the end is compared with this and not
    // with zero.
    const std::size_t objects = app().objectLife().objectCount();
    for (int i = 0; i < 5000; ++i) {
        if (screen.childCount() < 20) grow();
        if (app().objectLife().objectCount() < 80) grow();
        disturb(anyObject());
        if (any(500) == 0) app().device().use(DeviceProfile::all()[any(4)]);
        for (const Meddler* meddler : screen.allInChildren<Meddler>()) ASSERT_TRUE(meddler->isSound()) << i;
        const int finger = any(3);
        // Phases come without regard to their order, so a finger may move or end without having
        // begun.
        app().input().touch(finger, anywhere(), static_cast<TouchPhase>(any(5)));
        if (any(20) == 0) app().input().wheel(anywhere(), {0, 1});
        // In one round of three no frame passes, and changes pile up until the next one.
        if (any(3) > 0) step();
    }
    // Meddling hooks could grow new objects while the screen is being emptied.
    meddling = false;
    while (screen.childCount() > 0) screen.child(0).destroy();
    step();
    EXPECT_EQ(app().objectLife().objectCount(), objects);
}

}  // namespace
