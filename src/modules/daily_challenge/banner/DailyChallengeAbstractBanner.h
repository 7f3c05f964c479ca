#pragma once

#include "core/time/DateTime.h"
#include "engine/base/Subscriptions.h"
#include "engine/object/RectTransform.h"
#include "engine/ui/Button.h"

namespace quillora::daily {

class DailyChallengeController;

/// What the main menu's banner does, whatever it looks like: a tap starts today's puzzle, or opens the calendar when
/// that is solved or still has to be fetched.
class DailyChallengeAbstractBanner : public engine::Component {
public:
    void OnInitialize();
    /// Without the module it hides instead.
    virtual void Show();
    virtual void Hide();
    void Subscribe();
    void Unsubscribe() { _whileSubscribed.end(); }

    virtual void UpdateView(core::DateTime today, float progress) = 0;
    virtual engine::RectTransform& ContentParent() const = 0;
    virtual engine::RectTransform& ButtonRect() const = 0;

    /// True when the tap opens the calendar.
    engine::Event<bool> OnBannerClick;

private:
    void Refresh();
    void CheckBannerState();
    void BannerClick();
    bool UsesCustomPackages() const;
    bool HasThisMonthsPackage() const;

    engine::Ref<engine::Button> Button;

    engine::Ref<DailyChallengeController> _controller;
    engine::Subscriptions _whileSubscribed, _whileShown;
    bool _isShown = false;

    REFLECT(DailyChallengeAbstractBanner, (engine::Component), Button)
};

}  // namespace quillora::daily
