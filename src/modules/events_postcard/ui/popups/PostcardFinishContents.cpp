/*
 * Fills the event's last popup: theme colours for single graphics, a gradient for the banner, and
 * the medals for a win. Colours are looked up by event id, so the id has to be set before anything
 * is shown.
 */
#include "modules/events_postcard/ui/popups/PostcardFinishContents.h"

#include "modules/events_postcard/PostcardController.h"
#include "modules/events_postcard/event/PostcardEvent.h"
#include "modules/events_postcard/ui/Gradients.h"

namespace quillora::postcard {

void PostcardThemedColorList::Apply(const ui::ThemedColorData& element) {
    engine::Color color;
    // Id 0 means that no event is set yet.
    if (_eventId == 0 || !element.Graphic) return;
    if (!PostcardController::Instance()->Themes().Of(_eventId).GetColor(element.Key, color)) return;
    // Without UseAlpha the graphic keeps its own transparency and takes only the hue.
    element.Graphic->setColor(element.UseAlpha ? color : color.withAlpha(element.Graphic->alpha()));
}

float PostcardFinishContent::ShowAndGetHeight() {
    const auto theme = PostcardController::Instance()->Themes().Of(
        EventId(), {.Part = PostcardEventPackagesRegistrar::BannerThemesPart});
    engine::Color top, bottom;
    // Both colours are needed; if either is missing, the gradient stays as it was.
    if (theme.GetColor(_colorKeyTop, top) && theme.GetColor(_colorKeyBottom, bottom)) {
        _gradient->setEnabled(true);
        Paint(*_gradient, top, bottom);
    }
    return _height;
}

void PostcardFinishPopupContentWin::SetEventId(std::uint32_t eventId) {
    CommonFinishPopupContent::SetEventId(eventId);
    if (_themedColorList) _themedColorList->SetEventId(eventId);
}

float PostcardFinishPopupContentWin::ShowAndGetHeight() {
    // If the event can't be found, the medals are not requested, but the height is still returned.
    if (PostcardEvent* ev = PostcardController::Instance()->Processor().GetEvent(EventId()))
        for (const auto& view : _awardViews) view->TryShowAward(*ev);
    return _height;
}

}  // namespace quillora::postcard
