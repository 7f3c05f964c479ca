/*
 * Passes the life cycle of a window on to the page inside it and gives the window's back and done
 * buttons their actions.
 */
#include "screens/menus/settings/content/ContentWindow.h"

namespace quillora::menus {

void ContentWindowViewBase::OnSubscribe(Action onBack, Action onDone) {
    // Kept as members because Unsubscribe is later given the same handlers.
    _backButtonAction = std::move(onBack);
    _doneButtonAction = std::move(onDone);
    for (const auto& button : _backButtons) button->Subscribe(_backButtonAction);
    for (const auto& button : _doneButtons) button->Subscribe(_doneButtonAction);
    _content->OnSubscribe();
}

void ContentWindowViewBase::OnUnsubscribe() {
    for (const auto& button : _backButtons) button->Unsubscribe(_backButtonAction);
    for (const auto& button : _doneButtons) button->Unsubscribe(_doneButtonAction);
    _content->OnUnsubscribe();
}

void ContentWindowViewBase::ShowLogic(Action onComplete) {
    _content->ShowLogic();
    AbstractWindowView::ShowLogic(std::move(onComplete));
}

void ContentWindowViewBase::HideLogic(Action onComplete) {
    // The base gets no callback, because `onComplete` may run only after the page is hidden too.
    // It may be empty and is tested first.
    AbstractWindowView::HideLogic(nullptr);
    _content->HideLogic();
    if (onComplete) onComplete();
}

}  // namespace quillora::menus
