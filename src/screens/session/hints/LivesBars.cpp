/*
 * Draws mistakes as crosses and lives as hearts. Both bars are given a total and not a step: they
 * compare it with what they show and animate only the difference, so repeating a count starts
 * nothing new. Crosses are judged by their red objects and running tweens, hearts by the stored
 * _current.
 */
#include "screens/session/hints/LivesBars.h"

#include "engine/app/Application.h"
#include "engine/motion/Tween.h"
#include "engine/motion/Tweens.h"
#include "ui/kit/DesignConstants.h"

namespace quillora::session {

using namespace kit::DesignConstants;

void LivesBarCrosses::SetCount(int mistakes) {
    constexpr float TurnDuration = 0.3f;
    // Stored first, because a turn that ends later reads it. If the count falls from 2 to 1 while
    // the second cross is turning, that cross stays grey.
    _mistakes = mistakes;
    for (int i = 0; i < Places; ++i) {
        if (i >= mistakes) {
            Reds.at(i)->setActive(false);
        } else if (!Reds.at(i)->active() && !engine::app().tweens().isPlaying(Grays.at(i)->rect())) {
            engine::rotate(Grays[i], -360)
                .relative()
                .over(TurnDuration)
                .ease(engine::inQuad)
                .onCompleted([this, i] { Reds[i]->setActive(i < _mistakes); })
                .play(this);
        }
    }
}

void LivesBarHearts::SetCount(int count) {
    // A place needs both images, so the shorter list sets the limit.
    const int places = static_cast<int>(std::min(_itemsActive.size(), _itemsInactive.size()));
    if (count < 0 || count > places)
        throw std::out_of_range(fmt::format("New count must be in range [0, {0}]", places));
    if (_changes.empty()) Initialize(places);
    // Going from 1 to 3 fills place 1, then place 2 one HeartDelayBetween later; going back to 1
    // empties place 2 first, then place 1.
    for (int k = 0; _current < count; ++k) Exchange(_current++, true, HeartIncreaseDelay + k * HeartDelayBetween);
    for (int k = 0; _current > count; ++k) Exchange(--_current, false, HeartDecreaseDelay + k * HeartDelayBetween);
}

// Leaves every place looking empty, to match _current at 0. Empty hearts without a full partner
// are switched off.
void LivesBarHearts::Initialize(int places) {
    _changes.resize(places);
    for (const auto& heart : _itemsActive) heart->setEnabled(false);
    for (const auto& heart : std::span(_itemsInactive).subspan(places)) heart->setEnabled(false);
}

void LivesBarHearts::Exchange(int place, bool toFull, float delay) {
    const auto coming = (toFull ? _itemsActive : _itemsInactive)[place];
    const auto going = (toFull ? _itemsInactive : _itemsActive)[place];
    const float duration = toFull ? HeartIncreaseDuration : HeartDecreaseDuration;
    // The earlier change must finish first: its last step switches off the image that may be
    // coming in now.
    _changes[place].complete();
    _changes[place] = engine::sequence()
                          .wait(delay)
                          .call([coming] {
                              coming->rect().setScale(0.f);
                              coming->setEnabled(true);
                          })
                          .append(scale(going, 0.f).over(duration).ease(CurveLivesBar))
                          .join(fade(going, 0).over(duration).ease(CurveLivesBar))
                          .join(scale(coming, 1.f).over(duration).ease(CurveLivesBar))
                          .join(fade(coming, 1).over(duration).ease(CurveLivesBar))
                          .call([going] { going->setEnabled(false); })
                          .play(this);
}

}  // namespace quillora::session
