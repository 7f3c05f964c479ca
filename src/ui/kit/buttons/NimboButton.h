#pragma once

#include "engine/draw/Image.h"
#include "engine/object/RectTransform.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"

namespace quillora::kit {

/// Beside an engine button: keeps its click handlers, so that a caller can take back just its own.
///
///     _back->Subscribe({this, &GameWindowView::OnBack});
///     _back->Unsubscribe({this, &GameWindowView::OnBack});
class NimboButton : public engine::Component {
public:
    using Handler = engine::Callback<void()>;

    /// None when the object has no button; then nothing here does anything.
    engine::Button* Button() const { return get<engine::Button>(); }

    /// A handler that is added twice is called twice, and is removed by one call.
    virtual void Subscribe(const Handler& onClick);
    virtual void Unsubscribe(const Handler& onClick);
    virtual void UnsubscribeAll();

protected:
    void onDestroyed() override { UnsubscribeAll(); }

private:
    REFLECT(NimboButton, (engine::Component))
};

/// One whose looks and size are set by code. It may lack the background and the label.
class ExtendedNimboButton : public NimboButton {
public:
    engine::Vec2 AnchoredPosition() const { return rect().anchoredPosition(); }
    void SetAnchoredPosition(engine::Vec2 position) { rect().setAnchoredPosition(position); }
    bool Interactable() const { return Button() && Button()->interactable(); }
    void SetInteractable(bool interactable);
    void SetActive(bool active) { object().setActive(active); }
    /// An invisible button keeps its room and doesn't answer.
    void SetVisible(bool isVisible);
    void SetSiblingIndex(std::size_t index) { object().setSiblingIndex(index); }

    void SetSprite(engine::Ref<engine::Sprite> sprite);
    void SetBgColor(engine::Color color);
    void SetTitle(std::string text);
    void SetTextColor(engine::Color color);
    /// What the text covers, in the label's coordinates.
    engine::Rect GetTextBounds() const { return _lableText ? _lableText->renderedBounds() : engine::Rect(); }

    void SetSize(engine::Vec2 size) { rect().setSizeDelta(size); }
    void SetWidth(float value) { SetSize({value, rect().height()}); }
    void SetHeight(float value) { SetSize({rect().width(), value}); }
    /// As wide as the text and the padding, which is that of both sides together.
    void SetWidthByText(float borderTextPadding) { AskForWidth(GetTextBounds().width + borderTextPadding); }
    /// The same up to a limit, beyond which the text gets smaller.
    void SetWidthByTextConstrain(float borderTextPadding, float maxWidth);

private:
    void AskForWidth(float width);

    engine::Ref<engine::Image> _bg;
    engine::Ref<engine::Label> _lableText;

    REFLECT(ExtendedNimboButton, (NimboButton), _bg, _lableText)
};

}  // namespace quillora::kit
