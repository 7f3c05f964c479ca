#pragma once

#include "engine/assets/Template.h"
#include "engine/draw/Image.h"
#include "engine/motion/Motion.h"
#include "engine/ui/Canvas.h"
#include "modules/tournaments/ui/gifts/LeaderboardPlayerEntryGift.h"

namespace quillora::tournaments {

class TournamentsFlyGiftAnimationItem : public engine::Component {
public:
    /// A negative order leaves it to the window.
    void Show(engine::Ref<engine::Sprite> gift, bool hasShadow, int sortingOrder) {
        _giftImage->setSprite(std::move(gift));
        _shadow->setActive(hasShadow);
        _canvas->setOverrideSorting(sortingOrder >= 0);
        if (sortingOrder >= 0) _canvas->setSortingOrder(sortingOrder);
    }
    engine::CanvasGroup& Group() const { return *_canvasGroup; }

private:
    engine::Ref<engine::Image> _giftImage;
    engine::Ref<engine::Object> _shadow;
    engine::Ref<engine::CanvasGroup> _canvasGroup;
    engine::Ref<engine::Canvas> _canvas;

    REFLECT(TournamentsFlyGiftAnimationItem, (engine::Component), _giftImage, _shadow, _canvasGroup, _canvas)
};

/// The avatar that was just offered flies into the boxes of all places that win it.
class TournamentsFlyGiftAnimation : public engine::Component {
public:
    /// The boxes come from the top down. The lowest one's gift leaves first, and all land together.
    engine::Motion CreateFlyAnimation(const std::vector<engine::Ref<LeaderboardPlayerEntryGift>>& gifts,
                                      int sortingOrder);

private:
    engine::TemplateOf<TournamentsFlyGiftAnimationItem> _itemPrefab;

    REFLECT(TournamentsFlyGiftAnimation, (engine::Component), _itemPrefab)
};

}  // namespace quillora::tournaments
