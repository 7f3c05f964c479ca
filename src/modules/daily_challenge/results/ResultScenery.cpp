#include "modules/daily_challenge/results/ResultScenery.h"

#include <algorithm>

#include "core/screen/ScreenUtils.h"
#include "engine/motion/Tween.h"
#include "modules/daily_challenge/Constants.h"
#include "ui/framework/themes/ThemeManager.h"
#include "ui/widgets/common/UiUtils.h"

namespace quillora::daily {

namespace {

constexpr float RaysFadeDuration = 0.8f;
constexpr float AlphaStep = 100;  ///< canvas units of scrolling over which an edge's gradient comes
constexpr float ReactionUnits = 96;
constexpr float SmallestPreview = 0.4f;

float Clamp01(float value) {
    return std::clamp(value, 0.f, 1.f);
}

}  // namespace

// ---- Coming and going

engine::Sequence ResultScenery::Appear(const UiData& ui) {
    const float side = _starRect->width();
    _progressBar->setSizeDelta({0, side * Clamp01(ui.Progress) - side});
    if (ui.NeedParticles) ThrowParticles();

    engine::Sequence light = engine::sequence();
    _foregroundFade->setAlpha(0);
    // Slowly at first: after an advertisement the game's own cover hides half of this time.
    if (ui.NeedFadeOnStart)
        light.join(
            engine::fade(_foregroundFade, 0).from(1).over(Constants::WinScreenShowFadeDuration).ease(engine::inCubic));

    const engine::Color color = ui::ThemeManager::GetColorStatic("win_screen_rays_color");
    _raysBrightness = color.a;
    _cachedRaysAlpha = 0;
    for (const auto& ray : _rays) ray->setColor(color);
    _raysGroup->object().setActive(ui.NeedShowRays);
    if (ui.NeedShowRays) light.join(engine::fade(_raysGroup, color.a).from(0).over(RaysFadeDuration));
    return light;
}

void ResultScenery::ThrowParticles() {
    if (_particles) return;
    _particles = &(core::ScreenUtils::IsLandscape() ? _particlesLandscape : _particlesPortrait).instantiate(&object());
    const auto camera = engine::Camera::main();
    if (!camera) return;
    _particles->Setup(camera->orthographicSize());
    const engine::Vec3 place = _particles->rect().position();
    _particles->rect().setPosition({place.x, rect().worldRectangle().yMax(), place.z});
}

void ResultScenery::RemoveParticles() {
    if (_particles) _particles->object().destroy();
}

engine::Sequence ResultScenery::FadeOut(float duration) {
    _isLeaving = true;
    if (const engine::Vec3 place = _levelPreview->position(); place.y >= WindowTop()) {
        _levelPreview->setPosition({place.x, place.y - ScrolledDistance(), place.z});
        _levelPreview->setScale(1);
    }
    engine::Sequence all = engine::sequence();
    for (const auto& element : {_raysGroup, _topGradient, _bottomGradient})
        all.join(engine::fade(element, 0).over(duration));
    for (const auto& element : _hiddenElements) all.join(engine::fade(element, 0).over(duration));
    return all;
}

void ResultScenery::Restore() {
    _isLeaving = false;
    _levelPreview->setAnchoredPosition({});
    _raysGroup->setAlpha(_raysBrightness);
    for (const auto& element : _hiddenElements) element->setAlpha(1);
}

std::array<engine::Vec2, 2> ResultScenery::StarCorners() const {
    return widgets::UiUtils::GetRectCorners(*_starRect, engine::Camera::main().get(), false);
}

// ---- Every frame

void ResultScenery::onLateUpdate() {
    if (_isLeaving) return;
    UpdateScrollGradients();
    UpdateLevelPreviewScale();
    UpdateRays();
}

float ResultScenery::ReactionDistance() const {
    return ReactionUnits * rect().worldRectangle().height / rect().height();
}

void ResultScenery::UpdateScrollGradients() {
    constexpr float Rounding = 0.5f;
    const float height = _scrollRect->content()->height(), position = _scrollRect->verticalNormalizedPosition();
    const bool scrolls = height > _scrollRect->viewport().height() + Rounding;
    _scrollRect->setVertical(scrolls);
    _topGradient->setAlpha(scrolls ? Clamp01((1 - position) * height / AlphaStep) : 0);
    _bottomGradient->setAlpha(scrolls ? Clamp01(position * height / AlphaStep) : 0);
    // A list that has become too short to scroll can't be pulled back by hand.
    if (!scrolls) _scrollRect->content()->setAnchoredPosition({});
}

void ResultScenery::UpdateLevelPreviewScale() {
    const engine::Rect frame = _levelPreviewFrame->worldRectangle();
    const float room = WindowTop() - frame.yMin() + frame.height / 3 - frame.height;
    const float scale = std::clamp(room / ReactionDistance(), SmallestPreview, 1.f);
    _levelPreview->setScale({scale, scale, 1});
}

void ResultScenery::UpdateRays() {
    constexpr float SmallestChange = 0.01f;
    _raysGroup->rect().setPosition(_starRect->position());
    const float alpha = 1 - Clamp01(std::abs(ScrolledDistance()) / ReactionDistance());
    if (std::abs(alpha - _cachedRaysAlpha) <= SmallestChange) return;
    _cachedRaysAlpha = alpha;
    for (const auto& ray : _rays) ray->setAlpha(alpha);
}

}  // namespace quillora::daily
