/*
 * Builds one timeline in which a copy of the avatar for each box grows, then moves and shrinks to
 * the box's centre, and fades out while the box plays its landing. The copies are created during
 * the call, before the motion runs, and are destroyed when it ends.
 */
#include "modules/tournaments/ui/gifts/TournamentsFlyGiftAnimation.h"

#include "engine/motion/Tween.h"
#include "modules/tournaments/ui/UiConstants.h"

namespace quillora::tournaments {

engine::Motion TournamentsFlyGiftAnimation::CreateFlyAnimation(
    const std::vector<engine::Ref<LeaderboardPlayerEntryGift>>& gifts, int sortingOrder) {
    constexpr float PreDelay = 0.3f, SizeDuration = 0.3f, TargetSize = 97, MinDuration = 0.3f, DurationDiff = 0.1f,
                    TargetScale = 0.2f, FadeDuration = 0.1f;
    auto all = engine::sequence();
    std::vector<engine::Ref<engine::Object>> items;
    const int last = static_cast<int>(gifts.size()) - 1;
    for (int i = last; i >= 0; --i) {
        LeaderboardPlayerEntryGift& gift = *gifts[i];
        auto& item = _itemPrefab.instantiate(&object());
        item.Show(gift.Avatar(), i == last, sortingOrder >= 0 ? sortingOrder + i : -1);
        items.emplace_back(&item.object());
        // Start and duration shift by the same step in opposite directions, so their sum is equal
        // for all. Three gifts start at 0.3, 0.4 and 0.5, fly for 0.5, 0.4 and 0.3, and land at
        // 0.8.
        const float start = PreDelay + static_cast<float>(last - i) * DurationDiff;
        const float duration = MinDuration + static_cast<float>(i) * DurationDiff;
        const engine::Vec2 place = gift.rect().worldPoint(gift.rect().rectangle().center());
        const auto fly = [&](auto tween) {
            all.insert(start, std::move(tween).over(duration).ease(DefaultAnimationCurve));
        };
        fly(engine::moveInWorld(item, place));
        fly(engine::scale(item, TargetScale));
        all.insert(PreDelay,
                   engine::resize(item, {TargetSize, TargetSize}).over(SizeDuration).ease(DefaultAnimationCurve));
        all.insert(start + duration - FadeDuration, engine::fade(&item.Group(), 0).over(FadeDuration));
        all.insert(start + duration - FadeDuration, gift.CreateLandingAnimation());
    }
    return all.onEnded([items] {
        for (const auto& item : items)
            if (item) item->destroy();
    });
}

}  // namespace quillora::tournaments
