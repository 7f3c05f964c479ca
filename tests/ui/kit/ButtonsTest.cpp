/*
 * Opens kit buttons from their templates, works them with simulated taps and presses, and checks
 * what their handlers heard and how they look afterwards. Slides and shrinking take time, so an
 * action is followed by step() with enough seconds before the result is read. The label, layout
 * element, face and knob are looked up among the button's own children, so these checks also rely
 * on the templates having those parts.
 */
#include "Player.h"
#include "engine/assets/Assets.h"
#include "engine/base/Registration.h"
#include "engine/ui/LayoutGroup.h"
#include "ui/kit/LazyInstance.h"
#include "ui/kit/buttons/NimboButton.h"
#include "ui/kit/buttons/NimboToggle.h"
#include "ui/kit/buttons/StyledAnimatedButton.h"

namespace quillora::kit {
namespace {

using KitButtonsTest = PlayerTest;

struct Owner : engine::Component {
    LazyInstance<NimboButton> Button;
    // Button has to be listed here for duplicate() to know of it; the copy test below depends on
    // that.
    REFLECT(Owner, (engine::Component), Button)
};
const engine::Registered<Owner> owner;

TEST_F(KitButtonsTest, ACopyHasItsOwnOfWhatWasMadeWhenNeeded) {
    auto& original = make<Owner>("Owner", {200, 200}, {100, 100});
    original.Button.GetFrom(engine::app().assets().get<engine::Template>("kit/round_button"), original.object());
    const auto& copy = *original.object().duplicate().get<Owner>();
    // If the copy merely took over the reference, its Button would still point at the child of the
    // original and this would fail.
    EXPECT_TRUE(copy.Button->object().isChildOf(copy.object()));
}

TEST_F(KitButtonsTest, ACallerTakesBackOnlyItsOwnHandler) {
    auto& button = open<NimboButton>("kit/round_button");
    std::string heard;
    const NimboButton::Handler mine = [&] { heard += "mine "; };
    button.Subscribe(mine);
    button.Subscribe([&] { heard += "other "; });
    // The same handler is added twice on purpose: it is heard twice, in the order of subscription,
    // and one Unsubscribe below takes both away.
    button.Subscribe(mine);
    tap(button);
    EXPECT_EQ(std::exchange(heard, ""), "mine other mine ");
    button.Unsubscribe(mine);
    tap(button);
    EXPECT_EQ(heard, "other ");
}

TEST_F(KitButtonsTest, AButtonGrowsWithItsTextUpToItsLimit) {
    auto& button = open<ExtendedNimboButton>("kit/action_sheet_row");
    auto& label = *button.getInChildren<engine::Label>();
    auto& element = *button.get<engine::LayoutElement>();
    // Set to false beforehand so that the check after measuring shows the label's setting was left
    // as it was.
    label.setAutoSize(false);
    button.SetTitle("Go");
    button.SetWidthByTextConstrain(20, 120);
    EXPECT_NEAR(element.preferredWidth(), label.preferredSize().x + 20, 0.5f);
    EXPECT_FALSE(label.autoSize());

    button.SetTitle("Go on and on and on");
    button.SetWidthByTextConstrain(20, 140);
    // The limit covers the padding too: of 140, 20 goes to padding, which leaves the text the 120
    // checked next.
    EXPECT_EQ(element.preferredWidth(), 140);
    EXPECT_LE(button.GetTextBounds().width, 120);
}

TEST_F(KitButtonsTest, AToggleIgnoresTapsWhileItSlidesAndItsKnobFollowsItsValue) {
    auto& toggle = open<NimboToggle>("kit/toggle");
    const auto knob = [&] { return toggle.object().find("Back/Knob")->rect().anchoredPosition().x; };
    std::vector<bool> heard;
    toggle.Subscribe([&](bool on) { heard.push_back(on); });
    tap(toggle);
    // No time passes between the two taps, so the second falls within the slide begun by the first
    // and must not reach the handler.
    tap(toggle);
    step(0.3f);
    EXPECT_EQ(heard, std::vector{true});
    EXPECT_EQ(knob(), 10);

    toggle.SetState(true);
    step(0.3f);
    EXPECT_EQ(knob(), 10);
    toggle.SetState(false);
    // A tenth of a second leaves the knob on its way, so SetStartValue has to end the slide and
    // put the knob at -10 at once. The count after it shows that neither SetState nor
    // SetStartValue called the handler.
    step(0.1f);
    toggle.SetStartValue(false);
    EXPECT_EQ(knob(), -10);
    EXPECT_EQ(heard.size(), 1u);
}

TEST_F(KitButtonsTest, AStyledButtonShrinksUnderTheFingerInEveryStyleButTheDefault) {
    struct Styles {
        game::GameWindowStyle Style = game::GameWindowStyle::Default;
        engine::Event<> OnStyleChanged;
        game::GameWindowStyle CurrentStyle() const { return Style; }
    } styles;
    const struct {
        Styles* StyleController;
    } dependencies{&styles};
    auto& button = open<StyledAnimatedButton>("gallery/styled_button");
    auto& face = *button.getInChildren<engine::CanvasGroup>();
    button.Initialize(dependencies);

    for (const auto& [style, scale] :
         {std::pair{game::GameWindowStyle::Default, 1.f}, {game::GameWindowStyle::Sand, 0.9f}}) {
        // The style changes before the event is raised, so a listener that asks CurrentStyle() in
        // its handler gets the new one.
        styles.Style = style;
        styles.OnStyleChanged.raise();
        press(button);
        step(0.2f);
        EXPECT_FLOAT_EQ(face.rect().scale().x, scale);
        release();
        step(0.4f);
        EXPECT_EQ(face.rect().scale().x, 1);
        EXPECT_EQ(face.alpha(), 1);
    }
}

}  // namespace
}  // namespace quillora::kit
