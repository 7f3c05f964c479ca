#pragma once

#include "engine/assets/Template.h"
#include "engine/motion/Motion.h"
#include "engine/object/RectTransform.h"
#include "engine/ui/Button.h"
#include "modules/common/progress/ProgressRing.h"
#include "modules/events_postcard/data/PostcardEventData.h"

namespace quillora::postcard {

class PostcardStageView;

using PostcardLevelProgressBar = modules::ProgressRing;

struct PostcardLevelViewDifficultySetting {
    std::int32_t Difficulty = 0;
    engine::Color BackgroundColor, MainColor, ProgressBackgroundColor;

    REFLECT(PostcardLevelViewDifficultySetting, (), Difficulty, BackgroundColor, MainColor, ProgressBackgroundColor)
};

struct PostcardLevelViewBackgroundSettings {
    std::int32_t BackgroundId = 0;
    engine::Ref<engine::Template> PrefabTransform;

    REFLECT(PostcardLevelViewBackgroundSettings, (), BackgroundId, PrefabTransform)
};

class PostcardLevelViewSettings : public engine::Settings {
public:
    engine::Vec3 IconUnlockedScale{1, 1, 1}, IconInProgressScale{0.7f, 0.7f, 1};
    float SelectedAnimationScale = 0.8f, SelectedAnimationDuration = 0.6f;
    std::uint32_t SelectedItemDifficult = 0;                       ///< whose colours mark the selected cell
    std::vector<PostcardLevelViewDifficultySetting> Difficulties;  ///< the last also serves those that aren't listed
    std::vector<PostcardLevelViewBackgroundSettings> Backgrounds;

    REFLECT(PostcardLevelViewSettings, (engine::Settings), IconUnlockedScale, IconInProgressScale,
            SelectedAnimationScale, SelectedAnimationDuration, SelectedItemDifficult, Difficulties, Backgrounds)
};

/// One level: a cell that covers its part of the postcard until the level is complete.
class PostcardLevelView : public engine::Component {
public:
    using OnClick = std::function<void(PostcardLevelView&)>;

    void Initialize(PostcardLevelProgressData level, PostcardStageView& parent, OnClick onLevelClick);
    void Resize(engine::Vec2 cellSize);
    /// The selected cell has colours of its own, and its icon pulses.
    void Select(bool select);
    /// Of a complete level: its cover is still on when the screen opens, and then falls off, in front of `card`.
    void DropCover(engine::Object& card);

    const PostcardLevelProgressData& Level() const { return _level; }
    PostcardStageView& Parent() const { return *_parent; }
    bool IsNewLevel() const { return !_progressBar; }
    engine::RectTransform& LockerRt() const { return _icon->rect(); }
    /// Only of a level that isn't new.
    engine::RectTransform& ProgressBarTransform() const { return _progressBar->rect(); }
    float CellScale() const { return _levelAllGO->rect().scale().y; }

private:
    void ApplyViewSettings();
    void SetViewSettings(std::uint32_t difficulty);
    void SetBackground(std::uint32_t backgroundId);
    engine::Vec3 RestingScale() const;

    engine::Ref<PostcardLevelViewSettings> _viewSettings;
    engine::Ref<engine::Object> _levelAllGO, _border;  ///< the artwork is drawn for a cell of 80 units
    engine::Ref<engine::Image> _backgroundImage, _icon;
    engine::Ref<engine::Button> _button;
    engine::TemplateOf<PostcardLevelProgressBar> _progressBarPrefab;
    engine::Ref<engine::Object> _progressBarParent;

    PostcardLevelProgressData _level;
    PostcardStageView* _parent = nullptr;
    engine::Ref<PostcardLevelProgressBar> _progressBar;
    engine::Animation _selection{this}, _cover{this};

    REFLECT(PostcardLevelView, (engine::Component), _viewSettings, _levelAllGO, _border, _backgroundImage, _icon,
            _button, _progressBarPrefab, _progressBarParent)
};

}  // namespace quillora::postcard
