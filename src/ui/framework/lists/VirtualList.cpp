#include "ui/framework/lists/VirtualList.h"

#include "engine/motion/Tween.h"

namespace quillora::ui {

void VirtualList::onCreated() {
    ScrollView().onValueChanged.subscribe(this, [this](engine::Vec2) { UpdateViews(); });
}

// ---- The entries

void VirtualList::Reload(float normalizedPosition) {
    RecycleAll();
    Measure();
    SetScrollPosition(normalizedPosition * ScrollSize());
}

void VirtualList::Measure() {
    const int count = _source ? _source->GetNumberOfCells() : 0;
    _spans.clear();
    double start = IsHorizontal() ? _padding.left : _padding.top, end = start;
    for (int index = 0; index < count; ++index, start = end + _spacing) {
        end = start + _source->GetCellViewSize(index);
        _spans.push_back({static_cast<float>(start), static_cast<float>(end)});
    }
    _length = static_cast<float>(end) + (IsHorizontal() ? _padding.right : _padding.bottom);

    engine::RectTransform& content = *ScrollView().content();
    content.setPivot({0, 1});
    content.setAnchors({0, IsHorizontal() ? 0.f : 1.f}, {IsHorizontal() ? 0.f : 1.f, 1});
    content.setSizeDelta(IsHorizontal() ? engine::Vec2{_length, 0} : engine::Vec2{0, _length});
}

// ---- The views

void VirtualList::UpdateViews() {
    if (!_source) return;
    constexpr float Sliver = 0.05f;  // of a neighbour, which only rounding brings into view
    const float from = ScrollPosition() - _lookAhead + Sliver;
    const float to = ScrollPosition() + ViewportLength() + _lookAhead - Sliver;
    const auto countWhile = [this](auto holds) {
        return static_cast<int>(std::partition_point(_spans.begin(), _spans.end(), holds) - _spans.begin());
    };
    const int first = countWhile([from](Span span) { return span.End <= from; });
    const int last = countWhile([to](Span span) { return span.Start < to; }) - 1;

    for (; !_active.empty() && _active.front()->_dataIndex < first; _active.pop_front()) Recycle(*_active.front());
    for (; !_active.empty() && _active.back()->_dataIndex > last; _active.pop_back()) Recycle(*_active.back());
    if (first > last) return;
    if (_active.empty()) _active.emplace_back(&Show(first));
    while (_active.front()->_dataIndex > first) _active.emplace_front(&Show(_active.front()->_dataIndex - 1));
    while (_active.back()->_dataIndex < last) _active.emplace_back(&Show(_active.back()->_dataIndex + 1));
}

VirtualListCell& VirtualList::Show(int dataIndex) {
    _askedIndex = dataIndex;
    return _source->GetCellView(*this, dataIndex);
}

VirtualListCell& VirtualList::GetCellView(const engine::Template& view) {
    auto& idle = _idle[&view];
    if (idle.empty()) idle.emplace_back(&view.instantiate<VirtualListCell>(&ScrollView().content()->object()));
    VirtualListCell& cell = *idle.back();
    idle.pop_back();
    cell._template = &view;
    cell._dataIndex = _askedIndex;
    Place(cell.rect(), _spans.at(_askedIndex));
    cell.object().setActive(true);
    return cell;
}

void VirtualList::Place(engine::RectTransform& cell, Span span) const {
    if (IsHorizontal()) {
        cell.setAnchors({0, 0}, {0, 1});
        cell.setOffsetMin({span.Start, _padding.bottom});
        cell.setOffsetMax({span.End, -_padding.top});
    } else {
        cell.setAnchors({0, 1}, {1, 1});
        cell.setOffsetMin({_padding.left, -span.End});
        cell.setOffsetMax({-_padding.right, -span.Start});
    }
}

void VirtualList::Recycle(VirtualListCell& cell) {
    CellViewWillRecycle.raise(cell);
    cell._dataIndex = -1;
    cell.object().setActive(false);
    _idle[cell._template].emplace_back(&cell);
}

void VirtualList::RecycleAll() {
    // From the last, so that a reload in the same place gives each entry the view that it had.
    for (; !_active.empty(); _active.pop_back()) Recycle(*_active.back());
}

void VirtualList::ClearAll() {
    RecycleAll();
    for (const auto& [view, cells] : std::exchange(_idle, {}))
        for (const auto& cell : cells) cell->object().destroy();
    _spans.clear();
}

VirtualListCell* VirtualList::GetCellViewAtDataIndex(int dataIndex) const {
    if (_active.empty() || dataIndex < _active.front()->_dataIndex || dataIndex > _active.back()->_dataIndex)
        return nullptr;
    return _active[dataIndex - _active.front()->_dataIndex].get();
}

// ---- The position

float VirtualList::ViewportLength() const {
    return IsHorizontal() ? ScrollView().viewport().width() : ScrollView().viewport().height();
}

float VirtualList::ScrollSize() const {
    return std::max(0.f, _length - ViewportLength());
}

float VirtualList::ScrollPosition() const {
    const engine::Vec2 shift = ScrollView().content()->anchoredPosition();
    return IsHorizontal() ? -shift.x : shift.y;
}

void VirtualList::SetScrollPosition(float position) {
    position = std::clamp(position, 0.f, ScrollSize());
    ScrollView().stopMovement();
    ScrollView().content()->setAnchoredPosition(IsHorizontal() ? engine::Vec2{-position, 0}
                                                               : engine::Vec2{0, position});
    UpdateViews();
}

float VirtualList::PositionOf(const Jump& jump) const {
    if (_spans.empty()) return 0;
    const Span span = _spans[std::clamp(jump.DataIndex, 0, NumberOfCells() - 1)];
    const float position = engine::lerp(span.Start, span.End, jump.CellOffset) - jump.ListOffset * ViewportLength();
    return std::clamp(position, 0.f, ScrollSize());
}

void VirtualList::JumpToDataIndex(const Jump& jump, std::function<void()> onComplete) {
    const auto step = [this, jump, start = ScrollPosition()](float share) {
        SetScrollPosition(std::lerp(start, PositionOf(jump), share));
    };
    auto motion = engine::tween(0.f, 1.f, step).over(jump.Seconds).ease(jump.Ease);
    if (onComplete) motion.onCompleted(std::move(onComplete));
    _jump.play(std::move(motion));
    if (jump.Seconds <= 0) _jump.complete();
}

}  // namespace quillora::ui
