/*
 * Starts the level of a multiplayer game by id and version, and fetches a newer catalog when the
 * local one has another version. RequestLevelStart first tries with what is already downloaded,
 * and only then hands over to a coroutine that waits for the network. A flag tells whether such a
 * level is being opened or played; it is raised by a request and lowered when a window opens and
 * none of the level's own windows is left.
 */
#include "app/modules/multiplayer/MultiplayerLevelAdapter.h"

#include "core/extensions/Delays.h"
#include "core/time/Updaters.h"
#include "engine/motion/Answer.h"
#include "net/Call.h"
#include "screens/session/GameWindowController.h"
#include "screens/session/game_end/WinScreenController.h"
#include "ui/framework/popups/LoadingScreen.h"
#include "ui/framework/windows/WindowsManager.h"
#include "ui/kit/Services.h"

namespace quillora::app {

MultiplayerLevelAdapter::MultiplayerLevelAdapter(std::shared_ptr<MultiplayerContentProvider> contentProvider,
                                                 engine::Ref<game::GameController> gameController)
    : _contentProvider(std::move(contentProvider)), _gameController(std::move(gameController)) {
    ui::WindowsManager::OpenWindowStatic.subscribe(
        this, [this](ui::IWindowController&, ui::IWindowsManager&) { UpdateMultiplayerLevelStatus(); });
}

void MultiplayerLevelAdapter::UpdateMultiplayerLevelStatus() {
    // This method only lowers the flag, so windows opened outside a multiplayer level can't raise
    // it.
    if (!_isActiveMultiplayerLevel) return;
    const auto windows = kit::FindService<ui::WindowsManager>();
    _isActiveMultiplayerLevel = windows && (windows->IsOpened<ui::NimboLoadingScreenController>() ||
                                            windows->IsOpened<session::GameWindowController>() ||
                                            windows->IsOpened<session::WinScreenController>());
}

void MultiplayerLevelAdapter::RequestLevelStart(std::uint32_t levelId, std::uint32_t levelVersion,
                                                const std::string& fromScreenId,
                                                std::function<bool(const std::string&)> onFound,
                                                std::function<void(bool)> callback) {
    _isActiveMultiplayerLevel = true;
    // Catalogs fetched earlier take effect first, which may spare the wait for a download.
    _contentProvider->UpdateCatalogs();
    if (TryStart(levelId, levelVersion, fromScreenId, onFound)) return net::Call(callback, true);
    const auto other = _contentProvider->FindLevelById(levelId);
    if (!other) {
        // No catalog knows the level in any version, so there is no single locale to wait for. All
        // are fetched in the background, and a later request can use them through UpdateCatalogs.
        _contentProvider->FetchRemoteCatalogs();
        return net::Call(callback, false);
    }
    // Everything is copied, as the coroutine may call this after RequestLevelStart has returned
    // and its reference parameters are gone.
    const auto tryStart = [=, this] { return TryStart(levelId, levelVersion, fromScreenId, onFound); };
    core::CoroutineManager::Instance()->StartCor(StartFromNewerCatalog(other->Locale, tryStart, std::move(callback)));
}

/// The friend's catalog is newer, or older. A host may stay silent for ever, and the player sees nothing but that
/// something is awaited.
engine::Routine MultiplayerLevelAdapter::StartFromNewerCatalog(std::string locale, std::function<bool()> tryStart,
                                                               std::function<void(bool)> callback) {
    constexpr float LongestFetch = 10;  // seconds
    const engine::Answer<bool> isNewer;
    // With autoUpdate the new catalog is in effect before the answer arrives, so tryStart already
    // finds the new version.
    _contentProvider->FetchRemoteCatalog(true, locale, isNewer.callback());
    extensions::InvokeAction(
        *core::CoroutineManager::Instance(), [giveUp = isNewer.callback()] { giveUp(false); }, LongestFetch, true);
    const engine::Ref self(this);
    co_await isNewer.wait();
    // The adapter may be gone after the wait, and tryStart uses it, so nothing is called then.
    // Without a newer catalog a second try would meet the same levels, so it is skipped.
    if (self) net::Call(callback, *isNewer && tryStart());
}

bool MultiplayerLevelAdapter::TryStart(std::uint32_t levelId, std::uint32_t levelVersion,
                                       const std::string& fromScreenId,
                                       const std::function<bool(const std::string&)>& onFound) {
    const auto found = _contentProvider->FindLevelById(levelId);
    // The order matters: onFound is asked only once the right version is there, and by returning
    // false it can still stop the start.
    if (!found || found->Level.Version != levelVersion || !onFound(found->Locale)) return false;
    // An error is an answer too: the player stands before a window that only an answer closes.
    return engine::guarded(
        [&] { _gameController->RequestGameStart(game::GameMode::Multiplayer, fromScreenId, found->Level, true); });
}

}  // namespace quillora::app
