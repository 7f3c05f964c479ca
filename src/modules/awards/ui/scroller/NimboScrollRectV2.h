#pragma once

#include "engine/object/RectTransform.h"
#include "engine/ui/ScrollView.h"
#include "modules/awards/ui/scroller/AwardsDragListener.h"

namespace quillora::awards {

/// An upright scroll view that stops at its ends, and leaves drags that begin sideways to the pages around it. Its
/// content hangs from the top of the viewport.
class NimboScrollRectV2 : public engine::ScrollView {
public:
    NimboScrollRectV2();

    int ScrollIndex = 0;  ///< of the tab that it belongs to
    /// The content has moved; with `ScrollIndex`.
    engine::Event<int> ContentPositionUpdate;

    /// Without them, sideways drags do nothing.
    void SetParentCompoments(engine::Ref<engine::ScrollView> scrollRect, engine::Ref<AwardsDragListener> dragListener);
    void SetParentCompomentsNull() { SetParentCompoments(nullptr, nullptr); }
    bool UseParentsComponents() const { return static_cast<bool>(_parentScroll); }
    bool IsHorizontal() const { return _isHorizontal; }

    /// How far the content is scrolled up.
    float ScrolledBy() const { return content()->anchoredPosition().y; }
    void SetContentAnchoredPosition(float y);

    void onBeginDrag(const engine::PointerEvent& event) override;
    void onDrag(const engine::PointerEvent& event) override;
    void onEndDrag(const engine::PointerEvent& event) override;
    void onWheel(const engine::PointerEvent& event) override;

protected:
    void onCreated() override;
    /// Also when the content or the viewport has another size.
    virtual void OnContentPositionUpdate();

private:
    void HandOn(void (engine::DragHandler::*step)(const engine::PointerEvent&), const engine::PointerEvent& event);

    engine::Ref<engine::ScrollView> _parentScroll;
    engine::Ref<AwardsDragListener> _parentDragListener;
    bool _isHorizontal = false;
    float _prevPosition = 0;

    REFLECT(NimboScrollRectV2, (engine::ScrollView))
};

}  // namespace quillora::awards
