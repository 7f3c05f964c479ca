#pragma once

#include "modules/awards/ui/rows/AwardsRowAbstract.h"
#include "ui/widgets/gradients/UIGradient.h"

namespace quillora::awards {

// Each shows its awards across `maxWidth`, within the left and right paddings, with `space` between them.

class ChallengeRowView : public AwardsRowAbstract {
public:
    void SetData(const ChallengeRowData& rowData, float maxWidth, engine::Insets paddings, float space);

private:
    engine::Ref<widgets::UIGradient> _gradient;  ///< behind the cups

    REFLECT(ChallengeRowView, (AwardsRowAbstract), _gradient)
};

class EventRowView : public AwardsRowAbstract {
public:
    void SetData(const EventRowData& rowData, float maxWidth, engine::Insets paddings, float space);

    REFLECT(EventRowView, (AwardsRowAbstract))
};

}  // namespace quillora::awards
