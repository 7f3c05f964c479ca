#pragma once

#include "engine/ui/LayoutGroup.h"
#include "modules/events_postcard/ui/GameHooks.h"
#include "modules/events_postcard/ui/cards/PostcardLevelView.h"
#include "modules/events_postcard/ui/cards/PostcardStageAnimation.h"
#include "modules/events_postcard/ui/cards/PostcardStageCounter.h"

namespace quillora::postcard {

class PostcardEvent;

/// What all postcards of a screen are made with.
struct PostcardStageSetup {
    PostcardEvent& Ev;
    engine::TemplateOf<PostcardLevelView> LevelViewPrefab;
    PostcardLevelView::OnClick OnLevelClick;
    std::function<void()> OnMissClick;  ///< on the postcard, but on no cell
};

/// One postcard: sealed, under the cells of its levels, or uncovered. It stays as it was made.
class PostcardStageView : public engine::Component {
public:
    enum class StageState { Locked, Playing, Complete };

    /// Answers the cell to select, if it is played. `alreadySelected`: an earlier postcard has given one.
    PostcardLevelView* Initialize(const PostcardStageSetup& setup, std::uint32_t stageNumber, bool alreadySelected);
    StageState State() const { return _state; }
    void Resize(float cardSize);
    /// Of the level that has just been won. Nothing happens when it is of another postcard.
    void DropCover(const std::string& levelId);

    // Whether it is the one in front.
    void SetUpAlpha(bool isShow);
    void SetupAlphaToCounter(bool isShow, bool withAnimation) { _counter->SetupAlphaToCounter(isShow, withAnimation); }
    void SetupAnimation(bool isShow);

    void StartAnimation();
    void StopAnimation();
    /// It draws back and springs forward.
    void StartWinAnimation(std::function<void()> onAnimationFinished);

protected:
    void onDisabled() override { StopAnimation(); }
    void onDestroyed() override;

private:
    void InitializeAnimation(std::uint32_t eventId, std::uint32_t stageNumber);
    void SetState(StageState state);
    PostcardLevelView* CreateCells(const PostcardStageSetup& setup, std::vector<PostcardLevelProgressData> levels);

    engine::Ref<engine::RectTransform> _winAnimationRoot;
    engine::Ref<engine::Object> _cardLockedGO, _cardUnlockedGO;
    engine::Ref<engine::Image> _background, _levelImage;
    engine::Ref<engine::GridLayoutGroup> _gridLayout;
    engine::Ref<PostcardStageCounter> _counter;
    engine::Ref<engine::CanvasGroup> _canvasGroup;
    engine::Ref<engine::Button> _missClickButton;                ///< may be none
    engine::Ref<PostcardStageAnimationBase> _postcardAnimation;  ///< none: the game's, if it has one

    StageState _state = StageState::Locked;
    std::vector<engine::Ref<PostcardLevelView>> _levelViews;
    IPostcardAnimationController* _gameAnimation = nullptr;
    PostcardAnimationData _animationData;
    engine::Animation _fade{this}, _win{this};

    REFLECT(PostcardStageView, (engine::Component), _winAnimationRoot, _cardLockedGO, _cardUnlockedGO, _background,
            _levelImage, _gridLayout, _counter, _canvasGroup, _missClickButton, _postcardAnimation)
};

}  // namespace quillora::postcard
