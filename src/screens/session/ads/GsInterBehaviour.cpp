/*
 * Runs an interstitial between two moves as one routine: an emoji plays while the panels leave,
 * the advertisement follows, and the panels return. Initialize comes first, because the gate, the
 * readiness check and the routine all read what it stores. The gate compares a counter of elapsed
 * seconds with a configured delay, and only an advertisement reported as closed sets that counter
 * back to zero.
 */
#include "screens/session/ads/GsInterBehaviour.h"

#include "engine/motion/Answer.h"
#include "game/analytics/DudurazarAnalytics.h"
#include "game/flow/ShowInterstitialCommand.h"
#include "screens/board/moves/GameInstanceAnimations.h"
#include "screens/session/GameInstanceDependencies.h"
#include "screens/session/ads/GsInterAnimator.h"
#include "shell/Constants.h"
#include "shell/ads/DudurazarAdsManager.h"
#include "shell/config/ConfigController.h"
#include "shell/config/ExtendedParams.h"

namespace quillora::session {

namespace {

constexpr const char* Placement = shell::Constants::AdsPlacements::GameScreenProgress;

}  // namespace

void GsInterBehaviour::Initialize(GameInstanceDependencies& dependencies) {
    using Params = shell::ExtendedParams;
    const auto read = [&](const char* key, int otherwise) {
        return shell::ConfigController::GetOverrideConfigValue(*dependencies.NimboConfig, key, otherwise);
    };
    // Stored before the next line, since Animator() finds the animator through _dependencies.
    _dependencies = &dependencies;
    Animator().Initialize(dependencies);
    _gsInterEnabled = dependencies.GameInstance->Setup.GsInterEnabled;
    _gsInterDelay = read(Params::GsInterDelay, Params::GsInterDelayDefaultValue);
    // A negative delay would let the timer test pass from the first second, so the default
    // replaces it. Zero is kept and means no waiting.
    if (_gsInterDelay < 0) _gsInterDelay = Params::GsInterDelayDefaultValue;
    _gsInterTriggerMax = read(Params::GsInterTriggerMax, Params::GsInterTriggerMaxDefaultValue);
    dependencies.Timer.OnSecondElapsed.subscribe(this, [this] { ++_gsInterTimer; });
}

GsInterAnimator& GsInterBehaviour::Animator() const {
    return *_dependencies->Animations->GsInterAnimator<GsInterAnimator>();
}

bool GsInterBehaviour::MayFollow(std::span<const game::MoveResult> userMoveResults) {
    // The test for emptiness is needed because none_of is true for an empty span.
    return !userMoveResults.empty() && std::ranges::none_of(userMoveResults, &game::MoveResult::CostsPoints);
}

bool GsInterBehaviour::GetNeedToShowGsInter(int cellsLeft) const {
    // Both limits are inclusive: with a delay of 60 and a minimum of 10 cells, 60 seconds and 10
    // cells pass, while 59 seconds or 9 cells don't.
    return _gsInterEnabled && _gsInterTimer >= _gsInterDelay && cellsLeft >= _gsInterTriggerMax &&
           _dependencies->IsTutorialCompleted();
}

bool GsInterBehaviour::IsInterstitialReady() const {
    return _dependencies->AdsManager->IsInterstitialReady(Placement);
}

engine::Routine GsInterBehaviour::TryShowGsInter(int cellsLeftOnMoveStart) {
    if (!GetNeedToShowGsInter(cellsLeftOnMoveStart)) co_return;
    if (!IsInterstitialReady()) co_return ShowInterstitial(nullptr);  // the attempt is reported

    const auto banner = _dependencies->AdsManager->KeepBannerAway();
    // Set up before the first wait, so that a routine stopped halfway restores the panels too.
    // After a normal run they are back already, and completing the motion at once merely confirms
    // their final state.
    const engine::AtEnd panels([this] {  // they come back whatever happens
        if (object().activeInHierarchy()) Animator().PlayEndGsInter().complete();
    });
    co_await PlayGsInterAnimationStart();
    const engine::Answer<> advertisement;
    ShowInterstitial(advertisement.callback());
    co_await advertisement.wait();
    co_await PlayGsInterAnimationEnding();
}

void GsInterBehaviour::ShowInterstitial(std::function<void()> onOver) {
    // The state can arrive after this component is gone, hence whileAlive. States other than
    // closed leave the counter alone, so a failed attempt doesn't begin a new delay.
    const auto countAnew = engine::whileAlive(this, [this](platform::AdState state) {
        if (state == platform::AdState::closed) _gsInterTimer = 0;
    });
    game::ShowInterstitialCommand::ShowInterstitial(Placement, std::move(onOver), countAnew);
}

engine::Routine GsInterBehaviour::PlayGsInterAnimationStart() {
    _dependencies->DudurazarAnalytics->SendGameMessage("ads_emotion", _dependencies->GameInstance.get());
    const engine::Answer<> emoji;
    ShowEmojiAnimation(emoji.callback(), EmojiAnimations::Any, EmojiAnimations::Any);
    // The panels start before anything is awaited, so they move alongside the emoji, and the two
    // waits together last as long as the slower one.
    const engine::Playing panels = Animator().PlayStartGsInter();
    co_await panels;
    co_await emoji.wait();
}

engine::Routine GsInterBehaviour::PlayGsInterAnimationEnding() {
    const engine::Playing panels = Animator().PlayEndGsInter();
    co_await panels;
}

void GsInterBehaviour::ShowEmojiAnimation(std::function<void()> callback, int emojiType, int textIndex) {
    if (!_emojiAnimationsTemplate) {
        // PlayGsInterAnimationStart waits for this callback and would never go on without it.
        if (callback) callback();
        return;
    }
    const auto place = [this](EmojiAnimations& made) {
        if (_emojiPlace) made.rect().setPosition(_emojiPlace->position());
        // Stays inactive until EmojiAnimations::PlayAnimation switches it on, so a show that finds
        // nothing to display leaves it hidden.
        made.object().setActive(false);
    };
    _emojiAnimations
        .GetFrom(_emojiAnimationsTemplate.load(), _emojiContainer ? _emojiContainer->object() : object(), place)
        .Show(std::move(callback), emojiType, textIndex, "");
}

}  // namespace quillora::session
