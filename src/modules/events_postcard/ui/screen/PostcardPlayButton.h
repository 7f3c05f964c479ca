#pragma once

#include "engine/text/Label.h"
#include "engine/ui/Button.h"

namespace quillora::postcard {

/// The label of a button that says where it leads.
class PostcardMultiTextButtonThreeStates : public engine::Component {
public:
    enum class States { None, GoNext, Current, GoBack };

    /// Its keys are looked up in this event's texts.
    void Initialize(std::uint32_t eventId) { _eventId = eventId; }
    void SetState(States state);

private:
    engine::Ref<engine::Label> _text;
    std::string _keyGoNext, _keyCurrent, _keyGoBack;

    std::uint32_t _eventId = 0;
    States _state = States::None;

    REFLECT(PostcardMultiTextButtonThreeStates, (engine::Component), _text, _keyGoNext, _keyCurrent, _keyGoBack)
};

/// Plays on the postcard that is being played; on any other it leads on, or back to that one.
class PostcardPlayButton : public engine::Component {
public:
    void Initialize(std::uint32_t eventId) { _localizedButton->Initialize(eventId); }
    void SetPlayIndex(int playIndex) { _playIndex = playIndex; }
    /// Of the postcard in front.
    void SetCurrentIndex(int currentIndex);
    void SetWon() { _localizedButton->SetState(States::GoNext); }

    engine::Event<>& OnClick() const { return _button->onClick; }

private:
    using States = PostcardMultiTextButtonThreeStates::States;

    engine::Ref<engine::Button> _button;
    engine::Ref<PostcardMultiTextButtonThreeStates> _localizedButton;
    int _playIndex = 0;

    REFLECT(PostcardPlayButton, (engine::Component), _button, _localizedButton)
};

}  // namespace quillora::postcard
