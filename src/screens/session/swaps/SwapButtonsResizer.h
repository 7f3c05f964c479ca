#pragma once

#include "engine/text/Label.h"
#include "engine/ui/LayoutGroup.h"

namespace quillora::session {

/// Knows how one button can give its label more room.
class SwapLabelResizerBase : public engine::Component {
public:
    float ButtonWidth() const { return _buttonRectTransform->width(); }
    /// What the label lacks; 0 when it fits.
    virtual float AdditionalRequiredWidth() const = 0;
    /// On each side.
    virtual float PaddingWidth() const = 0;

    virtual void IncreaseButtonWidth(float width);
    /// Half of it on each side.
    virtual void DecreasePaddingsWidth(float total) = 0;
    void EnableAutoSizing() { _label->setAutoSize(true); }

protected:
    engine::Ref<engine::RectTransform> _buttonRectTransform;
    engine::Ref<engine::Label> _label;

    REFLECT(SwapLabelResizerBase, (engine::Component), _buttonRectTransform, _label)
};

/// For a label that stretches with its button.
class DefaultSwapLabelResizer : public SwapLabelResizerBase {
public:
    float AdditionalRequiredWidth() const override;
    float PaddingWidth() const override { return -_label->rect().sizeDelta().x / 2; }
    void DecreasePaddingsWidth(float total) override;

    REFLECT(DefaultSwapLabelResizer, (SwapLabelResizerBase))
};

/// For a label in a row between two spaces.
class SwapLabelWithLayoutResizer : public SwapLabelResizerBase {
public:
    float AdditionalRequiredWidth() const override;
    float PaddingWidth() const override { return _leftSpace->preferredWidth(); }
    void IncreaseButtonWidth(float width) override;
    void DecreasePaddingsWidth(float total) override;

private:
    engine::Ref<engine::LayoutElement> _labelLayoutElement, _leftSpace, _rightSpace;

    REFLECT(SwapLabelWithLayoutResizer, (SwapLabelResizerBase), _labelLayoutElement, _leftSpace, _rightSpace)
};

/// Makes the two confirming buttons of the default style hold their translated labels. They grow into the free room,
/// then give up padding, then the space between them; only then does the type shrink.
class SwapButtonsResizer : public engine::Component {
public:
    /// Only the first call counts.
    void ResizeButtons();

private:
    /// The needier one first. Answers how much of the room was taken.
    float WidenButtons(float room);
    bool AreNeedsMet() const;

    engine::Ref<SwapLabelResizerBase> _swapButtonWithAdsResizer, _swapAndPassButtonResizer;
    engine::Ref<engine::HorizontalLayoutGroup> _buttonsLayout;
    bool _hasPerformedResizing = false;

    REFLECT(SwapButtonsResizer, (engine::Component), _swapButtonWithAdsResizer, _swapAndPassButtonResizer,
            _buttonsLayout)
};

}  // namespace quillora::session
