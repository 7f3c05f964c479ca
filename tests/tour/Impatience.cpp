#include "Impatience.h"

#include "platform/app/INimboAppController.h"
#include "player/WhatIf.h"
#include "shell/Constants.h"
#include "shell/scenes/SceneHelper.h"
#include "ui/framework/windows/WindowsManager.h"

using ScreenId = quillora::shell::Constants::ScreenId;
using quillora::platform::INimboAppController;
using quillora::shell::SceneHelper;
using quillora::ui::IWindowController;
using quillora::ui::IWindowsManager;
using quillora::ui::WindowsManager;

namespace {

constexpr int FirstFrames = 10;

struct Deed {
    const char* name;
    void (*perform)(BoardPlayer& player, int frame);
};
// After an odd number of frames the impatient player doesn't leave it at that.
const Deed Deeds[] = {
    {"the back key",
     [](BoardPlayer& player, int frame) {
         player.back();
         if (frame % 2 == 1) player.back();
     }},
    {"a tap",
     [](BoardPlayer& player, int frame) {
         // Another one in each frame.
         const auto places = sight::touchable();
         if (places.empty()) return;
         player.tap(places[frame % places.size()]);
         if (frame % 4 == 1 && !engine::app().isPaused()) player.tap(places[frame % places.size()]);
         if (frame % 4 == 3) player.back();
     }},
    {"leaving the game", [](BoardPlayer& player, int) { player.leave(), player.comeBack(); }},
};

/// A window has the input, and something on the screen takes a finger.
bool answers(BoardPlayer& player) {
    if (engine::app().isPaused()) player.comeBack();  // the back key has sent the game away
    player.closeAdvertisement();
    const IWindowController* top = SceneHelper::TopWindow();
    return top && top->IsSubscribed() && !sight::touchable().empty();
}

std::string flawAfter(const Deed& deed, BoardPlayer& player, int frame) {
    player.allowError("Can't write");  // the disk of a copy is full
    const std::size_t errors = player.errors().size();
    for (int i = 0; i < frame; ++i) player.step();
    deed.perform(player, frame);
    const bool isWell = player.waitAtMost(BoardPlayer::Patience, [&] { return answers(player); });
    if (player.errors().size() > errors) return player.errors().back();
    return isWell ? "" : fmt::format("\"{}\" is dead: {}", player.screen(), fmt::join(player.texts(), " | "));
}

}  // namespace

Impatience::Impatience() {
    // Alone in its scene a window may have another way back.
    SceneHelper::OnSceneLoadingEvent.subscribe([this](auto) { _isAlone = true; });
    WindowsManager::OpenWindowStatic.subscribe([this](IWindowController& window, IWindowsManager&) {
        if (window.ScreenId() == ScreenId::WaitingIndicator) return;  // deaf until whoever opened it closes it
        _opened =
            fmt::format("{} in {}{}", engine::typeOf(window).shortName(), engine::enumName(SceneHelper::CurrentScene()),
                        std::exchange(_isAlone, false) ? ", alone" : "");
    });
}

std::vector<std::string> Impatience::tryNewWindow(BoardPlayer& player) {
    std::vector<std::string> flaws;
    const std::string window = std::exchange(_opened, "");
    if (window.empty() || _isTrying || !_known.insert(window).second) return flaws;
    _isTrying = true;
    // They are made when first asked for. If each copy made its own, the services would take the game for somebody
    // else.
    const auto& ids = player.service<INimboAppController>();
    ids.Quid(), ids.Qaid();
    std::vector<std::string> names;
    std::vector<std::function<std::string()>> deeds;
    for (const Deed& deed : Deeds)
        for (int frame = 0; frame < FirstFrames; ++frame) {
            names.push_back(fmt::format("{}: after {} in frame {}", window, deed.name, frame));
            deeds.emplace_back([&, frame] { return flawAfter(deed, player, frame); });
        }
    const std::vector<std::string> said = whatIf(deeds);
    for (std::size_t i = 0; i < said.size(); ++i) {
        if (said[i].empty()) continue;
        // A busy machine may have given the copy too little time.
        const std::string flaw = whatIf({deeds[i]}).front();
        if (!flaw.empty()) flaws.push_back(fmt::format("{} {}", names[i], flaw));
    }
    _isTrying = false;
    return flaws;
}
