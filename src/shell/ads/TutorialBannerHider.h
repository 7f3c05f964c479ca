#pragma once

#include "core/di/Initialize.h"
#include "engine/base/AtEnd.h"

namespace quillora::shell {

/// Keeps the banner away from the lessons of the first game.
class TutorialBannerHider : public core::VInitializeBase {
public:
    TutorialBannerHider();
    /// The last lesson has gone.
    void OnTutorialShown() { _withoutBanner.end(); }

protected:
    void OnInitialize() override;

private:
    engine::AtEnd _withoutBanner;

    REFLECT(TutorialBannerHider, (core::VInitializeBase))
};

}  // namespace quillora::shell
