/*
 * Declares the window that covers the game during a wait: its settings, its view and its
 * controller. `Open` stores the settings and the controller's `OnShow` applies them to the view's
 * canvas, so `Open` has to come first for them to count.
 */
#pragma once

#include <optional>

#include "ui/framework/windows/AbstractWindowController.h"
#include "ui/kit/popups/WaitingIndicator.h"

namespace quillora::kit {

// Neither field has a default, so a caller should fill in both or use braces, which give false and
// 0.
struct WaitingIndicatorWindowSettings {
    bool OverrideSorting;
    int SortingOrder;
};

class WaitingIndicatorWindowView : public ui::AbstractWindowView {
public:
    // May be empty, so the controller tests it before use.
    const engine::Ref<engine::Canvas>& RootCanvas() const { return _rootCanvas; }

protected:
    void OnUnsubscribe() override {}
    void ShowLogic(std::function<void()> onComplete) override;
    void HideLogic(std::function<void()> onComplete) override;

private:
    engine::Ref<WaitingIndicator> _waitingIndicator;
    engine::Ref<engine::Canvas> _rootCanvas;

    REFLECT(WaitingIndicatorWindowView, (ui::AbstractWindowView), _waitingIndicator, _rootCanvas)
};

/// Dims the screen and takes all input, also the back key, while the game waits for a service. See `CommonPopups`.
class WaitingIndicatorWindowController : public ui::AbstractWindowController<WaitingIndicatorWindowView>,
                                         public ui::IOpen<WaitingIndicatorWindowSettings> {
public:
    std::string ScreenId() const override;
    // Keeps a copy, so the caller's settings needn't outlive the call. The canvas changes only at
    // the next `OnShow`.
    void Open(const WaitingIndicatorWindowSettings& settings) override { _settings = settings; }

protected:
    void OnSubscribe() override;
    void OnShow(bool playAnimation, std::function<void()> onComplete) override;

private:
    // Empty until `Open`, which tells "nothing asked" apart from a sorting order of 0.
    std::optional<WaitingIndicatorWindowSettings> _settings;

    REFLECT(WaitingIndicatorWindowController, (ui::AbstractWindowControllerBase))
};

}  // namespace quillora::kit
