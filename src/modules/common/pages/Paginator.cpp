/*
 * Marks the current page by moving one active dot among the inactive ones, and remembers which way
 * a click leads. Configure must come before Select, which compares the index with the count.
 */
#include "modules/common/pages/Paginator.h"

namespace quillora::modules {

void Paginator::onCreated() {
    _activeDot->setColor(_activeColor);
    _paginatorButton->onClick.subscribe(this, [this] {
        if (isActiveAndEnabled()) OnPaginatorClick.raise(_isForwardMove);
    });
}

void Paginator::Configure(int count) {
    _currentCount = count;
    _isForwardMove = true;
    Row().setActive(count > 1);
    while (std::ssize(_inactiveDots) < count - 1)
        _inactiveDots.emplace_back(&_inactiveDotPrefab.instantiate(&Row()))->setColor(_inactiveColor);
    // Starts at 1 for the active dot: with a count of 3, two inactive dots are shown and spare
    // ones hidden.
    int shown = 1;
    for (const auto& dot : _inactiveDots) dot->object().setActive(++shown <= count);
}

// Between the ends the direction stays, so clicks on three pages run 0, 1, 2, 1, 0.
void Paginator::Select(int index) {
    if (index + 1 == _currentCount)
        _isForwardMove = false;
    else if (index == 0)
        _isForwardMove = true;
    _activeDot->object().setSiblingIndex(static_cast<std::size_t>(index));
}

void Paginator::SetActiveColor(engine::Color color) {
    _activeColor = color;
    _activeDot->setColor(color);
}

void Paginator::SetInactiveColor(engine::Color color) {
    _inactiveColor = color;
    for (const auto& dot : _inactiveDots) dot->setColor(color);
}

}  // namespace quillora::modules
