#include "screens/session/ads/GsInterBehaviour.h"

#include "game/analytics/DudurazarAnalytics.h"
#include "game/flow/ShowInterstitialCommand.h"
#include "screens/board/moves/GameInstanceAnimations.h"
#include "screens/session/GameInstanceDependencies.h"
#include "screens/session/ads/GsInterAnimator.h"
#include "screens/session/animations/Completion.h"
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
    _dependencies = &dependencies;
    Animator().Initialize(dependencies);
    _gsInterEnabled = dependencies.GameInstance->Setup.GsInterEnabled;
    _gsInterDelay = read(Params::GsInterDelay, Params::GsInterDelayDefaultValue);
    if (_gsInterDelay < 0) _gsInterDelay = Params::GsInterDelayDefaultValue;
    _gsInterTriggerMax = read(Params::GsInterTriggerMax, Params::GsInterTriggerMaxDefaultValue);
    dependencies.Timer.OnSecondElapsed.subscribe(this, [this] { ++_gsInterTimer; });
}

GsInterAnimator& GsInterBehaviour::Animator() const {
    return *_dependencies->Animations->GsInterAnimator<GsInterAnimator>();
}

bool GsInterBehaviour::GetNeedToShowGsInter(int cellsLeft) const {
    return _gsInterEnabled && _gsInterTimer >= _gsInterDelay && cellsLeft >= _gsInterTriggerMax &&
           _dependencies->IsTutorialCompleted();
}

bool GsInterBehaviour::IsInterstitialReady() const {
    return _dependencies->AdsManager->IsInterstitialReady(Placement);
}

engine::Routine GsInterBehaviour::TryShowGsInter(int cellsLeftOnMoveStart) {
    if (!GetNeedToShowGsInter(cellsLeftOnMoveStart)) co_return;
    const bool isShowing = IsInterstitialReady();
    if (isShowing) co_await PlayGsInterAnimationStart();

    // Also when none is ready: the attempt is reported.
    const Completion advertisement;
    const auto countAnew = [self = engine::Ref(this)](platform::AdState state) {
        if (self && state == platform::AdState::closed) self->_gsInterTimer = 0;
    };
    game::ShowInterstitialCommand::ShowInterstitial(Placement, advertisement.Callback(), countAnew);
    co_await advertisement.Wait();

    if (isShowing) co_await PlayGsInterAnimationEnding();
}

engine::Routine GsInterBehaviour::PlayGsInterAnimationStart() {
    _dependencies->AdsManager->HideBanner(&Animator());
    _dependencies->DudurazarAnalytics->SendGameMessage("ads_emotion", _dependencies->GameInstance.get());
    const Completion emoji;
    ShowEmojiAnimation(emoji.Callback(), EmojiAnimations::Any, EmojiAnimations::Any);
    const engine::Playing panels = Animator().PlayStartGsInter();
    co_await panels;
    co_await emoji.Wait();
}

engine::Routine GsInterBehaviour::PlayGsInterAnimationEnding() {
    const engine::Playing panels = Animator().PlayEndGsInter();
    co_await panels;
    _dependencies->AdsManager->ShowBanner(&Animator());
}

void GsInterBehaviour::ShowEmojiAnimation(std::function<void()> callback, int emojiType, int textIndex) {
    if (!_emojiAnimationsTemplate) {
        if (callback) callback();
        return;
    }
    const auto place = [this](EmojiAnimations& made) {
        if (_emojiPlace) made.rect().setPosition(_emojiPlace->position());
        made.object().setActive(false);
    };
    _emojiAnimations
        .GetFrom(_emojiAnimationsTemplate.load(), _emojiContainer ? _emojiContainer->object() : object(), place)
        .Show(std::move(callback), emojiType, textIndex, "");
}

}  // namespace quillora::session
