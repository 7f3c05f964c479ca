/*
 * Runs a full-screen test advertisement from its countdown to its end, and lays out the banner.
 * Show() fills a new instance and tells `shown`, onUpdate() counts down and then frees the close
 * button, and a click on that button ends it through Leave().
 */
#include "platform/standin/Advertisement.h"

#include "engine/app/Application.h"
#include "engine/assets/Template.h"
#include "engine/ui/Canvas.h"
#include "platform/standin/StandIn.h"

namespace quillora::platform::standin {

Advertisement& Advertisement::Show(const std::string& caption, int seconds, AdStateEventHandler tell) {
    auto& shown = engine::app().assets().get<engine::Template>("device/advertisement").instantiate<Advertisement>();
    shown.object().keepAcrossScenes();
    shown._title->setText(Translated("Test advertisement"));
    shown._caption->setText(caption);
    // With 0 seconds the first update already completes it.
    shown._until = engine::app().clock().realTime() + seconds;
    shown._tell = std::move(tell);
    shown._vanishes = Fact<std::string>("advertisements", "") == "vanish";
    shown._tell(AdState::shown);
    return shown;
}

void Advertisement::onCreated() {
    _close->setInteractable(false);
    _picture->onClick.subscribe(this, [this] { _tell(AdState::clicked); });
    _close->onClick.subscribe(this, [this] {
        Leave();
        _tell(AdState::closed);
    });
}

void Advertisement::onUpdate() {
    engine::app().setFocused(false);  // on a device it is a program of its own
    // A working close button marks the countdown as over, so `completed` is told only once.
    if (_close->interactable()) return;
    const double left = _until - engine::app().clock().realTime();
    // Rounded up: 4.2 seconds left show as 5.
    _countdown->setText(left > 0 ? std::to_string(static_cast<int>(std::ceil(left))) : Translated("Close"));
    if (left > 0) return;
    // Neither `completed` nor `closed` is told in this case.
    if (_vanishes) return Leave();
    _close->setInteractable(true);
    _tell(AdState::completed);
}

void Advertisement::Leave() {
    object().destroy();
    engine::app().setFocused(true);
}

void Banner::Place(const std::string& caption, bool atTop, int height, int inset) {
    const float scale = get<engine::Canvas>()->scaleFactor();
    const float edge = atTop ? 1 : 0;
    _strip->setAnchors({0, edge}, {1, edge});
    // The pivot lies on the anchored edge, so the inset moves the strip inwards from there: down
    // from the top, up from the bottom.
    _strip->setPivot({0.5f, edge});
    // Pixels become canvas units: 150 at a scale of 3 are 50.
    _strip->setSizeDelta({0, height / scale});
    _strip->setAnchoredPosition({0, (atTop ? -inset : inset) / scale});
    _caption->setText(caption);
}

}  // namespace quillora::platform::standin
