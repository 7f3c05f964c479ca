#pragma once

#include "core/data/PlatformDependantScriptableObject.h"
#include "engine/assets/Assets.h"
#include "game/model/level/VexaLevel.h"

namespace kelda::vexa {

/// The levels that ship with the game: those whose files lie in the folder, as `VexaPathHelper::GetLevelPath` names
/// them.
class BuiltInLevelsConfig : public engine::Settings {
public:
    /// Version 0 stands for any.
    bool IsBuiltInLevel(std::uint32_t levelId, std::uint32_t version) const {
        return Find(levelId, version) != nullptr;
    }
    /// The asset file of the level; none when it isn't built in.
    const std::string* Find(std::uint32_t levelId, std::uint32_t version) const;

protected:
    void onLoaded() override;

private:
    std::string _folder;
    std::map<std::pair<std::uint32_t, std::uint32_t>, std::string> _files;  // by id and version

    REFLECT(BuiltInLevelsConfig, (engine::Settings), _folder)
};

class BuiltInLevelsConfigProvider
    : public quillora::core::PlatformDependantScriptableObject<engine::Ref<BuiltInLevelsConfig>> {
    REFLECT(BuiltInLevelsConfigProvider, (engine::Settings), _assetAndroid)
};

}  // namespace kelda::vexa
