#pragma once

#include "engine/assets/Asset.h"

namespace quillora::platform {
class IConfigController;
}

namespace quillora::storage {
class LocalStorage;
}

namespace quillora::postcard {

class ILevelPreviewController;
class IPostcardAnimationController;

class PostcardSettingsScriptable : public engine::Settings {
public:
    std::string ClickSoundId;  ///< one of the game's own sounds
    bool UseOpenFade = true;
    float PostcardWinDelay = 0;  ///< seconds before a finished postcard's animation

    bool IsValid(std::string& error) const;

    REFLECT(PostcardSettingsScriptable, (engine::Settings), ClickSoundId, UseOpenFade, PostcardWinDelay)
};

/// What the game gives the postcards.
struct PostcardControllerInitializationData {
    engine::Ref<PostcardSettingsScriptable> Settings;
    engine::Ref<platform::IConfigController> ConfigController;
    engine::Ref<storage::LocalStorage> LocalStorage;
    bool IsEnabledByDefault = false;      ///< while the remote configuration doesn't say
    bool IsSyncLevelsInProgress = false;  ///< synchronisation also carries levels that are only begun
    // Either may be none.
    std::shared_ptr<IPostcardAnimationController> PostcardAnimation;
    std::shared_ptr<ILevelPreviewController> LevelPreviewController;

    /// Throws with the first thing that is wrong.
    void Validate() const;
};

}  // namespace quillora::postcard
