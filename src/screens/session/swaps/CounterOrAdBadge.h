#pragma once

#include "engine/draw/Image.h"
#include "engine/motion/Motion.h"
#include "engine/text/Label.h"
#include "ui/kit/DesignConstants.h"

namespace quillora::session {

/// The count on the corner of a button; at zero it says that an advertisement earns more.
class CounterOrAdBadge : public engine::Component {
public:
    int ItemCount() const { return _itemCount; }
    void SetItemCount(int count) {
        if (std::exchange(_itemCount, count) != count) UpdateCounter();
    }
    /// Grey while it isn't.
    bool IsEnabled() const { return _isEnabled; }
    void SetIsEnabled(bool isEnabled) {
        if (std::exchange(_isEnabled, isEnabled) != isEnabled) UpdateState();
    }

    void UpdateCounter();
    void UpdateState();

private:
    engine::Ref<engine::Image> _backImage;
    engine::Ref<engine::Label> _hintsCounterText, _hintsAdText;
    engine::Color _activeBackColor = kit::DesignConstants::NimboBlue;
    engine::Color _inactiveBackColor = kit::DesignConstants::NimboGray2;
    int _itemCount = -1;
    bool _isEnabled = true;
    engine::Animation _recolor{this};

    REFLECT(CounterOrAdBadge, (engine::Component), _backImage, _hintsCounterText, _hintsAdText, _activeBackColor,
            _inactiveBackColor)
};

}  // namespace quillora::session
