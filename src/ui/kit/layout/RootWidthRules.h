#pragma once

#include "engine/ui/LayoutGroup.h"
#include "ui/framework/lists/VirtualList.h"

namespace quillora::kit {

/// Base of the components that set a size from the width of the screen's canvas: before their first frame, unless
/// `Apply` came earlier.
class RootWidthRule : public engine::Component {
public:
    void Apply();

protected:
    virtual void ApplyTo(float rootWidth) = 0;
    void onStarted() override;

private:
    bool _applied = false;

    REFLECT(RootWidthRule, (engine::Component))
};

/// Narrows its rectangle to keep the paddings free, but never widens it.
class ContentAdaptiveWidth : public RootWidthRule {
    void ApplyTo(float rootWidth) override;

    float _minWidth = 288, _paddingLeft = 16, _paddingRight = 16;

    REFLECT(ContentAdaptiveWidth, (RootWidthRule), _minWidth, _paddingLeft, _paddingRight)
};

/// All of the width but the paddings.
class ExpandContentWidth : public RootWidthRule {
    void ApplyTo(float rootWidth) override { rect().setWidth(rootWidth - _paddingLeft - _paddingRight); }

    float _paddingLeft = 16, _paddingRight = 16;

    REFLECT(ExpandContentWidth, (RootWidthRule), _paddingLeft, _paddingRight)
};

/// All of the width, up to a limit.
class ContentMaxWidth : public RootWidthRule {
    void ApplyTo(float rootWidth) override { rect().setWidth(std::min(rootWidth, _maxWidth)); }

    float _maxWidth = 375;

    REFLECT(ContentMaxWidth, (RootWidthRule), _maxWidth)
};

/// Pads a list more on screens that are wider than the reference.
class RecyclerPaddingDependOnRootWidth : public RootWidthRule {
    void ApplyTo(float rootWidth) override;

    engine::Ref<ui::VirtualList> _recycler;
    engine::Insets _maxPadding, _minPading;
    float _refCanvasWidth = 360;

    REFLECT(RecyclerPaddingDependOnRootWidth, (RootWidthRule), _recycler, _maxPadding, _minPading, _refCanvasWidth)
};

/// Makes an element higher on screens that are wider than the reference.
class LayoutElementHeightDependOnRootWidth : public RootWidthRule {
    void ApplyTo(float rootWidth) override;

    engine::Ref<engine::LayoutElement> _layoutElement;
    float _maxHeight = 24, _minHeight = 16, _refCanvasWidth = 360;

    REFLECT(LayoutElementHeightDependOnRootWidth, (RootWidthRule), _layoutElement, _maxHeight, _minHeight,
            _refCanvasWidth)
};

}  // namespace quillora::kit
