/*
 * Splits layout into two roles, each asked about one axis at a time: a LayoutSource answers in
 * layoutSize how much room it wants, and a LayoutController sets sizes or places in layOut.
 * LayoutElement only answers, ContentSizeFitter only sets, and a LayoutGroup does both, so that a
 * group can itself be a child of another group. The setters of the element and the groups store
 * the value and mark the object for a rebuild; they move nothing themselves. A subclass that adds
 * a setting should pass it through change, since a plain assignment leaves the old layout
 * standing.
 */
#pragma once

#include "engine/base/Math.h"
#include "engine/object/Component.h"
#include "engine/object/RectTransform.h"
#include "engine/ui/Layout.h"

namespace engine {

/// Says by hand how large an object wants to be; a negative length leaves it to the object's other components.
class LayoutElement : public Component, public LayoutSource {
public:
    float minWidth() const { return _minWidth; }
    float minHeight() const { return _minHeight; }
    float preferredWidth() const { return _preferredWidth; }
    float preferredHeight() const { return _preferredHeight; }
    float flexibleWidth() const { return _flexibleWidth; }
    float flexibleHeight() const { return _flexibleHeight; }
    void setMinWidth(float width) { change(_minWidth, width); }
    void setMinHeight(float height) { change(_minHeight, height); }
    void setPreferredWidth(float width) { change(_preferredWidth, width); }
    void setPreferredHeight(float height) { change(_preferredHeight, height); }
    void setFlexibleWidth(float share) { change(_flexibleWidth, share); }
    void setFlexibleHeight(float share) { change(_flexibleHeight, share); }
    void setLayoutPriority(int priority) { change(_layoutPriority, priority); }
    /// The group above leaves the object where it is.
    bool ignoreLayout() const { return _ignoreLayout; }
    // Marks for both directions of the change, since it alters which children a group above counts
    // and so where their siblings stand.
    void setIgnoreLayout(bool ignore) { change(_ignoreLayout, ignore); }

    LayoutSize layoutSize(Axis axis) override;
    int layoutPriority() const override { return _layoutPriority; }

protected:
    void onEnabled() override { Layout::markForRebuild(object()); }
    void onDisabled() override { Layout::markForRebuild(object()); }

private:
    // T is deduced from both arguments, so the value must have exactly the field's type; a call
    // with an int for a float field would not compile.
    template <class T>
    void change(T& field, T value) {
        // The exchange stores the value and returns the old one, so setting the same value again
        // costs no rebuild: a width going from -1 to 50 marks once, a second 50 does not. A NaN
        // never equals itself and would mark at each call.
        if (std::exchange(field, value) != value) Layout::markForRebuild(object());
    }

    // A new element starts with no wish at all. Zero is no substitute for -1 here: it is a real
    // answer, namely that the object wants no length.
    float _minWidth = -1, _minHeight = -1, _preferredWidth = -1, _preferredHeight = -1, _flexibleWidth = -1,
          _flexibleHeight = -1;
    int _layoutPriority = 1;
    bool _ignoreLayout = false;

    REFLECT(LayoutElement, (Component), _minWidth, _minHeight, _preferredWidth, _preferredHeight, _flexibleWidth,
            _flexibleHeight, _layoutPriority, _ignoreLayout)
};

/// Gives the own object the size that its components ask for.
class ContentSizeFitter : public Component, public LayoutController {
public:
    enum class Fit { Unconstrained, MinSize, PreferredSize };
    Fit horizontalFit() const { return _horizontalFit; }
    Fit verticalFit() const { return _verticalFit; }
    void setHorizontalFit(Fit fit);
    void setVerticalFit(Fit fit);

    void layOut(Axis axis) override;

protected:
    // The fitter is no LayoutSource, so switching it off withdraws no wish that a group above has
    // counted; only switching it on asks for a layout.
    void onEnabled() override { Layout::markForRebuild(object()); }

private:
    Fit _horizontalFit = Fit::Unconstrained, _verticalFit = Fit::Unconstrained;

    REFLECT(ContentSizeFitter, (Component), _horizontalFit, _verticalFit)
};
ENUM_NAMES(ContentSizeFitter::Fit, Unconstrained, MinSize, PreferredSize)

enum class Alignment {
    // clang-format off
    UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft, LowerCenter, LowerRight
    // clang-format on
};
// The enumerators run row by row, three to a row, so that value % 3 is the column and value / 3
// the row: MiddleRight is 5, hence column 2 and row 1. A value put in the middle would shift those
// after it.
ENUM_NAMES(Alignment, UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft, LowerCenter,
           LowerRight)

/// Places the object's active children and asks for the room they need.
class LayoutGroup : public Component, public LayoutSource, public LayoutController {
public:
    Insets padding() const { return _padding; }
    void setPadding(Insets padding) { change(_padding, padding); }
    Alignment childAlignment() const { return _childAlignment; }
    void setChildAlignment(Alignment alignment) { change(_childAlignment, alignment); }

    // Tells a group, which arranges other objects, from a controller such as ContentSizeFitter,
    // which sizes its own object and doesn't override this.
    bool placesChildren() const override { return true; }

protected:
    void onEnabled() override { markForRebuild(); }
    void onDisabled() override { markForRebuild(); }
    void markForRebuild() { Layout::markForRebuild(object()); }

