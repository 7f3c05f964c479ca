#pragma once

#include "engine/assets/Template.h"
#include "modules/awards/ui/cells/AwardsCellAbstract.h"
#include "modules/awards/ui/cells/EventCellCrownView.h"

namespace quillora::awards {

/// A medal with its title and the day on which it was won; one for a place in a ranking wears a crown.
class EventCellView : public AwardsCellAbstract {
public:
    /// The cell must have its width.
    void SetData(const MedalPtr& medal);

protected:
    void AfterSetSprite() override;
    void HideDetails() override;

private:
    void ShowCrown(const AwardParams& params);

    engine::Ref<engine::Label> _textTitle, _textTime;
    engine::Vec2 _sizeMedal{77, 100};
    engine::LazyTemplateOf<EventCellCrownView> _crownViewTemplate;
    engine::Ref<EventCellCrownView> _crownView;  ///< from when one is first needed

    REFLECT(EventCellView, (AwardsCellAbstract), _textTitle, _textTime, _sizeMedal, _crownViewTemplate)
};

}  // namespace quillora::awards
