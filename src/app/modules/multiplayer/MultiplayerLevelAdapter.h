/*
 * Declares the adapter through which the multiplayer manager has levels started and catalogs
 * fetched. Catalog calls pass straight to the content provider, while a level request ends in
 * GameController, at once or after a download.
 */
#pragma once

#include "app/modules/multiplayer/MultiplayerContentProvider.h"
#include "game/flow/GameController.h"

namespace quillora::app {

/// Turns a friend's game into a running level.
class MultiplayerLevelAdapter : public engine::Tracked, public multiplayer::IMultiplayerLevelAdapter {
public:
    MultiplayerLevelAdapter(std::shared_ptr<MultiplayerContentProvider> contentProvider,
                            engine::Ref<game::GameController> gameController);

    MultiplayerContentProvider& ContentProvider() const { return *_contentProvider; }
    void SubscribeCatalogs() override { _contentProvider->Subscribe(); }
    void FetchRemoteCatalogs() override { _contentProvider->FetchRemoteCatalogs(); }
    bool IsActiveMultiplayerLevel() const override { return _isActiveMultiplayerLevel; }
    // The callback may run before this returns or seconds later, so callers can't rely on either.
    // onFound gets the locale in which the level was found and may be called a second time after a
    // download.
    void RequestLevelStart(std::uint32_t levelId, std::uint32_t levelVersion, const std::string& fromScreenId,
                           std::function<bool(const std::string& locale)> onFound,
                           std::function<void(bool isStarted)> callback) override;

private:
    void UpdateMultiplayerLevelStatus();
    engine::Routine StartFromNewerCatalog(std::string locale, std::function<bool()> tryStart,
                                          std::function<void(bool)> callback);
    bool TryStart(std::uint32_t levelId, std::uint32_t levelVersion, const std::string& fromScreenId,
                  const std::function<bool(const std::string& locale)>& onFound);

    const std::shared_ptr<MultiplayerContentProvider> _contentProvider;
    const engine::Ref<game::GameController> _gameController;
    // Raised as soon as a start is requested, before it is known whether the level can start.
    bool _isActiveMultiplayerLevel = false;
};

}  // namespace quillora::app
