/*
 * Plays the arrival of a month's cup and takes everything down again when the window hides. The
 * settings from Open have to be there before the window is shown, as loading, texts and flight all
 * read them. While the cup arrives, _canBeClosed holds back the button and the escape key alike.
 * The cup image reports by events: a loaded picture brings the flares, a failed one a toast, which
 * waits if the window isn't subscribed.
 */
#include "modules/daily_challenge/cup/DailyChallengeCupWindow.h"

#include "modules/common/text/LabelText.h"
#include "modules/daily_challenge/ViewServices.h"
#include "ui/framework/themes/ThemeManager.h"

namespace quillora::daily {

using Window = DailyChallengeCupWindow;

void Window::OnInit() {
    object().setActive(false);
    _buttonCollect->onClick.subscribe(this, [this] {
        PlayClick();
        OnBack();
    });
    _cupImage->ToastRequest.subscribe(this, &Window::OnToastRequest);
    _cupImage->CupImageStateChanged.subscribe(this, [this](bool isLoaded, bool) {
        if (isLoaded) ShowFlares();
    });
}

// ---- Coming

void Window::ShowLogic(Action onComplete) {
    AbstractWindowViewController::ShowLogic(std::move(onComplete));
    // Before the load, because ShowFlares fades on from the alpha it finds and the picture may
    // come at once.
    for (const auto& flare : _flares) flare->setAlpha(0);
    _cupImage->LoadCupSprite(_settings.Month);
}

void Window::ApplyLocalization(const std::string& languageCode) {
    AbstractWindowViewController::ApplyLocalization(languageCode);
    const core::DateTime month = _settings.Month;
    modules::ShowTranslated(
        *_description, Constants::CupDescription,
        modules::Translated(fmt::format("month_{:02}_year_in_sentence", month.Month()), month.Year()));
    _toast->OnLanguageChange();
}

void Window::PlayShow(Action showLogic, Action onComplete) {
    // The order matters: the layout is rebuilt after the show logic so that the sizes read for the
    // flight are current, and the caller hides its own cup only once this one lies in its place.
    showLogic();
    engine::Layout::rebuildNow(object());
    PutCupOnCalendar();
    PlaySound(DailyChallengeSoundType::CupScreenAnimation);
    if (_settings.OnHideCup) _settings.OnHideCup();

    const float delay = _settings.CupShowScreenElementsMovingDelay;
    _show.play(Arrival()
                   .callAt(Constants::CupShowAnimationDuration, std::move(onComplete))
                   .callAt(delay, [this] { ThrowConfetti(); })
                   .callAt(delay + _settings.CupShowScreenElementsMovingDuration, [this] { _canBeClosed = true; }));
    _canBeClosed = false;
}

void Window::PutCupOnCalendar() {
    engine::Vec2 position, size;
    // Turns shares of the screen into this window's units. In a window of 1000 by 2000, corners
    // (0.2, 0.5) and (0.4, 0.6) give the position (-200, 100) and the size 200 by 200. The cup is
    // placed under the window first, since these numbers count from its middle, and moves under
    // the target last, where Arrival flies it to position zero.
    DailyChallengeUiUtils::SetRectByCorners(_settings.CupRectCorners, position, size, rect());
    _cupImage->object().setParent(&object(), false);
    _cupImage->rect().setScale(1);
    _cupImage->rect().setAnchoredPosition(position);
    _cupImage->rect().setSizeDelta(size);
    _cupImage->object().setParent(&_cupTargetRect->object());
}

engine::Sequence Window::Arrival() {
    constexpr engine::Ease Ease = Constants::CupShowAnimationEase;
    const auto color = [](std::string_view key) { return ui::ThemeManager::GetColorStatic(key); };
    const float flight = _settings.CupShowCupMovingDuration;
    auto arrival = engine::sequence();
    arrival.append(engine::move(_cupImage, {}).over(flight).ease(Ease))
        .join(engine::scale(_cupImage, 1).over(flight).ease(Ease))
        .join(engine::resize(_cupImage, _cupTargetRect->size()).over(flight).ease(Ease))
        .join(
            engine::tint(&_cupImage->Image(), color("cup_unlocked")).from(color("cup_locked")).over(flight).ease(Ease))
        .join(engine::fade(_background, 1).from(0).over(_settings.CupShowBackFadeDuration).ease(Ease));
    for (const auto& element : _elements)
        arrival.join(engine::fade(element, 1).from(0).over(_settings.CupShowScreenElementsMovingDuration).ease(Ease));
    return arrival;
}

void Window::ThrowConfetti() {
    const auto camera = engine::Camera::main();
    // One burst for each showing: confetti that a turn of the screen has switched off still counts
    // as there, until HideLogic destroys it.
    if (!camera || _particles) return;
    const auto& prefab = core::ScreenUtils::IsLandscape() ? _particlesLandscape : _particlesPortrait;
    auto& confetti = prefab.instantiate(_particlesParent.get());
    confetti.Setup(camera->orthographicSize());
    _particles = &confetti.object();
}

void Window::ShowFlares() {
    auto fades = engine::sequence();
    for (const auto& flare : _flares)
        fades.join(engine::fade(flare, 1)
                       .over(_settings.CupShowScreenElementsMovingDuration)
                       .ease(Constants::Ui::DefaultCurve));
    _flaresFade.play(std::move(fades));
}

// ---- While it is shown

void Window::OnSubscribe() {
    Manager().SetOnEscape([this] { OnBack(); });
    // Taking the flag and clearing it in one step shows a waiting toast once.
    if (!std::exchange(_isToastPending, false)) return;
    start([this]() -> engine::Routine {
        // The type is worked out only after this frame, from the network as it is by then. If the
        // window has lost its subscription meanwhile, OnToastRequest marks the toast as waiting
        // again.
        co_await engine::nextFrame();
        OnToastRequest(CupToast::PresentType());
    });
}

void Window::OnToastRequest(DailyChallengeToastType type) {
    _isToastPending = !IsSubscribed();
    if (IsSubscribed()) _toast->Show(type);
}

void Window::OnOrientationChanged(ui::NimboScreenOrientation orientation) {
    AbstractWindowViewController::OnOrientationChanged(orientation);
    if (_particles) _particles->setActive(false);
    _toast->OnOrientationChanged();
}

// ---- Going

void Window::OnBack() {
    if (_canBeClosed) Manager().Back();
}

void Window::HideLogic(Action onComplete) {
    // Stopping drops the callbacks still to come, among them the one that allows closing, so the
    // flag is set by hand below.
    _show.stop();
    _flaresFade.stop();
    _canBeClosed = true;
    _isToastPending = false;
    _toast->HideAtOnce();
    _cupImage->ClearCupSprite();
    if (_particles) _particles->destroy();
    // Emptied before the call, so the callback runs once for each Open even if it leads back here.
    if (const auto onClose = std::exchange(_settings.OnCloseWindow, nullptr)) onClose();
    AbstractWindowViewController::HideLogic(std::move(onComplete));
}

}  // namespace quillora::daily
