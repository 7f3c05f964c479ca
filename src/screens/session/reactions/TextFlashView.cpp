/*
 * Lays out a stack of text lines, puts a star on the first and the last character, and builds the
 * sequences that make the whole appear and vanish. Initialize hands the texts to the line views,
 * and the update then fits, stacks and decorates them. The sequences are bound to this object, so
 * that they can be stopped through it, and their end handlers set the final pose.
 */
#include "screens/session/reactions/TextFlashView.h"

#include <map>

#include "engine/app/Application.h"
#include "engine/motion/Tween.h"
#include "engine/motion/Tweens.h"
#include "ui/widgets/common/Pill.h"

namespace quillora::session {

using engine::fade;
using engine::inOutSine;
using engine::Vec2;

namespace {

using StarPlaces = std::map<char32_t, Vec2>;
// They look like the Latin C and O but are other code points, so they need entries of their own in
// the tables.
constexpr char32_t CyrillicEs = U'\u0421', CyrillicO = U'\u041e';

// clang-format off
const StarPlaces TopStars = {
    {U'M', {0.14f, 0.12f}}, {U'W', {0.1f, 0.13f}},  {U'L', {0.16f, 0.12f}},      {U'P', {0.16f, 0.11f}},
    {U'R', {0.15f, 0.14f}}, {U'C', {0.24f, 0.2f}},  {CyrillicEs, {0.24f, 0.2f}}, {U'S', {0.22f, 0.19f}},
    {U'Y', {0.15f, 0.14f}}, {U'J', {0.64f, 0.12f}}, {U'¡', {0.41f, 0.12f}},      {U'1', {0.21f, 0.24f}},
    {U'2', {0.21f, 0.2f}},  {U'3', {0.21f, 0.2f}},  {U'4', {0.5f, 0.13f}},       {U'5', {0.195f, 0.12f}},
    {U'6', {0.23f, 0.21f}}, {U'7', {0.16f, 0.13f}}, {U'8', {0.235f, 0.18f}},     {U'9', {0.23f, 0.18f}}};
const StarPlaces BottomStars = {
    {U'x', {0.83f, 0.15f}}, {U'D', {0.75f, 0.22f}}, {U'!', {0.7f, 0.13f}},       {U'É', {0.83f, 0.29f}},
    {U'A', {0.57f, 0.12f}}, {U'O', {0.75f, 0.2f}},  {CyrillicO, {0.75f, 0.2f}},  {U'0', {0.75f, 0.2f}},
    {U'3', {0.72f, 0.17f}}, {U'4', {0.74f, 0.12f}}, {U'5', {0.79f, 0.12f}},      {U'6', {0.79f, 0.2f}},
    {U'7', {0.85f, 0.12f}}, {U'8', {0.74f, 0.155f}}, {U'9', {0.75f, 0.2f}}};
// clang-format on

Vec2 PlaceOn(char32_t character, const StarPlaces& places, Vec2 otherwise) {
    const auto found = places.find(character);
    return found == places.end() ? otherwise : found->second;
}

}  // namespace

Vec2 TextFlashView::GetTopStarPosition(char32_t character) {
    return PlaceOn(character, TopStars, {0.15f, 0.12f});
}

// Both coordinates count from the upper left, so the fallback lies near the upper right corner of
// the character.
Vec2 TextFlashView::GetBottomStarPosition(char32_t character) {
    return PlaceOn(character, BottomStars, {0.85f, 0.12f});
}

// ---- Layout

void TextFlashView::Initialize(TextFlashData data) {
    _data = std::move(data);
    // Every view gets a text: those beyond the given items get an empty one, which hides whatever
    // they showed before. Items beyond the views are dropped.
    for (std::size_t i = 0; i < _itemViews.size(); ++i)
        _itemViews[i]->Initialize(i < _data->Items.size() ? _data->Items[i] : "", _data->IsArabic, _data->NeedArabicFix,
                                  _data->AreaSize.x);
    UpdateView();
}

// The order matters: fitting the texts sets the box sizes that the layout stacks, and the stars
// are placed on characters that must already be where they stay.
void TextFlashView::UpdateView() {
    if (!_data) return;
    UpdateItems();
    UpdateLayout();
    UpdateStars();
}

// Before Initialize there is no data and so nothing to fit.
void TextFlashView::onEnabled() {
    if (_data) UpdateItems();
}

void TextFlashView::UpdateItems() {
    for (const auto& item : _itemViews) {
        item->object().setActive(!item->ItemText().empty());
        item->UpdateText(_paddings);
    }
}

// Empty lines before the first shown one take no room, but a later one still adds its spacing.
// With heights 50, empty and 80 and a spacing of 8, the third line starts at 50 + 8 + 8 = 66 and
// the total is 146.
void TextFlashView::UpdateLayout() {
    float inset = 0;
    bool hasBegun = false;
    for (const auto& item : _itemViews) {
        if (hasBegun) inset += _itemSpacing;
        if (item->ItemText().empty()) continue;
        widgets::PlaceFromTop(item->TextParent(), inset, item->TextParent().height());
        inset += item->TextParent().height();
        hasBegun = true;
    }
    _rect->setHeight(inset);
    // Only ever shrinks: a stack of 200 in an area of 100 gets 0.5, one of 80 stays at 1. The test
    // for a positive inset avoids dividing by zero when no line is shown.
    const float scale = _data->FitHeightInAreaSize && inset > 0 ? std::min(_data->AreaSize.y / inset, 1.f) : 1.f;
    _rect->setScale({scale, scale, 1});
}

void TextFlashView::UpdateStars() {
    std::vector<std::size_t> lines;
    // Lines without characters are skipped, so the stars go to the first and last lines that have
    // some; with a single line, both go there.
    for (std::size_t i = 0; i < _itemViews.size(); ++i)
        if (!_itemViews[i]->TextMesh().characters().empty()) lines.push_back(i);
    if (lines.empty()) return;

    const auto& first = _itemViews[lines.front()]->TextMesh().characters();
    // When the character can't be seen there is no place, and the star stays where it was.
    if (const auto place = TryGetCharPosition(lines.front(), 0, GetTopStarPosition(first.front().code)))
        _topStarCanvasGroup->rect().setLocalPosition(*place);
    const auto& last = _itemViews[lines.back()]->TextMesh().characters();
    if (const auto place = TryGetCharPosition(lines.back(), last.size() - 1, GetBottomStarPosition(last.back().code)))
        _bottomStarCanvasGroup->rect().setLocalPosition(*place);
}

Vec2 TextFlashView::GetItemTextSize(std::size_t itemIndex, const std::string& text) const {
    return itemIndex < _itemViews.size() ? _itemViews[itemIndex]->GetTextSize(text) : Vec2();
}

std::optional<Vec2> TextFlashView::TryGetCharPosition(std::size_t itemIndex, std::size_t charIndex,
                                                      Vec2 charPosition) const {
    if (itemIndex >= _itemViews.size()) return std::nullopt;
    const TextFlashItemView& item = *_itemViews[itemIndex];
    const auto inBox = item.TryGetCharLocalPosition(charIndex, charPosition);
    if (!inBox) return std::nullopt;
    // The box and the stars have different parents, so the point goes through world coordinates.
    return _starsParent->localPoint(item.TextParent().worldPoint(*inBox));
}

// ---- Motion

void TextFlashView::SetPose(float scale, float alpha) {
    _root->setScale(scale);
    _canvasGroup->setAlpha(alpha);
}

engine::Sequence TextFlashView::PlayAnimation() {
    // Must precede ShowAnimation, which sets the starting pose as it is built. The end handler of
    // an older sequence sets a pose too, and may switch the object off.
    engine::app().tweens().stop(object());
    return engine::sequence().append(ShowAnimation()).append(HideAnimation()).of(&object());
}

engine::Sequence TextFlashView::ShowAnimation() {
    constexpr float RaysAt = 0.16f, RaysDuration = 0.15f, StarsAt = 0.3f, StarsDuration = 0.05f;
    // Done when the sequence is built, not when it plays. The pose comes before switching on, so
    // that the flash isn't seen at full size first.
    SetPose(_minScale, 0);
    object().setActive(true);
    // The data is looked at when the burst is due, not when the sequence is built.
    const auto burst = [this] {
        if (!_particleSystem || !_data || !_data->ShowParticles) return;
        _particleSystem->object().setActive(true);
        _particleSystem->play();
    };
    // With the default times the flash grows until 0.3 s, the rays fade in from 0.16 to 0.31 s,
    // and the stars from 0.3 to 0.35 s. The default curve rises above 1 on its way, so the flash
    // swells past its full size and settles back; the end handler then sets exactly 1.
    return engine::sequence()
        .append(engine::scale(_root, 1.f).over(_appearanceduration).ease(_animationCurveShow))
        .join(fade(_canvasGroup, 1).over(_appearanceduration).ease(_animationCurveShow))
        .insert(RaysAt, fade(_raysCanvasGroup, 1).from(0).over(RaysDuration).ease(inOutSine))
        .insert(StarsAt, fade(_topStarCanvasGroup, 1).from(0).over(StarsDuration).ease(inOutSine))
        .insert(StarsAt, fade(_bottomStarCanvasGroup, 1).from(0).over(StarsDuration).ease(inOutSine))
        .callAt(_delayBeforeParticles, burst)
        .of(&object())
        .onEnded([this] { SetPose(1, 1); });
}

// Unlike ShowAnimation, building this changes nothing yet, so it can be appended in the same
// expression as the showing.
engine::Sequence TextFlashView::HideAnimation() {
    return engine::sequence()
        .append(engine::scale(_root, _minScale).over(_disappearanceduration).ease(inOutSine))
        .join(fade(_canvasGroup, 0).over(_disappearanceduration).ease(inOutSine))
        .join(fade(_raysCanvasGroup, 0).over(_disappearanceduration).ease(inOutSine))
        .of(&object())
        .onEnded([this] {
            // Leaves the state from which the next showing starts: small, unseen and with the rays
            // dark until their own fade. Switching the object off comes last.
            SetPose(_minScale, 0);
            _raysCanvasGroup->setAlpha(0);
            object().setActive(false);
        });
}

}  // namespace quillora::session
