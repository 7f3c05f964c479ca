/*
 * Keeps a viewer of tabs, a row of segments and the toasts in step around `_currentIndex`.
 * `OnInit` must come first, since the other steps reach the manager through `_data` and use the
 * toast made there. A tap on a segment and a swipe in the viewer take different ways in but both
 * end in `MakeCurrent`. Subscriptions have two lifetimes: `_whileSubscribed` lasts from
 * `OnSubscribe` to `OnUnsubscribe`, `_whileShown` from `ShowLogic` to `HideLogic`.
 */
#include "modules/awards/ui/AwardsWindowContentBase.h"

#include "modules/awards/ui/Palette.h"

namespace quillora::awards {

void AwardsWindowContentBase::OnInit(const std::any& data) {
    // The `std::any` must hold exactly this type; for any other, `std::any_cast` throws
    // `std::bad_any_cast`.
    _data = std::any_cast<AwardsWindowContentData>(data);
    // The host's controller has to be in place before `_toast` is built with it below;
    // `OnOrientationChanged` uses the same one.
    if (_data.ToastController) _toastController = _data.ToastController;
    _viewer->Initialize(Manager());
    _toast = std::make_unique<AwardsToastController>(Manager(), _toastController);
}

void AwardsWindowContentBase::ShowLogic() {
    object().setActive(true);
    Analytics::Open();
    Palette::Configure();
    _tabs = Manager().GetAllTabs();
    Manager().CheckUnwatched(true);
    // The index outlives a hiding, while the tabs are read anew. If tab 1 was open and only one
    // tab is left, 1 >= 1 sends it back to 0. There must be at least one tab, because `at` throws
    // on an empty list.
    if (_currentIndex >= std::ssize(_tabs)) _currentIndex = 0;
    ConfigureSegmentedAndHeights();
    ConfigureSeparator();
    ConfigureSafeArea();

    // Subscribed before the open tab is marked as watched, so that a change of the count raised by
    // that call already reaches the badges.
    _whileShown = {Manager().UnwatchedCountChanged.subscribe(this, &AwardsWindowContentBase::RefreshBadges)};
    Manager().SetTabWatched(_tabs.at(_currentIndex));
    if (!Manager().IsCatalogDownloaded())  // when it comes, the awards appear before the player's eyes
        _whileShown.add(Manager().OnCatalogUpdated.subscribe(this, [this](bool) {
            Manager().SetTabWatched(_tabs.at(_currentIndex));
            RefreshBadges();
        }));
    _toast->OnShowScreen();
    _toast->AddAwardType(AwardTypeOf(_currentIndex));
    _viewer->ShowLogic(_tabs, _currentIndex, WithSegmentControls());
}

void AwardsWindowContentBase::HideLogic() {
    _toast->OnHideScreen(false);
    _whileShown.end();
    _viewer->HideLogic();
    object().setActive(false);
}

void AwardsWindowContentBase::OnSubscribe() {
    _segmentedControls->Subscribe();
    _toast->Subscribe();
    _whileSubscribed = {
        _viewer->TabChanged.subscribe(this, &AwardsWindowContentBase::OnSwiped),
        _viewer->TabActivated.subscribe(this, [this](int index) { _toast->AddAwardType(AwardTypeOf(index)); })};
    _viewer->Subscribe();
}

void AwardsWindowContentBase::OnUnsubscribe() {
    _segmentedControls->Unsubscribe();
    _toast->Unsubscribe();
    _whileSubscribed.end();
    _viewer->Unsubscribe();
}

void AwardsWindowContentBase::OnOrientationChanged() {
    _segmentedControls->OnRotate();
    if (_toastController->object().active()) _toastController->OnOrientationChanged();
    _viewer->OnOrientationChanged();
}

// ---- The segments

engine::Vec2 AwardsWindowContentBase::ViewerOffset() const {
    return WithSegmentControls() ? _viewerOffsetWithSegmented : _viewerOffsetWithoutSegmented;
}

void AwardsWindowContentBase::ConfigureSegmentedAndHeights() {
    _segmentedControls->SetPanelState(WithSegmentControls());
    _viewer->rect().setOffsetMax(ViewerOffset());
    // With a single tab there is nothing to choose, so the segments are not built; the viewer has
    // already got its offset for that case.
    if (!WithSegmentControls()) return;
    ui::SegmentedControlsSetupV2 setup{
        .OnClick = [this](int index) { OnTabClick(index); }, .Selection = _currentIndex, .Subscribed = false};
    for (const AwardsTabType tab : _tabs) setup.Segments.push_back({Manager().GetLocalizedTab(tab), BadgeOf(tab)});
    _segmentedControls->Init(std::move(setup));
    _segmentedControls->SelectControl(_currentIndex, false);  // `Init` alone leaves it deaf to its last selection
}

std::optional<std::string> AwardsWindowContentBase::BadgeOf(AwardsTabType tab) const {
    // A count of 0 gives no badge at all, not "0"; a count of 3 gives "3".
    const int count = Manager().GetUnwatchedCountByTab(tab);
    return count == 0 ? std::nullopt : std::optional(std::to_string(count));
}

void AwardsWindowContentBase::RefreshBadges() {
    if (!WithSegmentControls()) return;
    // The segments were pushed in the order of `_tabs`, so the position in the list is also the
    // number of the segment.
    for (int index = 0; const AwardsTabType tab : _tabs)
        _segmentedControls->SetControlBadge(index++, BadgeOf(tab), true);
}

// ---- From tab to tab

AwardType AwardsWindowContentBase::AwardTypeOf(int index) const {
    // Any tab other than `Challenges` counts as one of events, so a new kind of tab needs a case
    // here. `at` throws if the index is outside the list.
    return _tabs.at(index) == AwardsTabType::Challenges ? AwardType::Challenge : AwardType::Event;
}

void AwardsWindowContentBase::OnTabClick(int index) {
    SelectSegment(index);
    // A tap on the open tab still clicks and selects its segment, but goes no further: no viewer
    // change, no event.
    if (index == _currentIndex) return;
    _toast->SetAwardType(AwardTypeOf(index));
    // Only a tap has to move the viewer; after a swipe it is the viewer itself that reports the
    // new tab.
    _viewer->Select(index);
    MakeCurrent(index);
}

void AwardsWindowContentBase::OnSwiped(int index) {
    // Without this, a report of the tab that is already open would click and raise `TabChanged`
    // again.
    if (index == _currentIndex) return;
    SelectSegment(index);
    _toast->SetAwardType(AwardTypeOf(index));
    MakeCurrent(index);
}

void AwardsWindowContentBase::SelectSegment(int index) {
    Manager().Sounds().SoundRequest(AwardsSoundPlacements::click);
    _segmentedControls->SelectControl(index, true);
}

void AwardsWindowContentBase::MakeCurrent(int index) {
    _currentIndex = index;
    // The tab is marked first, so that the badges are drawn from the counts as they stand
    // afterwards.
    Manager().SetTabWatched(_tabs.at(index));
    RefreshBadges();
    TabChanged.raise();
}

}  // namespace quillora::awards
