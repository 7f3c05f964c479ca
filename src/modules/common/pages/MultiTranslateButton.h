#pragma once

#include <map>

#include "engine/ui/Button.h"
#include "modules/common/text/LabelText.h"

namespace quillora::modules {

/// Base of buttons whose text follows a state, a member of the enumeration `T`.
template <class T>
class MultiTranslateButtonBase : public engine::Component {
public:
    engine::Button& Button() const { return *_button; }
    T State() const { return _state; }

    /// A shaped text for each state. One without a text leaves the label as it is.
    void Setup(std::map<T, std::string> translates) {
        _translates = std::move(translates);
        ShowState();
    }
    void Set(T state) {
        if (std::exchange(_state, state) != state) ShowState();
    }

protected:
    engine::Ref<engine::Button> _button;
    engine::Ref<engine::Label> _text;

private:
    void ShowState() {
        if (const auto found = _translates.find(_state); found != _translates.end()) ShowShaped(*_text, found->second);
    }

    T _state{};
    std::map<T, std::string> _translates;
};

enum class PagerButtonState { None, Next, Done };

/// The button beneath pages: it says one thing on the last page and another before it.
class PagerButton : public MultiTranslateButtonBase<PagerButtonState> {
    REFLECT(PagerButton, (engine::Component), _button, _text)
};

}  // namespace quillora::modules
