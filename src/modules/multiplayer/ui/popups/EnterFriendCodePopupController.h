/*
 * Declares the popup for typing a friend's code, along with the settings that give each kind of
 * error its texts. The controller holds the typed code and the last error, and talks to the
 * server; EnterFriendCodeStates holds the looks and their animations. The keyboard and the places
 * of the code are lists filled from outside the code, so their sizes aren't fixed here.
 */
#pragma once

#include "modules/multiplayer/ui/ViewServices.h"
#include "modules/multiplayer/ui/popups/EnterFriendCodeStates.h"
#include "ui/framework/transitions/AnimationUtils.h"
#include "ui/framework/windows/AbstractWindowViewController.h"

namespace quillora::multiplayer {

// The kinds of refusal that the popup tells apart. Each can have its texts in
// EnterFriendCodePopupConfig, and a new one belongs in ENUM_NAMES below too.
enum class EnterCodeErrorType { InviteCodeNotFound, FoundActiveGame, FinishedGameAlreadyExists, SomethingWrong };
ENUM_NAMES(EnterCodeErrorType, InviteCodeNotFound, FoundActiveGame, FinishedGameAlreadyExists, SomethingWrong)

struct EnterFriendCodeLocalizationKeys {
    EnterCodeErrorType ErrorType = EnterCodeErrorType::InviteCodeNotFound;
    std::string TitleKey, DescriptionKey, ButtonKey;

    REFLECT(EnterFriendCodeLocalizationKeys, (), ErrorType, TitleKey, DescriptionKey, ButtonKey)
};

class EnterFriendCodePopupConfig : public engine::Settings {
public:
    // Searched by ErrorType from the front, so of two entries for the same error the first one
    // counts.
    std::vector<EnterFriendCodeLocalizationKeys> LocalizationKeys;

    REFLECT(EnterFriendCodePopupConfig, (engine::Settings), LocalizationKeys)
};

struct KeyboardButton {
    // What a click adds to the code, as one entry of _code. It should be a single character,
    // because the length of the code is counted in entries.
    std::string Key;
    engine::Ref<engine::Button> Button;

    REFLECT(KeyboardButton, (), Key, Button)
};

/// Here the player types the code of a friend, on a keyboard of its own, and a game with that friend begins.
class EnterFriendCodePopupController : public ui::AbstractWindowViewController,
                                       public ui::IShowAnimation,
                                       public ui::IHideAnimation {
public:
    // InvalidId is the name under which the error state is reported to analytics, as a screen
    // apart from Id.
    static constexpr char Id[] = "friend_code", InvalidId[] = "friend_code_invalid";

    std::string ScreenId() const override { return Id; }
    /// Types its first characters, as many as a code has.
    void SetCode(const std::string& code);
    void PlayShow(std::function<void()> showLogic, std::function<void()> onComplete) override;
    void PlayHide(std::function<void()> hideLogic, std::function<void()> onComplete) override;

protected:
    void OnInit() override;
    void ShowLogic(std::function<void()> onComplete) override;
    void HideLogic(std::function<void()> onComplete) override;
    void OnSubscribe() override;
    void OnUnsubscribe() override;

private:
    // The letter views set the length: six views make a code of six characters. A code of another
    // length needs no change here.
    int CodeLength() const { return static_cast<int>(_codeLetterViews.size()); }
    void OnKeyPressed(const std::string& key);
    void DeleteLastCharacter();
    void ResetCodeLetters();
    void UpdateStartGameButton();

    void OnStartGameClick();
    void StartLevel(const RequestJoinCommand& game);
    void ShowError(ErrorReason reason);
    void OnErrorClick();
    void TryAgain();
    void OpenMultiplayer();
    void OnBack();

    engine::Ref<EnterFriendCodePopupConfig> _config;
    std::vector<engine::Ref<engine::Button>> _closeButtons;
    std::vector<KeyboardButton> _keyboardButtons;
    std::vector<engine::Ref<CodeLetterView>> _codeLetterViews;
    engine::Ref<engine::Button> _deleteLetterButton;
    engine::Ref<engine::Object> _inactiveStartGameButton;  ///< while the code isn't complete
    engine::Ref<engine::Button> _activeStartGameButton, _errorButton;
    engine::Ref<engine::Label> _errorButtonLabel, _errorTitleLabel, _errorDescriptionLabel;
    engine::Ref<EnterFriendCodeStates> _states;
    engine::Ref<engine::Image> _background;
    engine::Ref<engine::CanvasGroup> _panel;

    // Strings and not chars, since a character can take several bytes in UTF-8. So size() is the
    // number of filled places and pop_back() removes a whole character.
    std::vector<std::string> _code;  // a character each
    EnterCodeErrorType _error = EnterCodeErrorType::SomethingWrong;
    engine::Vec2 _defaultPanelPosition;
    // Shared by PlayShow and PlayHide, which both move the panel and fade the background.
    engine::Animation _showing{this};
    engine::Subscriptions _input;

    REFLECT(EnterFriendCodePopupController, (ui::AbstractWindowViewController), _config, _closeButtons,
            _keyboardButtons, _codeLetterViews, _deleteLetterButton, _inactiveStartGameButton, _activeStartGameButton,
            _errorButton, _errorButtonLabel, _errorTitleLabel, _errorDescriptionLabel, _states, _background, _panel)
};

}  // namespace quillora::multiplayer
