#pragma once

#include "engine/base/Subscriptions.h"
#include "engine/ui/Button.h"
#include "modules/common/popups/PopupScaler.h"
#include "modules/common/popups/PopupVcBase.h"
#include "modules/events_core/ui/popups/PopupSettings.h"

namespace quillora::events {

/// What the common popups do alike: sorting, reports, the title, the event's content, leaving, and telling of that
/// once. Their animation is the `PopupVcAnimation` beside them.
class CommonEventCorePopupVcBase : public modules::PopupVcBase {
public:
    std::string ScreenId() const override { return _common.ScreenId.empty() ? DefaultScreenId() : _common.ScreenId; }
    /// It ends once it is closed and gone, as the next event may bring a template of its own. While a full window only
    /// covers it, it stays: one that is made anew on the way back would have no settings.
    bool IsOneOff() const override;

protected:
    using Action = std::function<void()>;

    virtual std::string DefaultScreenId() const = 0;
    /// Shows the settings and lays the card out; the popup is active and has its width.
    virtual void Fill() {}
    /// Undoes `Fill`.
    virtual void Clear() {}

    /// The end of `Open`. `screen` is its name in analytics unless the settings have one.
    void Begin(const CommonPopupSettings& settings, const AnalyticsName& screen, modules::PopupScaler& scaler);
    /// Both answer the height.
    float ShowTitle() const;
    float ShowContent(const engine::Ref<engine::Template>& prefab, engine::RectTransform& holder);
    void BindToEvent(engine::Object& object) const;

    /// For `OnSubscribe`: the button, or the back key, reports the action, calls `onPressed` and closes the popup.
    void LeaveOn(engine::Button& button, ScreenActionType action, Action onPressed);
    void LeaveOnBackKey(ScreenActionType action, Action onPressed);
    void Leave(ScreenActionType action, Action onPressed);
    void Report(ScreenActionType action) const { _common.ReportAction(_screen, action); }

    void ShowLogic(Action onComplete) override;
    void OnUnsubscribe() override;
    void AfterRealHide() override;

private:
    void ChooseAnimation();

    engine::Ref<engine::Label> _title;

    CommonPopupSettings _common;
    std::string _screen;
    engine::Ref<CommonPopupContent> _content;
    engine::Subscriptions _buttons;

    REFLECT(CommonEventCorePopupVcBase, (modules::PopupVcBase), _title)
};

}  // namespace quillora::events
