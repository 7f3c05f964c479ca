/*
 * Shows the time left until the end date, renewed by a coroutine every second and after a change
 * of language. The countdown ends itself from within Tick when the date is reached.
 */
#include "ui/widgets/standard/NimboWidgetTimer.h"

#include "core/time/Updaters.h"
#include "core/time/VTime.h"
#include "engine/object/Object.h"
#include "engine/object/RectTransform.h"
#include "localization/LocalizationController.h"
#include "ui/widgets/common/EverySecond.h"
#include "ui/widgets/common/Texts.h"

namespace quillora::widgets {

void NimboWidgetTimer::StartTimer() {
    if (!Data) return;
    // Ends an earlier run first, so that a second start doesn't leave two coroutines ticking.
    StopTimer(false);
    _root->object().setActive(true);
    _text->object().setActive(true);
    Data->TimerFormatter->Reset();
    _timer = core::CoroutineManager::Instance()->StartCor(EverySecond([self = engine::Ref(this)] {
        if (self) self->Tick();
    }));
    if (const auto texts = localization::LocalizationControllerBase::Instance())
        _languageChanged = texts->OnLanguageChange().subscribe(this, &NimboWidgetTimer::OnLanguageChanged);
    // Comes last on purpose: if the date has already passed, this tick stops the coroutine and
    // ends the subscription made just above.
    Tick();
}

void NimboWidgetTimer::StopTimer(bool andHide) {
    if (andHide) _root->object().setActive(false);
    _timer.stop();
    _languageChanged.end();
}

void NimboWidgetTimer::Tick() {
    constexpr core::TimeSpan Zero;
    const core::TimeSpan remaining = Data->EndDate - core::VTime::Now();
    UpdateText(std::max(remaining, Zero));
    // Exactly at zero the timer stops but its zero stays visible. When the date is already past,
    // say by one second, it is hidden as well.
    if (remaining <= Zero) StopTimer(remaining < Zero);
}

void NimboWidgetTimer::OnLanguageChanged() {
    Data->TimerFormatter->Reset();
    UpdateText(Data->EndDate - core::VTime::Now());
}

void NimboWidgetTimer::UpdateText(core::TimeSpan timeSpan) {
    std::string text;
    // When Format answers true, the label and the width stay as they are.
    if (!Data || Data->TimerFormatter->Format(timeSpan, text)) return;
    ShowText(*_text, std::move(text));
    UpdateSize();
    OnTextUpdated();
}

void NimboWidgetTimer::UpdateSize() {
    if (_updateSize) _root->setWidth(_text->preferredSize().x + _iconWith + _space);
}

}  // namespace quillora::widgets
