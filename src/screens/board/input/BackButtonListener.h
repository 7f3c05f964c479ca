#pragma once

#include "ui/framework/windows/BackButtonListener.h"

namespace quillora::board {

/// Keeps what the back key means to the windows manager on the same object. It doesn't listen itself: the application
/// calls that of the manager whose window was opened last.
class BackButtonListener : public engine::Component, public ui::IBackButtonListener {
public:
    const std::function<void()>& BackClick() const { return _backClick; }
    void SetBackClick(std::function<void()> backClick) override { _backClick = std::move(backClick); }

private:
    std::function<void()> _backClick;

    REFLECT(BackButtonListener, (engine::Component))
};

}  // namespace quillora::board
