#include "engine/ui/InputField.h"

#include "Player.h"
#include "engine/platform/Device.h"
#include "engine/text/Label.h"

namespace {

using namespace engine;

class InputFieldTest : public PlayerTest {
protected:
    InputFieldTest() {
        field.setLabel(&label);
        field.onValueChanged.subscribe([this](const std::string&) { ++changes; });
    }
    Label& label = make<Label>("Name", {500, 500}, {600, 80});
    InputField& field = label.object().add<InputField>();
    int changes = 0;
};

TEST_F(InputFieldTest, WhatThePlayerTypesStandsAtTheCaret) {
    type("lost");
    tap(field);
    EXPECT_EQ(field.state(), Control::State::Selected);
    type("Zoé<b>\n");
    EXPECT_EQ(field.text(), "Zoé<b>");
    EXPECT_EQ(label.characters().size(), 7u);  // no tag was read
    for (int i = 0; i < 3; ++i) key(Key::Left);
    key(Key::Backspace);
    type("o");
    EXPECT_EQ(field.text(), "Zoo<b>");
    key(Key::End, true);
    type("!");
    EXPECT_EQ(field.text(), "Zoo!");

    field.setCharacterLimit(5);
    type("été");
    EXPECT_EQ(field.text(), "Zoo!é");
    EXPECT_EQ(changes, 5);

    tap(Vec2{500, 1000});
    EXPECT_FALSE(field.hasKeyboard());
    type("lost");
    EXPECT_EQ(field.text(), "Zoo!é");
}

TEST_F(InputFieldTest, TheSoftKeyboardShowsWhileThereIsSomethingToWrite) {
    DeviceProfile phone = app().device().profile();
    phone.keyboard = 800;
    app().device().use(phone);
    EXPECT_EQ(app().device().keyboardHeight(), 0);
    field.takeKeyboard();
    EXPECT_EQ(app().device().keyboardHeight(), 800);
    field.object().destroy();
    EXPECT_EQ(app().device().keyboardHeight(), 0);
}

TEST_F(InputFieldTest, AFingerPlacesTheCaretAndSelects) {
    field.setText("WWWWWW");
    const auto gap = [&](int i) { return label.rect().worldPoint({label.characters()[i].box.x, 0}); };
    tap(gap(2));
    type("a");
    EXPECT_EQ(field.text(), "WWaWWWW");
    field.setText("WWWWWW");
    press(gap(1));
    moveTo(gap(5));
    release();
    type("b");
    EXPECT_EQ(field.text(), "WbW");
}

}  // namespace
