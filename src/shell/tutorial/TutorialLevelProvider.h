#pragma once

#include "core/di/Initialize.h"
#include "game/model/level/VexaLevel.h"

namespace quillora::shell {

/// Knows which version of the first level this player gets.
class TutorialLevelProvider : public core::VInitializeBase {
public:
    TutorialLevelProvider();

    /// For the profile's locale and the player's test groups, as they are now.
    kelda::vexa::VexaLevel GetTutorialLevel() const;

protected:
    void OnInitialize() override { SetInitialized(); }

private:
    REFLECT(TutorialLevelProvider, (core::VInitializeBase))
};

}  // namespace quillora::shell
