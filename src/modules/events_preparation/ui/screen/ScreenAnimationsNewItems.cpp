// The rewards that the player has reached since the last visit, one after the other.

#include "modules/events_preparation/ui/AnimationConstants.h"
#include "modules/events_preparation/ui/effects/EventPreparationGiftBoxAnimation.h"
#include "modules/events_preparation/ui/screen/EventPreparationScreenAnimation.h"
#include "modules/events_preparation/ui/screen/EventPreparationScreenView.h"

namespace quillora::preparation {

namespace {

using Items = EventPreparationItemsContainer::Items;
using Effect = engine::Ref<EventPreparationComplexParticleSystem>;

// Lighting items need an extra light effect, so one among them is enough to call for it.
bool HasLighting(const Items& items) {
    return std::ranges::any_of(items, [](const auto& item) { return item->IsLighting(); });
}

// Given to a hide tween when the sparkles belong to the items that come instead.
const engine::Motion::Handler Nothing = [] {};

// The handler keeps its own references to the effects, so the caller's list may go.
engine::Motion::Handler PlayAll(std::vector<Effect> effects) {
    return [effects = std::move(effects)] {
        for (const Effect& effect : effects) effect->Play();
    };
}

// Builds one long sequence for all new levels: for each a pause, the gift's flight, the change of
// items, then the strip's move to the next reward. Subclasses supply only the burst, its sound
// delay and the change of items. All of it is put together before the first frame plays, so code
// outside the callbacks runs at once, for every level, while the callbacks run in their turn.
class NewItemsBase : public EventPreparationScreenAnimation {
public:
    NewItemsBase(Stage stage, AwardedLevels levels)
        : EventPreparationScreenAnimation(std::move(stage)), _levels(std::move(levels)) {}
    // The flying gift was made for this animation and isn't kept for the next, so it is destroyed
    // here.
    ~NewItemsBase() override {
        if (_giftBox) _giftBox->object().destroy();
    }

    void OnShow() override {
        const int next = Event().LastAwardedLevelIndex() + 1;
        // The strip first shows the state before the new rewards. With level 3 awarded and 6
        // current, it opens at level 4 with full progress, since 4 < 6; a won event counts as
        // reached too.
        const bool isReached = next < Event().CurrentLevelIndex() || Event().Saved().IsWon;
        ShowInFocus({.LevelIndex = next, .NeedFullProgress = isReached});
        View().LevelsPanel().SetScrollEnabled(false);
        View().SetControlsInteractable(false);
    }

    void OnSubscribe() override {
        // The input can come back several times in one visit, and the levels must not be queued
        // again.
        if (std::exchange(_hasBegun, true)) return;  // a popup has come and gone
        auto all = engine::sequence();
        // Taken before the loop, because every level reuses the same gift.
        TakeGiftBox();
        for (const EventPreparationAwardedLevelInfo& level : _levels) {
            // Saved before it plays: whoever leaves half-way comes back to the finished picture.
            Event().SetLastAwardedLevel(level.LevelIndex);
            all.wait(Animation::ItemAppearDelay);
            if (_giftBox) AppendGift(all);
            AppendItems(all, Event().Balance().Levels.at(level.LevelIndex));
            AppendScrollOrHide(all, level);
        }
        // After the loop, when the items of all levels have been placed, so that the order covers
        // them all.
        View().ItemsContainer().FixSortingOrder();
        // Whatever ends it early, the controls answer.
        _animation.play(std::move(all)
                            .onEnded([this] {
                                View().LevelsPanel().SetScrollEnabled(true);
                                View().SetControlsInteractable(true);
                            })
                            .onCompleted([this] { _stage.TryOpenFinishWinPopup(); }));
    }

    void OnHide() override {
        // An animation that hasn't begun or is already over needs nothing.
        if (!_animation.isActive()) return;
        _animation.stop();
        // The gift may be in mid-flight when the sequence is stopped, so it is hidden separately.
        if (_giftBox) _giftBox->object().setActive(false);
    }

protected:
    virtual Effect GiftBurst() const = 0;
    /// When the sound begins, behind the gift's first step.
    virtual float GiftSoundDelay() const = 0;
    virtual void AppendItems(engine::Sequence& all, const LevelBalance& level) = 0;

