/*
 * Carries a common popup from opening to its end. Begin cleans up after the last use and takes the
 * new settings, showing fills the card, and leaving reports, runs the action and closes. Once the
 * popup is hidden, the content is removed and the owner is told. Event content and callbacks run
 * guarded, so that a failure in them doesn't stop these steps.
 */
#include "modules/events_core/ui/popups/CommonEventCorePopupVcBase.h"

#include "engine/base/Log.h"
#include "modules/common/text/LabelText.h"
#include "modules/events_core/EventsController.h"
#include "modules/events_core/ui/SubControllerUi.h"
#include "modules/events_core/ui/components/EventBinding.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::events {

bool CommonEventCorePopupVcBase::IsOneOff() const {
    // A popup that is inactive but still opened is merely covered, and so is kept.
    return !object().active() && !Manager().IsOpened(engine::typeOf(*this));
}

void CommonEventCorePopupVcBase::Begin(const CommonPopupSettings& settings, const AnalyticsName& screen,
                                       modules::PopupScaler& scaler) {
    // Has to come before the settings are replaced, as it calls the OnClosed of the old ones.
    AfterRealHide();  // it may still be on its way out from the last time
    _common = settings;
    _screen = settings.ScreenId.empty() ? screen.Text : settings.ScreenId;
    ChooseAnimation();
    if (auto* canvas = get<engine::Canvas>()) {
        canvas->setOverrideSorting(settings.IsOverrideSorting);
        canvas->setSortingOrder(settings.SortingIndex);
    }
    settings.ReportScreen(_screen);
    scaler.ConfigureWidth(rect().parent());
    if (settings.OnOpen) settings.OnOpen();
}

void CommonEventCorePopupVcBase::ChooseAnimation() {
    const auto events = EventsController::Instance();
    // Without a controller the popup is animated too.
    if (!events || events->Ui().IsAnimatedOpen()) return InitShowHideAnimations();
    SetShowAnimation(nullptr);
    SetHideAnimation(nullptr);
}

void CommonEventCorePopupVcBase::ShowLogic(Action onComplete) {
    // The base gets no callback, so that onComplete runs after Fill and not before the card is
    // laid out.
    PopupVcBase::ShowLogic(nullptr);
    engine::guarded([this] { Fill(); });  // whatever is wrong with an event's content, the player must get out again
    if (onComplete) onComplete();
}

float CommonEventCorePopupVcBase::ShowTitle() const {
    return modules::ShowShaped(*_title, _common.LocalizedTitle).y;
}

float CommonEventCorePopupVcBase::ShowContent(const engine::Ref<engine::Template>& prefab,
                                              engine::RectTransform& holder) {
    float height = 0;
    if (prefab)
        engine::guarded([&] {
            // Stored at once, so that AfterRealHide can destroy the content even if a later step
            // fails; the height is then 0.
            _content = &prefab->instantiate<CommonPopupContent>(&holder.object());
            // Binding comes before measuring, because the event's texts and looks can change the
            // height.
            BindToEvent(_content->object());
            _content->SetEventId(_common.AnalyticsEventMeta.EventId);
            height = _content->ShowAndGetHeight();
        });
    return height;
}

void CommonEventCorePopupVcBase::BindToEvent(engine::Object& object) const {
    // A type of 0 means no event, and the components keep their template's look.
    if (_common.EventType != 0) events::BindToEvent(object, _common.EventType, _common.AnalyticsEventMeta.EventId);
}

void CommonEventCorePopupVcBase::LeaveOn(engine::Button& button, ScreenActionType action, Action onPressed) {
    _buttons.add(button.onClick.subscribe(this, [=, this] { Leave(action, onPressed); }));
}

void CommonEventCorePopupVcBase::LeaveOnBackKey(ScreenActionType action, Action onPressed) {
    Manager().SetOnEscape([=, this] { Leave(action, onPressed); });
}

void CommonEventCorePopupVcBase::Leave(ScreenActionType action, Action onPressed) {
    // The action may destroy this popup, so the reference is tested before any member is used
    // again.
    const engine::Ref self(this);
    Report(action);
    if (onPressed) engine::guarded(onPressed);
    if (!self) return;
    // The action may have opened a window, and that one is to stay.
    if (Manager().GetTop() == this)
        Manager().Back();
    else
        Manager().Close(engine::typeOf(*this), true);
}

void CommonEventCorePopupVcBase::OnUnsubscribe() {
    _buttons.end();
}

void CommonEventCorePopupVcBase::AfterRealHide() {
    // Taken out before any callback, so that an OnClosed that opens the popup again doesn't have
    // its new content destroyed below. A second call finds neither content nor callback.
    const auto content = std::exchange(_content, nullptr);
    Clear();
    if (const Action onClosed = std::exchange(_common.OnClosed, nullptr)) engine::guarded(onClosed);
    // Tested each time, since the callback before it may already have destroyed the content.
    if (content) content->AfterHide();
    if (content) content->object().destroy();
}

}  // namespace quillora::events
