#pragma once

#include "engine/assets/Template.h"
#include "engine/motion/Motion.h"
#include "ui/framework/windows/AbstractWindowController.h"
#include "ui/kit/popups/ActionSheetPopupItemView.h"

namespace quillora::kit {

struct ActionSheetPopupSettings {
    std::string WindowId;
    /// One of each for every row, from the top. An action has to close the sheet itself.
    std::vector<std::string> TitleLocalizationKeys;
    std::vector<std::function<void()>> Actions;
    engine::Ref<engine::RectTransform> TargetRect;  ///< what the sheet points at on a tablet
    float AdditionalOffset = 0;                     ///< added to the target's height, in canvas units
    int SortingOrder = -1;                          ///< -1 keeps the template's
};

/// On a phone the rows slide up from the lower edge; on a tablet they are a bubble at their target.
class ActionSheetPopupView : public ui::AbstractWindowView, public ui::IShowAnimation, public ui::IHideAnimation {
public:
    using Action = std::function<void()>;

    void SetSettings(ActionSheetPopupSettings settings) { _settings = std::move(settings); }
    /// `onBack` is for a tap beside the sheet.
    void SubscribeButtons(Action onBack);

    void Show(bool playAnimation, Action onComplete) override;
    void PlayShow(Action showLogic, Action onComplete) override;
    void PlayHide(Action hideLogic, Action onComplete) override;
    void OnOrientationChanged(ui::NimboScreenOrientation orientation) override;

protected:
    void OnUnsubscribe() override;
    void ShowLogic(Action onComplete) override;
    void HideLogic(Action onComplete) override;

private:
    void ShowItems();
    void PoolItems();
    bool IsBubble() const { return static_cast<bool>(_targetRect); }

    engine::Sequence ShowMotion(float duration);
    engine::Sequence SlideIn(float duration);
    engine::Sequence SlideOut();
    engine::Sequence PopUp(float duration);
    engine::Sequence PopAway();
    engine::Sequence FadePanel(float alpha, float duration) const;
    float EndPosition() const;
    float PanelHeight() const;
    float CanvasToWorld() const;
    float ArrowHeight() const;

    engine::Ref<engine::Canvas> _canvas;
    engine::Ref<engine::RectTransform> _fullScreen, _itemContainer, _panelRt;
    engine::Ref<ExtendedNimboButton> _backButton;
    engine::TemplateOf<ActionSheetPopupItemView> _itemPrefab;
    engine::Ref<engine::CanvasGroup> _fullScreenCanvasGroup;
    std::vector<engine::Ref<engine::CanvasGroup>> _canvasGroups;    ///< the parts of the panel
    std::vector<engine::Ref<engine::RectTransform>> _forHeightRts;  ///< together as high as the panel
    engine::Ref<engine::Object> _bg, _arrow, _shadow;               ///< each may be missing

    ActionSheetPopupSettings _settings;
    std::vector<engine::Ref<ActionSheetPopupItemView>> _items, _itemPool;
    engine::Ref<engine::RectTransform> _targetRect;
    float _direction = 1;  ///< in which the bubble opens: 1 upwards, -1 downwards
    engine::Animation _sequence{this};

    REFLECT(ActionSheetPopupView, (ui::AbstractWindowView), _canvas, _fullScreen, _itemContainer, _panelRt, _backButton,
            _itemPrefab, _fullScreenCanvasGroup, _canvasGroups, _forHeightRts, _bg, _arrow, _shadow)
};

/// A short list of choices: `manager.Open<ActionSheetPopupController>(settings, true)`.
class ActionSheetPopupController : public ui::AbstractWindowController<ActionSheetPopupView>,
                                   public ui::IOpen<ActionSheetPopupSettings> {
public:
    std::string ScreenId() const override { return _windowId; }
    void Open(const ActionSheetPopupSettings& settings) override;

protected:
    void OnSubscribe() override;
    /// The back key, or a tap beside the sheet.
    virtual void OnBack();

private:
    std::string _windowId;

    REFLECT(ActionSheetPopupController, (ui::AbstractWindowControllerBase))
};

}  // namespace quillora::kit
