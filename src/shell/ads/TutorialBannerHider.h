#pragma once

#include "core/di/Initialize.h"

namespace quillora::shell {

/// Keeps the banner away from the lessons of the first game.
class TutorialBannerHider : public core::VInitializeBase {
public:
    TutorialBannerHider();
    /// The last lesson has gone.
    void OnTutorialShown();

protected:
    void OnInitialize() override;

private:
    REFLECT(TutorialBannerHider, (core::VInitializeBase))
};

}  // namespace quillora::shell
