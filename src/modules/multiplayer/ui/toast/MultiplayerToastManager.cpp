/*
 * Shows one toast at a time and hides it when its time is up, when it is closed or when it is
 * clicked. _state goes from Hidden through Showing, Shown and Hiding back to Hidden, and the
 * methods check it before they act. The view is made at the first toast and used again for later
 * ones.
 */
#include "modules/multiplayer/ui/toast/MultiplayerToastManager.h"

#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "localization/LocalizationController.h"

namespace quillora::multiplayer {

using Toasts = MultiplayerToastManager;

void Toasts::onCreated() {
    if (const auto texts = localization::LocalizationControllerBase::Instance())
        texts->OnLanguageChange().subscribe(this, [this] {
            // The view exists in any state but Hidden, so it needs no check of its own.
            if (_state != State::Hidden) _toastView->ConfigureText();
        });
}

void Toasts::ShowToast(const std::string& id, MultiplayerNotificationType type, const std::string& opponentName,
                       float displayDuration) {
    constexpr float ToastTopOffset = -10;
    // A toast asked for while another is up, or still hiding, is dropped and not queued.
    if (_state != State::Hidden) return;
    if (!_toastView) _toastView = &_toastViewTemplate.instantiate(&object());
    _toastView->rect().setAnchoredPosition({0, ToastTopOffset});
    const auto texts = std::ranges::find(_texts, type, &MultiplayerToastKeys::Type);
    if (texts == _texts.end()) engine::Log::error(fmt::format("There are no texts for {}", engine::enumName(type)));
    _toastView->OnInit({.ToastId = id,
                        .Keys = texts == _texts.end() ? MultiplayerToastKeys() : *texts,
                        .OpponentName = opponentName,
                        .OnCloseEvent = [this](const std::string& toastId) { Leave(toastId, ToastCloseEvent); },
                        .OnActionEvent = [this](const std::string& toastId) { Leave(toastId, ToastClickEvent); }});
    _state = State::Showing;
    _toastDisplayTimer = displayDuration;
    _toastView->PlayShow([this] {
        // The time starts to run here and not at ShowToast, as onUpdate counts in the Shown state
        // alone.
        _state = State::Shown;
        _toastView->OnSubscribe();
    });
}

void Toasts::onUpdate() {
    if (_state != State::Shown) return;
    // Unscaled, so slowing or stopping the game's time doesn't keep the toast up. The max stops
    // the timer at exactly 0, which the next line tests for.
    _toastDisplayTimer = std::max(0.f, _toastDisplayTimer - engine::app().clock().unscaledDeltaTime());
    if (_toastDisplayTimer == 0) SoftHideToast();
}

bool Toasts::SoftHideToast() {
    if (_state == State::Hidden || _state == State::Hiding) return false;
    _state = State::Hiding;
    _toastView->OnUnsubscribe();
    _toastView->PlayHide([this] {
        // Set before the event, so that a listener can show the next toast right away.
        _state = State::Hidden;
        ToastHiddenEvent.raise(_toastView->ToastId());
    });
    return true;
}

bool Toasts::HideToast() {
    if (!SoftHideToast()) return false;
    _toastDisplayTimer = 0;
    return true;
}

void Toasts::Leave(const std::string& toastId, engine::Event<const std::string&>& told) {
    HideToast();
    // Raised while the toast may still be on its way out; ToastHiddenEvent tells when it is gone.
    told.raise(toastId);
}

}  // namespace quillora::multiplayer
