#pragma once

#include "engine/base/Subscriptions.h"
#include "modules/multiplayer/MultiplayerManager.h"

namespace quillora::session {
class GameInstanceDependencies;
}

namespace quillora::app {

/// Keeps the names on the game's screen as the friends have them now.
class MultiplayerGameTitleUpdater : public engine::Tracked {
public:
    MultiplayerGameTitleUpdater(session::GameInstanceDependencies& dependencies,
                                multiplayer::MultiplayerManager& manager)
        : _dependencies(dependencies), _manager(manager) {}

    void Subscribe();
    void Unsubscribe() { _changes.end(); }

private:
    void UpdateGameTitle();

    session::GameInstanceDependencies& _dependencies;
    multiplayer::MultiplayerManager& _manager;
    engine::Subscriptions _changes;
};

}  // namespace quillora::app
