#include <random>

#include "Player.h"
#include "engine/draw/Image.h"
#include "engine/draw/Mask.h"
#include "engine/object/ObjectLife.h"
#include "engine/ui/Button.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/ScrollView.h"

namespace {

using namespace engine;

class RandomPlayTest : public PlayerTest {
protected:
    std::mt19937 random{1};
    int any(int count) { return std::uniform_int_distribution(0, count - 1)(random); }
    Vec2 anywhere() { return {float(any(1080)), float(any(2340))}; }

    Object* anyObject() {
        Object* object = &screen;
        while (object->childCount() > 0 && any(4) > 0) object = &object->child(any(int(object->childCount())));
        return object;
    }
    void grow() {
        auto& image = make<Image>("Image", anywhere(), {float(50 + any(800)), float(50 + any(800))}, anyObject());
        Object& object = image.object();
        switch (any(8)) {
            case 0: object.add<ScrollView>().setContent(&Object::create("Content", &object).rect()); break;
            case 1: object.add<VerticalLayoutGroup>().setChildForceExpandHeight(true); break;
            case 2: object.add<Canvas>().setOverrideSorting(any(2) == 0); break;
            case 3: object.add<CanvasGroup>().setInteractable(any(2) == 0); break;
            case 4: object.add<RectMask>(); break;
            case 5: object.add<ContentSizeFitter>().setVerticalFit(ContentSizeFitter::Fit::PreferredSize); break;
            default: object.add<Button>().onClick.subscribe([this] { disturb(); });
        }
    }
    /// What a click, or anybody else, may do to the tree at any moment.
    void disturb() {
        Object* object = anyObject();
        if (object == &screen) return grow();
        switch (any(6)) {
            case 0: return object->destroy();
            case 1: return object->setActive(!object->active());
            case 2: return object->setSiblingIndex(any(5));
            case 3: return object->rect().setScale({any(2) ? 1.f : -1.f, 1, 0});
            case 4: return Layout::rebuildNow(*object);
            default:
                Object* parent = anyObject();
                if (!parent->isChildOf(*object)) object->setParent(parent, any(2) == 0);
        }
    }
};

TEST_F(RandomPlayTest, NothingThatAPlayerDoesBreaksAChangingScreen) {
    const std::size_t objects = app().objectLife().objectCount();
    for (int i = 0; i < 10000; ++i) {
        if (screen.childCount() < 20) grow();
        if (any(3) == 0) disturb();
        const int finger = any(3);
        app().input().touch(finger, anywhere(), static_cast<TouchPhase>(any(5)));
        if (any(20) == 0) app().input().wheel(anywhere(), {0, 1});
        if (any(3) > 0) step();
    }
    while (screen.childCount() > 0) screen.child(0).destroy();
    step();
    EXPECT_EQ(app().objectLife().objectCount(), objects);
}

}  // namespace
