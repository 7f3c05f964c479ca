#pragma once

#include "modules/events_postcard/ui/GameHooks.h"

namespace quillora::postcard {

class PostcardEventProgressController;
class PostcardLevelView;

/// The screen's side of the game's preview of a level. Without one, it does nothing.
class PostcardLevelPreview {
public:
    explicit PostcardLevelPreview(ILevelPreviewController* preview = nullptr) : _preview(preview) {}

    void OnScreenShow(std::uint32_t eventId, engine::RectTransform& screen) const;
    void OnScreenHide() const;
    void Subscribe(std::function<void()> onClick) const;
    /// It hides too.
    void Unsubscribe() const;
    void DoFinalize() const;

    void SetLevel(const PostcardLevelView& cell, const PostcardEventProgressController& progress) const;
    void ChangeView() const;
    void Show(bool animated) const;
    void Hide(bool animated) const;
    /// A click on the cell that is selected already shows it or hides it.
    void OnLevelClick(const PostcardLevelView& cell, bool wasSelected) const;
    /// It is seen only while its postcard is in front.
    void OnMove(int stage, bool animated) const;

private:
    ILevelPreviewController* _preview;
};

}  // namespace quillora::postcard
