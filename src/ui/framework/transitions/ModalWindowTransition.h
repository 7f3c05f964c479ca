#pragma once

#include "engine/draw/Mask.h"
#include "engine/ui/Canvas.h"
#include "ui/framework/transitions/Blackout.h"
#include "ui/framework/transitions/NimboTransition.h"

namespace quillora::ui {

/// Beside the view of a window that is a card over others.
class IAnimatedModalWindow {
public:
    virtual ~IAnimatedModalWindow() = default;
    virtual engine::RectTransform& GetContent() = 0;
    /// What dims the windows behind the card.
    virtual void PlayBackgroundFade(NimboTransitionType type, float duration, engine::Ease curve) = 0;
    virtual void DisableBackground() = 0;
    virtual void EnableBackground() = 0;
    /// What dims the card itself: all of the window, or the card only.
    virtual void PlayModalFullBlackout(NimboTransitionType type, float duration, engine::Ease curve) = 0;
    virtual void PlayModalContentBlackout(NimboTransitionType type, float duration, engine::Ease curve) = 0;
    /// Shows the card only within its place.
    virtual void SetMask(bool isOn) = 0;
};

class ModalWindowBehaviour : public engine::Component, public IAnimatedModalWindow {
public:
    engine::RectTransform& GetContent() override { return *_contentRect; }
    void PlayBackgroundFade(NimboTransitionType type, float duration, engine::Ease curve) override;
    void DisableBackground() override { _background->object().setActive(false); }
    void EnableBackground() override { _background->object().setActive(true); }
    void PlayModalFullBlackout(NimboTransitionType type, float duration, engine::Ease curve) override;
    void PlayModalContentBlackout(NimboTransitionType type, float duration, engine::Ease curve) override;
    void SetMask(bool isOn) override;

protected:
    void onDisabled() override;

private:
    engine::Ref<engine::RectTransform> _contentRect;
    engine::Ref<engine::CanvasGroup> _modalContentBlackoutCanvasGroup, _modalFullBlackoutCanvasGroup;
    engine::Ref<engine::Image> _background;
    engine::Ref<engine::Mask> _mask;
    engine::Ref<engine::Graphic> _maskGraphic;
    Blackout _backgroundFade{this};
    engine::Animation _contentBlackout{this}, _fullBlackout{this};

    REFLECT(ModalWindowBehaviour, (engine::Component), _contentRect, _modalContentBlackoutCanvasGroup,
            _modalFullBlackoutCanvasGroup, _background, _mask, _maskGraphic)
};

/// `New`: a card over a full window, or over another card, which steps back. `Change`: one card takes another's place.
enum class ModalOpenType { New, Change };
ENUM_NAMES(ModalOpenType, New, Change)

class ModalWindowTransition : public IWindowTransition {
public:
    static constexpr float AnimationDuration = 0.3f, NavigationBarColorChangedDuration = 0.15f,
                           NavigationBarColorChangedDelay = 0.15f;
    /// Of a card that has stepped back, and how far it still looks out above.
    static constexpr float ScaleFactor = 0.95f, Offset = 12;

    ModalWindowTransition(NimboTransitionType type, ModalOpenType openType) : _type(type), _openType(openType) {}
    void Transition(engine::Object& oldWindow, engine::Object& newWindow, std::function<void()> onComplete) override;

private:
    using Action = std::function<void()>;
    struct Windows {
        engine::Object &Old, &New;
        engine::Ref<IAnimatedModalWindow> OldModal, NewModal;
        engine::RectTransform &OldContent, &NewContent;
    };
    void Open(const Windows& windows, Action onComplete) const;
    void Change(const Windows& windows, Action onComplete) const;
    void Close(const Windows& windows, Action onComplete) const;
    void ChangeBack(const Windows& windows, Action onComplete) const;

    NimboTransitionType _type;
    ModalOpenType _openType;
    engine::Ease _curve = AnimationUtils::DefaultCurve();
};

}  // namespace quillora::ui
