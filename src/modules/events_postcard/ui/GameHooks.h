#pragma once

// What a game may add to the event's screen. Both are optional.

#include <functional>

#include "engine/draw/Image.h"
#include "engine/object/RectTransform.h"

namespace quillora::postcard {

struct LevelPreviewData {
    std::string LevelId;
    std::uint32_t Stage = 0, Difficulty = 0, Metadata = 0;
    engine::Ref<engine::RectTransform> Target;            ///< the level's cell
    engine::Ref<engine::RectTransform> AdditionalTarget;  ///< its icon, or its ring once it is begun
    engine::Ref<engine::RectTransform> AreaRt;            ///< the postcard
    float Scale = 1;
    bool IsNewLevel = true;
    bool IsSubscribed = false;  ///< the preview's own
};

/// A glimpse of the selected level, beside its cell. An `onDone` may be none.
class ILevelPreviewController {
public:
    using Action = std::function<void()>;
    virtual ~ILevelPreviewController() = default;

    virtual bool IsShown() const = 0;
    virtual std::uint32_t Stage() const = 0;
    virtual std::string CurrentLevelId() const = 0;

    virtual void Initialize(std::uint32_t eventType, std::uint32_t eventId) = 0;
    virtual void OnScreenShow(engine::RectTransform& screen) = 0;
    virtual void OnScreenHide() = 0;
    virtual void ShowAnimation(bool animated, Action onDone, bool flag) = 0;
    virtual void HideAnimation(bool animated, Action onDone) = 0;
    /// To the level of the last `SetData`.
    virtual void ChangeView(bool animated, Action onDone) = 0;
    virtual void SetData(LevelPreviewData data) = 0;
    virtual void Subscribe(Action onClick) = 0;
    virtual void Unsubscribe() = 0;
    virtual void DoFinalize() = 0;
};

struct PostcardAnimationData {
    engine::Ref<engine::Image> BackgroundImage, PostcardImage;
    std::uint32_t EventType = 0, EventId = 0, Stage = 0;
};

/// Brings finished postcards to life, unless their template does that itself.
class IPostcardAnimationController {
public:
    virtual ~IPostcardAnimationController() = default;

    virtual void Initialize() = 0;
    virtual void StartAnimation(const PostcardAnimationData& data) = 0;
    virtual void StopAnimation(const PostcardAnimationData& data) = 0;
    virtual void FinalizeAnimation(const PostcardAnimationData& data) = 0;
};

}  // namespace quillora::postcard