    // Only the field decides T here; type_identity_t keeps the value out of the deduction, so that
    // an argument of another type is converted instead of refused.
    template <class T>
    void change(T& field, std::type_identity_t<T> value) {
        if (std::exchange(field, value) != value) markForRebuild();
    }

    /// The active children that no layout element takes out.
    std::vector<RectTransform*> children() const;
    float paddingAlong(Axis axis) const;
    /// The share of spare room that goes before the contents.
    float alignmentAlong(Axis axis) const;
    /// Where contents of the given length begin, measured from the left or the top.
    float startOf(Axis axis, float length) const;
    float lengthOf(Axis axis) const;
    /// Puts a child at a distance from the left or the top edge.
    void place(RectTransform& child, Axis axis, float start, float length) const;

private:
    Insets _padding;
    Alignment _childAlignment = Alignment::UpperLeft;

    REFLECT(LayoutGroup, (Component), _padding, _childAlignment)
};

/// Children in a row or a column.
class LinearLayoutGroup : public LayoutGroup {
public:
    float spacing() const { return _spacing; }
    void setSpacing(float spacing) { change(_spacing, spacing); }
    /// On: the group sets the children's sizes, else only their places.
    bool childControlWidth() const { return _childControlWidth; }
    bool childControlHeight() const { return _childControlHeight; }
    void setChildControlWidth(bool on) { change(_childControlWidth, on); }
    void setChildControlHeight(bool on) { change(_childControlHeight, on); }
    /// Children that don't ask for spare room share it too.
    bool childForceExpandWidth() const { return _childForceExpandWidth; }
    bool childForceExpandHeight() const { return _childForceExpandHeight; }
    void setChildForceExpandWidth(bool on) { change(_childForceExpandWidth, on); }
    void setChildForceExpandHeight(bool on) { change(_childForceExpandHeight, on); }

    LayoutSize layoutSize(Axis axis) override;
    void layOut(Axis axis) override;

protected:
    explicit LinearLayoutGroup(Axis along) : _along(along) {}

private:
    LayoutSize sizeOf(const RectTransform& child, Axis axis) const;
    // Takes no axis because it can only mean _along; the other direction gets its axis as an
    // argument.
    void layOutAlong();
    void layOutAcross(Axis axis);

    // Set once by the constructor, without a setter and outside the reflected fields: the
    // direction belongs to the class, and a row can't be turned into a column.
    Axis _along;
    float _spacing = 0;
    bool _childControlWidth = true, _childControlHeight = true, _childForceExpandWidth = false,
         _childForceExpandHeight = false;

    REFLECT(LinearLayoutGroup, (LayoutGroup), _spacing, _childControlWidth, _childControlHeight, _childForceExpandWidth,
            _childForceExpandHeight)
};

class HorizontalLayoutGroup : public LinearLayoutGroup {
public:
    HorizontalLayoutGroup() : LinearLayoutGroup(Axis::Horizontal) {}

private:
    REFLECT(HorizontalLayoutGroup, (LinearLayoutGroup))
};

class VerticalLayoutGroup : public LinearLayoutGroup {
public:
    VerticalLayoutGroup() : LinearLayoutGroup(Axis::Vertical) {}

private:
    REFLECT(VerticalLayoutGroup, (LinearLayoutGroup))
};

/// Children in equal cells.
class GridLayoutGroup : public LayoutGroup {
public:
    enum class Corner { UpperLeft, UpperRight, LowerLeft, LowerRight };
    enum class Constraint { Flexible, FixedColumnCount, FixedRowCount };

    Vec2 cellSize() const { return _cellSize; }
    void setCellSize(Vec2 size) { change(_cellSize, size); }
    Vec2 spacing() const { return _spacing; }
    void setSpacing(Vec2 spacing) { change(_spacing, spacing); }
    Corner startCorner() const { return _startCorner; }
    void setStartCorner(Corner corner) { change(_startCorner, corner); }
    /// Horizontal: row by row.
    Axis startAxis() const { return _startAxis; }
    void setStartAxis(Axis axis) { change(_startAxis, axis); }
    /// Flexible: as many columns as the width holds.
    Constraint constraint() const { return _constraint; }
    void setConstraint(Constraint constraint) { change(_constraint, constraint); }
    int constraintCount() const { return _constraintCount; }
    // Clamps before the comparison in change: 0 or -3 is stored as 1, and setting 0 twice marks
    // once at most.
    void setConstraintCount(int count) { change(_constraintCount, std::max(1, count)); }

    LayoutSize layoutSize(Axis axis) override;
    void layOut(Axis axis) override;

private:
    // The number of cells is needed because a fixed number of rows alone gives no columns: 7 cells
    // in 2 rows need 4.
    int columns(int cells) const;

    Vec2 _cellSize{100, 100}, _spacing;
    Corner _startCorner = Corner::UpperLeft;
    Axis _startAxis = Axis::Horizontal;
    Constraint _constraint = Constraint::Flexible;
    int _constraintCount = 2;

    REFLECT(GridLayoutGroup, (LayoutGroup), _cellSize, _spacing, _startCorner, _startAxis, _constraint,
            _constraintCount)
};
ENUM_NAMES(GridLayoutGroup::Corner, UpperLeft, UpperRight, LowerLeft, LowerRight)
ENUM_NAMES(GridLayoutGroup::Constraint, Flexible, FixedColumnCount, FixedRowCount)

}  // namespace engine
