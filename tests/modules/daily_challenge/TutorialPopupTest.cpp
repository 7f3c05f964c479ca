/*
 * Opens the tutorial popup on a simulated screen, turns its pages by swipe, back key, dots or
 * button, and checks where the row of pages comes to rest. The fixture keeps the popup that openAt
 * opened last, and the other helpers search inside it, so openAt has to run first. Pages count
 * from 0, and a start index outside the list ends at the nearest page.
 */
#include "modules/daily_challenge/tutorial/DailyChallengeTutorialPopupVc.h"
#include "ui/framework/popups/NimboPopup.h"
#include "ui/widgets/Widgets.h"

namespace {

using namespace quillora;
using namespace quillora::daily;
using widgets::Translate;

constexpr char OnePage[] = R"({ "type": "DailyChallengeTutorialPages", "Pages": ["daily/tutorial/page_cups"] })";

class TutorialPopupTest : public widgets::WidgetsTest {
protected:
    TutorialPopupTest() : WidgetsTest("phone", {{"one_page", OnePage}}) {
        for (const char* catalog : {"daily/tutorial/windows", "windows/common"})
            windows.AddUiSceneSettings(*asset<ui::UiSceneSettingsBase>(catalog));
    }

    void openAt(int startIndex, const char* pages = "daily/tutorial/pages") {
        popup =
            windows.Open<DailyChallengeTutorialPopupVc>({asset<DailyChallengeTutorialPages>(pages), startIndex}, true);
        step(0.5f);
    }
    template <class T>
    T& part() const {
        // The result of the search is not checked, so T has to be present in the open popup.
        return *popup->getInChildren<T>();
    }
    std::size_t pageCount() const { return popup->object().allInChildren<modules::SliderPage>().size(); }
    /// The page that comes to rest in the window, from 0; a fraction when the row stops between two.
    float restingPage() {
        step(1);
        const auto& slider = part<modules::PageSlider>();
        // The row moves left as pages advance, hence the minus sign. With a page width of 600, an
        // x of -1200 gives 2 and an x of -900 gives 1.5, which equals no page.
        return std::round(-100 * slider.Row().anchoredPosition().x / slider.PageWidth()) / 100;
    }
    // A positive distance drags to the right and brings back the previous page.
    void swipe(float pixels) {
        const engine::Vec2 middle = Spot(part<modules::PageSlider>());
        drag(middle, middle + engine::Vec2(pixels, 0));
    }
    void pressButton() { tap(part<modules::PagerButton>()); }
    bool buttonSays(const char* key) { return label(Translate(key)) != nullptr; }

    engine::Ref<DailyChallengeTutorialPopupVc> popup;
};

TEST_F(TutorialPopupTest, SwipesAndTheBackKeyTurnOnePageAndStopAtTheEnds) {
    openAt(-1);
    // The long swipe of -500 still turns a single page, from 1 to 2; 150 on page 0 and -150 on
    // page 2 turn none.
    for (const auto& [pixels, page] : {std::pair(150, 0), {-150, 1}, {-500, 2}, {-150, 2}, {150, 1}, {-150, 2}}) {
        swipe(static_cast<float>(pixels));
        EXPECT_EQ(restingPage(), page) << pixels;
        EXPECT_TRUE(buttonSays(page == 2 ? "dc_tutorial_ok" : "dc_tutorial_continue"));
    }
    for (const int page : {1, 0, 0}) {
        key(engine::Key::Back);
        EXPECT_EQ(restingPage(), page);
    }
    EXPECT_TRUE(popup->IsSubscribed());
}

TEST_F(TutorialPopupTest, TheDotsLeadToTheLastPageAndBack) {
    openAt(0);
    engine::Object& dots = part<modules::Paginator>().object();
    // Page 1 leads to 2 the first time and to 0 the second, so the direction has to survive the
    // switching off and on before each tap.
    for (const int page : {1, 2, 1, 0, 1}) {
        dots.setActive(false);
        dots.setActive(true);
        tap(dots);
        EXPECT_EQ(restingPage(), page);
        EXPECT_EQ(dots.child(page).name(), "Active");
    }
    EXPECT_EQ(dots.childCount(), 3u);
}

TEST_F(TutorialPopupTest, ARowThatAFingerStopsOnItsWayStillArrives) {
    openAt(0);
    pressButton();
    const engine::Vec2 middle = Spot(part<modules::PageSlider>());
    // The drag is purely vertical, so page 1 can come only from the move that the button began.
    drag(middle, middle + engine::Vec2(0, 120));
    EXPECT_EQ(restingPage(), 1);
}

TEST_F(TutorialPopupTest, AnotherPopupOverItsSecondOpeningLeavesItsPages) {
    openAt(99);
    EXPECT_EQ(restingPage(), 2);
    pressButton();
    step(0.5f);
    EXPECT_TRUE(isHostOnTop());
    EXPECT_EQ(pageCount(), 0u);

    openAt(0);
    windows.Open<ui::NimboPopupController>(
        ui::NimboPopupData("um_no_internet_popup_title", "um_no_internet_popup_text", "no_internet", {"common_ok", {}}),
        true);
    step(0.5f);
    // Closing the popup above removed its pages; being covered by another one must not.
    windows.Back();
    step(0.5f);
    EXPECT_EQ(pageCount(), 3u);
    pressButton();
    EXPECT_EQ(restingPage(), 1);
}

TEST_F(TutorialPopupTest, OnePageHasNoDotsAndClosesAtOnceInThePresentLanguage) {
    for (const char* language : {"en-US", "de-DE"}) {
        localization::LocalizationControllerBase::Instance()->SetLanguage(language);
        openAt(0, "one_page");
        EXPECT_FALSE(part<modules::Paginator>().object().active());
        // The label is sought in the language just set, so a text kept from the English round
        // would not be found in the German one.
        tapText(Translate("dc_tutorial_ok"));
        step(0.5f);
        EXPECT_TRUE(isHostOnTop());
    }
}

}  // namespace
