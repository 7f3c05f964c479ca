#pragma once

#include "engine/base/Subscriptions.h"
#include "engine/text/Label.h"
#include "modules/common/time/Clock.h"
#include "modules/events_core/Constants.h"
#include "modules/events_core/time/TimerFormatter.h"

namespace quillora::events {

/// A label that counts down to a date, in a pill that is as wide as its text, and hides when the time is up.
class CommonUiTimer : public engine::Component {
public:
    struct Countdown {
        core::DateTime Finish;
        bool ZerosOnFinish = false;  ///< it keeps them when the time is up, and doesn't hide
        const modules::IClock* Clock = &modules::DeviceClock::Instance();
    };

    /// Without a formatter it shows the two largest units.
    void Initialize(std::uint32_t eventType, std::uint32_t eventId, TimerKeys keys,
                    std::unique_ptr<ITimerFormatter> formatter = nullptr);
    /// In place of the framework when it has a failure to report.
    void ReportAs(const modules::ModuleIdentity& module) { _module = module; }
    /// Shows its root.
    void StartTimer(const Countdown& countdown);
    void StopTimer(bool andHide);
    bool IsRunning() const { return _isRunning; }
    /// With its pill.
    float Width() const;

protected:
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
    modules::ModuleIdentity _module = Constants::Module;
    Countdown _countdown;
    bool _isRunning = false;
    engine::Subscriptions _whileRunning;

    REFLECT(CommonUiTimer, (engine::Component), _root, _text, _additionalWidth, _isNeedChangeSize)
};

}  // namespace quillora::events
