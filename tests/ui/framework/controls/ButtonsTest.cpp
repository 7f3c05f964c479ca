/*
 * Drives four kinds of button through presses and compares pictures of the whole screen, so a
 * wrong colour, scale or offset shows up without being named. Make opens a control and returns it
 * as the engine's button, and the tests then alternate input with steps of time before they look.
 * Reference pictures are taken only after a step long enough to settle. The later tests turn to
 * theme colours, copies, layout, the booster's badge and the toggle's state, and read the parts of
 * the concrete types directly.
 */
#include "Controls.h"
#include "core/extensions/Objects.h"
#include "ui/framework/controls/buttons/NimboAnimatedButton.h"
#include "ui/framework/controls/buttons/NimboBoosterButton.h"
#include "ui/framework/controls/buttons/NimboToggleButton.h"

namespace quillora::ui {
namespace {

using engine::Color;

/// Says the amount as it is.
struct PlainAmounts : IAmountFormatter {
    std::string GetAmountLocalized(int amount, bool withPlus) const override {
        // The right operand is a std::string, so the literal is joined to it: 3 with a plus gives
        // "+3", the text the badge test waits for.
        return (withPlus ? "+" : "") + std::to_string(amount);
    }
};

class ButtonsTest : public ControlsTest {
protected:
    // Opens a new control for the kind and returns it as the common base, so that one loop can
    // press them all. A name that matches no branch ends as the plain animated button, which is
    // how "fading" gets its control.
    engine::Button& Make(const std::string& kind) {
        if (kind == "booster") {
            auto& booster = open<NimboBoosterButton>("controls/booster_button");
            // The third value is the amount and the fourth the number on offer: the badge test
            // starts with 2 and 3, reads "2", and reads "+3" once the amount has fallen to 0.
            booster.SetData({NimboBoosterButton::ButtonLayout::AdBackground, false, 0, 3, amounts});
            return booster;
        }
        if (kind == "toggle") {
            auto& toggle = open<NimboToggleButton>("controls/toggle_button");
            toggle.UpdateState(true, true);
            toggle.UpdateStyle();
            return toggle;
        }
        auto& button = open<NimboAnimatedButton>("controls/button");
        button.Text->setText("Play");
        if (kind == "shrinking") button.Animation = std::make_shared<NimboButtonScaleAnimation>();
        return button;
    }

