#pragma once

// The pictures of an event's last popup.

#include "modules/events_core/ui/popups/PopupContent.h"
#include "modules/events_postcard/ui/popups/PostcardAwardView.h"
#include "ui/framework/themes/ThemedGraphics.h"
#include "ui/widgets/gradients/UIGradient.h"

namespace quillora::postcard {

/// Colours from an event's own theme, and from no other.
class PostcardThemedColorList : public ui::ThemedListBase<ui::ThemedColorData> {
public:
    void SetEventId(std::uint32_t eventId) {
        _eventId = eventId;
        OnApply();
    }

private:
    void Apply(const ui::ThemedColorData& element) override;

    std::uint32_t _eventId = 0;

    REFLECT(PostcardThemedColorList, (ui::ThemedComponent), _elements)
};

/// A picture on a gradient, whose colours come from the banner's theme.
class PostcardFinishContent : public events::CommonFinishPopupContent {
public:
    float ShowAndGetHeight() override;

private:
    float _height = 156;
    engine::Ref<widgets::UIGradient> _gradient;
    std::string _colorKeyTop, _colorKeyBottom;

    REFLECT(PostcardFinishContent, (events::CommonFinishPopupContent), _height, _gradient, _colorKeyTop,
            _colorKeyBottom)
};

/// The medals of all postcards.
class PostcardFinishPopupContentWin : public events::CommonFinishPopupContent {
public:
    void SetEventId(std::uint32_t eventId) override;
    float ShowAndGetHeight() override;

private:
    std::vector<engine::Ref<PostcardAwardView>> _awardViews;
    float _height = 156;
    engine::Ref<PostcardThemedColorList> _themedColorList;  ///< may be none

    REFLECT(PostcardFinishPopupContentWin, (events::CommonFinishPopupContent), _awardViews, _height, _themedColorList)
};

}  // namespace quillora::postcard
