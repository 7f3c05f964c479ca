/*
 * Supplies the medals, the row template and the spacing, while the base class builds and shows the
 * list.
 */
#pragma once

#include "modules/awards/ui/tabs/AwardsTabAbstract.h"

namespace quillora::awards {

/// The medals of events and tournaments, the newest first.
class AwardsTabEvents : public AwardsTabAbstract {
protected:
    bool HasCollectedAwards() const override;
    void SetupScrollerContent() override;
    RowTemplate GetSpecificRowView() const override { return _eventRowTemplate; }
    void FillSpecificData(AScrollerRowItem& item, const RowEntry& entry) override;
    // `AddSection` calls this before each row of a year but the first: seven medals in three
    // columns make rows of 3, 3 and 1 with two such spaces.
    void BetweenRows() override { AddSpace(24); }

private:
    RowTemplate _eventRowTemplate;

    REFLECT(AwardsTabEvents, (AwardsTabAbstract), _eventRowTemplate)
};

}  // namespace quillora::awards
