/*
 * Declares the day cell that swaps a star for a picture loaded on demand. The picture is held from
 * its arrival until the cell takes another date or is destroyed.
 */
#pragma once

#include "modules/daily_challenge/calendar/day/DailyChallengeCalendarDayAbstractBehaviour.h"

namespace quillora::daily {

/// A day that shows the game's picture of its puzzle once it is completed, and a star until that has come.
class DailyChallengeCalendarDayImageBehaviour : public DailyChallengeCalendarDayAbstractBehaviour {
public:
    void SetData(DayData data, core::DateTime today, bool isSelected) override;
    void ShowWinAnimation(float duration) override;
    bool UseDefaultSelection() const override { return !ShowsPicture(); }

protected:
    void UpdateState() override;
    // The last chance to give the picture back; it does nothing if none is held.
    void onDestroyed() override { UnloadDayPreviewTexture(); }

private:
    // Both are needed: a reused cell may still hold a picture while its star is yet to land.
    bool ShowsPicture() const { return LooksCompleted() && _isSpriteSet; }
    void LoadDayPreviewTexture();
    void OnPreviewLoaded(engine::Ref<engine::Sprite> picture);
    void UnloadDayPreviewTexture();

    engine::Ref<engine::Image> _imageCompleted, _imageSelectionBackCenter;
    engine::Ref<engine::RectTransform> _starPreviewRect, _completedImageRect;
    engine::Vec2 _winAnimationDaySelectSize{38, 38};

    // True from the picture's arrival until it is unloaded; a request under way leaves it false.
    bool _isSpriteSet = false;
    engine::Animation _fade{this}, _pulse{this};

    REFLECT(DailyChallengeCalendarDayImageBehaviour, (DailyChallengeCalendarDayAbstractBehaviour), _imageCompleted,
            _imageSelectionBackCenter, _starPreviewRect, _completedImageRect, _winAnimationDaySelectSize)
};

}  // namespace quillora::daily