    EventPreparationItemsContainer& Field() const { return View().ItemsContainer(); }
    // The handler keeps only a view of the id and runs later, so callers must pass text that
    // outlives the sequence, such as a literal.
    engine::Motion::Handler Sound(std::string_view id) const {
        return [this, id] { Event().PlaySound(id); };
    }
    // Some items are hidden only after the level's change has been seen. The ids are copied, and
    // both calls get the full list because it may name pictures as well as lights.
    void AppendFinalHide(engine::Sequence& all, const LevelBalance& level) const {
        if (level.FinalHideItemIds.empty()) return;
        all.call([this, ids = level.FinalHideItemIds] {
            Field().HideItems(ids);
            Field().HideLighting(ids);
        });
    }

private:
    // The jump is immediate. It also sets _focus, from which the first gift is taken.
    void ShowInFocus(const LevelsPanelData::Place& place) {
        const LevelsPanelData data = LevelsPanelData::Of(Event().Balance(), place);
        View().LevelsPanel().Configure(Event().EventId(), data, _stage.OnLevelsPanelItemClick);
        View().LevelsPanel().ForceScrollToIndex(data.Focus);
        _focus = data.Focus;
    }

    // Null when the panel has no item at the focus or that item carries no gift.
    events::CommonEventsGiftBox* GiftInFocus() const {
        const EventPreparationLevelItem* item = View().LevelsPanel().GetItem(_focus);
        return item ? item->GiftBox() : nullptr;
    }

    /// Without one in the panel the rest plays alone.
    void TakeGiftBox() {
        if (!_giftBox && GiftInFocus()) _giftBox = &View().LevelsPanel().CreateFlyingGift();
    }

    void AppendGift(engine::Sequence& all) {
        // The gift is looked up when this plays, not when the sequence is built, because _focus
        // moves on with each scroll. The flying gift takes the place of the one in the panel,
        // which is hidden at the same moment.
        all.call([this] {
            if (events::CommonEventsGiftBox* gift = GiftInFocus()) {
                _giftBox->Reset(gift->rect());
                gift->object().setActive(false);
            }
        });
        // A sequence of its own, so that the sound's delay counts from the start of this flight
        // and not from the start of the whole animation.
        auto burst = engine::sequence();
        burst.append(_giftBox->GetSequence(&View().Field().rect(), GiftBurst()));
        burst.callAt(GiftSoundDelay(), [this] {
            // The second sound is played only when the first reports that it couldn't be.
            if (!Event().PlaySound("um_ev_preparation_animation")) Event().PlaySound("um_ev_preparation_box_opening");
        });
        all.append(std::move(burst));
    }

    void AppendScrollOrHide(engine::Sequence& all, const EventPreparationAwardedLevelInfo& level) {
        // After the last reward of a won event there is nothing left to scroll to, so the strip
        // leaves.
        if (level.IsLast && Event().Saved().IsWon) {
            all.call([this] { View().LevelsPanel().RunHideAnimation(); });
            return;
        }
        // Between rewards the strip goes to the next level, shown as full: after level 4 that is
        // level 5. After the last one it goes to the current level with its real progress. The
        // wait that follows keeps the next gift from starting before the scroll is over.
        all.call([this, level] {
               const LevelsPanelData data = LevelsPanelData::Of(
                   Event().Balance(),
                   level.IsLast ? LevelsPanelData::Place{.LevelIndex = Event().CurrentLevelIndex()}
                                : LevelsPanelData::Place{.LevelIndex = level.LevelIndex + 1, .NeedFullProgress = true});
               _focus = data.Focus;
               View().LevelsPanel().RunScrollToAnimation(_focus, Animation::ScrollingDuration2);
               View().LevelsPanel().UpdateLevelsDataWithAnimation(data);
           })
            .wait(Animation::ScrollingDuration2);
    }

