/*
 * Spoils a good main menu in one way at a time and checks that the fault is named. The fixture
 * opens the menu, a test changes a label, a text key or a button, and flaws() takes a step before
 * it looks, so that the change has been applied. Most checks compare the end of the joined text,
 * so the expected flaw must be the last one listed.
 */
#include "player/Flaws.h"

#include "engine/ui/Button.h"
#include "player/GamePlayer.h"
#include "ui/widgets/common/Texts.h"

namespace {

using engine::Label;

/// The tour's checks, on a main menu that is spoilt for them.
class FlawsTest : public GameTest {
protected:
    FlawsTest() {
        startInMenu();
        wait(1);
    }
    std::string flaws() {
        step();
        return fmt::format("{}", fmt::join(sight::flaws(), "\n"));
    }
};

TEST_F(FlawsTest, EveryKindOfBadTextIsFound) {
    using enum Label::Overflow;
    const std::string sentence = "Far too many words for a button of this size, however they are set, on any device";
    const struct {
        std::string text;
        bool wraps;
        Label::Overflow overflow;
        float width;
        std::string flaw;
    } cases[] = {
        {"main_play", false, Show, 200, "is no text for players"},
        {"Puzzle {0}", false, Show, 200, "is no text for players"},
        {sentence, false, Ellipsis, 200, "is cut short"},
        {sentence, true, Truncate, 200, "is cut short"},
        {"Weiterspielen", true, Show, 100, "breaks inside a word"},
        {sentence, false, Show, 200, "leaves its box"},
        {sentence, true, Show, 200, "leaves its box"},
        {sentence, false, Show, 2000, "leaves its plate"},
    };
    Label& label = waitForText("Play");
    // The untouched menu must be free of flaws, or a case below could pass on one that was there
    // before.
    ASSERT_EQ(flaws(), "");
    // Automatic sizing could shrink a text until it fits. With a fixed size, the width of each
    // case decides which flaw appears.
    label.setAutoSize(false);
    label.setFontSize(20);
    for (const auto& each : cases) {
        label.setText(each.text);
        label.setWrapping(each.wraps);
        label.setOverflow(each.overflow);
        label.rect().setWidth(each.width);
        EXPECT_TRUE(flaws().ends_with(each.flaw)) << each.flaw << ", but: " << flaws();
    }
}

TEST_F(FlawsTest, ATextThatIsMissingIsFound) {
    std::vector<std::string> missing;
    const auto watch = sight::onMissingText([&](const std::string& flaw) { missing.push_back(flaw); });
    quillora::widgets::Translate("main_play");
    // Only this misspelt key may be reported, and only once; the right one before it must stay
    // silent.
    quillora::widgets::Translate("main_plya");
    step();
    EXPECT_EQ(missing, std::vector<std::string>{"No text has the key \"main_plya\""});
}

TEST_F(FlawsTest, AButtonUnderTheStatusBarOrOffTheScreenIsFound) {
    auto& button = *findPicture("kit/icons/settings")->object().getInParents<engine::Button>();
    for (const engine::Vec2 place : {engine::Vec2{900, 2310}, engine::Vec2{1200, 2000}}) {
        button.rect().setPosition(place);
        EXPECT_TRUE(flaws().ends_with("is outside the safe area")) << place.x;
    }
}

}  // namespace
