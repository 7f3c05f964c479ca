#include "Impatience.h"

#include "player/WhatIf.h"
#include "shell/scenes/SceneHelper.h"
#include "ui/framework/windows/WindowsManager.h"

using quillora::shell::SceneHelper;
using quillora::ui::IWindowController;
using quillora::ui::IWindowsManager;
using quillora::ui::WindowsManager;

namespace {

constexpr int FirstFrames = 10;

struct Deed {
    const char* name;
    void (*perform)(GamePlayer& player, int frame);
};
const Deed Deeds[] = {
    {"the back key", [](GamePlayer& player, int) { player.back(); }},
    {"a tap",
     [](GamePlayer& player, int frame) {
         // Another one in each frame.
         if (const auto places = sight::touchable(); !places.empty()) player.tap(places[frame % places.size()]);
     }},
    {"leaving the game", [](GamePlayer& player, int) { player.leave(), player.comeBack(); }},
};

/// A window has the input, and something on the screen takes a finger.
bool answers(GamePlayer& player) {
    if (engine::app().isPaused()) player.comeBack();  // the back key has sent the game away
    const IWindowController* top = SceneHelper::TopWindow();
    return top && top->IsSubscribed() && !sight::touchable().empty();
}

std::string flawAfter(const Deed& deed, GamePlayer& player, int frame) {
    player.allowError("Can't write");  // the disk of a copy is full
    const std::size_t errors = player.errors().size();
    for (int i = 0; i < frame; ++i) player.step();
    deed.perform(player, frame);
    const bool isWell = player.waitAtMost(GamePlayer::Patience, [&] { return answers(player); });
    if (player.errors().size() > errors) return player.errors().back();
    return isWell ? "" : fmt::format("\"{}\" is dead: {}", player.screen(), fmt::join(player.texts(), " | "));
}

}  // namespace

Impatience::Impatience() {
    // Alone in its scene a window may have another way back.
    SceneHelper::OnSceneLoadingEvent.subscribe([this](auto) { _isAlone = true; });
    WindowsManager::OpenWindowStatic.subscribe([this](IWindowController& window, IWindowsManager&) {
        _opened = engine::typeOf(window).shortName() + (std::exchange(_isAlone, false) ? ", alone" : "");
    });
}

std::vector<std::string> Impatience::tryNewWindow(GamePlayer& player) {
    std::vector<std::string> flaws;
    const std::string window = std::exchange(_opened, "");
    if (window.empty() || _isTrying || !_known.insert(window).second) return flaws;
    _isTrying = true;
    for (const Deed& deed : Deeds)
        for (int frame = 0; frame < FirstFrames; ++frame)
            if (const auto flaw = whatIf([&] { return flawAfter(deed, player, frame); }); !flaw.empty())
                flaws.push_back(fmt::format("{}: after {} in frame {} {}", window, deed.name, frame, flaw));
    _isTrying = false;
    return flaws;
}
