#pragma once

#include <functional>

#include "engine/base/Ref.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::kit {

/// Gives the back key another meaning for a while, and then the one it had.
///
///     _backKey.Take(Manager(), [this] { Back(); });      // without an action the key does nothing
///     _backKey.Release();
class BackKeyOverride {
public:
    /// Taking it again changes the action only.
    void Take(ui::IWindowsManager& manager, std::function<void()> action = [] {}) {
        if (!_manager) _before = manager.OnEscape();
        _manager = &manager;
        manager.SetOnEscape(std::move(action));
    }
    /// Nothing happens when it isn't held.
    void Release() {
        if (const auto manager = std::exchange(_manager, nullptr))
            manager->SetOnEscape(std::exchange(_before, nullptr));
    }

private:
    engine::Ref<ui::IWindowsManager> _manager;
    std::function<void()> _before;
};

}  // namespace quillora::kit
