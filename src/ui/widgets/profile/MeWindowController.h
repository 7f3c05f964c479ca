#pragma once

#include "engine/base/Subscriptions.h"
#include "engine/motion/Routine.h"
#include "ui/framework/windows/AbstractWindowController.h"
#include "ui/widgets/profile/MeWindowGroupsController.h"
#include "ui/widgets/profile/MeWindowView.h"

namespace quillora::widgets {

/// The profile tab: a list of the game's items, and the panel of the chosen one. On a phone that slides in over the
/// list; on a tablet it stands beside it. What the items are, only the game's `IMeWindowAppStateSender` knows.
class MeWindowController : public ui::AbstractWindowController<MeWindowView>, public ui::IOpen<MeWindowSettings> {
public:
    void Open(const MeWindowSettings& settings) override;
    std::string ScreenId() const override { return _window.ScreenId.empty() ? "me" : _window.ScreenId; }

    /// The chosen item; may be none.
    MeWindowElementModel* CurrentModel() const { return _currentModel.get(); }
    /// For short messages over the window; none without a template.
    ui::ToastController* ToastInstance() const { return View().ToastInstance(); }

protected:
    using Action = std::function<void()>;

    void OnSubscribe() override;
    void OnUnsubscribe() override;
    void OnShow(bool playAnimation, Action onComplete) override;
    void OnHide(bool playAnimation, Action onComplete) override;
    void OnOrientationChanged(ui::NimboScreenOrientation orientation) override;
    void OnUnload() override { _afterTurn.stop(); }

private:
    IMeWindowAppStateSender& Game() const { return *_window.AppStateSender; }
    void ForEachControl(void (MeWindowControl::*call)());
    /// Of the chosen item; may be none.
    ui::AbstractWindowContent* OpenContent() const {
        return _currentModel ? _currentModel->SpawnedContent.get() : nullptr;
    }

    void SpawnNewElements();
    void DespawnRemovedElements();
    void OnRequestUpdateLayout();
    void OrientationChangeUpdateLayout();
    void OnHideAnimationCompleted();

    bool ShouldResetCurrentElement() const;
    void OpenElementIfNeeded();
    void OnPressActionInner(MeWindowElementModel& model);
    void TryShowContent(MeWindowElementModel& model);
    void Choose(MeWindowElementModel& model);
    void OpenContentTablet(MeWindowElementModel& model);
    void OpenContentPhone(MeWindowElementModel& model);
    void ShowContentHeader();
    void SubscribeContent();
    void UnsubscribeContent();
    void OnContentBackClick();
    void Back();

    MeWindowSettings _window;
    MeWindowElementsSettings _settings;
    MeWindowGroupsController _groupsController;
    MeWindowView::Models _models;
    engine::Ref<MeWindowElementModel> _currentModel;
    bool _currentModelSubscribed = false;
    engine::Subscriptions _subscriptions;
    engine::RoutineHandle _afterTurn;

    REFLECT(MeWindowController, (ui::AbstractWindowControllerBase))
};

}  // namespace quillora::widgets
