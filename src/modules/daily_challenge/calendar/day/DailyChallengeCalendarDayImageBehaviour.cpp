/*
 * Loads the picture of a completed day and swaps it in for the star when it arrives. The flag
 * _isSpriteSet ties this together: it decides what UpdateState shows, whether SetData asks for a
 * picture and whether there is one to give back.
 */
#include "modules/daily_challenge/calendar/day/DailyChallengeCalendarDayImageBehaviour.h"

#include "modules/daily_challenge/ViewServices.h"

namespace quillora::daily {

using Day = DailyChallengeCalendarDayImageBehaviour;

void Day::SetData(DayData data, core::DateTime today, bool isSelected) {
    // Must run before the base takes the new data, because the picture is returned under the old
    // day's date. The same day keeps its picture.
    if (Data() && Data()->Date != data->Date) UnloadDayPreviewTexture();
    DailyChallengeCalendarDayAbstractBehaviour::SetData(std::move(data), today, isSelected);
    if (LooksCompleted() && !_isSpriteSet) LoadDayPreviewTexture();
}

void Day::UpdateState() {
    DailyChallengeCalendarDayAbstractBehaviour::UpdateState();
    _imageCompleted->object().setActive(ShowsPicture());
    _starPreviewRect->object().setActive(LooksCompleted() && !_isSpriteSet);
    _imageSelectionBackCenter->object().setActive(!ShowsPicture());
    const auto& colors = *Data()->ColorConfig;
    const engine::Color back = IsSelected() ? colors.ColorProgressBarDefault : colors.ColorCalendarBackground;
    _fade.play(engine::tint(_imageSelectionBackCenter, back).over(Constants::DaySelectedDayFadeDuration));
}

void Day::LoadDayPreviewTexture() {
    const auto previews = DailyChallengeContext::GetInstance<IDailyChallengeLevelPreviewProvider>();
    if (!previews) return;
    const core::DateTime date = Data()->Date;
    previews->GetCalendarDayLevelPreview(date, [self = engine::Ref(this), date](engine::Ref<engine::Sprite> picture) {
        // The cell may have gone on to another month meanwhile.
        if (self && picture && self->Data()->Date == date) self->OnPreviewLoaded(std::move(picture));
    });
}

void Day::OnPreviewLoaded(engine::Ref<engine::Sprite> picture) {
    // An earlier request for the same date may have delivered already; its picture is returned
    // first.
    UnloadDayPreviewTexture();
    _imageCompleted->setSprite(std::move(picture));
    _isSpriteSet = true;
    UpdateState();
    // The picture changes the result of UseDefaultSelection, so the page has to update the frame.
    if (IsSelected()) Data()->OnUpdateSelection(*this, false);
}

void Day::UnloadDayPreviewTexture() {
    // Without a picture this returns before it touches the data, which may not be set yet.
    if (!std::exchange(_isSpriteSet, false)) return;
    if (const auto previews = DailyChallengeContext::GetInstance<IDailyChallengeLevelPreviewProvider>())
        previews->UnloadSprite(Data()->Date, *_imageCompleted);
}

void Day::ShowWinAnimation(float duration) {
    // Finishing the last pulse first makes the new one start from the resting size.
    _pulse.complete();
    _pulse.play(Pulse(_completedImageRect, _winAnimationDaySelectSize, duration));
}

}  // namespace quillora::daily
