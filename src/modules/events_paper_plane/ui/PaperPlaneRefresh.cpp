#include "modules/events_paper_plane/ui/PaperPlaneRefresh.h"

#include "core/extensions/Delays.h"
#include "core/time/Updaters.h"
#include "engine/base/WhileAlive.h"

namespace quillora::paper_plane {

bool PaperPlaneRefresh::Start(const events::SubControllerUi& ui, IPaperPlaneEvent& ev, float timeout, Answers answers) {
    Stop();
    const auto leave = [this] { Stop(); };
    if (!ui.ShowLoadingScreen(engine::whileAlive(this, leave), ev.AnalyticsEventMeta())) return false;
    _answers = std::move(answers);
    PaperPlaneTournamentEventBackend& backend = ev.Backend();
    _waiting = {backend.DataReceiveFailed.subscribe(this, [this](auto) { Finish(&Answers::OnFailed); }),
                backend.DataReceived.subscribe(this, [this] { Finish(&Answers::OnFresh); }),
                ev.EventStateChanged.subscribe(this, [this, &ev] {
                    if (ev.IsTerminated()) Finish(&Answers::OnFresh);  // nothing comes for it any more
                })};
    backend.RequestData(false, timeout);
    return true;
}

/// In the next frame, as the answer may come before the loading screen is there.
void PaperPlaneRefresh::Finish(std::function<void()> Answers::* answer) {
    _waiting.end();
    const auto call = [this, answer] {
        if (const auto action = std::exchange(_answers, {}).*answer) action();
    };
    extensions::DelayFrames(*core::CoroutineManager::Instance(), engine::whileAlive(this, call), 1);
}

}  // namespace quillora::paper_plane
