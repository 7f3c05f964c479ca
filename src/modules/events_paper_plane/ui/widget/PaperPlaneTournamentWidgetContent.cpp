/*
 * Moves the widget's board between three states: the player's place and multipliers, a wait for
 * data, and a text for when there is no connection. `SelectState` swaps the visible objects and
 * starts the routine that the state needs; that routine never changes the state itself but raises
 * an event, so that the listener chooses again. Animation takes a path of its own:
 * `LaunchAnimation` may first wait for the active state, and `PlayAnimation` then plays or
 * completes at once. `OnInit` has to succeed first, because the other steps read `_data`.
 */
#include "modules/events_paper_plane/ui/widget/PaperPlaneTournamentWidgetContent.h"

#include "core/app/ApplicationUtils.h"
#include "core/time/Updaters.h"
#include "modules/common/text/LabelText.h"
#include "modules/events_core/ui/components/EventBinding.h"
#include "ui/widgets/common/Pill.h"

namespace quillora::paper_plane {

using Content = PaperPlaneTournamentWidgetContent;

// Data of another type, or null, casts to null: the method returns false before it touches the
// event or the progress bar.
bool Content::OnInit(std::shared_ptr<widgets::NimboAbstractWidgetContentData> data) {
    _data = std::dynamic_pointer_cast<PaperPlaneTournamentWidgetContentData>(data);
    if (!_data) return false;
    const IPaperPlaneEvent& ev = *_data->Ev;
    events::BindToEvent(object(), Constants::EventTypeId, ev.EventId());
    _progressBar->Initialize(ev.Looks(), ev.Progress());
    // Read once, here. `PlayAnimation` clears `HasAnimation`, so one `OnInit` gives at most one
    // animation.
    HasAnimation = IsNeedFocusForAnimation = ev.Progress().NeedWidgetAnimation();
    return IsInitialized = true;
}

float Content::GetContentHeight() const {
    switch (_state) {
        case StateId::Active:
            return _heightActive;
        case StateId::Loading:
            return _heightLoading;
        case StateId::NoInternet:
            break;
    }
    // With the default sizes, padding and spacing take 2 * 11 + 4 = 26. Texts of 30 together give
    // 56, which is raised to 66; texts of 50 give 76.
    return std::max(_minHeight,
                    _header->preferredSize().y + _description->preferredSize().y + 2 * _paddingY + _spacingY);
}

void Content::SelectState(StateId state) {
    // The old state is kept to tell a real change from a repeat: choosing Active again refreshes
    // the place but leaves the bar's index alone.
    const StateId before = std::exchange(_state, state);
    _stateActive->setActive(state == StateId::Active);
    _stateLoading->setActive(state == StateId::Loading);
    _stateNoInternet->setActive(state == StateId::NoInternet);
    // The previous wait must end before another starts, or two routines would raise events for the
    // same board.
    _waiting.stop();
    core::CoroutineManager& routines = *core::CoroutineManager::Instance();
    if (state == StateId::Active) {
        _place->Show(_data->Ev->Looks(), _data->Ev->Progress().GetPlayerData());
        // It may have counted as seen while there was no connection.
        if (before != state) _progressBar->SetCurrentIndex(_data->Ev->Progress().GetLastSeenMultiplierIndex());
    } else if (state == StateId::Loading) {
        _waiting = routines.StartCor(WaitForAnswer());
    } else {
        // The heights measured here set the positions. With the default sizes and a header 20
        // high, the header starts at 11 and the description at 11 + 20 + 4 = 35.
        const float header = modules::ShowShaped(*_header, TextOf(*_data->Ev, "um_ppt_widget_no_internet_header")).y;
        const float text = modules::ShowShaped(*_description, TextOf(*_data->Ev, "um_ppt_widget_no_internet_text")).y;
        widgets::PlaceFromTop(_header->rect(), _paddingY, header);
        widgets::PlaceFromTop(_description->rect(), _paddingY + header + _spacingY, text);
        _waiting = routines.StartCor(WaitForConnection());
    }
    // Comes last because `GetContentHeight` depends on the new state and on the texts just set.
    if (_data->ContentHeightUpdate) _data->ContentHeightUpdate();
}

engine::Routine Content::WaitForAnswer() {
    constexpr int Longest = 7;
    PaperPlaneTournamentEventBackend& backend = _data->Ev->Backend();
    // A request already on its way counts as asked, so the loop just waits for it. Otherwise the
    // first turn sends one, and later turns don't repeat it.
    bool isAsked = backend.RequestInProgress();
    for (int second = 0; second < Longest; ++second) {
        if (!utils::ApplicationUtils::IsInternetConnection()) break;
        if (!std::exchange(isAsked, true)) backend.RequestData(false);
        co_await engine::realSeconds(1);
    }
    // Reached after seven waits of a second, or sooner if the connection goes. It is the last
    // step, since the listener may call `SelectState`, which stops this very routine.
    RequestStateUpdate.raise();
}

// Has no time limit: it runs until there is a connection, or until `SelectState` or `Stop` ends
// it.
engine::Routine Content::WaitForConnection() {
    while (!utils::ApplicationUtils::IsInternetConnection()) co_await engine::realSeconds(1);
    Connected.raise();
}

void Content::LaunchAnimation(std::function<void()> onComplete) {
    // While data is loading the animation gets a short grace period. With nothing to animate there
    // is no reason to wait, and the callback runs at once below.
    if (_state == StateId::Loading && HasAnimation) {
        _animation.stop();
        _animation = core::CoroutineManager::Instance()->StartCor(WaitForActive(std::move(onComplete)));
        return;
    }
    if (_state == StateId::NoInternet) _data->Ev->Progress().ApplySeenMultiplier();
    PlayAnimation(std::move(onComplete));
}

engine::Routine Content::WaitForActive(std::function<void()> onComplete) {
    // With the default delay of 0.5, a launch at time 10 stops waiting just after 10.5. If the
    // state still isn't Active by then, `PlayAnimation` goes straight to the callback.
    const double end = engine::app().clock().time() + _maxDelayBeforeAnimation;
    co_await engine::until([this, &end] { return _state == StateId::Active || engine::app().clock().time() > end; });
    PlayAnimation(std::move(onComplete));
}

void Content::PlayAnimation(std::function<void()> onComplete) {
    // The order matters: the flag is cleared even when the state rules the animation out, so a
    // missed one isn't played later. The bar takes the callback if it plays; otherwise it is
    // called below, so the caller isn't left waiting.
    const bool isPlayed =
        std::exchange(HasAnimation, false) && _state == StateId::Active && _progressBar->TryPlayAnimation(onComplete);
    if (!isPlayed && onComplete) onComplete();
}

void Content::Stop() {
    _waiting.stop();
    _animation.stop();
}

}  // namespace quillora::paper_plane
