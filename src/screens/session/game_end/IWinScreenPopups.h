#pragma once

#include <functional>

#include "engine/base/Event.h"
#include "engine/base/Reflect.h"

namespace quillora::session {

/// The popups that modules have for the game-end window. The game runs without any.
class IWinScreenPopups {
public:
    virtual ~IWinScreenPopups() = default;

    // Both answer whether one has opened.
    /// An offer to make up for a lost game; `onFinallyDone` may be none.
    virtual bool ProcessWinScreenRewardedPopup(bool isWin, std::function<void()> onFinallyDone) = 0;
    virtual bool ProcessWinScreenPopups() = 0;
    /// A module has a new one.
    virtual engine::Event<>& OnPopupRequested() = 0;

    REFLECT(IWinScreenPopups, ())
};

}  // namespace quillora::session
