#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "ui/framework/windows/AbstractWindowController.h"
#include "ui/widgets/rate_us/RateUsController.h"

namespace quillora::widgets {

class RateUsWindowView : public ui::AbstractWindowView {
public:
    using AbstractWindowView::Subscribe;
    void Subscribe(std::function<void()> onYes, std::function<void()> onNo);
    /// Once, so the window is made anew each time.
    void SetLocalization(const engine::Ref<localization::LocalizationControllerBase>& texts,
                         const engine::Ref<localization::TmpFontsControllerBase>& fonts);
    /// 0 leaves it as it is.
    void SetSortingOrder(int order);

protected:
    void OnUnsubscribe() override;
    void ShowLogic(std::function<void()> onComplete) override;
    void HideLogic(std::function<void()> onComplete) override;

private:
    void OnThemeChanged();

    engine::Ref<engine::Canvas> _canvas;
    engine::Ref<engine::Button> _yesButton, _noButton;
    engine::Ref<RateUsLocalizedTmpTextField> _title, _description, _yesText, _noText;

    REFLECT(RateUsWindowView, (ui::AbstractWindowView), _canvas, _yesButton, _noButton, _title, _description, _yesText,
            _noText)
};

/// Asks for a rating. It takes yes or no for an answer, but not the back key; whoever opened it closes it.
class RateUsWindowController : public ui::AbstractWindowController<RateUsWindowView>,
                               public ui::IOpen<RateUsWindowSettings> {
public:
    std::string ScreenId() const override { return RateUsConstants::RateUsWindowScreenId; }
    void Open(const RateUsWindowSettings& settings) override;

protected:
    void OnSubscribe() override;

private:
    void Answer(std::function<void(RateUsAnalytics::Placement)> callback);

    RateUsWindowSettings _settings;

    REFLECT(RateUsWindowController, (ui::AbstractWindowControllerBase))
};

}  // namespace quillora::widgets
