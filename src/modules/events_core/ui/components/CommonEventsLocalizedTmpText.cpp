/*
 * Looks up an event's text by key and language and writes it to a label, again on binding, on a
 * new key and on a language change. Right-to-left lines are ordered either at once or a frame
 * later.
 */
#include "modules/events_core/ui/components/CommonEventsLocalizedTmpText.h"

#include "engine/app/Application.h"
#include "localization/arabic/TMProTextExt.h"
#include "ui/widgets/common/Texts.h"

namespace quillora::events {

using localization::LocalizationControllerBase;

namespace {

engine::Routine FixLinesNextFrame(engine::Ref<engine::Label> label) {
    co_await engine::nextFrame();
    // The label may have been destroyed during the frame of waiting.
    if (label) localization::TMProTextExt::FixArabicLines(*label, true);
}

}  // namespace

void CommonEventsLocalizedTmpText::SetNewKey(std::string key) {
    if (std::exchange(_key, key) != key) UpdateLocalization();
}

void CommonEventsLocalizedTmpText::UpdateLocalization() {
    if (!_textField) _textField = get<engine::Label>();
    if (!IsInitialized() || !_textField) return;
    _lastLanguage = LocalizationControllerBase::Instance()->GetActual();
    // A fix still waiting belongs to the previous text.
    _delayedFix.stop();
    const bool fixAtOnce = _needFixLinesOrder && !_useFrameDelayToFixLinesOrder;
    (fixAtOnce ? widgets::ShowLines : widgets::ShowText)(*_textField, EventText(_key, EventType(), EventId()));
    if (_needFixLinesOrder && !fixAtOnce && widgets::IsArabic())
        _delayedFix = engine::app().routines().start(FixLinesNextFrame(_textField));
    Changed.raise();
}

void CommonEventsLocalizedTmpText::onEnabled() {
    const auto texts = LocalizationControllerBase::Instance();
    if (!texts) return;
    _languageChanged = texts->OnLanguageChange().subscribe(this, &CommonEventsLocalizedTmpText::UpdateLocalization);
    // No language changes are heard while it is disabled, so one missed then is caught here by
    // comparing with the language last shown.
    if (texts->GetActual() != _lastLanguage) UpdateLocalization();
}

}  // namespace quillora::events
