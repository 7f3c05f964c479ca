/*
 * Declares a component that holds at most one card view, a state for it and a display timer, next
 * to the texts for the kinds of news that a card can bring.
 */
#pragma once

#include "engine/assets/Template.h"
#include "modules/multiplayer/notifications/IMultiplayerToastManager.h"
#include "modules/multiplayer/ui/toast/MultiplayerToastView.h"

namespace quillora::multiplayer {

/// Drops one card at a time into its scene.
class MultiplayerToastManager : public engine::Component, public IMultiplayerToastManager {
public:
    void ShowToast(const std::string& id, MultiplayerNotificationType type, const std::string& opponentName,
                   float displayDuration) override;
    bool SoftHideToast() override;
    bool HideToast() override;
    float ToastDisplayTimer() const override { return _toastDisplayTimer; }

protected:
    void onCreated() override;
    void onUpdate() override;
    // Tells listeners that the host of the toast is gone.
    void onDestroyed() override { ToastDestroyEvent.raise(); }

private:
    // Showing and Hiding are apart from Shown and Hidden because the view's animations end later,
    // through a callback.
    enum class State { Hidden, Showing, Shown, Hiding };

    void Leave(const std::string& toastId, engine::Event<const std::string&>& told);

    std::vector<MultiplayerToastKeys> _texts;
    engine::TemplateOf<MultiplayerToastView> _toastViewTemplate;

    engine::Ref<MultiplayerToastView> _toastView;
    State _state = State::Hidden;
    float _toastDisplayTimer = 0;

    REFLECT(MultiplayerToastManager, (engine::Component, IMultiplayerToastManager), _texts, _toastViewTemplate)
};

}  // namespace quillora::multiplayer
