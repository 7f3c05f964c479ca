/*
 * Turns measured heights into the layout of a card, with one class for each kind of popup. A gap
 * counts from the end of the part above, so changing one moves the parts below it and the card's
 * height together. The reward popup is the exception: there the constants must be kept in
 * agreement with the gap and the offsets by hand.
 */
#pragma once

// Each stacks the parts of one kind of popup from the top of its card, by their heights, and gives the card its own.

#include "engine/ui/LayoutGroup.h"
#include "modules/common/popups/PopupScaler.h"

namespace quillora::events {

// The clock line is optional: without it the text moves up and takes _heightBeforeTextSimple as
// its gap.
class CommonFinishPopupScaler : public modules::PopupScaler {
public:
    void ConfigureHeight(float title, float content, float text, bool withTimer, float timer);

private:
    engine::Ref<engine::RectTransform> _titleRt, _contentRt, _timerRt, _textRt;
    float _heightBeforeTitle = 32, _heightBeforeContent = 24, _heightBeforeTimer = 20;
    float _heightBeforeTextTimer = 20, _heightBeforeTextSimple = 24, _heightAfterText = 106;

    REFLECT(CommonFinishPopupScaler, (modules::PopupScaler), _titleRt, _contentRt, _timerRt, _textRt,
            _heightBeforeTitle, _heightBeforeContent, _heightBeforeTimer, _heightBeforeTextTimer,
            _heightBeforeTextSimple, _heightAfterText)
};

// Takes the timer's height from the timer's own rect and not from the caller. By default the gaps
// and the room below add up to 246 with two buttons, and to 206 with one and a close button.
class CommonPromoPopupScaler : public modules::PopupScaler {
public:
    void ConfigureHeight(float title, float content, float text, bool twoButtons, bool needCloseButton);

private:
    engine::Ref<engine::RectTransform> _titleRt, _contentRt, _timerRt, _textRt;
    engine::Ref<engine::VerticalLayoutGroup> _buttonsGroup;
    float _heightBeforeTitle = 32, _heightBeforeTitleWithCloseButton = 44;
    float _heightBeforeContent = 24, _heightBeforeTimer = 16, _heightBeforeText = 16;
    // The room below the text and the padding below the buttons switch together: a second button
    // adds 52 to the first and takes 8 from the other.
    float _heightAfterTextOneButton = 106, _heightAfterTextTwoButton = 158;
    float _spaceAfterButtonsOneButton = 24, _spaceAfterButtonsTwoButton = 16;

    REFLECT(CommonPromoPopupScaler, (modules::PopupScaler), _titleRt, _contentRt, _timerRt, _textRt, _buttonsGroup,
            _heightBeforeTitle, _heightBeforeTitleWithCloseButton, _heightBeforeContent, _heightBeforeTimer,
            _heightBeforeText, _heightAfterTextOneButton, _heightAfterTextTwoButton, _spaceAfterButtonsOneButton,
            _spaceAfterButtonsTwoButton)
};

// The content comes first here, above the title. By default, content 100, title 30 and text 40
// give a card of 348.
class CommonPromoPopupWithGradientScaler : public modules::PopupScaler {
public:
    void ConfigureHeight(float title, float content, float text);

private:
    engine::Ref<engine::RectTransform> _contentRt, _titleRt, _textRt;
    float _heightBeforeContent = 34, _heightBeforeTitle = 22, _heightBeforeText = 16, _heightAfterText = 106;

    REFLECT(CommonPromoPopupWithGradientScaler, (modules::PopupScaler), _contentRt, _titleRt, _textRt,
            _heightBeforeContent, _heightBeforeTitle, _heightBeforeText, _heightAfterText)
};

class CommonRewardPopupScaler : public modules::PopupScaler {
public:
    void ConfigureHeight(float title, float pages, bool usePaginator);

private:
    engine::Ref<engine::RectTransform> _titleRt, _viewerRt;
    float _heightBeforeTitle = 32;
    // Each includes the gap above the title and its own offset below the pages: 198 is 134 + 32
    // and 162 is 98 + 32, with 32 left over in both. When one of those fields changes, these must
    // follow.
    float _constHeightWithPaginator = 198, _constHeightWithoutPaginator = 162;  ///< of all but title and pages
    float _offsetWithPaginator = 134, _offsetWithoutPaginator = 98;             ///< below the pages

    REFLECT(CommonRewardPopupScaler, (modules::PopupScaler), _titleRt, _viewerRt, _heightBeforeTitle,
            _constHeightWithPaginator, _constHeightWithoutPaginator, _offsetWithPaginator, _offsetWithoutPaginator)
};

// Avatar and timer have fixed heights, so only title and text vary: by default the card is 400
// plus both, such as 470 for 30 and 40.
class CommonAvatarPromotionPopupScaler : public modules::PopupScaler {
public:
    void ConfigureHeight(float title, float text);

private:
    engine::Ref<engine::RectTransform> _titleRt, _avatarRt, _timerRt, _textRt;
    float _heightBeforeTitle = 32, _heightBeforeAvatar = 24, _heightAvatar = 160;
    float _heightBeforeTimer = 24, _heightOfTimer = 30, _heightBeforeText = 24, _heightAfterText = 106;

    REFLECT(CommonAvatarPromotionPopupScaler, (modules::PopupScaler), _titleRt, _avatarRt, _timerRt, _textRt,
            _heightBeforeTitle, _heightBeforeAvatar, _heightAvatar, _heightBeforeTimer, _heightOfTimer,
            _heightBeforeText, _heightAfterText)
};

// Has no timer, but more room above the avatar and below the text. By default the card is 408 plus
// title and text.
class CommonAvatarRewardPopupScaler : public modules::PopupScaler {
public:
    void ConfigureHeight(float title, float text);

private:
    engine::Ref<engine::RectTransform> _titleRt, _avatarRt, _textRt;
    float _heightBeforeTitle = 32, _heightBeforeAvatar = 42, _heightAvatar = 160;
    float _heightBeforeText = 24, _heightAfterText = 150;

    REFLECT(CommonAvatarRewardPopupScaler, (modules::PopupScaler), _titleRt, _avatarRt, _textRt, _heightBeforeTitle,
            _heightBeforeAvatar, _heightAvatar, _heightBeforeText, _heightAfterText)
};

}  // namespace quillora::events
