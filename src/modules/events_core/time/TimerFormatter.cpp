/*
 * Turns a time span into a short text of two neighbouring units. `Initialize` stores the event and
 * its keys, `Reset` looks up the unit texts and the script, and `Format` needs both to have run.
 * The last reading is remembered, so that a caller asking every frame gets a new text only when a
 * number or unit changes.
 */
#include "modules/events_core/time/TimerFormatter.h"

#include "localization/arabic/ArabicFixer.h"
#include "modules/events_core/ui/components/EventBinding.h"

namespace quillora::events {

void TimerFormatter::Initialize(std::uint32_t eventType, std::uint32_t eventId, TimerKeys keys) {
    _eventType = eventType;
    _eventId = eventId;
    _keys = {keys.Days, keys.Hours, keys.Minutes, keys.Seconds};
}

void TimerFormatter::Reset() {
    const SubControllerLocalization texts = EventTexts();
    // Without this, a reading equal to the last one would give none and leave the text in the old
    // language.
    _last.reset();
    _isArabic = texts.IsArabic();
    _useHindu = texts.UseHindu();
    for (std::size_t i = 0; i < _keys.size(); ++i)
        _units[i] = texts.GetTranslation(_keys[i], _eventType, _eventId, {.UseGeneralAsFallback = true});
}

TimerFormatter::Reading TimerFormatter::Read(core::TimeSpan span) {
    // The limits are strict: exactly 24 hours reads as {1, 24, 0}, "24h 00m", and 24 hours and one
    // second as {0, 1, 0}, "1d 00h".
    if (span.TotalDays() > 1) return {0, span.Days(), span.Hours()};
    if (span.TotalHours() > 1) return {1, static_cast<int>(span.TotalHours()), span.Minutes()};
    return {2, static_cast<int>(span.TotalMinutes()), span.Seconds()};
}

std::optional<std::string> TimerFormatter::Format(core::TimeSpan span) {
    if (span.ticks < 0) {
        // Forgetting the reading makes the next span that isn't negative give a text again,
        // whatever was shown before.
        _last.reset();
        return "";
    }
    const Reading reading = Read(span);
    if (std::exchange(_last, reading) == reading) return std::nullopt;
    std::string first = std::to_string(reading.First), second = fmt::format("{:02}", reading.Second);
    // `Unit` is at most 2, so the unit after it is still within the four.
    const std::string &firstUnit = _units[reading.Unit], &secondUnit = _units[reading.Unit + 1];
    if (!_isArabic) return fmt::format("{}{} {}{}", first, firstUnit, second, secondUnit);
    if (_useHindu)
        for (std::string* number : {&first, &second}) *number = localization::ArabicFixer::Fix(*number, false, true);
    // Here the parts are joined in reverse: 2 days and 5 hours with the units "d" and "h" give
    // "h05 d2".
    return fmt::format("{}{} {}{}", secondUnit, second, firstUnit, first);
}

}  // namespace quillora::events
