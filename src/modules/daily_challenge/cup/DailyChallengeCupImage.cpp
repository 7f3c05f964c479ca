/*
 * Loads the cup picture of one month and swaps the placeholder for it. StartLoading and
 * ClearCupSprite both go through Purge first, which gives back the old picture and raises the
 * request number, so that late answers are dropped. A failure keeps the month set, and the next
 * try comes from the catalog event, the content event or the wait for the network.
 */
#include "modules/daily_challenge/cup/DailyChallengeCupImage.h"

#include "core/app/ApplicationUtils.h"
#include "modules/daily_challenge/ViewServices.h"
#include "modules/daily_challenge/awards/DailyChallengeCupsProvider.h"
#include "modules/daily_challenge/content/DailyChallengeResourceManager.h"
#include "modules/daily_challenge/layout/DateTimeExtensions.h"

namespace quillora::daily {

using Cup = DailyChallengeCupImage;

void Cup::onCreated() {
    _placeholder->GaveUp.subscribe(this, [this](DailyChallengeToastType type) { ToastRequest.raise(type); });
}

void Cup::onEnabled() {
    if (const auto cups = DailyChallengeContext::GetInstance<DailyChallengeCupsProvider>())
        _catalogUpdated = cups->CatalogUpdated.subscribe(this, [this](bool hasCatalog) {
            // Asks again without Purge or a fresh placeholder; the new request number alone makes
            // an answer still on its way worthless.
            if (hasCatalog && _month && !HasPicture()) Request();
        });
    if (!_rectTransformComponent) return;
    _rectTransformComponent->Initialize();
    _rectTransformComponent->Apply();
    AdjustForSmallPhones();
}

void Cup::onDisabled() {
    _catalogUpdated.end();
    // Jumps to the end of a running fade; merely stopped, it would leave the cup half transparent.
    _fade.complete();
    _placeholder->Stop();
}

/// Where room is short the cup gives up its margins.
void Cup::AdjustForSmallPhones() {
    if (_rectTransformComponent && !core::ScreenUtils::IsTablet() && _image->rect().height() < _cupDefaultHeight)
        _rectTransformComponent->rect().setSizeDelta({});
}

// ---- Loading

void Cup::LoadCupSprite(core::DateTime date) {
    // The month counts only together with a picture: asked for again while still loading, it
    // starts over.
    if (HasPicture() && IsSameMonth(*_month, date)) return;
    _month = date;
    StartLoading();
}

void Cup::StartLoading() {
    Purge();
    _loadingSince = engine::app().clock().time();
    SetCupObjectActive(true);
    _placeholder->ShowLoading();
    CupImageStateChanged.raise(false, false);
    Request();
}

void Cup::Request() {
    // Holds a reference as well as the number, since the answer may come when this object is gone.
    // If this is request 5, a Purge or another Request makes the counter 6 and the answer to 5 is
    // ignored.
    const auto isWanted = [self = engine::Ref(this), request = ++_lastRequest] {
        return self && self->_lastRequest == request;
    };
    Service<DailyChallengeCupsProvider>().LoadCupSprite(
        *_month,
        [this, isWanted](modules::PictureLease picture, core::DateTime) {
            if (isWanted()) OnLoaded(std::move(picture));
        },
        [this, isWanted](bool hasCup) {
            if (isWanted()) OnFailed(hasCup);
        },
        _resourceType);
}

void Cup::OnLoaded(modules::PictureLease picture) {
    // Must come before the new picture is stored, as it releases whatever _picture holds. It also
    // ends the waits that an earlier failure began.
    Purge();
    _picture = std::move(picture);
    _image->setSprite(_picture.Picture());
    // For reports. The picture itself is shared with the awards, so its holder bears the name.
    _image->object().setName(fmt::format("dc_sprite_{:04}_{:02}", _month->Year(), _month->Month()));
    _image->setEnabled(true);
    _placeholder->Stop();

    constexpr float Duration = Constants::PlaceholderToCupTransitionDuration;
    _fade.play(engine::sequence()
                   .append(engine::fade(&_placeholder->Group(), 0).over(Duration))
                   .append(engine::fade(_image->get<engine::CanvasGroup>(), 1).from(0).over(Duration))
                   .onCompleted([this] { _placeholder->object().setActive(false); }));
    // Counted from StartLoading, so repeated requests add to the wait. A picture that is there
    // sooner than one fade would take is shown without any.
    const bool cameAtOnce = engine::app().clock().time() - _loadingSince < Duration;
    if (cameAtOnce || _skipFadeAnimations) _fade.complete();
    CupImageStateChanged.raise(true, false);
}

void Cup::OnFailed(bool hasCup) {
    // With no cup for the month only new content can help. Otherwise the network is waited for if
    // it is missing, and the running check keeps repeated failures from starting a second wait.
    if (!hasCup) {
        _contentUpdated.end();
        _contentUpdated = Controller().ResourceManager().OnContentUpdated.subscribe(this, [this] { StartLoading(); });
    } else if (!utils::ApplicationUtils::IsInternetConnection() && !_waitForInternet.isRunning()) {
        _waitForInternet = Controller().start(WaitForInternet());
    }
    Service<DailyChallengeCupsProvider>().UpdateAwardsCatalog();
}

/// Runs on the module's controller, as this object may be switched off meanwhile; `Purge` ends it.
engine::Routine Cup::WaitForInternet() {
    constexpr float Interval = 1;
    while (!utils::ApplicationUtils::IsInternetConnection()) co_await engine::seconds(Interval);
    // Purge, called in here, stops this very routine, so nothing may follow.
    StartLoading();
}

void Cup::ClearCupSprite() {
    Purge();
    _month.reset();
    _placeholder->ShowIdle();
}

void Cup::Purge() {
    ++_lastRequest;
    std::exchange(_waitForInternet, {}).stop();
    _contentUpdated.end();
    _fade.stop();
    // The image may be gone already when this runs on destruction. It lets go of the sprite before
    // the lease behind it is released.
    if (_image) {
        _image->setEnabled(false);
        _image->setSprite(nullptr);
    }
    _picture.Release();
}

}  // namespace quillora::daily
