#include "platform/standin/Advertisement.h"

#include "engine/app/Application.h"
#include "engine/assets/Template.h"
#include "engine/ui/Canvas.h"

namespace quillora::platform::standin {

void Advertisement::Show(const std::string& caption, int seconds, Reactions reactions) {
    auto& shown = engine::app().assets().get<engine::Template>("device/advertisement").instantiate<Advertisement>();
    shown.object().keepAcrossScenes();
    shown._caption->setText(caption);
    shown._until = engine::app().clock().realTime() + seconds;
    shown._reactions = std::move(reactions);
    shown._close->setInteractable(false);
    shown._picture->onClick.subscribe(&shown, [&shown] { shown._reactions.clicked(); });
    shown._close->onClick.subscribe(&shown, [&shown] {
        shown.object().destroy();
        shown._reactions.closed();
    });
}

void Advertisement::onUpdate() {
    const double left = _until - engine::app().clock().realTime();
    if (_close->interactable()) return;
    _countdown->setText(left > 0 ? std::to_string(static_cast<int>(std::ceil(left))) : "Close");
    if (left > 0) return;
    _close->setInteractable(true);
    _reactions.completed();
}

void Banner::Place(const std::string& caption, bool atTop, int height, int inset) {
    const float scale = get<engine::Canvas>()->scaleFactor();
    const float edge = atTop ? 1 : 0;
    _strip->setAnchors({0, edge}, {1, edge});
    _strip->setPivot({0.5f, edge});
    _strip->setSizeDelta({0, height / scale});
    _strip->setAnchoredPosition({0, (atTop ? -inset : inset) / scale});
    _caption->setText(caption);
}

}  // namespace quillora::platform::standin
