#pragma once

#include "engine/object/Component.h"
#include "modules/common/time/Clock.h"
#include "platform/app/INimboAppController.h"

namespace quillora::events {

/// The timers of all live events. Each follows a clock, so that one whose moment has passed in the background fires as
/// soon as the game is back.
class EventsTimerBehaviour : public engine::Component {
public:
    struct TimerData : engine::Tracked {
        core::DateTime TargetTime;
        engine::Callback<void()> Callback;
        const modules::IClock* Clock = nullptr;

        bool IsDue() const { return TargetTime <= Clock->Now(); }
    };
    /// Reads as none once it has fired or was stopped.
    using Timer = engine::Ref<TimerData>;

    /// Made when first asked for; it survives scenes.
    static EventsTimerBehaviour* Instance();

    /// A moment that is past calls at once and gives none. Asked twice for the same, it gives the same timer.
    Timer SetupTimer(core::DateTime targetTime, engine::Callback<void()> callback,
                     const modules::IClock& clock = modules::DeviceClock::Instance());
    static void StopTimer(const Timer& timer);
    void OnSessionStateChanged(platform::NimboSessionState state);

protected:
    void onCreated() override;
    void onUpdate() override { UpdateAllTimers(); }

private:
    void UpdateAllTimers();

    static engine::Ref<EventsTimerBehaviour> _Instance;
    std::vector<std::unique_ptr<TimerData>> _timers;

    REFLECT(EventsTimerBehaviour, (engine::Component))
};

}  // namespace quillora::events
