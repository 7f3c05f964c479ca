#pragma once

#include "engine/draw/ParticleSystem.h"
#include "engine/motion/Motion.h"
#include "engine/ui/Canvas.h"
#include "screens/session/reactions/TextFlashItemView.h"
#include "shell/utils/RotatingObject.h"

namespace quillora::session {

struct TextFlashData {
    std::vector<std::string> Items;  ///< from the top; empty ones are hidden
    engine::Vec2 AreaSize;
    bool ShowParticles = false;
    bool FitHeightInAreaSize = false;
    bool IsArabic = false, NeedArabicFix = false;
};

/// A burst of large lines before turning rays, with a star on the first and on the last character.
class TextFlashView : public engine::Component {
public:
    virtual void Initialize(TextFlashData data);
    bool IsInitialized() const { return _data.has_value(); }
    const std::optional<TextFlashData>& Data() const { return _data; }
    virtual void UpdateView();

    // These answer sequences to be played or placed in others.
    /// Both of the others, in place of what still plays.
    virtual engine::Sequence PlayAnimation();
    virtual engine::Sequence ShowAnimation();
    virtual engine::Sequence HideAnimation();
    void RotateRays(float turnoverDuration) { _raysRotatingOjbect->Rotate(turnoverDuration); }

    const std::vector<engine::Ref<TextFlashItemView>>& ItemViews() const { return _itemViews; }
    float MinScale() const { return _minScale; }
    /// Zero for a line that there isn't.
    engine::Vec2 GetItemTextSize(std::size_t itemIndex, const std::string& text) const;
    /// In the coordinates of the stars' parent.
    std::optional<engine::Vec2> TryGetCharPosition(std::size_t itemIndex, std::size_t charIndex,
                                                   engine::Vec2 charPosition) const;
    /// Where on the character a star touches ink, from (0, 0) at its upper left to (1, 1).
    static engine::Vec2 GetTopStarPosition(char32_t character);
    static engine::Vec2 GetBottomStarPosition(char32_t character);

protected:
    virtual void UpdateItems();
    virtual void UpdateLayout();
    void onEnabled() override;

private:
    void UpdateStars();
    void SetPose(float scale, float alpha);

    engine::Ref<engine::RectTransform> _rect;  ///< holds the lines
    std::vector<engine::Ref<TextFlashItemView>> _itemViews;
    engine::Ref<engine::ParticleSystem> _particleSystem;  ///< may be missing
    engine::Ref<engine::CanvasGroup> _raysCanvasGroup;
    engine::Ref<shell::RotatingObject> _raysRotatingOjbect;
    engine::Ref<engine::RectTransform> _starsParent;
    engine::Ref<engine::CanvasGroup> _topStarCanvasGroup, _bottomStarCanvasGroup;
    float _itemSpacing = 8, _paddings = 24;
    engine::Ref<engine::RectTransform> _root;  ///< grows and shrinks
    engine::Ref<engine::CanvasGroup> _canvasGroup;
    float _appearanceduration = 0.3f, _disappearanceduration = 0.15f, _delayBeforeParticles = 0.3f, _minScale = 0.5f;
    engine::Ease _animationCurveShow = engine::bezier(0.24f, 1.56f, 0.57f, 1.24f);

    std::optional<TextFlashData> _data;

    REFLECT(TextFlashView, (engine::Component), _rect, _itemViews, _particleSystem, _raysCanvasGroup,
            _raysRotatingOjbect, _starsParent, _topStarCanvasGroup, _bottomStarCanvasGroup, _itemSpacing, _paddings,
            _root, _canvasGroup, _appearanceduration, _disappearanceduration, _delayBeforeParticles, _minScale,
            _animationCurveShow)
};

}  // namespace quillora::session
