#pragma once

#include "engine/draw/Image.h"
#include "modules/events_preparation/ui/IPreparationEvent.h"
#include "modules/events_preparation/ui/widgets/EventPreparationWidgetProgress.h"
#include "ui/widgets/standard/NimboBaseWidgetController.h"

namespace quillora::preparation {

struct EventPreparationWidgetContentData : widgets::NimboAbstractWidgetContentData {
    EventPreparationWidgetContentData(widgets::NimboWidgetId id, IPreparationEvent& ev)
        : NimboAbstractWidgetContentData(id), Event(&ev) {}

    engine::Ref<IPreparationEvent> Event;
    // The widget gives these before it is first shown.
    engine::Ref<engine::RectTransform> ButtonRectTransform, AnimationTarget;
    engine::Ref<engine::Object> ButtonBadge;
};

/// The widget's frame, whose button the gifts fly to.
class EventPreparationBaseWidgetController : public widgets::NimboBaseWidgetController {
public:
    void Initialize(std::shared_ptr<widgets::NimboAbstractWidgetControllerData> data) override;

private:
    engine::Ref<engine::RectTransform> _buttonRectTransform, _animationTarget;
    engine::Ref<engine::Object> _buttonBadge;

    REFLECT(EventPreparationBaseWidgetController, (widgets::NimboBaseWidgetController), _buttonRectTransform,
            _animationTarget, _buttonBadge)
};

/// How far the player is on the way to the next gift; a level that has reached it sends that to the button.
class EventPreparationWidgetContent : public widgets::NimboAbstractWidgetContent {
public:
    float GetContentHeight() const override { return rect().height(); }
    bool OnInit(std::shared_ptr<widgets::NimboAbstractWidgetContentData> data) override;
    void OnSubscribe() override {}
    void OnUnsubscribe() override {}
    void ShowLogic() override;
    void HideLogic() override;
    void OnUnload() override { HideLogic(); }
    void OnOrientationChanged() override {}
    void LaunchAnimation(std::function<void()> onComplete) override;

private:
    IPreparationEvent& Ev() const { return *_data->Event; }
    /// The progress as it was before the level that has just been played, or as it is now.
    void CalculateProgress(bool beforeLastLevel);
    void ShowCompleted(bool isCompleted);
    std::string ProgressText(int points, int target) const;

    void AppendGiftFlight(engine::Sequence& all);
    void AppendButtonPulse(engine::Sequence& all);
    void AppendCompletion(engine::Sequence& all);
    void AppendNextReward(engine::Sequence& all);

    engine::Ref<engine::Image> _giftBox;
    engine::TemplateOf<engine::Image> _giftBoxPrefab;  ///< the same, to fly
    engine::Ref<EventPreparationWidgetProgress> _progress;
    engine::Ref<engine::CanvasGroup> _checkbox, _completed;

    std::shared_ptr<EventPreparationWidgetContentData> _data;
    bool _isCompleted = false;
    bool _isNewAward = false;  ///< the level that has just been played has reached a reward
    bool _isLastItem = false;
    int _itemProgress = 0, _itemTarget = 0, _nextItemTarget = 0;  ///< levels
    engine::Ref<engine::Object> _flyingGift;
    engine::Animation _sequence{this};
    engine::Subscriptions _whileShown;

    REFLECT(EventPreparationWidgetContent, (widgets::NimboAbstractWidgetContent), _giftBox, _giftBoxPrefab, _progress,
            _checkbox, _completed)
};

}  // namespace quillora::preparation
