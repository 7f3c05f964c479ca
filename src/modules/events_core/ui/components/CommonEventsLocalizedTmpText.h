#pragma once

#include "engine/motion/Routine.h"
#include "engine/text/Label.h"
#include "modules/events_core/ui/components/EventBinding.h"

namespace quillora::events {

/// Shows one of an event's texts, in whatever the language is.
class CommonEventsLocalizedTmpText : public engine::Component, public EventBound {
public:
    void SetNewKey(std::string key);
    /// Does nothing until it is bound.
    virtual void UpdateLocalization();

    engine::Event<> Changed;

protected:
    void OnBound() override { UpdateLocalization(); }
    void onEnabled() override;
    void onDisabled() override { _languageChanged.end(); }

private:
    engine::Ref<engine::Label> _textField;  ///< none: the one on this object
    std::string _key;
    bool _needFixLinesOrder = false;             ///< for texts that wrap
    bool _useFrameDelayToFixLinesOrder = false;  ///< for those whose width a layout has yet to give

    std::string _lastLanguage;
    engine::Subscription _languageChanged;
    engine::RoutineHandle _delayedFix;

    REFLECT(CommonEventsLocalizedTmpText, (engine::Component), _textField, _key, _needFixLinesOrder,
            _useFrameDelayToFixLinesOrder)
};

}  // namespace quillora::events