    std::shared_ptr<IAmountFormatter> amounts = std::make_shared<PlainAmounts>();
};

// Takes one picture at rest per kind and demands exactly that picture after each way a press can
// end. The endings run in turn on the same button, so one that leaves a trace spoils those after
// it. For that reason an ending puts back what it changed: interaction on, object active, theme 0.
TEST_F(ButtonsTest, RestInTheirOwnLookAfterEveryEndOfAPress) {
    struct End {
        const char* name;
        std::function<void(engine::Button&)> play;
    };
    const End ends[] = {
        {"released", [&](auto&) { release(); }},
        {"released at once and pressed again", [&](auto& button) { release(), tap(button); }},
        {"drawn off", [&](auto&) { moveBy({0, 140}), release(); }},
        {"drawn off and back", [&](auto&) { moveBy({0, 140}), moveBy({0, -140}), release(); }},
        {"switched off meanwhile",
         [&](auto& button) { button.setInteractable(false), step(0.05f), release(), button.setInteractable(true); }},
        {"switched off and on under the finger",
         [&](auto& button) {
             button.setInteractable(false), step(), button.setInteractable(true), step(0.2f), release();
         }},
        {"switched off, drawn off, switched on",
         [&](auto& button) {
             button.setInteractable(false), moveBy({0, 140}), button.setInteractable(true), release();
         }},
        {"hidden meanwhile",
         [&](auto& button) { button.object().setActive(false), release(), button.object().setActive(true); }},
        {"in another theme", [&](auto&) { themes.SetTheme(1), release(), step(0.1f), themes.SetTheme(0); }},
    };
    for (const std::string kind : {"fading", "shrinking", "booster", "toggle"}) {
        engine::Button& button = Make(kind);
        step(1);
        const auto atRest = picture();
        for (const End& end : ends) {
            press(button);
            step();
            // Without this check a button that never reacts to a press would pass all the endings
            // below.
            EXPECT_NE(picture(), atRest) << kind << " shows no press in the next frame";
            step(0.05f);
            end.play(button);
            step(1);
            EXPECT_EQ(picture(), atRest) << kind << ", " << end.name;
        }
        // The picture covers the whole screen, so this button has to go before the next kind is
        // opened.
        button.object().destroy();
    }
}

TEST_F(ButtonsTest, SwitchedOffTheyLookItFromTheStartAndDontAnswer) {
    for (const std::string kind : {"fading", "shrinking", "booster", "toggle"}) {
        engine::Button& button = Make(kind);
        int clicks = 0;
        button.onClick.subscribe([&] { ++clicks; });
        step(1);
        const auto on = picture();
        button.setInteractable(false);
        step(1);
        const auto off = picture();
        // The looks must differ, or the later comparisons with the switched-off picture would
        // prove nothing.
        EXPECT_NE(off, on) << kind;
        tap(button);
        EXPECT_EQ(picture(), off) << kind;
        EXPECT_EQ(clicks, 0) << kind;
        // Only a single frame passes after the button is shown again, so it has to appear in its
        // switched-off look at once and not fade into it from the normal one.
        button.object().setActive(false);
        button.object().setActive(true);
        step();
        EXPECT_EQ(picture(), off) << kind << " shown again";
        button.object().destroy();
    }
}

TEST_F(ButtonsTest, StylesTakeTheirColorsFromTheTheme) {
    NimboButtonStyle& style = engine::app().assets().get<NimboButtonStyle>("controls/style_filled");
    Color background, text;
    for (const int theme : {0, 1}) {
        // GetColorStatic answers for the current theme, so the theme is set before the expected
        // colours are read. They come from the theme itself, and a change of palette doesn't break
        // the test.
        themes.SetTheme(theme);
        ThemeManager::GetColorStatic(UiElementsThemeColorKey::button_background, background);
        ThemeManager::GetColorStatic(UiElementsThemeColorKey::button_text, text);
        const NimboButtonColors normal = style.GetButtonColors(NimboButtonState::Normal, theme);
        EXPECT_EQ(normal.Background, background);
        EXPECT_EQ(normal.Text, text);
        const NimboButtonColors pressed = style.GetButtonColors(NimboButtonState::Pressed, theme);
        // Pressing changes the alpha of the background to 0.8 and leaves its red, green and blue
        // alone.
        EXPECT_EQ(pressed.Background, background.withAlpha(0.8f));
        EXPECT_EQ(pressed.Shadow, normal.Shadow) << "a light shadow doesn't grow darker";
    }
}

TEST_F(ButtonsTest, ACopyOfALiveOneLooksTheSameAndHasPartsOfItsOwn) {
    auto& button = open<NimboAnimatedButton>("controls/button");
    button.rect().setWidth(200);
    button.Text->setText("Play");
    step(1);
    const auto live = picture();
    auto& copy = extensions::GetInstanceSameParent(button, false);
    // The copy has the same parent and place, so the original is hidden to make sure that the
    // picture shows the copy alone.
    button.object().setActive(false);
    step(1);
    EXPECT_EQ(picture(), live);
    copy.Text->setText("Stop");
    EXPECT_EQ(button.Text->text(), "Play");

    // Copying treats references in two ways. One to a part inside the button is turned to the
    // matching part of the copy, as Background shows; one that points outside is kept, so
    // another.Text is still the text of the first copy.
    button.Text = copy.Text;  // which isn't within it
    auto& another = extensions::GetInstanceSameParent(button, true);
    EXPECT_EQ(another.Text, copy.Text);
    EXPECT_TRUE(another.Background->object().isChildOf(another.object()));
    // The source was switched off above, so a copy made with true has to be active although its
    // source is not.
    EXPECT_TRUE(another.isActiveAndEnabled());
}

TEST_F(ButtonsTest, LayoutFollowsTheWidth) {
    auto& button = open<NimboAnimatedButton>("controls/button");
    for (const float width : {200.f, 300.f}) {
        button.rect().setWidth(width);
        step();
        // A margin of 24 is kept on both sides: a width of 200 leaves 152 for the text and 300
        // leaves 252, while the height stays 24.
        EXPECT_EQ(button.Text->rect().size(), (engine::Vec2{width - 2 * 24, 24}));
    }
}

TEST_F(ButtonsTest, BadgeRollsToTheNewAmountAndOffersAnAdvertisementForNothing) {
    auto& booster = open<NimboBoosterButton>("controls/booster_button");
    booster.SetData({NimboBoosterButton::ButtonLayout::AdBackground, false, 2, 3, amounts});
    step();
    EXPECT_EQ(booster.BadgeText->text(), "2");
    EXPECT_EQ(booster.BackgroundAd->alpha(), 0);
    // Starts a roll from "2" to "1" that is still running 0.1 later, when the next amount arrives.
    // BadgeText then jumps to "1", and BadgeTextAnimation carries the text that comes next.
    booster.UpdateAmount(1, false);
    step(0.1f);
    booster.UpdateAmount(0, false);  // the first roll arrives at once
    EXPECT_EQ(booster.BadgeText->text(), "1");
    EXPECT_EQ(booster.BadgeTextAnimation->text(), "+3");
    EXPECT_GT(booster.BadgeTextAnimation->rect().anchoredPosition().y, 0) << "the new number drops in from above";
    // The press falls into the running roll. Both have to finish: the new text rests in the middle
    // of the badge, and the button's own return to rest leaves the advertisement face in front.
    press(booster);
    release();
    step(1);
    EXPECT_EQ(booster.BadgeText->text(), "+3");
    EXPECT_EQ(booster.BadgeText->rect().anchoredPosition(), engine::Vec2());
    EXPECT_EQ(booster.BackgroundAd->alpha(), 1);
    EXPECT_EQ(booster.Background->alpha(), 0) << "a press must not bring the other face back";

    // Normal keeps the advertisement face away even with an amount of 0. Nothing is stepped here,
    // so the new data has to show at once.
    booster.SetData({NimboBoosterButton::ButtonLayout::Normal, true, 0, 0, amounts});
    EXPECT_EQ(booster.BadgeText->text(), "Ad");
    EXPECT_EQ(booster.BackgroundAd->alpha(), 0);
}

TEST_F(ButtonsTest, OnlyItsOwnerTurnsAToggleOver) {
    auto& toggle = open<NimboToggleButton>("controls/toggle_button");
    step();
    tap(toggle);
    // Nobody has subscribed yet, so the tap changes nothing. The handler added next reads the
    // state and asks for its opposite.
    EXPECT_FALSE(toggle.State());
    toggle.onClick.subscribe([&] { toggle.UpdateState(!toggle.State(), false); });
    tap(toggle);
    EXPECT_TRUE(toggle.State());
    // State() has already changed by now, but the outline and the two badge texts are given time
    // to arrive.
    step(1);
    EXPECT_EQ(toggle.BackgroundOutline->alpha(), 1);
    EXPECT_EQ(toggle.BadgeTextOn->rect().anchoredPosition(), engine::Vec2());
    EXPECT_EQ(toggle.BadgeTextOff->alpha(), 0);
    EXPECT_EQ(toggle.Text->color(), toggle.GetButtonColors(NimboButtonState::Normal).AccentColor);
}

}  // namespace
}  // namespace quillora::ui
