#pragma once

#include "core/time/VTime.h"
#include "engine/base/Subscriptions.h"
#include "engine/text/Label.h"
#include "modules/events_core/time/TimerFormatter.h"

namespace quillora::events {

/// A label that counts down to a date, in a pill that is as wide as its text.
class CommonUiTimer : public engine::Component {
public:
    /// Without a formatter it shows the two largest units.
    void Initialize(std::uint32_t eventType, std::uint32_t eventId, TimerKeys keys,
                    std::unique_ptr<ITimerFormatter> formatter = nullptr);
    /// Shows its root. When the time is up the label is empty, or keeps its zeros.
    void StartTimer(core::DateTime finishDate, bool zerosOnFinish);
    void StopTimer(bool andHide);
    bool IsRunning() const { return _isRunning; }

protected:
    /// For events that go by another clock than the device's.
    virtual core::DateTime Now() const { return core::VTime::Now(); }

    void onEnabled() override { Tick(); }
    void onUpdate() override { Tick(); }

private:
    void Tick();
    bool CheckRoot(const char* message);

    engine::Ref<engine::RectTransform> _root;
    engine::Ref<engine::Label> _text;
    float _additionalWidth = 24;  ///< of the root beyond the text
    bool _isNeedChangeSize = true;

    std::unique_ptr<ITimerFormatter> _formatter = std::make_unique<TimerFormatter>();
    std::uint32_t _eventType = 0, _eventId = 0;
    core::DateTime _finishTime;
    bool _isRunning = false, _zerosOnFinish = false;
    engine::Subscriptions _whileRunning;

    REFLECT(CommonUiTimer, (engine::Component), _root, _text, _additionalWidth, _isNeedChangeSize)
};

}  // namespace quillora::events