    const AwardedLevels _levels;
    bool _hasBegun = false;
    // The panel index of the reward in play; set at the start and by each scroll, and read by
    // GiftInFocus.
    int _focus = 0;
    engine::Ref<EventPreparationGiftBoxAnimation> _giftBox;
    engine::Animation _animation{&View()};
};

/// Things flash and bounce as they come, each a little after the one before.
class NewItems final : public NewItemsBase {
public:
    using NewItemsBase::NewItemsBase;

private:
    // Times are counted in frames of 1/60 second, so the stagger is 5/60, about 0.083 seconds.
    static constexpr float Frame = 1.f / 60, Stagger = 5 * Frame;

    Effect GiftBurst() const override { return View().ParticleSystems().GetNewGiftBoxParticleSystem(); }
    // 28/60, about 0.47 seconds after the flight begins.
    float GiftSoundDelay() const override { return 28 * Frame; }

    // The items and tweens are fetched now, while the particle effects are fetched only when the
    // sequence gets here.
    void AppendItems(engine::Sequence& all, const LevelBalance& level) override {
        all.call(Sound("um_ev_preparation_item_placement"));
        const Items hiding = Field().GetItems(level.HideItemIds);
        engine::Motion lightOff = Field().GetHideLightingTween(level.HideItemIds, false);
        const Items showing = Field().ShowItems(level.ShowItemIds);
        engine::Motion lightOn = Field().GetShowLightingTween(level.ShowItemIds, false);

        // The sparkles belong to what comes; only without it to what goes.
        const Items& sparkling = level.ShowItemIds.empty() ? hiding : showing;
        // Shared and still empty at this point: the callback below fills it at play time, and the
        // tweens built further down read it through the same pointer.
        const auto sparkles = std::make_shared<std::vector<Effect>>();
        // Has to be settled here, as both light motions are moved away at the end.
        const bool needsLight = lightOff || lightOn || HasLighting(hiding) || HasLighting(showing);
        all.call([this, sparkling, sparkles, needsLight] {
            *sparkles = View().ParticleSystems().GetNewItemsParticleSystems(sparkling);
            if (needsLight) View().ParticleSystems().GetNewLightingParticleSystems()->Play();
        });
        const auto sparkle = [sparkles](std::size_t index) -> engine::Motion::Handler {
            return [sparkles, index] {
                // There may be fewer effects than items, or an empty one among them; such an item
                // simply appears without sparkles.
                if (index < sparkles->size() && (*sparkles)[index]) (*sparkles)[index]->Play();
            };
        };

        for (std::size_t i = 0; i < hiding.size(); ++i)
            all.join(hiding[i]->Animation().GetHideTween(static_cast<float>(i) * Stagger,
                                                         level.ShowItemIds.empty() ? sparkle(i) : Nothing));
        for (std::size_t i = 0; i < showing.size(); ++i) {
            // The item is already on the field while earlier levels are still playing, so it stays
            // invisible until its own tween.
            showing[i]->SetAlpha(0);
            EventPreparationItemAnimation::Entrance entrance{View().SelectedItemMaterial(),
                                                             static_cast<float>(i) * Stagger, sparkle(i)};
            // With nothing to hide, the item just enters. As a replacement it waits another 55
            // frames for the old one to go: the third item starts at 10/60 + 55/60, about 1.08
            // seconds.
            if (level.HideItemIds.empty()) {
                all.join(showing[i]->Animation().GetShowTween(entrance));
            } else {
                entrance.Delay += 55 * Frame;
                all.join(showing[i]->Animation().GetReplaceTween(entrance));
            }
        }
        // An empty motion means that no light changes.
        all.join(std::move(lightOff)).join(std::move(lightOn));
        AppendFinalHide(all, level);
    }
};

// Works in order instead of in overlap: trails fly to the items, these sparkle and change, and
// replacements come only after the old ones have gone.
class NewItemsOld final : public NewItemsBase {
public:
    using NewItemsBase::NewItemsBase;

private:
    Effect GiftBurst() const override { return View().ParticleSystems().GetOldGiftBoxParticleSystem(); }
    float GiftSoundDelay() const override { return 0; }

