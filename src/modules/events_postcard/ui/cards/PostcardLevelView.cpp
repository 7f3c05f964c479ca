/*
 * Draws one level's cell on the postcard: its cover, icon, progress bar and background. Initialize
 * must come first, as it stores the level and builds the look from it. A complete level starts
 * with its cover hidden and most of the set-up skipped, and DropCover makes up for that when the
 * cover is to be seen falling away. Select changes the colours for a while and runs a pulse on the
 * icon.
 */
#include "modules/events_postcard/ui/cards/PostcardLevelView.h"

#include "engine/motion/Tween.h"
#include "engine/ui/Canvas.h"

namespace quillora::postcard {

namespace {
constexpr float ArtworkSize = 80, LeastProgress = 0.000001f;
/// A cover first comes off its card, and then falls.
constexpr float TimeToLook = 0.5f, LiftSeconds = 0.25f, LiftScale = 1.15f, LiftAngle = 8;
// The turn goes from a positive angle to a negative one, so the cover tips one way as it lifts and
// the other way as it falls. The whole run takes 0.5 + 0.25 + 0.45 = 1.2 seconds.
constexpr float FallSeconds = 0.45f, FallAngle = -25;
constexpr engine::Vec2 Fall{40, -180};
}  // namespace

void PostcardLevelView::Initialize(PostcardLevelProgressData level, PostcardStageView& parent, OnClick onLevelClick) {
    _level = std::move(level);
    _parent = &parent;
    _button->onClick.subscribe(this, [this, onLevelClick = std::move(onLevelClick)] { onLevelClick(*this); });
    ApplyViewSettings();
}

void PostcardLevelView::ApplyViewSettings() {
    _levelAllGO->setActive(!_level.IsComplete());
    _border->setActive(!_level.IsComplete());
    // A complete level gets no progress bar, colours or background here, so _progressBar is not
    // made for it.
    if (_level.IsComplete()) return;

    const bool isOpen = _level.State != PostcardLevelState::Locked;
    _button->setEnabled(isOpen);
    // A bar is made only for an open level with progress that counts: 0 gives none, 0.01 gives
    // one. Other code must therefore allow for a missing bar.
    if (isOpen && std::abs(_level.LevelProgress) >= LeastProgress) {
        _progressBar = &_progressBarPrefab.instantiate(_progressBarParent.get());
        _progressBar->SetProgress(_level.LevelProgress);
    }
    LockerRt().setScale(RestingScale());
    // Comes after the bar is made, so that the bar gets its colours too.
    SetViewSettings(_level.Difficulty);
    SetBackground(_level.BackgroundId);
}

engine::Vec3 PostcardLevelView::RestingScale() const {
    return IsNewLevel() ? _viewSettings->IconUnlockedScale : _viewSettings->IconInProgressScale;
}

void PostcardLevelView::SetViewSettings(std::uint32_t difficulty) {
    const auto& all = _viewSettings->Difficulties;
    if (all.empty()) return;
    const auto found =
        std::ranges::find(all, static_cast<std::int32_t>(difficulty), &PostcardLevelViewDifficultySetting::Difficulty);
    // A difficulty without an entry takes the last one: with entries for 0, 1 and 2, a difficulty
    // of 5 is drawn as 2.
    const auto& colors = found == all.end() ? all.back() : *found;
    _backgroundImage->setColor(colors.BackgroundColor);
    _icon->setColor(colors.MainColor);
    if (!_progressBar) return;
    _progressBar->SetBackColor(colors.ProgressBackgroundColor);
    _progressBar->SetBarColor(colors.MainColor);
}

void PostcardLevelView::SetBackground(std::uint32_t backgroundId) {
    const auto& all = _viewSettings->Backgrounds;
    const auto found = std::ranges::find(all, static_cast<std::int32_t>(backgroundId),
                                         &PostcardLevelViewBackgroundSettings::BackgroundId);
    // An unknown id adds no background; there is no fallback as there is for difficulties. The
    // background shares its parent with the bar, and being first among the siblings keeps it
    // behind.
    if (found != all.end() && found->PrefabTransform)
        found->PrefabTransform->instantiate(_progressBarParent.get()).setAsFirstSibling();
}

void PostcardLevelView::Resize(engine::Vec2 cellSize) {
    // The artwork is drawn for 80 by 80, and each axis is scaled by itself: a cell of 120 by 100
    // gives 1.5 and 1.25.
    _levelAllGO->rect().setScale({cellSize.x / ArtworkSize, cellSize.y / ArtworkSize, 1});
}

void PostcardLevelView::Select(bool select) {
    // The pulse repeats without end, so it is stopped before either outcome, and the resting scale
    // is set again.
    _selection.stop();
    LockerRt().setScale(RestingScale());
    // The selected look is one more entry in the table of difficulties, subject to the same
    // fallback. Deselecting brings back the level's own.
    SetViewSettings(select ? _viewSettings->SelectedItemDifficult : _level.Difficulty);
    if (!select) return;
    _selection.play(engine::scale(_icon, RestingScale() * _viewSettings->SelectedAnimationScale)
                        .over(_viewSettings->SelectedAnimationDuration)
                        .ease(engine::inOutCubic)
                        .forever(engine::Loop::BackAndForth)
                        .unscaled());
}

// Plays the cover's fall for a level that was set up as complete. The card must still exist when
// the first wait ends, because the cover moves onto it then.
void PostcardLevelView::DropCover(engine::Object& card) {
    _levelAllGO->setActive(true);
    _border->setActive(true);
    SetViewSettings(_level.Difficulty);
    SetBackground(_level.BackgroundId);
    auto& group = _levelAllGO->getOrAdd<engine::CanvasGroup>();
    // Set at once, so the cover doesn't catch input while it still lies on the card or falls.
    group.setBlocksRaycasts(false);

    engine::RectTransform& cover = _levelAllGO->rect();
    // The scale that Resize gave is the base for the lift: 1.5 grows to 1.5 * 1.15 = 1.725, not to
    // a bare 1.15.
    const engine::Vec3 size = cover.scale();
    _cover.play(engine::sequence()
                    .wait(TimeToLook)
                    .call([this, &card] { _levelAllGO->setParent(&card); })  // the later cells would hide it
                    .append(engine::scale(cover, size * LiftScale).over(LiftSeconds).ease(engine::outCubic))
                    .join(engine::rotate(cover, LiftAngle).over(LiftSeconds).ease(engine::outCubic))
                    .append(engine::move(cover, Fall).relative().over(FallSeconds).ease(engine::inQuad))
                    .join(engine::rotate(cover, FallAngle).over(FallSeconds).ease(engine::inQuad))
                    .join(engine::fade(&group, 0).over(FallSeconds).ease(engine::inCubic))
                    .onCompleted([this] {
                        // Hidden first, then taken back from the card, so the cover belongs to
                        // this view again.
                        _levelAllGO->setActive(false);
                        _levelAllGO->setParent(&object());
                    }));
}

}  // namespace quillora::postcard
