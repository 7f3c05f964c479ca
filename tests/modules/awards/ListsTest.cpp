/*
 * Checks the scrolling list of awards and the grouping of cups by year and month. ScrollerTest is
 * itself the data provider of the list: it supplies the count, the template and the height of
 * rows, and alive measures the rows in use after a move. The cup test turns the sections into one
 * string, so that order and choice are compared together.
 */
#include "Player.h"
#include "modules/awards/ui/scroller/AwardsRowsPoolFactory.h"
#include "modules/awards/ui/scroller/NimboScrollV2.h"
#include "modules/awards/ui/tabs/CupSections.h"

namespace quillora::awards {
namespace {

using engine::Vec2;

/// Rows of 50 in a viewport of 400.
class ScrollerTest : public PlayerTest, public IScrollerDataProvider {
protected:
    ScrollerTest() {
        engine::Object& tab = engine::app().assets().get<engine::Template>("awards/ui/list").instantiate(&screen);
        tab.rect().setAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
        tab.rect().setSize({300, 400});
        list = tab.getInChildren<NimboScrollV2>();
        factory.InitializeFactory(*this);
    }

    int GetCount() const override { return count; }
    RowTemplate GetItemReference(int) const override {
        return RowTemplate(&engine::app().assets().get<engine::Template>("awards/ui/space_row"));
    }
    void FillItem(AScrollerRowItem& item, int) override { item.SetHeight(50); }

    /// Where the living rows begin and end.
    Vec2 alive() const {
        // Starts the wrong way round, so that the first row sets both ends; with no row in use it
        // stays {1e6, 0}.
        Vec2 span{1e6f, 0};
        for (const auto* row : list->object().allInChildren<AScrollerRowItem>())
            if (row->isUsing()) span = {std::min(span.x, row->Position), std::max(span.y, row->Bottom())};
        return span;
    }

    int count = 1000;
    AwardsRowsPoolFactory factory;
    NimboScrollV2* list;
};

TEST_F(ScrollerTest, RowsLiveWithin100UnitsAndThePaddersKeepTheirHeights) {
    count = 40;
    list->UpdateScroll(*this, factory, 30, 20);
    // Row i begins at 30 + 50 * i. Rows are made up to 100 below the viewport of 400, so to 500:
    // the row at 480 is made and ends at 530, the one at 530 isn't.
    EXPECT_EQ(alive(), Vec2(30, 530));
    list->SetContentAnchoredPosition(1030);
    EXPECT_EQ(alive(), Vec2(880, 1530));  // one that ends exactly 100 away stays; one that begins there isn't made
    // The very end: the content is 2050 high and the viewport 400.
    list->SetContentAnchoredPosition(1650);
    EXPECT_EQ(list->GetContentHeight(), 30 + 40 * 50 + 20);
    list->SetZero();
    EXPECT_EQ(alive(), Vec2(30, 530));
    EXPECT_LE(list->content()->object().childCount(), 14u);
}

TEST_F(ScrollerTest, FewerRowsBringItBackAndOnlyUprightDragsMoveIt) {
    list->UpdateScroll(*this, factory);
    // More sideways than upright, so the list ignores it.
    drag(list, Vec2(Spot(list)) + Vec2{140, 60});
    step(1);
    EXPECT_EQ(list->ScrolledBy(), 0);
    drag(list, Vec2(Spot(list)) + Vec2{0, 150});
    step(1);
    EXPECT_GT(list->ScrolledBy(), 150);  // it glides on

    count = 1;
    list->UpdateScroll(*this, factory);
    // One row of 50 fits into 400, so nothing is left to scroll.
    EXPECT_EQ(list->ScrolledBy(), 0);
    EXPECT_EQ(alive(), Vec2(0, 50));
}

TEST(CupSectionsTest, EachMonthHasOneCupAndTheLatestComesFirst) {
    const struct {
        const char *month, *year;
        int days;
        bool isEarned;
    } given[] = {
        {"3", "2024", 5, false},   {"3", "2024", 5, false},   // 0, 1: the first of equals stays
        {"12", "2023", 9, false},  {"12", "2023", 1, true},   // 2, 3: an earned one takes the place
        {"10", "2024", 1, true},   {"10", "2024", 2, false},  // 4, 5: and loses it to one with more days
        {"July", "2022", 1, true}, {"7", "", 1, true},        // no month
    };
    std::vector<CupPtr> cups;
    std::vector<AwardsCatalogAwardMetaModel> catalog;
    for (const auto& each : given) {
        auto& cup = *cups.emplace_back(std::make_shared<AwardChallengeModel>());
        // The id is the index into catalog, which the lookup below relies on.
        cup.AwardId = catalog.size();
        cup.CurrentValue = each.days;
        cup.State = each.isEarned ? AwardState::Accepted : AwardState::Locked;
        catalog.push_back({.UiParams = {{"dc_month", each.month}, {"dc_year", each.year}}});
    }
    std::string shown;
    for (const auto& section : CreateSections(cups, [&](std::uint32_t id) { return &catalog[id]; })) {
        shown += fmt::format("[{}]", section.Year);
        for (const auto& month : section.AwardTabChallengeMonths)
            shown += std::to_string(month.AwardChallenge->AwardId);
    }
    // Award 5 is October 2024 and 0 is March, then 3 is December 2023. Awards 6 and 7 are left
    // out, one for a month that isn't a number, the other for its missing year.
    EXPECT_EQ(shown, "[2024]50[2023]3");
}

}  // namespace
}  // namespace quillora::awards
