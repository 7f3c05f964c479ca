/*
 * Fills the cell of a monthly cup and opens its calendar. The texts and the progress are prepared
 * at once but stay hidden until the picture has come; then the cell shows either the marks of a
 * won cup or the progress bar.
 */
#include "modules/awards/ui/cells/ChallengeCellView.h"

#include "engine/object/RectTransform.h"
#include "modules/awards/AwardsManager.h"
#include "modules/awards/ui/Palette.h"
#include "ui/widgets/common/Texts.h"

namespace quillora::awards {

namespace {

bool IsCompleted(const AwardChallengeModel& cup) {
    // 30 of 30 is complete; 0 of 0 is not, since a cup that requires nothing does not count as
    // won.
    return cup.RequiredValue > 0 && cup.CurrentValue == cup.RequiredValue;
}

float ProgressOf(const AwardChallengeModel& cup) {
    // 15 of 30 gives 0.5. The casts keep the fraction, which a division of whole numbers would cut
    // to 0, and the test avoids dividing by zero.
    return cup.RequiredValue == 0 ? 0 : static_cast<float>(cup.CurrentValue) / static_cast<float>(cup.RequiredValue);
}

}  // namespace

void ChallengeCellView::SetData(const CupPtr& cup) {
    const AwardsManager& manager = *AwardsManager::Instance();
    widgets::ShowText(*_textTitle, manager.GetMonthLocalized(manager.GetMonthParam(cup->AwardId), true));
    widgets::ShowText(*_textProgress,
                      IsCompleted(*cup) ? manager.GetDcCompleted() : manager.GetProgressTextLocalized(*cup));
    _progressBar->SetProgress(ProgressOf(*cup), manager.ShowProgressOnZero());
    // Comes last, because it hides the details and may reveal them again before it returns.
    Show(cup);
}

void ChallengeCellView::AfterSetSprite() {
    // The cast holds because `SetData`, the one way to fill this cell, takes only cups.
    const bool isCompleted = IsCompleted(static_cast<const AwardChallengeModel&>(*Award()));
    Reveal(*_icon, isCompleted ? engine::Color::white() : Palette::awards_dc_locked_cup);
    Reveal(*_textTitle, Palette::Label);
    Reveal(*_textProgress, Palette::Label2);
    _textProgress->rect().setAnchoredPosition(isCompleted ? _anchoredPosDone : _anchoredPosInProgress);
    // `ReleaseGraphic` has hidden the parts of both cases, so each branch only switches on its
    // own.
    if (isCompleted) {
        Reveal(*_completedIcon, Palette::MainColor);
        Reveal(*_completedIconMark, Palette::awards_dc_complete_mark);
    } else {
        _progressBar->UpdateColors();
        _progressGO->setActive(true);
    }
}

void ChallengeCellView::HideDetails() {
    for (engine::Object* part : {_progressGO.get(), &_textTitle->object(), &_textProgress->object(),
                                 &_completedIcon->object(), &_completedIconMark->object()})
        part->setActive(false);
}

void ChallengeCellView::OpenCalendar() {
    // A tap does nothing until the picture is there. A held picture also means that an award is
    // set, as `Deactivate` clears both, so `Award()` can be read below.
    if (!IsSpriteSet()) return;
    const AwardsManager& manager = *AwardsManager::Instance();
    const std::uint32_t cup = Award()->AwardId;
    // The click sound and the analytics follow only if the calendar reports that it opened.
    if (!manager.AdapterChallenges().OpenCalendar(manager.GetYearParam(cup), manager.GetMonthParam(cup))) return;
    manager.Sounds().SoundRequest(AwardsSoundPlacements::click);
    Analytics::Action(Analytics::AwardsActions::dc_calendar);
}

}  // namespace quillora::awards
