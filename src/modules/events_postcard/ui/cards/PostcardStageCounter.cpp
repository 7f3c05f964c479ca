/*
 * Fills in the progress text above a postcard and switches or fades it. Initialize comes first,
 * because Activate reads the localization pointer and event id that it keeps.
 */
#include "modules/events_postcard/ui/cards/PostcardStageCounter.h"

#include "engine/base/Pattern.h"
#include "engine/motion/Tween.h"
#include "modules/events_postcard/services/SubControllerLocalization.h"
#include "modules/events_postcard/ui/PostcardAnimationUtils.h"
#include "ui/widgets/common/Texts.h"

namespace quillora::postcard {

void PostcardStageCounter::Initialize(const SubControllerLocalization& localization, std::uint32_t eventId) {
    _localization = &localization;
    _eventId = eventId;
}

void PostcardStageCounter::Activate(std::size_t solvedCount, std::size_t totalCount) {
    SetActiveState(true);
    // The pattern is fetched without its fix, so that the Arabic fix is applied to the finished
    // text, with both numbers already in it.
    const std::string pattern = _localization->GetTranslation(_eventId, "um_postcard_progress", {.WithFix = false});
    const std::string text = engine::fillPattern(pattern, std::to_string(solvedCount), std::to_string(totalCount));
    widgets::ShowText(*_levelsCount, _localization->FixArabicIfNeeded(text));
}

void PostcardStageCounter::SetupAlphaToCounter(bool isShow, bool withAnimation) {
    // A fade still running is ended first, or it would go on changing the alpha set below.
    _fade.complete();
    const float alpha = isShow ? 1 : 0;
    if (!withAnimation) return _counterCanvasGroup->setAlpha(alpha);
    _fade.play(engine::fade(_counterCanvasGroup, alpha).over(PostcardAnimationUtils::MoveDuration).unscaled());
}

}  // namespace quillora::postcard
