#pragma once

#include "engine/base/Event.h"
#include "engine/draw/Image.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Canvas.h"
#include "modules/daily_challenge/cup/DailyChallengeToastType.h"

namespace quillora::daily {

/// The outline that stands in for a cup. While the picture may still come a light passes over it; without a network,
/// and when it has waited long enough, it shows a sign instead and says so.
class CupPlaceholder : public engine::Component {
public:
    /// Only the outline.
    void ShowIdle();
    void ShowLoading();
    /// The light and the wait end; hiding the outline is the caller's.
    void Stop();
    engine::CanvasGroup& Group() const { return *get<engine::CanvasGroup>(); }

    engine::Event<DailyChallengeToastType> GaveUp;

protected:
    void onUpdate() override;

private:
    void ShowReachability();
    engine::Sequence ChangeToSign() const;

    engine::Ref<engine::Image> _loader, _offlineIcon;
    bool _isLoading = false, _wasReachable = true;
    engine::Animation _change{this}, _wait{this};

    REFLECT(CupPlaceholder, (engine::Component), _loader, _offlineIcon)
};

}  // namespace quillora::daily
