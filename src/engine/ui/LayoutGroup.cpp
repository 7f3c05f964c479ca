/*
 * Turns the wishes of children into sizes and places inside a group, one axis at a time.
 * layoutSize sums up what the children ask for, and layOut spends the length that the group really
 * has; both work on the list from children(). The base class does the arithmetic of padding,
 * alignment and anchors, the linear group divides its room among the children, and the grid gives
 * each a cell of fixed size. Starts are counted from the left or the top edge, and place turns
 * them into anchored positions.
 */
#include "engine/ui/LayoutGroup.h"

namespace engine {

namespace {

float along(Vec2 size, Axis axis) {
    return axis == Axis::Horizontal ? size.x : size.y;
}

void setLength(RectTransform& rect, Axis axis, float length) {
    axis == Axis::Horizontal ? rect.setWidth(length) : rect.setHeight(length);
}

}  // namespace

LayoutSize LayoutElement::layoutSize(Axis axis) {
    return axis == Axis::Horizontal ? LayoutSize{_minWidth, _preferredWidth, _flexibleWidth}
                                    : LayoutSize{_minHeight, _preferredHeight, _flexibleHeight};
}

void ContentSizeFitter::setHorizontalFit(Fit fit) {
    _horizontalFit = fit;
    Layout::markForRebuild(object());
}
void ContentSizeFitter::setVerticalFit(Fit fit) {
    _verticalFit = fit;
    Layout::markForRebuild(object());
}

void ContentSizeFitter::layOut(Axis axis) {
    const Fit fit = axis == Axis::Horizontal ? _horizontalFit : _verticalFit;
    if (fit == Fit::Unconstrained) return;
    // The length comes from the sources on this same object, so a group or label beside the fitter
    // decides it.
    const LayoutSize size = Layout::sizeOf(object(), axis);
    setLength(rect(), axis, fit == Fit::MinSize ? size.min : size.preferred);
}

std::vector<RectTransform*> LayoutGroup::children() const {
    std::vector<RectTransform*> found;
    for (std::size_t i = 0; i < object().childCount(); ++i) {
        const Object& child = object().child(i);
        // A disabled element cannot take its object out of the layout; its ignoreLayout counts
        // only while it is enabled.
        const auto* element = child.active() ? child.get<LayoutElement>() : nullptr;
        if (child.active() && !(element && element->enabled() && element->ignoreLayout()))
            found.push_back(&child.rect());
    }
    return found;
}

float LayoutGroup::paddingAlong(Axis axis) const {
    return axis == Axis::Horizontal ? _padding.left + _padding.right : _padding.top + _padding.bottom;
}

float LayoutGroup::lengthOf(Axis axis) const {
    return along(rect().size(), axis);
}

float LayoutGroup::alignmentAlong(Axis axis) const {
    // The alignments are numbered row by row, three to a row. Number 5 gives 5 % 3 = 2, so 1
    // horizontally, and 5 / 3 = 1, so 0.5 vertically.
    const int place = static_cast<int>(_childAlignment);
    return static_cast<float>(axis == Axis::Horizontal ? place % 3 : place / 3) / 2;
}

float LayoutGroup::startOf(Axis axis, float length) const {
    // For a length of 100, paddings of 10 and contents of 40, 40 are spare, and centred contents
    // start at 10 + 20 = 30. Contents that are too long make this negative and, when centred,
    // stick out equally on both sides.
    const float spare = lengthOf(axis) - paddingAlong(axis) - length;
    return (axis == Axis::Horizontal ? _padding.left : _padding.top) + spare * alignmentAlong(axis);
}

void LayoutGroup::place(RectTransform& child, Axis axis, float start, float length) const {
    const Vec2 size = child.size(), pivot = child.pivot();
    child.setAnchors({0, 1}, {0, 1});
    // Puts back the size read above, in case the new anchors have changed it.
    child.setSize(size);
    setLength(child, axis, length);
    // Only the coordinate of this axis is replaced. Vertical starts count downwards while y grows
    // upwards: start 10, length 20 and a pivot in the middle give -10 - 10 = -20.
    Vec2 position = child.anchoredPosition();
    if (axis == Axis::Horizontal)
        position.x = start + length * pivot.x;
    else
        position.y = -start - length * (1 - pivot.y);
    child.setAnchoredPosition(position);
}

/// What a child asks of this group, which may have to take its size as it is.
LayoutSize LinearLayoutGroup::sizeOf(const RectTransform& child, Axis axis) const {
    const bool lying = axis == Axis::Horizontal;
    const bool controls = lying ? _childControlWidth : _childControlHeight;
    const bool expands = lying ? _childForceExpandWidth : _childForceExpandHeight;
    const float now = along(child.size(), axis);
    // A child whose size is not controlled asks for exactly what it has, so it neither shrinks nor
    // grows; forced expansion can still give it a wider slot.
    LayoutSize size = controls ? Layout::sizeOf(child.object(), axis) : LayoutSize{now, now, 0};
    if (expands) size.flexible = std::max(size.flexible, 1.f);
    return size;
}

LayoutSize LinearLayoutGroup::layoutSize(Axis axis) {
    LayoutSize whole{0, 0, 0};
    const auto all = children();
    for (const RectTransform* child : all) {
        const LayoutSize size = sizeOf(*child, axis);
        // Lengths add up along the group's direction; across it the largest child counts.
        const auto join = [&](float sum, float part) { return axis == _along ? sum + part : std::max(sum, part); };
        whole = {join(whole.min, size.min), join(whole.preferred, size.preferred), join(whole.flexible, size.flexible)};
    }
    // The test for an empty list matters, because size() - 1 is unsigned and would wrap round to a
    // huge number.
    const float gaps = axis == _along && !all.empty() ? _spacing * static_cast<float>(all.size() - 1) : 0;
    const float around = paddingAlong(axis) + gaps;
    return {whole.min + around, whole.preferred + around, whole.flexible};
}

void LinearLayoutGroup::layOut(Axis axis) {
    axis == _along ? layOutAlong() : layOutAcross(axis);
}

void LinearLayoutGroup::layOutAlong() {
    const LayoutSize whole = layoutSize(_along);
    // This includes padding and gaps, as do the sums in whole. Two children with minimum 20 and
    // preferred 60, without either, have sums of 40 and 120: a room of 80 gives a growth of 0.5
    // and 40 to each.
    const float room = lengthOf(_along);
    // Between the smallest and the preferred size all grow alike; what is left then goes by the flexible shares.
    const float growth =
        whole.preferred > whole.min ? std::clamp((room - whole.min) / (whole.preferred - whole.min), 0.f, 1.f) : 1;
    const float spare = std::max(0.f, room - whole.preferred);
    // With a room of 200, the same two children leave 80 spare; flexible shares of 1 and 3 make
    // one share 20, and the lengths 80 and 120.
    const float share = whole.flexible > 0 ? spare / whole.flexible : 0;
    float start =
        startOf(_along, (share > 0 ? room : std::clamp(room, whole.min, whole.preferred)) - paddingAlong(_along));
    const bool controls = _along == Axis::Horizontal ? _childControlWidth : _childControlHeight;
    for (RectTransform* child : children()) {
        const LayoutSize size = sizeOf(*child, _along);
        const float length = lerp(size.min, size.preferred, growth) + size.flexible * share;
        // An uncontrolled child keeps its size and is aligned within its slot: 60 in a slot of 80
        // moves by 10 when centred.
        const float own = controls ? length : along(child->size(), _along);
        place(*child, _along, start + (length - own) * alignmentAlong(_along), own);
        // Moves on by the slot and not by the child's own size, so the slots still add up to the
        // length planned above.
        start += length + _spacing;
    }
}

void LinearLayoutGroup::layOutAcross(Axis axis) {
    const float room = lengthOf(axis) - paddingAlong(axis);
    const bool controls = axis == Axis::Horizontal ? _childControlWidth : _childControlHeight;
    for (RectTransform* child : children()) {
        const LayoutSize size = sizeOf(*child, axis);
        // A flexible child fills the room, others stop at their preferred size, and the minimum
        // holds even if the room is smaller. With minimum 20 and preferred 60, a room of 100 gives
        // 60, or 100 if flexible, and a room of 10 gives 20. The inner max keeps clamp's upper
        // bound from falling below its lower one.
        const float wanted = size.flexible > 0 ? room : size.preferred;
        const float length =
            controls ? std::clamp(room, size.min, std::max(size.min, wanted)) : along(child->size(), axis);
        place(*child, axis, startOf(axis, length), length);
    }
}

int GridLayoutGroup::columns(int cells) const {
    if (_constraint == Constraint::FixedColumnCount) return _constraintCount;
    // Rounds up: 7 cells in 3 rows need 9 / 3 = 3 columns.
    if (_constraint == Constraint::FixedRowCount) return (cells + _constraintCount - 1) / _constraintCount;
    // The last column has no gap behind it, so one is added to the room: 170 for cells of 50 with
    // gaps of 10 gives 180 / 60 = 3. The small addend below keeps a quotient just under a whole
    // number from losing a column.
    const float room = lengthOf(Axis::Horizontal) - paddingAlong(Axis::Horizontal) + _spacing.x;
    return std::max(1, static_cast<int>(room / (_cellSize.x + _spacing.x) + 0.001f));
}

LayoutSize GridLayoutGroup::layoutSize(Axis axis) {
    const int cells = static_cast<int>(children().size());
    const bool free = axis == Axis::Horizontal && _constraint == Constraint::Flexible;
    // A grid that may choose likes to be square.
    const int across = free ? static_cast<int>(std::ceil(std::sqrt(cells))) : std::min(columns(cells), cells);
    // An empty grid has nothing across, and the test keeps it from dividing by zero.
    const int count = axis == Axis::Horizontal ? across : across > 0 ? (cells + across - 1) / across : 0;
    const float step = along(_cellSize + _spacing, axis), gap = along(_spacing, axis);
    const auto length = [&](int number) {
        return paddingAlong(axis) + (number > 0 ? step * static_cast<float>(number) - gap : 0);
    };
    return {length(free ? std::min(cells, 1) : count), length(count), -1};
}

void GridLayoutGroup::layOut(Axis axis) {
    const auto all = children();
    const int cells = static_cast<int>(all.size());
    if (cells == 0) return;
    // No more columns than cells, so that a short single row is aligned by what it really holds.
    const int width = std::min(columns(cells), cells), height = (cells + width - 1) / width;
    const int count = axis == Axis::Horizontal ? width : height;
    const float cell = along(_cellSize, axis), gap = along(_spacing, axis);
    const float start = startOf(axis, static_cast<float>(count) * (cell + gap) - gap);
    const int corner = static_cast<int>(_startCorner);
    // Odd corners fill from the right, and corners 2 and 3 from the bottom; place 0 of 3 then
    // becomes 2.
    const bool backwards = axis == Axis::Horizontal ? corner % 2 == 1 : corner / 2 == 1;
    for (int i = 0; i < cells; ++i) {
        // With 7 cells in a width and height of 3, cell 5 stands in column 2 of row 1 when rows
        // fill first, and in column 1 of row 2 when columns do.
        const int column = _startAxis == Axis::Horizontal ? i % width : i / height;
        const int row = _startAxis == Axis::Horizontal ? i / width : i % height;
        const int place = axis == Axis::Horizontal ? column : row;
        // The class name is needed because the local place hides the method.
        LayoutGroup::place(*all[i], axis,
                           start + static_cast<float>(backwards ? count - 1 - place : place) * (cell + gap), cell);
    }
}

}  // namespace engine
