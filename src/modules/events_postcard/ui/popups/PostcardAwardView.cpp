/*
 * Shows a spinner sign while the medal's picture is requested, then swaps in the picture, or the
 * no-connection sign if the lease comes back empty. Both signs and the picture share one image, so
 * each step sets its size, sprite and colour anew.
 */
#include "modules/events_postcard/ui/popups/PostcardAwardView.h"

#include "modules/events_core/services/GameServices.h"
#include "modules/events_postcard/PostcardController.h"
#include "modules/events_postcard/event/PostcardEvent.h"
#include "ui/widgets/common/Theme.h"

namespace quillora::postcard {

void PostcardAwardView::TryShowAward(PostcardEvent& ev) {
    ShowSign(_spinnerSprite, _spinnerSize, _colorKeySpinner);
    _spinner->setEnabled(true);
    ev.Controller().Awards().GetAwardSprite(ev.EventAwardsController().GetAwardId(_stageId),
                                            [self = engine::Ref(this)](modules::PictureLease award) {
                                                // The answer may come after this view is gone, hence
                                                // the check.
                                                if (self) self->ShowAward(std::move(award));
                                            });
}

void PostcardAwardView::ShowAward(modules::PictureLease award) {
    _spinner->setEnabled(false);
    // Kept as long as the picture is displayed; onDestroyed releases it.
    _award = std::move(award);
    if (!_award) return ShowSign(_noWifiSprite, _noWifiSize, _colorKeyNoWifi);
    _loadFailedBg->setActive(false);
    _awardImage->rect().setSize(_awardSize);
    _awardImage->setSprite(_award.Picture());
    // Takes off the tint that the sign was painted with.
    _awardImage->setColor(engine::Color::white());
}

void PostcardAwardView::ShowSign(engine::Ref<engine::Sprite> sign, engine::Vec2 size, const std::string& colorKey) {
    _loadFailedBg->setActive(true);
    _awardImage->rect().setSize(size);
    _awardImage->setSprite(std::move(sign));
    widgets::Paint(_awardImage, colorKey);
}

}  // namespace quillora::postcard
