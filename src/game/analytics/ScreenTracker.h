#pragma once

#include <map>
#include <string>
#include <vector>

namespace quillora::ui {
class IWindowController;
}

namespace quillora::game {

/// Knows which windows are open, and so where the player came from.
class ScreenTracker {
public:
    /// The id by which a window is reported when it opens; empty for one that isn't, or that reports itself.
    static std::string GetTrackableScreenId(const ui::IWindowController& window);

    /// The screen that opened last, or the one that was left when none is open.
    const std::string& Placement() const { return _screenIds.empty() ? _lastScreenId : _screenIds.back(); }

    void OnWindowOpened(const ui::IWindowController& window);
    void OnWindowClosed(const ui::IWindowController& window);
    void OnSceneLoading();

private:
    void RememberOldestScreen();

    std::vector<std::string> _screenIds;  ///< in the order they opened
    /// A window may have forgotten its id by the time it closes.
    std::map<const ui::IWindowController*, std::string> _screenIdMap;
    std::string _lastScreenId;
};

}  // namespace quillora::game
