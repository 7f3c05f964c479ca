/*
 * Colours a tab by its state, passes on its clicks and arranges its picture and caption. The bar
 * sets the width before it asks for the tablet layout, which measures it.
 */
#include "ui/framework/controls/tabs/TabBarButton.h"

#include "ui/framework/themes/ThemeManager.h"

namespace quillora::ui {

using engine::RectTransform;

void TabBarButton::SetState(bool selected) {
    _state = selected;
    engine::Color color;
    ThemeManager::GetColorStatic(selected ? _enabledColorKey : _disabledColorKey, color);
    for (const auto& graphic : _graphics) graphic->setColor(color);
}

void TabBarButton::Initialize() {
    if (!_textField) _textField = Text->get<localization::LocalizedTmpComponent>();
    if (_textField) _textField->Start();
}

void TabBarButton::OnSubscribe(std::function<void(TabBarButtonType)> onClick) {
    // `Type` is read at the click, not when subscribing.
    _button->onClick.subscribe(this, [this, onClick = std::move(onClick)] { onClick(Type); });
}

void TabBarButton::SetCommonLayoutParameters() {
    RectTransform& rect = this->rect();
    // Only the vertical offsets become zero, so the width set before stays. With the pivot at the
    // left edge, the x position is where the tab begins.
    rect.setAnchors({0, 0}, {0, 1});
    rect.setPivot({0, 0.5f});
    rect.setOffsetMin({rect.offsetMin().x, 0});
    rect.setOffsetMax({rect.offsetMax().x, 0});
}

namespace {

void PlaceFromLeft(RectTransform& rect, float inset, float width) {
    rect.setAnchors({0, rect.anchorMin().y}, {0, rect.anchorMax().y});
    rect.setSizeDelta({width, rect.sizeDelta().y});
    rect.setAnchoredPosition({inset + rect.pivot().x * width, rect.anchoredPosition().y});
}

}  // namespace

void TabBarButton::UpdateLayoutForTablet() {
    // The caption needs its text before it is measured.
    Initialize();
    const float width = rect().width(), icon = _icon->rect().width();
    const float room = width - 2 * _minPadding - icon - _spaceBetweenIconAndText;
    const float text = std::min(Text->preferredSize().x, room);
    // Width 200, icon 24 and a text of 60 leave 54 on the left, and the text starts at 86. A text
    // of 300 is cut to 152, which leaves just the padding of 8.
    const float left = (width - icon - _spaceBetweenIconAndText - text) / 2;
    PlaceFromLeft(_icon->rect(), left, icon);
    PlaceFromLeft(Text->rect(), left + icon + _spaceBetweenIconAndText, text);
}

}  // namespace quillora::ui
