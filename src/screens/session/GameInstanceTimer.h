#pragma once

#include "engine/base/Event.h"
#include "engine/motion/Motion.h"

namespace quillora::session {

/// The session's tick: at once, then every second of real time.
class GameInstanceTimer : public engine::Tracked {
public:
    void Start() {
        _secondsTimer.play(engine::sequence().call([this] { OnSecondElapsed.raise(); }).wait(1).forever().unscaled());
    }
    void Stop() { _secondsTimer.stop(); }
    void Dispose() {
        Stop();
        OnSecondElapsed.clear();
    }

    engine::Event<> OnSecondElapsed;

private:
    engine::Animation _secondsTimer{this};
};

}  // namespace quillora::session
