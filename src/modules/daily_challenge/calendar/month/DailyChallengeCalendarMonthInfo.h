#pragma once

#include <functional>

#include "core/time/DateTime.h"
#include "engine/object/RectTransform.h"
#include "engine/text/Label.h"

namespace quillora::daily {

/// The heading of a month: its name, and how many of its days are completed.
class DailyChallengeCalendarMonthInfo : public engine::Component {
public:
    virtual void UpdateProgress(core::DateTime month, int completedDays, bool useCustomImageForDays);
    virtual void UpdateProgressWithAnimation(core::DateTime month, int completedDays, bool useCustomImageForDays,
                                             const std::function<void()>& onComplete);

private:
    void PlaceIcons();

    engine::Ref<engine::Label> _textMonth, _textProgress;
    engine::Ref<engine::RectTransform> _imageProgress, _starProgress;  ///< the icons; one of them is shown
    engine::Ref<engine::RectTransform> _progressTextParent;
    bool _areIconsMirrored = false;

    REFLECT(DailyChallengeCalendarMonthInfo, (engine::Component), _textMonth, _textProgress, _imageProgress,
            _starProgress, _progressTextParent)
};

}  // namespace quillora::daily
