/*
 * Stacks nested pages over a container page and slides them in and out. Push silences whatever was
 * on top before it subscribes and shows the new page; CloseTopSubContent gives the input back to
 * the page below, or to the container when none is left. Thus only the top of the stack listens.
 * Page objects are made once for each type and used again, while their controllers stay on the
 * stack only as long as they are open.
 */
#include "screens/menus/settings/content/NestedPages.h"

#include "core/screen/ScreenUtils.h"
#include "engine/motion/Tween.h"
#include "ui/framework/windows/WindowsManager.h"
#include "ui/kit/Services.h"

namespace quillora::menus {

using engine::Vec2;

namespace {
constexpr float AnimationDuration = 0.3f;
// Anchors: over the parent, and one width to its right.
constexpr Vec2 ShownMin{0, 0}, ShownMax{1, 1}, HiddenMin{1, 0}, HiddenMax{2, 1};
}  // namespace

// On a tablet an entry in either list will do; elsewhere only the phone list counts.
bool MeNestedContentPrefabsSettings::HasPrefab(MeWindowNestedContentType type) const {
    const auto among = [type](const auto& pages) {
        return std::ranges::count(pages, type, &ElementWindow::ContentType);
    };
    return (core::ScreenUtils::IsTablet() && among(TabletPrefabs)) || among(PhonePrefabs);
}

engine::Template* MeNestedContentPrefabsSettings::GetPrefab(MeWindowNestedContentType type) const {
    const auto among = [type](const std::vector<ElementWindow>& pages) {
        const auto found = std::ranges::find(pages, type, &ElementWindow::ContentType);
        // An entry without a prefab counts as not found, so a tablet then falls back to the phone
        // list.
        return found != pages.end() && found->WindowPrefab ? &found->WindowPrefab.load() : nullptr;
    };
    auto* forTablet = core::ScreenUtils::IsTablet() ? among(TabletPrefabs) : nullptr;
    return forTablet ? forTablet : among(PhonePrefabs);
}

void AbstractSubContent::SetOwner(ContainerWindowContent* owner) {
    _owner = owner;
}

void AbstractSubContent::OnSubscribe() {
    // A page without an owner is not nested and takes neither the back key nor the back button.
    if (!_owner) return;
    const auto close = [owner = _owner] {
        if (owner) owner->CloseTopSubContent();
    };
    _backKey.Take(*kit::FindService<ui::WindowsManager>(), close);
    _backButton->onClick.subscribe(close);
}

void AbstractSubContent::OnUnsubscribe() {
    _backKey.Release();
    // Removes all handlers of the button, so the next OnSubscribe starts from none.
    if (_backButton) _backButton->onClick.clear();
}

void AbstractSubContent::ShowLogic() {
    if (_headerObject) _headerObject->setActive(IsOwner());
}

void AbstractSubContent::HideLogic() {
    if (_headerObject) _headerObject->setActive(false);
}

void AbstractSubContent::Show(bool playAnimation) {
    if (playAnimation) {
        _rootRectTransform->setAnchors(HiddenMin, HiddenMax);
        _sequence.play(Slide(true));
    }
    // Runs at once and not after the slide, so the page is already set up while it moves in.
    ShowLogic();
}

void AbstractSubContent::Hide(bool playAnimation) {
    if (!playAnimation) return HideLogic();
    // HideLogic waits for the end of the slide, so the header stays visible until the page is out.
    _sequence.play(Slide(false).onCompleted([this] { HideLogic(); }));
}

engine::Sequence AbstractSubContent::Slide(bool isComing) {
    // The fade and the move are joined and last equally long, so the shadow and the page arrive
    // together.
    return engine::sequence()
        .append(engine::fade(_backgroundShadow, isComing ? 1 : 0).over(AnimationDuration))
        .join(engine::moveAnchors(_rootRectTransform, isComing ? ShownMin : HiddenMin, isComing ? ShownMax : HiddenMax)
                  .over(AnimationDuration));
}

void SubContentController::Show(bool playAnimation) {
    // OnShow sets the flag, so a second call neither runs it again nor restarts the slide.
    if (_isShown) return;
    OnShow();
    Content().Show(playAnimation);
}

void SubContentController::Hide(bool playAnimation) {
    if (!_isShown) return;
    Content().Hide(playAnimation);
    // Comes at once even with an animation: the controller already counts as hidden while its page
    // still slides out.
    OnHide();
}

AbstractSubContent* ContainerWindowContent::GetOrCrateSubContent(MeWindowNestedContentType type) {
    // Taken by reference so that a new page is stored in place. If no prefab fits, the entry stays
    // empty, the caller gets null and the next call tries again.
    engine::Ref<AbstractSubContent>& page = _subContents[type];
    if (page) return page.get();
    const engine::Template* source = _nestedContentPrefabsSettings->GetPrefab(type);
    if (!source || !source->has(engine::typeOf<AbstractSubContent>())) return nullptr;
    page = &source->instantiate<AbstractSubContent>(&object());
    page->SetOwner(this);
    return page.get();
}

void ContainerWindowContent::Push(const Controller& controller) {
    controller->Content().OnInit(controller);
    // The first nested page silences the container itself, a second one the page beneath it.
    _activeControllers.empty() ? OnUnsubscribe() : _activeControllers.back()->Unsubscribe();
    _activeControllers.push_back(controller);
    controller->Subscribe();
    controller->Show(true);
}

void ContainerWindowContent::CloseTopSubContent() {
    if (_activeControllers.empty()) return;
    // This copy keeps the controller alive after it leaves the stack, as it is still needed for
    // hiding and for the notice at the end.
    const Controller closing = _activeControllers.back();
    _activeControllers.pop_back();
    closing->Unsubscribe();
    // Input goes back to what lies below before the slide out begins, not when it ends.
    _activeControllers.empty() ? OnSubscribe() : _activeControllers.back()->Subscribe();
    closing->Hide(true);
    OnSubContentClosing(*closing);
}

void ContainerWindowContent::HideLogic() {
    // Goes from the top down without animation. The container is not subscribed again and gets no
    // OnSubContentClosing, because it is being hidden itself.
    for (; !_activeControllers.empty(); _activeControllers.pop_back()) {
        _activeControllers.back()->Unsubscribe();
        _activeControllers.back()->Hide(false);
    }
}

}  // namespace quillora::menus
