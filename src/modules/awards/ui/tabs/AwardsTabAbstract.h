#pragma once

#include "engine/ui/Canvas.h"
#include "modules/awards/ui/rows/RowData.h"
#include "modules/awards/ui/scroller/AwardsRowsPoolFactory.h"
#include "modules/awards/ui/scroller/NimboScrollV2.h"
#include "ui/framework/layout/SafeAreaContent.h"

namespace quillora::awards {

class AwardsManager;

/// One list of awards, by years. It is built when it is shown; what is won meanwhile appears the next time.
class AwardsTabAbstract : public engine::Component, public IScrollerDataProvider {
public:
    engine::Ref<engine::CanvasGroup> CanvasGroup;
    int TabIndex = 0;
    /// In place of the scroller's own padders.
    bool OverridePadders = false;
    int TopPadderHeight = 0, BottomPadderHeight = 0;

    /// With a safe area, the list ends with as much room as that leaves out below.
    void SetSafeAreaData(bool useSafeArea, engine::Ref<ui::SafeAreaContent> safeArea);
    /// It stands in a tablet's pane.
    void SetInnerMode(bool isInnerMode) { IsInnerMode = isInnerMode; }
    /// Makes the viewport so much higher than the tab, downwards.
    void SetScrollViewportOffset(float offset);

    /// Builds the rows and answers true, unless it is shown already.
    bool OnShow();
    void OnHide();
    bool IsShowed() const { return _isShowed; }
    /// Builds the awards' rows, or the one that says why there are none.
    virtual void SetupScroller();
    void ResetScroller() { _scroller->ResetScrollPosition(); }
    NimboScrollV2& Scroller() const { return *_scroller; }
    float GetContentHeight() const { return _scroller->GetContentHeight(); }

    int GetCount() const override { return static_cast<int>(Items.size()); }
    RowTemplate GetItemReference(int index) const override;
    void FillItem(AScrollerRowItem& item, int index) override;

protected:
    static AwardsManager& Manager();

    virtual bool HasCollectedAwards() const = 0;
    /// Adds the years with `AddSection`, and the space below them.
    virtual void SetupScrollerContent() = 0;
    virtual RowTemplate GetSpecificRowView() const = 0;
    virtual void FillSpecificData(AScrollerRowItem& item, const RowEntry& entry) = 0;

    // The spaces around the rows of a year.
    virtual void BeforeFirstSection() { AddSpace(16); }
    virtual void AfterHeader() { AddSpace(16); }
    virtual void BetweenRows() {}
    virtual void FinishSectionBeforeNew() { AddSpace(24); }

    void SetAwardsScrollerContent();
    void SetRetryScrollContent();
    void AddSpace(int space) { Items.emplace_back(space); }
    template <class TItem>
    void AddSection(int year, const std::vector<std::shared_ptr<TItem>>& awards);

    /// The paddings of the awards' rows.
    engine::Insets Offsets() const;

    std::vector<RowEntry> Items;
    bool IsInnerMode = false;
    float _space = 0;  ///< between the cells of a row

private:
    void AddHeader(int year);
    int CountInRow() const;
    float HeaderOffsets() const;
    std::optional<float> MessageHeight() const;
    void ShowMessage(RowEntry entry);
    void UpdateScroll();

    RowTemplate _headerTemplate, _spaceTemplate, _emptyTemplate, _retryTemplate;
    float _headerLeftRightSize = 16, _headerLeftRightSizeTablet = 20, _headerLeftRightSizeTabletInner = 16;
    engine::Insets _offsets, _offsetsTablet;
    int _countInRowPortrait = 3, _countInRowLandscape = 3, _countInRowInnerPortrait = 3, _countInRowInnerLandscape = 4;
    engine::Ref<NimboScrollV2> _scroller;

    AwardsRowsPoolFactory _rowsFactory;
    engine::Ref<ui::SafeAreaContent> _safeAreaContent;
    bool _isShowed = false;

    REFLECT(AwardsTabAbstract, (engine::Component), CanvasGroup, _space, _headerTemplate, _spaceTemplate,
            _emptyTemplate, _retryTemplate, _headerLeftRightSize, _headerLeftRightSizeTablet,
            _headerLeftRightSizeTabletInner, _offsets, _offsetsTablet, _countInRowPortrait, _countInRowLandscape,
            _countInRowInnerPortrait, _countInRowInnerLandscape, _scroller)
};

template <class TItem>
void AwardsTabAbstract::AddSection(int year, const std::vector<std::shared_ptr<TItem>>& awards) {
    if (awards.empty()) return;
    AddHeader(year);
    const int columns = CountInRow();
    for (auto first = awards.begin(); first != awards.end();) {
        if (first != awards.begin()) BetweenRows();
        const auto last = std::ranges::next(first, columns, awards.end());
        Items.emplace_back(AwardsRowDataAbstract<TItem>{{first, last}, columns});
        first = last;
    }
}

}  // namespace quillora::awards
