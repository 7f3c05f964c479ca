/*
 * Moves decorations and colours them by the theme. The moving parts each own one tween, paused
 * while they are switched off; the themed ones find their target in SelectItem and fill it in
 * OnApply.
 */
#include "modules/daily_challenge/layout/Decorations.h"

#include "engine/motion/Tween.h"
#include "modules/daily_challenge/settings/ThemeSettingsDaily.h"

namespace quillora::daily {

namespace {

/// Sets both colours, or neither when the theme lacks one.
bool TakeColors(const std::string& firstKey, engine::Color& first, const std::string& secondKey,
                engine::Color& second) {
    // Read into locals first, so a missing second colour leaves the first untouched.
    engine::Color a, b;
    if (!ui::ThemeManager::GetColorStatic(firstKey, a) || !ui::ThemeManager::GetColorStatic(secondKey, b)) return false;
    first = a;
    second = b;
    return true;
}

}  // namespace

void DailyChallengeMovingObject::onStarted() {
    // The resting place is read before the tween shifts the object: at -100 with an offset of 300
    // it starts from 200 and comes down to -100.
    const float place = rect().anchoredPosition().y;
    _tween.play(moveY(this, place).from(place + _offset).over(_time).after(_delay).ease(_curve).unscaled());
}

void DailyChallengeRotatingScript::onEnabled() {
    // A paused turn goes on from its angle instead of starting a second tween.
    if (_tween.isActive()) return _tween.resume();
    _tween.play(rotate(this, _degreePerSecond).relative().over(1).ease(engine::linear).forever(engine::Loop::Further));
}

std::vector<std::string> DailyThemedGradient::GetOptions() {
    std::vector<std::string> names;
    for (const auto& key : enumMembers(static_cast<ui::CommonThemeColor*>(nullptr))) names.emplace_back(key.name);
    for (const auto& key : enumMembers(static_cast<DailyThemeColorKey*>(nullptr))) names.emplace_back(key.name);
    return names;
}

void DailyThemedGradient::SelectItem() {
    // A gradient that was assigned by hand is kept.
    if (!_uiGradient) _uiGradient = getInChildren<widgets::UIGradient>();
}

void DailyThemedGradient::OnApply() {
    if (_uiGradient && TakeColors(_key1, _uiGradient->m_color1, _key2, _uiGradient->m_color2))
        _uiGradient->ManualUpdate();
}

void DailyThemedMeshEffectColor::SelectItem() {
    if (!MeshEffect) MeshEffect = get<DailyChallengeCircleMeshEffect>();
}

void DailyThemedMeshEffectColor::OnApply() {
    // The mesh is rebuilt only if both colours were found; otherwise the old ones stay.
    if (MeshEffect && TakeColors(ColorKeyTop, MeshEffect->TopColor, ColorKeyBottom, MeshEffect->BottomColor))
        MeshEffect->SetVerticesDirty();
}

}  // namespace quillora::daily
