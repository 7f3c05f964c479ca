#pragma once

#include "modules/awards/ui/tabs/AwardsTabAbstract.h"

namespace quillora::awards {

/// The cups of the daily challenge. Every month has one, so a tab without any lacks its data and offers to try again.
class AwardsTabChallenges : public AwardsTabAbstract {
public:
    void SetupScroller() override { HasCollectedAwards() ? SetAwardsScrollerContent() : SetRetryScrollContent(); }

protected:
    bool HasCollectedAwards() const override;
    void SetupScrollerContent() override;
    RowTemplate GetSpecificRowView() const override { return _rowTemplate; }
    void FillSpecificData(AScrollerRowItem& item, const RowEntry& entry) override;
    void BetweenRows() override { AddSpace(30); }
    void FinishSectionBeforeNew() override { AddSpace(16); }

private:
    RowTemplate _rowTemplate;

    REFLECT(AwardsTabChallenges, (AwardsTabAbstract), _rowTemplate)
};

}  // namespace quillora::awards
