/*
 * Fills a sheet with one pooled row per title and moves it in and out, as a panel from the lower
 * edge or as a bubble beside a target. The controller hands over the settings; ShowLogic then
 * picks the form and builds the rows, and the motions measure those rows. So settings come before
 * ShowLogic, and rows before any motion or subscription. The motions share _sequence, so a new one
 * takes the place of the last.
 */
#include "ui/kit/popups/ActionSheetPopup.h"

#include "core/screen/ScreenUtils.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Layout.h"
#include "ui/framework/windows/IWindowsManager.h"
#include "ui/kit/motion/CoroutineUtils.h"

namespace quillora::kit {

using core::ScreenUtils;
using engine::Sequence;
using engine::Vec2;

namespace {
constexpr float NavigationBarHeight = 44, AnimationAppearingDuration = 0.3f;
constexpr float EndPosForPhonesWithHomeBar = 34, EndPosForPhonesWithoutHomeBar = 16;
constexpr int FramesUntilTurned = 3;
constexpr float Margin = 16;       // between the bubble and the screen's sides
constexpr float ArrowMargin = 32;  // from the bubble's side to the arrow's middle

// The room must be at least twice the margin wide, because std::clamp is undefined when its lower
// bound exceeds the upper.
float KeptInside(float x, engine::Rect room, float margin) {
    return std::clamp(x, room.xMin() + margin, room.xMax() - margin);
}
}  // namespace

void ActionSheetPopupView::SubscribeButtons(Action onBack) {
    if (_backButton) _backButton->Subscribe(std::move(onBack));
    // The rows must exist by now: at() throws if there are more actions than rows.
    for (std::size_t i = 0; i < _settings.Actions.size(); ++i) _items.at(i)->Subscribe(_settings.Actions[i]);
}

// Reaches only the rows in _items, so it has to come before PoolItems; a row pooled earlier would
// keep its action.
void ActionSheetPopupView::OnUnsubscribe() {
    if (_backButton) _backButton->UnsubscribeAll();
    for (const auto& item : _items) item->Unsubscribe();
}

void ActionSheetPopupView::Show(bool playAnimation, Action onComplete) {
    if (playAnimation) return AbstractWindowView::Show(true, std::move(onComplete));
    AbstractWindowView::Show(false, nullptr);
    // A motion of no length, completed at once, puts the panel in its final place before
    // onComplete hears of it.
    _sequence.play(ShowMotion(0)).complete();
    if (onComplete) onComplete();
}

void ActionSheetPopupView::ShowLogic(Action onComplete) {
    AbstractWindowView::ShowLogic(nullptr);
    if (_settings.SortingOrder != -1) _canvas->setSortingOrder(_settings.SortingOrder);
    // IsBubble reads this, so it is set before the rest. On a phone the target is dropped even if
    // the settings have one.
    _targetRect = ScreenUtils::IsTablet() ? _settings.TargetRect : nullptr;
    if (_bg) _bg->setActive(!ScreenUtils::IsTablet());
    if (_arrow) _arrow->setActive(IsBubble());
    if (_shadow) _shadow->setActive(IsBubble());
    ShowItems();
    if (!IsBubble()) {
        // Keeps the panel out of sight until the motion starts a frame later. PanelHeight needs
        // the rows that ShowItems has just laid out.
        _fullScreenCanvasGroup->setAlpha(0);
        _panelRt->setAnchoredPosition({0, -PanelHeight()});
    }
    for (const auto& group : _canvasGroups) group->setAlpha(IsBubble() ? 0 : 1);
    if (onComplete) onComplete();
}

void ActionSheetPopupView::HideLogic(Action onComplete) {
    PoolItems();
    AbstractWindowView::HideLogic(std::move(onComplete));
}

void ActionSheetPopupView::ShowItems() {
    PoolItems();
    const auto& keys = _settings.TitleLocalizationKeys;
    for (std::size_t i = 0; i < keys.size(); ++i) {
        // The pool grows only when it runs dry: after a sheet of three rows, one of five makes two
        // more.
        if (_itemPool.empty()) _itemPool.emplace_back(&_itemPrefab.instantiate(&_itemContainer->object()));
        ActionSheetPopupItemView& item = *_items.emplace_back(_itemPool.back());
        _itemPool.pop_back();
        item.SetActive(true);
        // A pooled row may stand anywhere among its siblings; moving each to the end in turn gives
        // the order of the keys.
        item.object().setAsLastSibling();
        item.SetParams(i > 0, keys[i]);
        item.SetBackGroundRounding(i == 0                 ? ui::ButtonRounding::Top
                                   : i + 1 == keys.size() ? ui::ButtonRounding::Bottom
                                                          : ui::ButtonRounding::None);
    }
    engine::Layout::rebuildNow(_panelRt->object());
}

void ActionSheetPopupView::PoolItems() {
    // _items is emptied before the loop. OnOrientationChanged takes an empty list to mean that
    // nothing is shown.
    for (const auto& item : std::exchange(_items, {})) {
        item->object().setAsFirstSibling();
        item->SetActive(false);
        _itemPool.push_back(item);
    }
}

void ActionSheetPopupView::PlayShow(Action showLogic, Action onComplete) {
    showLogic();
    _sequence.stop();
    // The motion is made only after the frame has ended, and not at all if another has begun
    // meanwhile.
    CoroutineUtils::DoAfterFrames(this, 1, [this, onComplete = std::move(onComplete)] {
        if (!_sequence.isActive()) _sequence.play(ShowMotion(AnimationAppearingDuration).onCompleted(onComplete));
    });
}

void ActionSheetPopupView::PlayHide(Action hideLogic, Action onComplete) {
    // hideLogic waits for the end of the motion, so that what it takes down can still be seen
    // moving.
    _sequence.play((ScreenUtils::IsTablet() ? PopAway() : SlideOut()).onCompleted([hideLogic, onComplete] {
        hideLogic();
        if (onComplete) onComplete();
    }));
}

void ActionSheetPopupView::OnOrientationChanged(ui::NimboScreenOrientation orientation) {
    AbstractWindowView::OnOrientationChanged(orientation);
    CoroutineUtils::DoAfterFrames(this, FramesUntilTurned, [this] {
        // If this completes a hiding motion, its hideLogic may empty _items, and the sheet is then
        // not shown again.
        _sequence.complete();  // the window manager waits for its end
        if (!_items.empty()) _sequence.play(ShowMotion(AnimationAppearingDuration));
    });
}

Sequence ActionSheetPopupView::ShowMotion(float duration) {
    return IsBubble() ? PopUp(duration) : SlideIn(duration);
}

Sequence ActionSheetPopupView::SlideIn(float duration) {
    _panelRt->setAnchoredPosition({0, -PanelHeight()});
    return engine::sequence()
        .append(engine::fade(_fullScreenCanvasGroup, 1).from(0).over(duration).ease(engine::linear))
        .join(engine::moveY(_panelRt, EndPosition()).over(duration).ease(engine::inOutSine));
}

Sequence ActionSheetPopupView::SlideOut() {
    return engine::sequence()
        .append(engine::fade(_fullScreenCanvasGroup, 0).over(AnimationAppearingDuration))
        .join(engine::moveY(_panelRt, -PanelHeight()).over(AnimationAppearingDuration))
        .ease(engine::inOutSine);
}

// All lengths of the bubble are in world units.
Sequence ActionSheetPopupView::PopUp(float duration) {
    const float unit = CanvasToWorld(), arrow = ArrowHeight(), rows = _itemContainer->worldRectangle().height;
    Vec2 start = _targetRect->position().xy() + Vec2{0, _settings.AdditionalOffset * unit};
    const bool upwards = _fullScreen->worldRectangle().yMax() - NavigationBarHeight * unit > start.y + rows + arrow;
    // The motion adds one arrow height in the bubble's direction, so this start allows for it.
    // With start.y 500, rows 200, arrow 10 and target height 40, upwards goes from 500 to 510;
    // downwards goes from 270 to 260, which is 500 - 40 - 200.
    if (!upwards) start.y += arrow - _targetRect->height() * unit - rows;
    _direction = upwards ? 1 : -1;
    const float target = start.x;
    // For a screen from 0 to 1000, a panel 300 wide and a unit of 1, x stays within 166 to 834, so
    // a target at 950 gives 834.
    start.x = KeptInside(target, _fullScreen->worldRectangle(), _panelRt->worldRectangle().width / 2 + Margin * unit);
    _panelRt->setPosition(start);
    if (_arrow) {
        upwards ? _arrow->setAsLastSibling() : _arrow->setAsFirstSibling();
        _arrow->rect().setRotation(upwards ? 180.f : 0.f);
        // The arrow has just changed its place among the siblings; the layout must follow before
        // the tip's height is read and kept.
        engine::Layout::rebuildNow(_panelRt->object());
        engine::RectTransform& tip = _arrow->child(0).rect();
        tip.setPosition({KeptInside(target, _panelRt->worldRectangle(), ArrowMargin * unit), tip.position().y});
    }
    return FadePanel(1, duration)
        .insert(
            0, engine::moveInWorld(_panelRt, start + Vec2{0, arrow * _direction}).over(duration).ease(engine::outBack));
}

Sequence ActionSheetPopupView::PopAway() {
    // Goes back the way PopUp came, by the _direction it left behind.
    const Vec2 end = _panelRt->position().xy() - Vec2{0, ArrowHeight() * _direction};
    return FadePanel(0, AnimationAppearingDuration)
        .insert(0, engine::moveInWorld(_panelRt, end).over(AnimationAppearingDuration).ease(engine::linear));
}

Sequence ActionSheetPopupView::FadePanel(float alpha, float duration) const {
    auto fades = engine::sequence();
    for (const auto& group : _canvasGroups) fades.insert(0, engine::fade(group, alpha).over(duration));
    return fades;
}

float ActionSheetPopupView::EndPosition() const {
    const float inset = ScreenUtils::ScaledSafeArea(_fullScreen->size()).y;
    if (ScreenUtils::IsTablet()) return inset;
    return inset > 0 ? EndPosForPhonesWithHomeBar : EndPosForPhonesWithoutHomeBar;
}

float ActionSheetPopupView::PanelHeight() const {
    // The gap below the panel counts too: with a gap of 34 and parts of 56 and 150 the panel
    // starts at -240.
    float height = EndPosition();
    for (const auto& part : _forHeightRts) height += part->height();
    return height;
}

float ActionSheetPopupView::CanvasToWorld() const {
    // The world length of one upright canvas unit; lengths given in canvas units are multiplied by
    // it.
    return _fullScreen->toWorld().applyDirection({0, 1}).length();
}

float ActionSheetPopupView::ArrowHeight() const {
    return _arrow ? _arrow->rect().worldRectangle().height : 0;
}

void ActionSheetPopupController::Open(const ActionSheetPopupSettings& settings) {
    _windowId = settings.WindowId;
    View().SetSettings(settings);
}

void ActionSheetPopupController::OnSubscribe() {
    // Goes through the virtual OnBack, so an override serves both the key and the button.
    const auto back = [this] { OnBack(); };
    Manager().SetOnEscape(back);
    View().SubscribeButtons(back);
}

void ActionSheetPopupController::OnBack() {
    Manager().Back();
}

}  // namespace quillora::kit
