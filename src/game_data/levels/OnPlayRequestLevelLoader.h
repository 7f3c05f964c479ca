#pragma once

#include "engine/motion/Motion.h"
#include "game_data/levels/VexaLevelsDataProvider.h"

namespace kelda::vexa {

/// What the player sees of a level that is downloaded when it should begin.
class ILevelLoadingScreen {
public:
    virtual ~ILevelLoadingScreen() = default;
    /// Above everything else. `onLeft` when the player goes back or the screen is closed in another way.
    virtual void Open(std::function<void()> onLeft) = 0;
    /// Back to the window below it.
    virtual void Close() = 0;
    virtual void OpenNoInternetPopup() = 0;
    virtual void OpenSomethingWrongPopup() = 0;

    REFLECT(ILevelLoadingScreen, ())
};

/// Gets a level that the player wants to play now and that isn't on the device. A player who has left the loading
/// screen hears no more of it, though the download goes on.
class OnPlayRequestLevelLoader : public engine::Tracked {
public:
    static constexpr float Patience = 15;  ///< seconds until a player who still waits is told that something is wrong

    OnPlayRequestLevelLoader();
    /// Closes the loading screen and calls nobody: keep the loader for as long as the player should wait.
    ~OnPlayRequestLevelLoader() override;

    /// `onSuccess` only when the level can be read from the device then.
    void LoadLevel(const VexaLevel& level, const VexaRegularCatalogServerData& catalog, std::function<void()> onSuccess,
                   std::function<void()> onFailed);

private:
    /// False when the player has left.
    bool EndWaiting(int request);

    const engine::Ref<ILevelLoadingScreen> _screen;
    const engine::Ref<VexaLevelsDataLoader> _loader;
    const engine::Ref<VexaLevelsDataProvider> _levels;
    int _requests = 0, _awaited = 0;  // the one that the player waits for; 0: none
    engine::Animation _patience{this};
};

}  // namespace kelda::vexa
