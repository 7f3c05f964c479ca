#pragma once

#include <string>

#include "engine/input/Input.h"
#include "engine/ui/Control.h"

namespace engine {

class Image;
class Label;

/// A line of text that the player writes. It gets the keyboard when it is pressed.
class InputField : public Control, public DragHandler, public KeyboardTarget {
public:
    Event<const std::string&> onValueChanged;

    const std::string& text() const { return _text; }
    void setText(std::string text);
    /// Shows the text.
    void setLabel(Ref<Label> label);
    /// The most characters that the player can write; 0 for no limit.
    int characterLimit() const { return _characterLimit; }
    void setCharacterLimit(int limit) { _characterLimit = limit; }

    void takeKeyboard();
    bool hasKeyboard() const override;

    void onPointerDown(const PointerEvent& event) override;
    void onBeginDrag(const PointerEvent&) override {}
    void onDrag(const PointerEvent& event) override;
    void onEndDrag(const PointerEvent&) override {}
    void onTyped(std::string_view text) override;
    void onKey(Key key, bool shift) override;
    void onFocusLost() override;

protected:
    void onCreated() override { show(); }
    void onDisabled() override;
    void onUpdate() override;

private:
    /// Puts text in place of the selection.
    void write(std::string_view text);
    void select(std::size_t caret, bool extend);
    std::size_t placeAt(Vec2 screen) const;
    void show();
    Image& mark(Ref<Image>& image, const char* name);

    Ref<Label> _label;
    std::string _text;
    int _characterLimit = 0;
    // Places are bytes; the selection lies between these two.
    std::size_t _caret = 0, _anchor = 0;
    double _shownSince = 0;
    Ref<Image> _caretMark, _selectionMark;

    REFLECT(InputField, (Control), _label, _text, _characterLimit)
};

}  // namespace engine
