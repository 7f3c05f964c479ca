/*
 * Turns a tab's state into a list of entries and serves them to the scroller as its provider.
 * Showing the tab chooses between awards, a note that there are none, and a retry row; the choice
 * fills `Items`, and UpdateScroll has the scroller fetch rows by index. GetItemReference and
 * FillItem then read the same entry, one for the template and the other for the content. `Items`
 * must therefore stay unchanged while rows are being fetched, and each change needs an
 * UpdateScroll.
 */
#include "modules/awards/ui/tabs/AwardsTabAbstract.h"

#include "core/screen/ScreenUtils.h"
#include "modules/awards/AwardsManager.h"
#include "modules/awards/ui/rows/AwardsTabHeaderRow.h"
#include "modules/awards/ui/rows/EmptyRowView.h"
#include "modules/awards/ui/rows/RetryRowView.h"

namespace quillora::awards {

using core::ScreenUtils;

AwardsManager& AwardsTabAbstract::Manager() {
    return *AwardsManager::Instance();
}

void AwardsTabAbstract::SetSafeAreaData(bool useSafeArea, engine::Ref<ui::SafeAreaContent> safeArea) {
    _safeAreaContent = useSafeArea ? safeArea : nullptr;
}

void AwardsTabAbstract::SetScrollViewportOffset(float offset) {
    // With the pivot on its upper edge, the viewport takes up the change in height at its lower
    // edge.
    _scroller->viewport().setPivot({0.5f, 1});
    _scroller->viewport().setSizeDelta({0, offset});
}

bool AwardsTabAbstract::OnShow() {
    // A second OnShow without an OnHide between them answers false and leaves the list as it is.
    if (std::exchange(_isShowed, true)) return false;
    SetupScroller();
    return true;
}

void AwardsTabAbstract::OnHide() {
    // From here on the action kept by a retry row does nothing.
    _isShowed = false;
    _scroller->Release();
}

// ---- What it lists

void AwardsTabAbstract::SetupScroller() {
    // Collected awards are shown even without a catalog. Without awards, the catalog decides: once
    // downloaded, the tab is truly empty; until then the retry row stands in.
    if (HasCollectedAwards()) return SetAwardsScrollerContent();
    Manager().IsCatalogDownloaded() ? ShowMessage(EmptyRowData{MessageHeight()}) : SetRetryScrollContent();
}

void AwardsTabAbstract::SetAwardsScrollerContent() {
    // Has to come before SetupScrollerContent, as AddHeader knows the first section by the empty
    // list.
    Items.clear();
    SetupScrollerContent();
    // A space entry is an int, so the fraction is cut off: 34.6 becomes 34.
    if (_safeAreaContent) AddSpace(static_cast<int>(_safeAreaContent->BottomSafeAreaSize()));
    // Undoes what ShowMessage did, should a message have stood here before.
    _scroller->setEnabled(true);
    UpdateScroll();
}

void AwardsTabAbstract::SetRetryScrollContent() {
    const auto rebuild = [this] {
        // A retry row may call this from its pool after the tab was hidden, when filling the list
        // would take rows for nothing.
        if (_isShowed) SetupScroller();
    };
    ShowMessage(RetryRowData{rebuild, MessageHeight()});
}

void AwardsTabAbstract::ShowMessage(RowEntry entry) {
    Items = {std::move(entry)};
    UpdateScroll();
    // A message stands alone and isn't scrolled, so the scroller is switched off once it has been
    // laid out.
    _scroller->setEnabled(false);
}

void AwardsTabAbstract::AddHeader(int year) {
    // Comes before the header is added: for 2024 and then 2023, the first call opens the list and
    // the second closes the section of 2024.
    Items.empty() ? BeforeFirstSection() : FinishSectionBeforeNew();
    Items.emplace_back(Manager().GetYearLocalized(std::to_string(year)));
    AfterHeader();
}

void AwardsTabAbstract::UpdateScroll() {
    _rowsFactory.InitializeFactory(*this);
    // Without the override, the scroller keeps the padders it already has.
    if (OverridePadders) return _scroller->UpdateScroll(*this, _rowsFactory, TopPadderHeight, BottomPadderHeight);
    _scroller->UpdateScroll(*this, _rowsFactory);
}

// ---- Its measures

int AwardsTabAbstract::CountInRow() const {
    // A phone in landscape still gets the portrait count.
    const bool isWide = ScreenUtils::IsTablet() && ScreenUtils::IsLandscape();
    if (IsInnerMode) return isWide ? _countInRowInnerLandscape : _countInRowInnerPortrait;
    return isWide ? _countInRowLandscape : _countInRowPortrait;
}

float AwardsTabAbstract::HeaderOffsets() const {
    if (!ScreenUtils::IsTablet()) return _headerLeftRightSize;
    return IsInnerMode ? _headerLeftRightSizeTabletInner : _headerLeftRightSizeTablet;
}

engine::Insets AwardsTabAbstract::Offsets() const {
    return ScreenUtils::IsTablet() ? _offsetsTablet : _offsets;
}

std::optional<float> AwardsTabAbstract::MessageHeight() const {
    // In inner mode the message is as high as its texts need; otherwise it fills the tab, so a tab
    // 600 high gives a row of 600.
    return IsInnerMode ? std::nullopt : std::optional(rect().height());
}

// ---- For the scroller

RowTemplate AwardsTabAbstract::GetItemReference(int index) const {
    // The cases must match those in FillItem: a template of another class would make the cast
    // there throw.
    const RowEntry& entry = Items.at(index);
    if (std::holds_alternative<std::string>(entry)) return _headerTemplate;
    if (std::holds_alternative<int>(entry)) return _spaceTemplate;
    if (std::holds_alternative<EmptyRowData>(entry)) return _emptyTemplate;
    if (std::holds_alternative<RetryRowData>(entry)) return _retryTemplate;
    // What remains is a row of challenges or events, which the derived tab provides and fills in
    // FillSpecificData.
    return GetSpecificRowView();
}

void AwardsTabAbstract::FillItem(AScrollerRowItem& item, int index) {
    const RowEntry& entry = Items.at(index);
    if (const auto* header = std::get_if<std::string>(&entry))
        return dynamic_cast<AwardsTabHeaderRow&>(item).SetText(*header, HeaderOffsets());
    // A space has nothing to show, but its height must still be set, as the object may come from
    // the pool with an old one.
    if (const auto* space = std::get_if<int>(&entry)) return item.SetHeight(static_cast<float>(*space));
    if (const auto* empty = std::get_if<EmptyRowData>(&entry))
        return dynamic_cast<EmptyRowView&>(item).SetupView(*empty);
    if (const auto* retry = std::get_if<RetryRowData>(&entry))
        return dynamic_cast<RetryRowView&>(item).SetupView(*retry);
    FillSpecificData(item, entry);
}

}  // namespace quillora::awards
