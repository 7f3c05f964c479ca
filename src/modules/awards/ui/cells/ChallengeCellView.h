#pragma once

#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "modules/awards/ui/cells/AwardsCellAbstract.h"
#include "modules/awards/ui/cells/ProgressBar.h"

namespace quillora::awards {

/// A month's cup: in its colours when it is won, else pale over its progress. A tap leads to that month's calendar.
class ChallengeCellView : public AwardsCellAbstract {
public:
    /// The cell must have its width.
    void SetData(const CupPtr& cup);

protected:
    void AfterSetSprite() override;
    void HideDetails() override;
    void onCreated() override { _button->onClick.subscribe(this, &ChallengeCellView::OpenCalendar); }

private:
    void OpenCalendar();

    engine::Ref<engine::Label> _textTitle, _textProgress;
    engine::Ref<ProgressBar> _progressBar;
    engine::Ref<engine::Object> _progressGO;
    engine::Ref<engine::Image> _completedIcon, _completedIconMark;
    engine::Ref<engine::Button> _button;
    engine::Vec2 _anchoredPosInProgress{0, -46}, _anchoredPosDone{0, -24};  ///< of the progress text

    REFLECT(ChallengeCellView, (AwardsCellAbstract), _textTitle, _textProgress, _progressBar, _progressGO,
            _completedIcon, _completedIconMark, _button, _anchoredPosInProgress, _anchoredPosDone)
};

}  // namespace quillora::awards
