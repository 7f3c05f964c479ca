/*
 * Shows a message with either a retry button or a loader, and asks for the catalog when it is set
 * up online with no update under way. Answers come back through the subscribed handlers: a failure
 * changes only the view state, while a success runs the action kept from the row data, which sets
 * the tab up again and may fill this very row. `_isTakingAnswer` breaks that circle. The manager
 * has to exist by the time of SetupView.
 */
#include "modules/awards/ui/rows/RetryRowView.h"

#include "core/extensions/Delays.h"
#include "engine/app/Application.h"
#include "engine/platform/Device.h"
#include "modules/awards/AwardsManager.h"
#include "modules/awards/backend/AwardsMetaManager.h"
#include "modules/common/text/LabelText.h"
#include "ui/widgets/common/Pill.h"

namespace quillora::awards {

namespace {

bool IsOffline() {
    return engine::app().device().reachability() == engine::Reachability::None;
}

AwardsMetaManager& Catalog() {
    return AwardsManager::Instance()->AwardsMetaManager();
}

RetryRowState PresentState() {
    if (IsOffline()) return RetryRowState::Offline;
    // Loading needs both an update under way and a catalog without awards; with awards at hand, an
    // update doesn't bring up the loader.
    return Catalog().IsUpdating() && !Catalog().HasAwards() ? RetryRowState::Loading : RetryRowState::Error;
}

/// In a single attempt, as the player is waiting.
void AskForData() {
    Catalog().UpdateAwardsCatalog();
    Catalog().ForceLastAttemptUpdateAwardsCatalog();
    AwardsManager::Instance()->ShowChallengesAwardsRetry();
}

}  // namespace

void RetryRowView::onCreated() {
    _retryButton->onClick.subscribe(this, &RetryRowView::OnRetryClick);
    if (!AwardsManager::Instance()) return;
    Catalog().OnUpdated.subscribe(this, &RetryRowView::OnCatalogUpdated);
    AwardsManager::Instance()->AwardsCountChanged.subscribe(this, &RetryRowView::OnAwardsChanged);
}

void RetryRowView::SetupView(const RetryRowData& rowData) {
    const AwardsManager& manager = *AwardsManager::Instance();
    // Kept because the handlers run the action long after this call.
    _retryRowData = rowData;
    SetViewState(PresentState());
    Catalog().ForceLastAttemptUpdateAwardsCatalog();

    FitBlockWidth(rowData.Height);
    modules::ShowShaped(*_title, manager.GetLocalizedRetryTitle(IsOffline()));
    modules::ShowShaped(*_description, manager.GetLocalizedRetryDescription(IsOffline()));
    engine::RectTransform& button = _retryButton->rect();
    // The button is the last part of the block, so its lower edge gives the block's height: texts
    // ending at 200 and a button 48 high give 200 + 24 + 48 = 272.
    const float buttonDepth = StackTexts() + _spaceBetweenDescAndButton;
    widgets::PlaceFromTop(button, buttonDepth, button.height());
    PlaceBlock(buttonDepth + button.height(), rowData.Height);

    // Without `_isTakingAnswer`, an answer that still leaves the tab without its data would set
    // this row up, ask again, and so go round without end.
    if (!IsOffline() && !Catalog().IsUpdating() && !_isTakingAnswer) AskForData();
}

// Error and Offline look alike here; they share the retry content.
void RetryRowView::SetViewState(RetryRowState state) {
    _retryContent->setActive(state != RetryRowState::Loading);
    _loaderContent->setActive(state == RetryRowState::Loading);
}

void RetryRowView::OnCatalogUpdated(bool success) {
    if (!success) return SetViewState(IsOffline() ? RetryRowState::Offline : RetryRowState::Error);
    RebuildTabWithoutAsking();
}

// The cups that were asked for may come later than the catalog. They are claimed first, and then get their days.
void RetryRowView::OnAwardsChanged() {
    const auto rebuild = [this] { RebuildTabWithoutAsking(); };
    // Skipped while the row is switched off, for instance in its pool; OnCatalogUpdated has no
    // such condition.
    if (isActiveAndEnabled() && Catalog().HasAwards()) extensions::DelayFrames(*this, rebuild, 1);
}

void RetryRowView::RebuildTabWithoutAsking() {
    // The rebuilding reaches SetupView before it returns, so the flag needs to stand only around
    // this call.
    _isTakingAnswer = true;
    RebuildTab();
    _isTakingAnswer = false;
}

void RetryRowView::OnRetryClick() {
    if (Catalog().IsUpdating()) return;
    const AwardsManager& manager = *AwardsManager::Instance();
    // With the catalog already there, a click only builds the tab anew and asks for nothing.
    if (!manager.IsCatalogDownloaded()) {
        AskForData();
        Analytics::Action(Analytics::AwardsActions::retry);
    }
    manager.Sounds().SoundRequest(AwardsSoundPlacements::click);
    RebuildTab();
}

void RetryRowView::RebuildTab() const {
    if (const auto rebuild = _retryRowData.UpdateScrollAction) rebuild();  // a copy, as it fills this row anew
}

}  // namespace quillora::awards
