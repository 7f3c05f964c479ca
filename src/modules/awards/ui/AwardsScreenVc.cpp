/*
 * Passes the steps of the window's life on to the awards content and closes the window. The
 * content's done callback and the Escape handler both lead to `OnDone`, so sound, analytics and
 * transition are the same either way.
 */
#include "modules/awards/ui/AwardsScreenVc.h"

#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::awards {

void AwardsScreenVc::OnInit() {
    _awardsWindowContent->OnInit(AwardsWindowContentData{AwardsManager::Instance(), [this] { OnDone(); }});
}

void AwardsScreenVc::ShowLogic(std::function<void()> onComplete) {
    object().setActive(true);  // the rows that the content makes have to be alive
    // Read at each showing, so `Open` has to store its data before this to affect the buttons.
    _headerPanel->Setup(_data.IsBackButtonType);
    _awardsWindowContent->ShowLogic();
    AbstractWindowViewController::ShowLogic(std::move(onComplete));
}

void AwardsScreenVc::HideLogic(std::function<void()> onComplete) {
    _awardsWindowContent->HideLogic();
    AbstractWindowViewController::HideLogic(std::move(onComplete));
}

void AwardsScreenVc::OnSubscribe() {
    _awardsWindowContent->OnSubscribe();
    Manager().SetOnEscape([this] { OnDone(); });
}

void AwardsScreenVc::OnUnsubscribe() {
    _awardsWindowContent->OnUnsubscribe();
}

void AwardsScreenVc::OnOrientationChanged(ui::NimboScreenOrientation orientation) {
    AbstractWindowViewController::OnOrientationChanged(orientation);
    _awardsWindowContent->OnOrientationChanged();
}

void AwardsScreenVc::OnDone() {
    AwardsManager::Instance()->Sounds().SoundRequest(AwardsSoundPlacements::click);
    Analytics::Action(Analytics::AwardsActions::back);
    _awardsWindowContent->BeforeHideWithTransition();
    // `std::exchange` hands over the transition of this opening, while `_data` is back at its
    // defaults before `Back` runs.
    Manager().Back(std::exchange(_data, {}).CloseTransition);  // the next opening may bring no value
}

}  // namespace quillora::awards
