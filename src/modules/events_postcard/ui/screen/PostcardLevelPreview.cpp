/*
 * Forwards the screen's lifecycle, clicks and paging to an optional preview, held as a raw pointer
 * that this class doesn't delete. Calls are guarded against a null preview, so a screen without
 * one can run the same code. SetLevel hands over what to show; OnLevelClick and OnMove then ask
 * the preview itself for its level and stage, so no copy of that state is kept here.
 */
#include "modules/events_postcard/ui/screen/PostcardLevelPreview.h"

#include "modules/events_postcard/Constants.h"
#include "modules/events_postcard/progress/PostcardEventProgressController.h"
#include "modules/events_postcard/ui/cards/PostcardStageView.h"

namespace quillora::postcard {

void PostcardLevelPreview::OnScreenShow(std::uint32_t eventId, engine::RectTransform& screen) const {
    if (!_preview) return;
    // The preview gets its event type and event id before it is shown the screen.
    _preview->Initialize(Constants::EventTypeId, eventId);
    _preview->OnScreenShow(screen);
}

void PostcardLevelPreview::OnScreenHide() const {
    if (_preview) _preview->OnScreenHide();
}

void PostcardLevelPreview::Subscribe(std::function<void()> onClick) const {
    if (_preview) _preview->Subscribe(std::move(onClick));
}

void PostcardLevelPreview::Unsubscribe() const {
    if (_preview) _preview->Unsubscribe();
    Hide(true);
}

void PostcardLevelPreview::DoFinalize() const {
    if (_preview) _preview->DoFinalize();
}

void PostcardLevelPreview::SetLevel(const PostcardLevelView& cell,
                                    const PostcardEventProgressController& progress) const {
    // Without a preview the progress isn't asked at all, so the one check below covers both a
    // missing preview and a level that isn't found. In either case the earlier data stays.
    const PostcardEventBalanceLevel* level = _preview ? progress.GetLevel(cell.Level().LevelId) : nullptr;
    if (!level) return;
    _preview->SetData({.LevelId = level->LevelId,
                       .Stage = cell.Level().StageIndex,
                       .Difficulty = level->Difficulty,
                       .Metadata = level->Meta,
                       .Target = &cell.rect(),
                       .AdditionalTarget = cell.IsNewLevel() ? &cell.LockerRt() : &cell.ProgressBarTransform(),
                       .AreaRt = &cell.Parent().rect(),
                       .Scale = cell.CellScale(),
                       .IsNewLevel = cell.IsNewLevel()});
}

void PostcardLevelPreview::ChangeView() const {
    if (_preview) _preview->ChangeView(true, nullptr);
}

void PostcardLevelPreview::Show(bool animated) const {
    if (_preview) _preview->ShowAnimation(animated, nullptr, false);
}

void PostcardLevelPreview::Hide(bool animated) const {
    if (_preview) _preview->HideAnimation(animated, nullptr);
}

void PostcardLevelPreview::OnLevelClick(const PostcardLevelView& cell, bool wasSelected) const {
    if (!_preview) return;
    // With level 7 in the preview, a click on its selected cell toggles it; a click on any other
    // cell, or on one that wasn't selected yet, changes the view. ChangeView takes no cell, so it
    // relies on what SetLevel passed last.
    if (!wasSelected || _preview->CurrentLevelId() != cell.Level().LevelId) return ChangeView();
    _preview->IsShown() ? Hide(true) : Show(true);
}

void PostcardLevelPreview::OnMove(int stage, bool animated) const {
    // std::cmp_equal compares by value even if the two differ in sign type, so a negative stage
    // can't match a large unsigned one.
    if (_preview) std::cmp_equal(_preview->Stage(), stage) ? Show(animated) : Hide(animated);
}

}  // namespace quillora::postcard