    void AppendItems(engine::Sequence& all, const LevelBalance& level) override {
        all.call(Sound("um_ev_preparation_item_placement"));
        const Items hiding = Field().GetItems(level.HideItemIds);
        // Asks the ids and not the found items, since a level may hide only light.
        if (!level.HideItemIds.empty()) {
            AppendTrails(all, hiding);
            engine::Motion lightOff = Field().GetHideLightingTween(level.HideItemIds, true);
            // The light motion is tested before it is moved into the sequence below.
            AppendSparkles(all, hiding, static_cast<bool>(lightOff));
            for (const auto& item : hiding) all.join(item->Animation().GetOldHideTween());
            all.join(std::move(lightOff));
        }
        if (!level.ShowItemIds.empty()) {
            const bool isReplacing = !level.HideItemIds.empty();
            const Items showing = Field().ShowItems(level.ShowItemIds);
            engine::Motion lightOn = Field().GetShowLightingTween(level.ShowItemIds, true);
            // In a replacement the trails and sparkles have already played for the items that go,
            // so they aren't repeated.
            if (!isReplacing) {
                AppendTrails(all, showing);
                AppendSparkles(all, showing, static_cast<bool>(lightOn));
            }
            // When replacing, the first item is appended and so waits for the hiding to end, and
            // the others join it. With three items, all three fade in together.
            for (std::size_t i = 0; i < showing.size(); ++i) {
                showing[i]->SetAlpha(0);
                const EventPreparationItemAnimation& animation = showing[i]->Animation();
                if (!isReplacing)
                    all.join(animation.GetOldShowTween());
                else
                    i == 0 ? all.append(animation.GetSimpleShowTween()) : all.join(animation.GetSimpleShowTween());
            }
            all.join(std::move(lightOn));
        }
        AppendFinalHide(all, level);
    }

    void AppendSparkles(engine::Sequence& all, const Items& items, bool isLightChanging) const {
        all.call([this, items, needsLight = isLightChanging || HasLighting(items)] {
            // The effects are fetched and played in the same step, when the sequence reaches it.
            PlayAll(View().ParticleSystems().GetOldItemsParticleSystems(items))();
            if (needsLight) View().ParticleSystems().GetOldLightingParticleSystems()->Play();
        });
    }

    /// From the middle of the field to the middle of each thing.
    void AppendTrails(engine::Sequence& all, const Items& items) const {
        // One trail for each item, so that both lists share an index. A lighting item keeps its
        // place but gets no flight, having no picture to aim at.
        const auto trails = View().ParticleSystems().GetTrailsParticleSystems(items.size());
        auto flights = engine::sequence().call([this, trails] {
            for (const Effect& trail : trails) {
                // Placed at the moment of playing, so each flight begins at the field's centre
                // wherever the trail was before.
                trail->rect().setPosition(View().Field().rect().position());
                trail->Play();
            }
        });
        for (std::size_t i = 0; i < items.size(); ++i) {
            if (items[i]->IsLighting()) continue;
            // The target is worked out while the sequence is built, from where the picture stands
            // then.
            const engine::RectTransform& picture = items[i]->Image().rect();
            flights.join(engine::moveInWorld(trails[i], picture.worldPoint(picture.rectangle().center()))
                             .over(Animation::ItemTrailDuration));
        }
        // Tied to the end and not to completion, so the trails also stop when the flight is cut
        // short.
        all.append(std::move(flights).onEnded([trails] {
            for (const Effect& trail : trails) trail->Stop();
        }));
    }
};

}  // namespace

ScreenAnimation CreateAnimationNewItems(EventPreparationScreenAnimation::Stage stage, AwardedLevels levels) {
    return std::make_unique<NewItems>(std::move(stage), std::move(levels));
}

ScreenAnimation CreateAnimationNewItemsOld(EventPreparationScreenAnimation::Stage stage, AwardedLevels levels) {
    return std::make_unique<NewItemsOld>(std::move(stage), std::move(levels));
}

}  // namespace quillora::preparation
