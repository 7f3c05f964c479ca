/*
 * Drives the hearts and crosses bars through quick changes of count and, once the animations have
 * had time to run out, reads back from the pictures which places are filled, empty or red.
 */
#include "Player.h"
#include "screens/session/hints/LivesBars.h"

using namespace quillora::session;

class LivesBarsTest : public PlayerTest {
protected:
    /// "x" for each place whose picture of that name is fully seen.
    static std::string shown(const engine::Component& bar, const std::string& name) {
        std::string places;
        for (const auto* image : bar.object().allInChildren<engine::Image>())
            if (image->object().name() == name)
                places +=
                    image->isActiveAndEnabled() && image->alpha() == 1 && image->rect().scale().x >= 1 ? 'x' : '-';
        return places;
    }
};

TEST_F(LivesBarsTest, HeartsEndAtTheLastCountHoweverFastItChanges) {
    auto& bar = open<LivesBarHearts>("session/hints/hearts");
    EXPECT_THROW(bar.SetCount(6), std::out_of_range);
    // The counts follow 0.15 seconds apart and only the last may show in the end: 3 of 5 gives
    // xxx-- for Full and the reverse, ---xx, for Empty.
    for (const int count : {5, 1, 3}) {
        bar.SetCount(count);
        step(0.15f);
    }
    step(1);
    EXPECT_EQ(shown(bar, "Full"), "xxx--");
    EXPECT_EQ(shown(bar, "Empty"), "---xx");
}

TEST_F(LivesBarsTest, ACrossThatIsTakenBackWhileItTurnsStaysGrey) {
    auto& bar = open<LivesBarCrosses>("session/hints/crosses");
    bar.SetCount(5);
    step(0.1f);
    bar.SetCount(1);
    step(1);
    EXPECT_EQ(shown(bar, "Red"), "x--");
}
