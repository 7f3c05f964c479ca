#pragma once

#include "screens/session/game_end/WinScreenView.h"
#include "ui/framework/windows/AbstractWindowController.h"

namespace quillora::session {

/// The window after a game. Once its content has appeared, these come one at a time: the request for a rating, a
/// module's offer after a loss, the widgets' animations, and the modules' other popups. The back key does nothing.
class WinScreenController : public ui::AbstractWindowController<WinScreenView>,
                            public ui::IOpen<game::WinScreenSettings> {
public:
    std::string ScreenId() const override;
    void Open(const game::WinScreenSettings& settings) override;

protected:
    void OnSubscribe() override;
    void OnUnsubscribe() override { _popupRequests.end(); }
    void OnShow(bool playAnimation, std::function<void()> onComplete) override;
    void OnHide(bool playAnimation, std::function<void()> onComplete) override;
    /// While it is shown, modules can take their widgets back.
    virtual void InternalSubscribe();
    virtual void InternalUnsubscribe();

private:
    enum class Stage { Appearing, Offers, WidgetsAnimation, Done };

    void OnButtonClick(game::WinScreenButton button);
    void OnWidgetTerminationRequest(const widgets::NimboWidgetId& id);
    void TryShowPopupsOnSubscribe();
    // Each answers whether a popup covers the window now.
    bool TryShowRateUs();
    bool TryShowRewardedPopup();
    void TryShowPopupsAfterWidgetsAnimation();

    game::WinScreenSettings _settings;
    Stage _stage = Stage::Appearing;
    bool _rateShown = false, _rewardedShown = false;
    engine::Subscriptions _popupRequests;
    engine::Subscription _widgetTerminations;

    REFLECT(WinScreenController, (ui::AbstractWindowControllerBase))
};

}  // namespace quillora::session
