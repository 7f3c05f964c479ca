/*
 * Hands the window's style to a list of styled elements that the two static element events keep up
 * to date. ApplyStyle stores the style, passes it to the known elements and then raises
 * OnStyleChanged; elements that register later get the stored one.
 */
#include "screens/board/styles/GameWindowStyleController.h"

#include "screens/board/styles/StyledElements.h"

namespace quillora::board {

void GameWindowStyleController::onCreated() {
    StyledElementBase::OnElementInitialized().subscribe(this, &GameWindowStyleController::Register);
    StyledElementBase::OnElementDestroyed().subscribe(this, &GameWindowStyleController::Unregister);
}

void GameWindowStyleController::Initialize(BoardDependencies& dependencies) {
    if (dependencies.Camera) _cameraBackground = dependencies.Camera->get<StyledCameraBackground>();
    // Registered by hand, as a camera older than this controller announced its background before
    // anyone here listened.
    if (_cameraBackground) Register(*_cameraBackground);
}

void GameWindowStyleController::ApplyStyle(GameWindowStyle style) {
    // Stored before the loop, so an element created while others restyle gets the new style from
    // Register.
    _currentStyle = style;
    _isStyleApplied = true;
    // A copy, as elements make and destroy others.
    for (const auto& element : std::vector(_styledElements))
        if (element) element->TryApplyStyle(style);
    OnStyleChanged.raise();
}

void GameWindowStyleController::OnGameWindowShow() {
    if (_cameraBackground) _cameraBackground->TryApplyStyle(_currentStyle);
}

void GameWindowStyleController::OnGameWindowHide() {
    if (_cameraBackground) _cameraBackground->TryApplyStyle(GameWindowStyle::Default);
}

void GameWindowStyleController::Register(StyledElementBase& element) {
    _styledElements.emplace_back(&element);
    // Before the first ApplyStyle an element is only listed and keeps the look of its template.
    if (_isStyleApplied) element.TryApplyStyle(_currentStyle);
}

void GameWindowStyleController::Unregister(StyledElementBase& element) {
    // Also drops entries whose element is already gone.
    std::erase_if(_styledElements, [&](const auto& known) { return !known || known == &element; });
}

}  // namespace quillora::board
