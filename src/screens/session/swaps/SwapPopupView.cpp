#include "screens/session/swaps/SwapPopupView.h"

#include "core/di/ProjectContext.h"
#include "core/screen/ScreenUtils.h"
#include "localization/ILocalizationController.h"
#include "localization/components/LocalizedTmpTextField.h"
#include "screens/session/GameInstanceDependencies.h"
#include "screens/session/toasts/GameWindowToastController.h"
#include "shell/services/SoundManager.h"
#include "shell/services/VibrationManager.h"
#include "ui/framework/layout/SafeAreaContent.h"
#include "ui/kit/motion/CoroutineUtils.h"

namespace quillora::session {

namespace {

constexpr float LetterDropDuration = 0.2f;
// On a tablet the card covers the hand with tiles of about its size, instead of stretching across the screen.
constexpr float TabletCardWidth = 404, TabletCardScale = 1.6f;
constexpr float TabletCardBottom = -4;  // it hides the board's buttons, which are larger on a tablet too
// The sheet grows likewise, as far as it can without covering the grid.
constexpr float TabletSheetScale = 1.3f;

/// What the sheet's layout reads of the screen's, in units that are so many times as large.
board::GameScreenLayoutData InLargerUnits(board::GameScreenLayoutData screen, float scale) {
    for (board::LayoutRect* rect : {&screen.LayoutRect, &screen.GridRect, &screen.BannerRect})
        *rect = {rect->x / scale, rect->y / scale, rect->width / scale, rect->height / scale};
    return screen;
}

}  // namespace

void SwapPopupView::Initialize(GameInstanceDependencies& dependencies) {
    _dependencies = &dependencies;
    _animator->Initialize(dependencies);
    _actionButtons->Initialize(dependencies);
}

void SwapPopupView::Show(const std::vector<std::string>& letters, bool newSwapModeEnabled) {
    _isAnimating = true;
    _actionButtons->UpdateButtonsVisibility(newSwapModeEnabled);
    const auto texts = core::ProjectContext::GetInstance<localization::ILocalizationController>();
    _descriptionText->setText(
        fmt::format(fmt::runtime(texts->GetValueByKey("game_screen_swap_tiles_popup_body")), letters.size()));
    for (std::size_t i = letters.size(); i < _letterButtons.size(); ++i) {
        _letterButtons[i]->object().setActive(false);
        _emptyCells[i]->setActive(false);
    }
    if (!FitsScreen()) UpdateLayout(static_cast<int>(letters.size()), newSwapModeEnabled);
    _screen = _dependencies->GameInstance->GameScreenLayoutData;

    _isSwapInProgress = false;
    SetLetters(letters);
    _animator->PlayShow([this] {
        _isAnimating = false;
        Subscribe();
    });
}

bool SwapPopupView::FitsScreen() const {
    return _screen.lock() == _dependencies->GameInstance->GameScreenLayoutData;
}

void SwapPopupView::Hide() {
    _isAnimating = true;
    Unsubscribe();
    const float delay = SelectedIndexes().empty() ? 0 : LetterDropDuration;
    for (const auto& button : _letterButtons) button->Reset();
    _animator->PlayHide(delay, [this] { _isAnimating = false; });
}

void SwapPopupView::SetLetters(const std::vector<std::string>& letters) {
    for (std::size_t i = 0; i < letters.size(); ++i) _letterButtons.at(i)->SetText(letters[i]);
    UpdateButtons();
}

void SwapPopupView::SetSwapInProgress(bool isInProgress) {
    if (std::exchange(_isSwapInProgress, isInProgress) != isInProgress) UpdateButtons();
}

std::vector<int> SwapPopupView::SelectedIndexes() const {
    std::vector<int> indexes;
    for (const auto& button : _letterButtons)
        if (button->IsSelected()) indexes.push_back(button->Index());
    return indexes;
}

bool SwapPopupView::CanSwap() const {
    return !_lacksInternet && !_isSwapInProgress && !SelectedIndexes().empty();
}

void SwapPopupView::Subscribe() {
    _subscriptions = {
        _actionButtons->OnSwapButtonClicked.subscribe(this, [this] { Confirm(OnSwapButtonClicked); }),
        _actionButtons->OnSwapAndPassButtonClicked.subscribe(this, [this] { Confirm(OnSwapAndPassButtonClicked); }),
        _actionButtons->OnCloseButtonClicked.subscribe(this, [this] {
            PlayClick();
            OnCloseButtonClicked.raise();
        })};
    for (const auto& button : _letterButtons)
        _subscriptions.add(button->OnStateChanged.subscribe(this, [this](int, bool) {
            _dependencies->SoundManager->PlayLetterPlacement();
            _dependencies->VibrationManager->Vibrate(shell::VibrationType::Selection);
            UpdateButtons();
        }));
    if (_dependencies->IsMultiplayer())
        _dependencies->InternetChecker.Subscribe({this, &SwapPopupView::OnInternetChanged});
}

void SwapPopupView::Unsubscribe() {
    _subscriptions.end();
    if (_dependencies) _dependencies->InternetChecker.Unsubscribe({this, &SwapPopupView::OnInternetChanged});
}

void SwapPopupView::Confirm(const engine::Event<const std::vector<int>&>& confirmed) {
    if (CanSwap()) {
        PlayClick();
        confirmed.raise(SelectedIndexes());
    } else if (_dependencies->IsMultiplayer() && !GameInstanceInternetChecker::HasInternet()) {
        _dependencies->ToastController->ShowToast(GameWindowToastType::NoInternet);
    }
}

void SwapPopupView::OnInternetChanged(bool isOnline) {
    _lacksInternet = !isOnline;
    UpdateButtons();
}

void SwapPopupView::PlayClick() const {
    _dependencies->SoundManager->PlayButtonClick();
    _dependencies->VibrationManager->Vibrate(shell::VibrationType::Selection);
}

void SwapPopupView::UpdateButtons() {
    _actionButtons->UpdateButtonsState(CanSwap());
    for (const auto& button : _letterButtons) button->SetInteractable(!_isSwapInProgress);
    _animator->AnimateButtons(CanSwap());
}

void SwapPopupView::UpdateLayout(int letterCount, bool newSwapModeEnabled) {
    if (_layout)
        ComputeLayout(newSwapModeEnabled);
    else
        FitTemplateLayout(letterCount, newSwapModeEnabled);
    if (newSwapModeEnabled) _swapButtonRectTransform->setWidth(_newModeSwapButtonWidth);
    for (const auto& button : _letterButtons) button->RecordDefaultPosition();
    _animator->UpdateDefaultPositions();
}

void SwapPopupView::ComputeLayout(bool newSwapModeEnabled) {
    for (const auto& label : {_swapButtonWithAdsText, _swapAndPassButtonText})
        label->get<localization::LocalizedTmpTextField>()->Start();  // they are measured before their first frame
    const game::GameInstance& game = *_dependencies->GameInstance;
    const float scale = core::ScreenUtils::IsTablet() ? TabletSheetScale : 1;
    rect().setPivot({0, 0});
    rect().setScale(scale);
    const auto screen = InLargerUnits(*game.GameScreenLayoutData, scale);
    SwapPopupLayoutText swapText(*_swapButtonWithAdsText), swapAndPassText(*_swapAndPassButtonText);
    _layout->Rebuild({.Style = game.Setup.Style,
                      .LetterHandSize = game.Setup.LetterHandSize,
                      .IsAdsEnabled = !newSwapModeEnabled,
                      .GameScreenLayoutData = screen,
                      .BottomSafeAreaSize = _dependencies->SafeArea->BottomSafeAreaSize() / scale,
                      .SwapButtonText = swapText,
                      .SwapAndPassButtonText = swapAndPassText});
}

void SwapPopupView::FitTemplateLayout(int letterCount, bool newSwapModeEnabled) {
    if (core::ScreenUtils::IsTablet()) {
        _card->setWidth(TabletCardWidth);
        _card->setScale(TabletCardScale);
        _card->setAnchoredPosition({_card->anchoredPosition().x, TabletCardBottom});
    }
    _gridLayout->setConstraintCount(letterCount);
    _gridLayout->setSpacing(
        {letterCount < 6 ? _defaultHorizontalSpace : _horizontalSpaceFor6Letters, _gridLayout->spacing().y});
    // On the narrowest phones six tiles are wider than the card.
    const float row = letterCount * (_gridLayout->cellSize().x + _gridLayout->spacing().x);
    _gridLayout->rect().setScale(std::min(1.f, _card->width() / row));
    engine::Layout::rebuildNow(_gridLayout->object());
    if (!newSwapModeEnabled && _swapButtonsResizer)
        kit::CoroutineUtils::DoAfterFrame(this, [this] { _swapButtonsResizer->ResizeButtons(); });
}

}  // namespace quillora::session
