#pragma once

#include <functional>

#include "engine/object/Component.h"

namespace quillora::ui {

/// Hears the device's back key for the windows manager on the same object.
class IBackButtonListener {
public:
    virtual ~IBackButtonListener() = default;
    virtual void SetBackClick(std::function<void()> backClick) = 0;
};

class DefaultBackButtonListener : public engine::Component, public IBackButtonListener {
public:
    void SetBackClick(std::function<void()> backClick) override { _backClick = std::move(backClick); }

protected:
    void onUpdate() override;

private:
    std::function<void()> _backClick;

    REFLECT(DefaultBackButtonListener, (engine::Component))
};

}  // namespace quillora::ui
