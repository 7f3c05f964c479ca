#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "engine/draw/Image.h"
#include "engine/draw/Mask.h"
#include "engine/draw/Renderer.h"
#include "engine/object/RectTransform.h"
#include "engine/ui/Canvas.h"

namespace {

using namespace engine;

class DrawTest : public testing::Test {
protected:
    DrawTest() {
        ApplicationSettings settings;
        settings.size = {200, 200};
        _app = std::make_unique<Application>(settings);
        _canvas = &Object::create("Canvas");
        _canvas->add<Canvas>();
    }
    Image& image(Object& parent, Rect place, Color color) {
        Object& object = Object::create("Image", &parent);
        object.rect().setPosition(place.center());
        object.rect().setSize(place.size());
        Image& image = object.add<Image>();
        image.setColor(color);
        return image;
    }

    std::unique_ptr<Application> _app;
    Object* _canvas;
};

TEST_F(DrawTest, MasksFollowTheShapeThatTurns) {
    image(*_canvas, {0, 0, 200, 200}, {1, 0, 0, 1});
    Image& shape = image(*_canvas, {50, 50, 100, 100}, {0, 1, 0, 0.5f});
    shape.rect().setRotation(45);
    shape.object().add<Mask>();
    image(shape.object(), {50, 50, 100, 50}, {0, 0, 1, 1});
    const Picture picture = app().renderer().capture();
    EXPECT_EQ(picture.at(60, 60), Color32(255, 0, 0));       // within the upright rectangle, but not in the turned one
    EXPECT_EQ(picture.at(100, 100), Color32(0, 0, 255));
    EXPECT_EQ(picture.at(100, 40), Color32(127, 128, 0));    // half green over red
}

}  // namespace
