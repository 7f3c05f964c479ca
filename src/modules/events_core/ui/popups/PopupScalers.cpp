/*
 * Places a popup's parts by heights that are already measured, then sets the card's own height.
 * Stack keeps a running depth from the top, and each ConfigureHeight adds the room that is kept
 * below the last part. The reward popup stacks only its title and holds its pages between two
 * offsets.
 */
#include "modules/events_core/ui/popups/PopupScalers.h"

#include "ui/widgets/common/Pill.h"

namespace quillora::events {

namespace {

// Lives only for one call of Stack: Rect refers to the scaler's field and must not be kept.
struct Part {
    float GapBefore;
    const engine::Ref<engine::RectTransform>& Rect;
    float Height;
};

/// Answers how far down the last one ends.
float Stack(std::initializer_list<Part> parts) {
    float depth = 0;
    // The order of the list is the order on the card. A part with no gap and no height leaves the
    // depth as it is.
    for (const Part& part : parts) {
        widgets::PlaceFromTop(*part.Rect, depth + part.GapBefore, part.Height);
        depth += part.GapBefore + part.Height;
    }
    return depth;
}

}  // namespace

// By default, title 30, content 100, text 40 and timer 24 end at 290, and the card is 396 high.
// Without the timer its gap and height are 0 and the text's gap is 24, so the parts end at 250 and
// the card is 356 high.
void CommonFinishPopupScaler::ConfigureHeight(float title, float content, float text, bool withTimer, float timer) {
    const float depth = Stack({{_heightBeforeTitle, _titleRt, title},
                               {_heightBeforeContent, _contentRt, content},
                               {withTimer ? _heightBeforeTimer : 0, _timerRt, withTimer ? timer : 0},
                               {withTimer ? _heightBeforeTextTimer : _heightBeforeTextSimple, _textRt, text}});
    _popupRt->setHeight(depth + _heightAfterText);
}

void CommonPromoPopupScaler::ConfigureHeight(float title, float content, float text, bool twoButtons,
                                             bool needCloseButton) {
    const float depth =
        Stack({{needCloseButton ? _heightBeforeTitleWithCloseButton : _heightBeforeTitle, _titleRt, title},
               {_heightBeforeContent, _contentRt, content},
               {_heightBeforeTimer, _timerRt, _timerRt->height()},
               {_heightBeforeText, _textRt, text}});
    _popupRt->setHeight(depth + (twoButtons ? _heightAfterTextTwoButton : _heightAfterTextOneButton));
    // Only the bottom of a copy is changed, so the other sides keep their padding, and setPadding
    // puts it in force.
    engine::Insets padding = _buttonsGroup->padding();
    padding.bottom = twoButtons ? _spaceAfterButtonsTwoButton : _spaceAfterButtonsOneButton;
    _buttonsGroup->setPadding(padding);
}

void CommonPromoPopupWithGradientScaler::ConfigureHeight(float title, float content, float text) {
    const float depth = Stack({{_heightBeforeContent, _contentRt, content},
                               {_heightBeforeTitle, _titleRt, title},
                               {_heightBeforeText, _textRt, text}});
    _popupRt->setHeight(depth + _heightAfterText);
}

void CommonRewardPopupScaler::ConfigureHeight(float title, float pages, bool usePaginator) {
    const float depth = Stack({{_heightBeforeTitle, _titleRt, title}});
    // Offsets count upwards, so the depth is negated. Only y is changed; the sides stay.
    _viewerRt->setOffsetMax({_viewerRt->offsetMax().x, -depth});
    _viewerRt->setOffsetMin({_viewerRt->offsetMin().x, usePaginator ? _offsetWithPaginator : _offsetWithoutPaginator});
    // Adds the bare title and not the depth, as the gap above the title is already in the
    // constant. Title 30 and pages 300 give 528 with the paginator and 492 without.
    _popupRt->setHeight(title + pages + (usePaginator ? _constHeightWithPaginator : _constHeightWithoutPaginator));
}

void CommonAvatarPromotionPopupScaler::ConfigureHeight(float title, float text) {
    const float depth = Stack({{_heightBeforeTitle, _titleRt, title},
                               {_heightBeforeAvatar, _avatarRt, _heightAvatar},
                               {_heightBeforeTimer, _timerRt, _heightOfTimer},
                               {_heightBeforeText, _textRt, text}});
    _popupRt->setHeight(depth + _heightAfterText);
}

void CommonAvatarRewardPopupScaler::ConfigureHeight(float title, float text) {
    const float depth = Stack({{_heightBeforeTitle, _titleRt, title},
                               {_heightBeforeAvatar, _avatarRt, _heightAvatar},
                               {_heightBeforeText, _textRt, text}});
    _popupRt->setHeight(depth + _heightAfterText);
}

}  // namespace quillora::events
