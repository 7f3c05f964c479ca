/*
 * Shows or hides an item's panel through the animation found on it, or at once when there is none.
 * In that case onFinish runs before the call returns and must not be empty.
 */
#include "ui/widgets/profile/MeWindowElementModel.h"

#include "engine/object/Object.h"

namespace quillora::widgets {

void MeWindowElementModel::InitAnimations() {
    if (!SpawnedContent) return;
    _showAnimation = SpawnedContent->get<ui::IShowAnimation>();
    _hideAnimation = SpawnedContent->get<ui::IHideAnimation>();
}

void MeWindowElementModel::ShowContentWithAnimation(std::function<void()> onFinish) {
    // The copied reference keeps the call on this panel even if SpawnedContent changes meanwhile.
    const auto show = [content = SpawnedContent] { content->ShowLogic(); };
    if (_showAnimation) return _showAnimation->PlayShow(show, std::move(onFinish));
    show();
    onFinish();
}

void MeWindowElementModel::HideContentWithAnimation(std::function<void()> onFinish) {
    const auto hide = [content = SpawnedContent] { content->HideLogic(); };
    if (_hideAnimation) return _hideAnimation->PlayHide(hide, std::move(onFinish));
    hide();
    onFinish();
}

}  // namespace quillora::widgets
