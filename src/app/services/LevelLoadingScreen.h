#pragma once

#include "game_data/levels/OnPlayRequestLevelLoader.h"

namespace quillora::app {

/// Shows the download of a level in the current scene.
class LevelLoadingScreen : public engine::Tracked, public kelda::vexa::ILevelLoadingScreen {
public:
    void Open(std::function<void()> onLeft) override;
    void Close() override;
    void OpenNoInternetPopup() override;
    void OpenSomethingWrongPopup() override;

    REFLECT(LevelLoadingScreen, (engine::Tracked, kelda::vexa::ILevelLoadingScreen))
};

}  // namespace quillora::app
