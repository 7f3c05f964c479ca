// A page of the daily challenge's calendar, and the cup window at rest, both without their module.

#include "engine/base/Registration.h"
#include "localization/LocalizationController.h"
#include "modules/common/text/LabelText.h"
#include "modules/daily_challenge/Constants.h"
#include "modules/daily_challenge/DailyChallengeContext.h"
#include "modules/daily_challenge/calendar/month/DailyChallengeCalendarMonthBehaviour.h"
#include "modules/daily_challenge/calendar/window/CalendarBackdrop.h"
#include "modules/daily_challenge/progress/DailyChallengeCalendarDataController.h"

namespace gallery {

using namespace quillora;
using namespace quillora::daily;

namespace {

// Both scenes take March 2026 as their month and fill the daily challenge's views with example
// data. The calendar scene binds the localization into the module's context, builds a month of
// days with repeating progress, and hands it to the page; on destruction it removes the binding
// again. The cup scene needs only the picture and a translated description. They share ShowCup,
// which swaps the placeholder for the sprite set in the scene.
const core::DateTime March(2026, 3, 1);

/// In place of the picture that the awards would bring.
void ShowCup(const engine::Component& scene, const engine::Ref<engine::Sprite>& cup) {
    engine::Image& image = scene.getInChildren<DailyChallengeCupImage>()->Image();
    image.setSprite(cup);
    image.setEnabled(true);
    scene.getInChildren<CupPlaceholder>()->object().setActive(false);
}

/// With days that are solved, begun and untouched.
DailyChallengeCalendarMonthBehaviour::MonthData ExampleMonth() {
    // Repeats every five days: the 1st, 2nd and 4th are solved, the 3rd is untouched, the 5th is
    // begun at 0.4, and the 6th starts over. The 31st has index 30, and 30 % 5 is 0, so it is
    // solved.
    constexpr std::array Progress{1.f, 1.f, 0.f, 1.f, 0.4f};
    const auto colors = std::make_shared<DailyChallengeCalendarDayColorConfig>();
    // One set of colors is shared by the month and all its days, so it is updated before they
    // receive it.
    colors->UpdateColors();
    DailyChallengeCalendarMonthData::DayList days;
    for (int day = 0; day < 31; ++day)
        days.push_back(std::make_shared<DailyChallengeCalendarDayData>(March.AddDays(day), March,
                                                                       Progress[day % Progress.size()], colors, false));
    const auto month = std::make_shared<DailyChallengeCalendarMonthData>(March, std::move(days), colors);
    // Counts how far Sunday lies from the start of the week. A first day of 0 gives 7 % 7 = 0, and
    // a first day of 1 gives 6, the last column.
    month->FirstDayOfWeek = (7 - DailyChallengeCalendarDataController::GetFirstDayOfWeek()) % 7;  // a Sunday
    month->IsSubscribe = [] { return true; };
    return month;
}

}  // namespace

class DailyCalendarScene : public engine::Component {
protected:
    void onStarted() override {
        // Bound before the page gets its data, so that the localization can be found while the
        // page fills itself.
        DailyChallengeContext::Bind<Localization>(*localization::LocalizationController::Instance());
        const auto month = ExampleMonth();
        // Set before SetData, so the page has the callback from the beginning. The third value is
        // not needed by the backdrop.
        month->UpdateLayout = [this](float top, float bottom, float) { _backdrop->UpdateLayout(top, bottom); };
        _page->SetData(month);
        ShowCup(*this, _cup);
    }
    void onDestroyed() override { DailyChallengeContext::Unbind<Localization>(); }

private:
    using Localization = localization::LocalizationControllerBase;

    engine::Ref<CalendarBackdrop> _backdrop;
    engine::Ref<DailyChallengeCalendarMonthBehaviour> _page;
    engine::Ref<engine::Sprite> _cup;

    REFLECT(DailyCalendarScene, (engine::Component), _backdrop, _page, _cup)
};

class DailyCupScene : public engine::Component {
protected:
    void onStarted() override {
        ShowCup(*this, _cup);
        // The key names the third month outright, while the year is taken from March; a change of
        // month has to be made in both places.
        modules::ShowTranslated(*_description, Constants::CupDescription,
                                modules::Translated("month_03_year_in_sentence", March.Year()));
    }

private:
    engine::Ref<engine::Label> _description;
    engine::Ref<engine::Sprite> _cup;

    REFLECT(DailyCupScene, (engine::Component), _description, _cup)
};

const engine::Registered<DailyCalendarScene> dailyCalendarScene;
const engine::Registered<DailyCupScene> dailyCupScene;

}  // namespace gallery
