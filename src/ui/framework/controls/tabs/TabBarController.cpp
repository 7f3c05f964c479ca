/*
 * Makes the tabs of the bar from templates for phone or tablet, tracks the selected one and lays
 * them out. `SetButtons` either recolours the present tabs or replaces them through
 * `CreateButtons`. A click passes through `OnButtonClick`, which moves the selection before it
 * tells the owner. Layout runs when the bar is shown or its rect changes, and in `onLateUpdate`
 * after captions have changed.
 */
#include "ui/framework/controls/tabs/TabBarController.h"

#include "core/screen/ScreenUtils.h"
#include "engine/base/Log.h"

namespace quillora::ui {

void TabBarController::SetButtons(const std::vector<TabBarButtonType>& buttons, TabBarButtonType activeButton) {
    if (buttons.size() != _buttons.size()) return CreateButtons(buttons, activeButton);
    for (const auto& button : _buttons) {
        button->SetState(button->Type == activeButton);
        if (button->State()) _actualButton = button;
    }
}

void TabBarController::CreateButtons(const std::vector<TabBarButtonType>& types, TabBarButtonType active) {
    for (const auto& button : _buttons) button->object().destroy();
    _buttons.clear();
    const auto& templates = core::ScreenUtils::IsTablet() ? _buttonTemplatesTablet : _buttonTemplatesPhone;
    for (const TabBarButtonType type : types) {
        const auto found = std::find_if(templates.begin(), templates.end(), [&](const auto& button) {
            // Reads the type from the template itself, so nothing is instantiated just to find the
            // right one.
            const auto* of = button.asset()->template value<TabBarButtonType>(engine::typeOf<TabBarButton>(), "Type");
            return of && *of == type;
        });
        if (found == templates.end()) {
            engine::Log::error(fmt::format("The tab bar has no template for {}", engine::enumName(type)));
            // The bar then has fewer tabs than were asked for; the layout counts those in
            // `_buttons`.
            continue;
        }
        TabBarButton& button = found->instantiate(&_buttonsParent->object());
        button.Initialize();
        // The language, or its fonts: all captions change one after the other, before the bar can be laid out anew.
        if (const auto& text = button.TextField()) text->Changed.subscribe(this, [this] { _haveTextsChanged = true; });
        button.SetState(type == active);
        if (button.State()) _actualButton = &button;
        _buttons.emplace_back(&button);
        // Counted after the tab was added: the first gets index 1, the second 2.
        button.object().setSiblingIndex(_buttons.size());
        // `Subscribe` returns early when already subscribed, so tabs made later have to be
        // connected here.
        if (_isSubscribed) Listen(button);
    }
    _haveTextsChanged = true;
}

void TabBarController::Subscribe(std::function<void(TabBarButtonType)> onClick, std::function<void()> onPlaySound) {
    // While subscribed, a second call is ignored along with its callbacks; `Unsubscribe` has to
    // come first.
    if (std::exchange(_isSubscribed, true)) return;
    _onClick = std::move(onClick);
    _onPlaySound = std::move(onPlaySound);
    for (const auto& button : _buttons) Listen(*button);
}

void TabBarController::Listen(TabBarButton& button) {
    button.OnSubscribe([this](TabBarButtonType type) { OnButtonClick(type); });
}

void TabBarController::Unsubscribe() {
    if (!std::exchange(_isSubscribed, false)) return;
    _onClick = nullptr;
    _onPlaySound = nullptr;
    for (const auto& button : _buttons) button->OnUnsubscribe();
}

void TabBarController::OnButtonClick(TabBarButtonType type) {
    // Compared before the selection moves, or the clicked tab would already count as the selected
    // one.
    if ((!_actualButton || _actualButton->Type != type) && _onPlaySound) _onPlaySound();
    const auto found = std::find_if(_buttons.begin(), _buttons.end(), [&](const auto& b) { return b->Type == type; });
    // Off first, then on: a click on the selected tab thus leaves it selected. The owner is told
    // of that click too.
    if (_actualButton) _actualButton->SetState(false);
    if (found != _buttons.end()) {
        (*found)->SetState(true);
        _actualButton = *found;
    }
    // Called through a copy, since the callback may call `Unsubscribe`, which empties `_onClick`.
    if (const auto onClick = _onClick) onClick(type);
}

float TabBarController::GetPreferredHeight() const {
    return core::ScreenUtils::IsTablet() ? _heightTablets : _heightPhones;
}

void TabBarController::Show() {
    _contentParent->setHeight(GetPreferredHeight());
    _contentParent->object().setActive(true);
    UpdateLayout();
}

void TabBarController::onLateUpdate() {
    // However many captions changed since the last time, the bar is laid out once.
    if (std::exchange(_haveTextsChanged, false)) UpdateLayout();
}

void TabBarController::UpdateLayout() {
    // Without tabs the width would be divided by zero, and a parent without width gives nothing to
    // share out. `onRectChanged` tries again when the size changes.
    if (_buttons.empty() || _buttonsParent->width() < 0.01f) return;
    if (core::ScreenUtils::IsTablet())
        LayOutForTablet();
    else
        LayOutForPhone();
}

void TabBarController::LayOutForPhone() {
    const float width = _buttonsParent->width() / static_cast<float>(_buttons.size());
    float x = 0;
    for (const auto& button : _buttons) {
        button->SetWidth(width);
        // Sets anchors and pivot to the left edge, which the x position after it relies on.
        button->SetCommonLayoutParameters();
        button->SetXPosition(x);
        x += width;
    }
    // All captions take the size of the one that has the least room.
    float size = std::numeric_limits<float>::max();
    for (const auto& button : _buttons) {
        // Switched on again in each layout, so that captions can also grow after an earlier pass
        // fixed their size. Sizes of 12, 10 and 11 give 10 for all.
        button->Text->setAutoSize(true);
        size = std::min(size, button->Text->fontSize());
    }
    for (const auto& button : _buttons) {
        button->Text->setAutoSize(false);
        button->Text->setFontSize(size);
    }
}

void TabBarController::LayOutForTablet() {
    const auto count = static_cast<float>(_buttons.size());
    const float room = _buttonsParent->width();
    const float width = std::min(room / count, _tabletMaxButtonWidth);
    // Centres the tabs when the maximum width leaves room: three tabs of 200 in 1000 start at 200,
    // 400 and 600. Four tabs in 500 get 125 each and start at 0.
    float x = (room - width * count) / 2;
    for (const auto& button : _buttons) {
        button->SetWidth(width);
        button->SetCommonLayoutParameters();
        button->SetXPosition(x);
        // Comes after `SetWidth`, because the picture and caption are centred in the tab's own
        // width.
        button->UpdateLayoutForTablet();
        x += width;
    }
}

}  // namespace quillora::ui
