#pragma once

#include "core/di/Initialize.h"

namespace quillora::shell {

class DudurazarAdsManager;

/// Shows the maker's other games at most once a session, and only over the main menu.
class CrossPromoController : public core::VInitializeBase {
public:
    CrossPromoController();

    /// True when it is shown.
    bool TryShowCrossPromo();
    void DoNotShowInThisSession() { _canShowInThisSession = false; }
    bool IsCrossPromoShowing() const;

    /// A session has begun over the main menu, which answers with `TryShowCrossPromo`.
    engine::Event<> OnCrossPromoRequested;

protected:
    void OnInitialize() override;

private:
    engine::Ref<DudurazarAdsManager> _adsManager;
    bool _canShowInThisSession = true;

    REFLECT(CrossPromoController, (core::VInitializeBase))
};

}  // namespace quillora::shell
