/*
 * Writes the time left until a finish date to a label on every update and fits the pill around it.
 * Starting replaces the earlier countdown, and language changes are followed only while it runs.
 * Initialize comes before StartTimer, as it gives the formatter its event and keys.
 */
#include "modules/events_core/ui/components/CommonUiTimer.h"

#include "localization/LocalizationController.h"
#include "modules/events_core/analytics/EventsCoreAnalytics.h"
#include "ui/widgets/common/Texts.h"

namespace quillora::events {

void CommonUiTimer::Initialize(std::uint32_t eventType, std::uint32_t eventId, TimerKeys keys,
                               std::unique_ptr<ITimerFormatter> formatter) {
    _eventType = eventType;
    _eventId = eventId;
    // Passing none keeps the formatter already there.
    if (formatter) _formatter = std::move(formatter);
    _formatter->Initialize(eventType, eventId, std::move(keys));
}

void CommonUiTimer::StartTimer(const Countdown& countdown) {
    StopTimer(false);
    if (!CheckRoot("Try start (show) timer without root object")) return;
    _root->object().setActive(true);
    _text->object().setActive(true);
    _formatter->Reset();
    _countdown = countdown;
    // Set before the first tick, which does nothing unless the timer runs.
    _isRunning = true;
    _whileRunning = {localization::LocalizationControllerBase::Instance()->OnLanguageChange().subscribe(this, [this] {
        _formatter->Reset();
        Tick();
    })};
    Tick();
}

void CommonUiTimer::StopTimer(bool andHide) {
    _isRunning = false;
    _whileRunning.end();
    if (andHide && _root) _root->object().setActive(false);
}

float CommonUiTimer::Width() const {
    return _root ? _root->width() : 0;
}

void CommonUiTimer::Tick() {
    if (!_isRunning || !CheckRoot("Try timer iteration without root object")) return;
    const core::TimeSpan left = _countdown.Finish - _countdown.Clock->Now();
    // The tick goes on after stopping, so the last text is formatted from zero: 2 seconds too late
    // is clamped to 0 and not shown as negative.
    if (left.ticks <= 0) StopTimer(!_countdown.ZerosOnFinish);
    auto text = _formatter->Format(std::max(left, core::TimeSpan()));
    // No text from the formatter leaves the label and both widths as they are.
    if (!text) return;
    widgets::ShowText(*_text, *std::move(text));
    if (!_isNeedChangeSize) return;
    const float width = _text->preferredSize().x;
    // With the default addition of 24, a text 100 wide gives a root of 124.
    _root->setWidth(width + _additionalWidth);
    _text->rect().setWidth(width);
}

bool CommonUiTimer::CheckRoot(const char* message) {
    if (_root) return true;
    // Stopping first means a missing root is reported once and not on each update.
    StopTimer(false);
    EventsCoreAnalytics::GameHandledException(std::string(_module.Name), std::string(_module.Version),
                                              fmt::format("UiTimer_{}_{}", _eventType, _eventId),
                                              ExceptionReason::no_data, object().name(), message);
    return false;
}

}  // namespace quillora::events
