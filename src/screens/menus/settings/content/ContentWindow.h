#pragma once

#include "ui/framework/banners/AbstractWindowContent.h"
#include "ui/framework/windows/AbstractWindowController.h"
#include "ui/kit/buttons/NimboButton.h"

namespace quillora::menus {

/// What all windows around one page have in common; see `ContentWindowView`.
class ContentWindowViewBase : public ui::AbstractWindowView {
public:
    using Action = std::function<void()>;

    /// Wires the window's own buttons, and then the page.
    virtual void OnSubscribe(Action onBack, Action onDone);

protected:
    void OnUnsubscribe() override;
    void OnUnload() override { _content->OnUnload(); }
    void ShowLogic(Action onComplete) override;
    void HideLogic(Action onComplete) override;

    engine::Ref<ui::AbstractWindowContent> _content;

private:
    std::vector<engine::Ref<kit::NimboButton>> _backButtons, _doneButtons;
    kit::NimboButton::Handler _backButtonAction, _doneButtonAction;

    REFLECT(ContentWindowViewBase, (ui::AbstractWindowView), _content, _backButtons, _doneButtons)
};

/// The view of a window whose body is a page that the profile window shows too.
template <class TContent>
class ContentWindowView : public ContentWindowViewBase {
public:
    TContent& Content() const { return dynamic_cast<TContent&>(*_content); }
};

}  // namespace quillora::menus
