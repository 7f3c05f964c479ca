/*
 * Edits one line of UTF-8 text and draws it through a label, with two images as caret and
 * selection. Typed text and deletions go through write and setText, while moves of the caret go
 * through select; both end in show, which brings label and marks up to date. Caret and anchor are
 * byte places in _text and have to stand at the start of a character or at the end. The label
 * holds a longer text than _text when that contains "<", so places are converted before they are
 * looked up there.
 */
#include "engine/ui/InputField.h"

#include "engine/app/Application.h"
#include "engine/draw/Image.h"
#include "engine/object/RectTransform.h"
#include "engine/text/Label.h"

namespace engine {

namespace {

bool isInside(char byte) {
    return (byte & 0xC0) == 0x80;
}  // of a character of several bytes

// Steps over a whole character: from 0 in "é", which has two bytes, it goes to 2. At the end of
// the text it stays where it is.
std::size_t after(const std::string& text, std::size_t place) {
    if (place < text.size()) ++place;
    while (place < text.size() && isInside(text[place])) ++place;
    return place;
}
std::size_t before(const std::string& text, std::size_t place) {
    if (place > 0) --place;
    while (place > 0 && isInside(text[place])) --place;
    return place;
}
// Counts the bytes that begin a character, so "é" is one.
std::ptrdiff_t characters(std::string_view text) {
    return std::count_if(text.begin(), text.end(), [](char c) { return !isInside(c); });
}

/// What the player writes is no markup: an invisible character keeps "<" from beginning a tag.
constexpr std::string_view NoTag = "\u2060";
// Each "<" makes the shown text three bytes longer than the written one: "a<b" grows from 3 bytes
// to 6.
std::string withoutTags(std::string_view text) {
    std::string shown;
    for (const char c : text) {
        shown += c;
        if (c == '<') shown += NoTag;
    }
    return shown;
}

/// Where a caret stands: x, and the line's lower edge and height, in the label's coordinates.
Rect caretPlace(const Label& label, const std::string& text, std::size_t place) {
    const auto& characters = label.characters();
    // The length of the shown text before the caret is the place to look for in the label. In
    // "a<b", place 2 has "a<" before it, which is 5 bytes when shown, so the box of "b" is found.
    const std::size_t shown = withoutTags(std::string_view(text).substr(0, place)).size();
    for (const Label::Character& character : characters)
        if (character.source >= shown) return character.box;
    if (!characters.empty())
        return {characters.back().box.xMax(), characters.back().box.y, 0, characters.back().box.height};
    // With no characters to measure, a "|" gives the height, and the horizontal alignment's
    // number, halved and at most 1, gives the part of the width where the caret stands.
    const Rect area = label.rect().rectangle();
    const float height = label.preferredSize("|").y, part = static_cast<float>(label.alignment().horizontal) / 2;
    return {area.x + area.width * std::min(part, 1.f), area.center().y - height / 2, 0, height};
}

}  // namespace

void InputField::setText(std::string text) {
    if (_text == text) return;
    _text = std::move(text);
    // Both places move before show reads them, as the old ones could lie beyond the end of a
    // shorter text.
    _caret = _anchor = _text.size();
    show();
    onValueChanged.raise(_text);
}

void InputField::setLabel(Ref<Label> label) {
    _label = std::move(label);
    show();
}

void InputField::takeKeyboard() {
    // The focus comes first, because show, called by select, draws the caret for the field that
    // has the keyboard.
    app().input().setFocus(Ref<KeyboardTarget>(this));
    select(_text.size(), false);
    updateState();
}
bool InputField::hasKeyboard() const {
    return app().input().focus() == this;
}

void InputField::onFocusLost() {
    show();
    updateState();
}
void InputField::onDisabled() {
    if (hasKeyboard()) app().input().setFocus(nullptr);
    Control::onDisabled();
}

void InputField::onPointerDown(const PointerEvent& event) {
    Control::onPointerDown(event);
    if (!isInteractable()) return;
    takeKeyboard();
    // takeKeyboard has put the caret at the end; this moves it to the finger.
    select(placeAt(event.position), false);
}
void InputField::onDrag(const PointerEvent& event) {
    if (hasKeyboard()) select(placeAt(event.position), true);
}

std::size_t InputField::placeAt(Vec2 screen) const {
    if (!_label) return 0;
    const float x = _label->rect().localPoint(screen).x;
    std::size_t best = 0;
    float distance = 1e30f;
    // Tries every place a caret can take, the end included, and compares x alone, so a finger
    // above or below the line still finds one. On a tie the earlier place stays. Each try builds
    // the shown text anew, so the time grows with the square of the length.
    for (std::size_t place = 0;; place = after(_text, place)) {
        const float away = std::fabs(caretPlace(*_label, _text, place).x - x);
        if (away < distance) {
            best = place;
            distance = away;
        }
        if (place == _text.size()) return best;
    }
}

void InputField::select(std::size_t caret, bool extend) {
    _caret = caret;
    // An anchor left behind is the other end of the selection; moved along, it leaves nothing
    // selected.
    if (!extend) _anchor = caret;
    // Starts the blinking anew, so the caret is visible right after each move.
    _shownSince = app().clock().unscaledTime();
    show();
}

void InputField::write(std::string_view text) {
    // The list form of minmax returns copies, so from still holds after setText has moved caret
    // and anchor to the end.
    const auto [from, to] = std::minmax({_caret, _anchor});
    std::string changed = _text;
    changed.replace(from, to - from, text);
    setText(std::move(changed));
    select(from + text.size(), false);
}

void InputField::onTyped(std::string_view text) {
    const auto [from, to] = std::minmax({_caret, _anchor});
    // Selected characters are about to be replaced and do not count towards the limit. With a
    // limit of 5 and "ll" selected in "hello", 3 others remain, so a typed "abc" is cut to "ab".
    const auto others = characters(_text) - characters(std::string_view(_text).substr(from, to - from));
    std::string taken;
    for (std::size_t i = 0; i < text.size(); ++i)
        if (isInside(text[i]) || static_cast<unsigned char>(text[i]) >= ' ') taken += text[i];
    while (_characterLimit > 0 && !taken.empty() && others + characters(taken) > _characterLimit)
        taken.resize(before(taken, taken.size()));
    if (!taken.empty()) write(taken);
}

void InputField::onKey(Key key, bool shift) {
    const bool selected = _caret != _anchor;
    switch (key) {
        case Key::Back:
            return;
        case Key::Enter:
            return app().input().setFocus(nullptr);
        case Key::Backspace:
        case Key::Delete:
            // With nothing selected, the neighbouring character becomes the selection that write
            // replaces with nothing. At the edge of the text the anchor stays and nothing is
            // removed.
            if (!selected) _anchor = key == Key::Delete ? after(_text, _caret) : before(_text, _caret);
            return write("");
        case Key::Left:
            return select(before(_text, _caret), shift);
        case Key::Right:
            return select(after(_text, _caret), shift);
        case Key::Home:
            return select(0, shift);
        case Key::End:
            return select(_text.size(), shift);
    }
}

Image& InputField::mark(Ref<Image>& image, const char* name) {
    if (!image) {
        image = &Object::create(name, &_label->object()).add<Image>();
        // Without this the mark would catch the pointers meant for the field.
        image->setRaycastTarget(false);
    }
    return *image;
}

void InputField::show() {
    if (!_label) return;
    // The label needs the new text before caretPlace asks for its characters.
    _label->setText(withoutTags(_text));
    const bool writing = hasKeyboard();
    const Rect caret = caretPlace(*_label, _text, _caret), anchor = caretPlace(*_label, _text, _anchor);
    const auto place = [](Image& image, float from, float to, Rect line) {
        image.rect().setPivot({0, 0});
        image.rect().setLocalPosition({from, line.y});
        image.rect().setSize({to - from, line.height});
    };
    constexpr float Width = 1.5f, SelectionAlpha = 0.25f;
    // A mark is made when it is first needed; from then on it is kept and switched on or off.
    if (writing || _caretMark) {
        Image& image = mark(_caretMark, "Caret");
        image.setColor(_label->color());
        image.setEnabled(writing);
        place(image, caret.x - Width / 2, caret.x + Width / 2, caret);
    }
    if (_caret != _anchor || _selectionMark) {
        Image& image = mark(_selectionMark, "Selection");
        image.setColor(_label->color().withAlpha(SelectionAlpha));
        image.setEnabled(writing && _caret != _anchor);
        place(image, std::min(caret.x, anchor.x), std::max(caret.x, anchor.x), caret);
    }
}

void InputField::onUpdate() {
    constexpr double Blink = 1;
    // The caret shows in the first half of each second since the last move: on at 0.3, off at 0.7.
    if (_caretMark && hasKeyboard())
        _caretMark->setEnabled(std::fmod(app().clock().unscaledTime() - _shownSince, Blink) < Blink / 2);
}

}  // namespace engine
