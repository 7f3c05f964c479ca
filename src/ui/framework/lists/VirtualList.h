#pragma once

#include <deque>
#include <map>

#include "engine/assets/Template.h"
#include "engine/motion/Motion.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"

namespace quillora::ui {

class VirtualList;

/// Base of a list's views; it stands at the top of their template. One view shows many entries in its life.
class VirtualListCell : public engine::Component {
public:
    /// -1 while it waits to be used again.
    int DataIndex() const { return _dataIndex; }
    /// Shows its entry again.
    virtual void RefreshCellView() {}

private:
    friend class VirtualList;
    int _dataIndex = -1;
    const engine::Template* _template = nullptr;

    REFLECT(VirtualListCell, (engine::Component))
};

/// What a list shows. Implemented by something tracked.
class IVirtualListSource {
public:
    virtual ~IVirtualListSource() = default;
    virtual int GetNumberOfCells() const = 0;
    /// Along the list. Asked at each `Reload` only.
    virtual float GetCellViewSize(int dataIndex) const = 0;
    /// Takes a view with `list.GetCellView(template)` and lets it show the entry.
    virtual VirtualListCell& GetCellView(VirtualList& list, int dataIndex) = 0;
};

/// A row or column of any length, in the scroll view on its object. Only what is seen has views, so a frame costs the
/// same however long the list is. Positions are lengths from the start, which is at the left or at the top.
class VirtualList : public engine::Component {
public:
    void SetSource(engine::Ref<IVirtualListSource> source) { _source = std::move(source); }
    /// Asks the source anew for everything. 0 is the start and 1 the end.
    void Reload(float normalizedPosition = 0);
    /// Destroys all views; `Reload` makes new ones.
    void ClearAll();
    /// For the source: a view of the template that has its size and place already, one used before if there is one.
    VirtualListCell& GetCellView(const engine::Template& view);

    int NumberOfCells() const { return static_cast<int>(_spans.size()); }
    /// None for an entry that isn't seen.
    VirtualListCell* GetCellViewAtDataIndex(int dataIndex) const;
    /// In the order of their entries.
    const std::deque<engine::Ref<VirtualListCell>>& ActiveCellViews() const { return _active; }

    float ScrollPosition() const;
    void SetScrollPosition(float position);
    /// The last position: what of the list has no room in the viewport.
    float ScrollSize() const;
    float NormalizedScrollPosition() const { return ScrollSize() > 0 ? ScrollPosition() / ScrollSize() : 0; }
    engine::ScrollView& ScrollView() const { return *get<engine::ScrollView>(); }

    struct Jump {
        int DataIndex = 0;
        /// Shares of the viewport and of the cell that come to lie on each other: 0.5 and 0.5 is the middle.
        float ListOffset = 0, CellOffset = 0;
        float Seconds = 0;
        engine::Ease Ease = engine::linear;
    };
    float PositionOf(const Jump& jump) const;
    /// A `Reload` meanwhile doesn't end it; another jump does, without `onComplete`.
    void JumpToDataIndex(const Jump& jump, std::function<void()> onComplete = {});
    void StopJump() { _jump.stop(); }

    engine::Insets Padding() const { return _padding; }
    /// Counts from the next `Reload` on.
    void SetPadding(engine::Insets padding) { _padding = padding; }

    engine::Event<VirtualListCell&> CellViewWillRecycle;

protected:
    void onCreated() override;

private:
    struct Span {
        float Start, End;
    };

    bool IsHorizontal() const { return _axis == engine::Axis::Horizontal; }
    float ViewportLength() const;
    void Measure();
    void UpdateViews();
    VirtualListCell& Show(int dataIndex);
    void Place(engine::RectTransform& cell, Span span) const;
    void Recycle(VirtualListCell& cell);
    void RecycleAll();

    engine::Axis _axis = engine::Axis::Vertical;
    float _spacing = 0;
    engine::Insets _padding;
    float _lookAhead = 0;  ///< entries this near to the viewport have views too

    engine::Ref<IVirtualListSource> _source;
    std::vector<Span> _spans;
    float _length = 0;
    std::deque<engine::Ref<VirtualListCell>> _active;
    std::map<const engine::Template*, std::vector<engine::Ref<VirtualListCell>>> _idle;
    int _askedIndex = -1;  ///< the entry for which the source is being asked
    engine::Animation _jump{this};

    REFLECT(VirtualList, (engine::Component), _axis, _spacing, _padding, _lookAhead)
};

}  // namespace quillora::ui
