#pragma once

#include "engine/base/Subscriptions.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "ui/framework/windows/AbstractWindowView.h"
#include "ui/widgets/common/Texts.h"

namespace quillora::tournaments {

/// What the module's two screens have in common: the ways back, to the help and to a game.
class TournamentsCalibrationScreenView : public ui::AbstractWindowView {
public:
    struct Actions {
        std::function<void()> Back, Info;
        std::function<void(engine::RectTransform& button)> Play;
    };
    virtual void SubscribeButtons(const Actions& actions);
    /// Ready for a label.
    void SetDescriptionText(std::string text) { widgets::ShowLines(*_description, std::move(text)); }

protected:
    void OnUnsubscribe() override { _buttons.end(); }
    void ShowLogic(std::function<void()> onComplete) override;

    engine::Ref<engine::Button> _backBtn;
    engine::Subscriptions _buttons;

private:
    engine::Ref<engine::Canvas> _windowCanvas;
    engine::Ref<engine::Button> _helpBtn, _actionBtn;  ///< there may be no action
    engine::Ref<engine::Label> _description;

    REFLECT(TournamentsCalibrationScreenView, (ui::AbstractWindowView), _backBtn, _windowCanvas, _helpBtn, _actionBtn,
            _description)
};

}  // namespace quillora::tournaments
