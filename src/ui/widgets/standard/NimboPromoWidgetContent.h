#pragma once

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "ui/widgets/NimboAbstractWidgetContent.h"
#include "ui/widgets/standard/NimboBaseWidgetData.h"

namespace quillora::widgets {

/// Its texts are ready for a label: shaped, in a language from right to left.
struct NimboPromoWidgetContentData : NimboBaseWidgetContentData {
    // Of the title and of the text.
    using Texts = std::pair<std::string, std::string>;
    using Colors = std::pair<engine::Color, engine::Color>;

    NimboPromoWidgetContentData(NimboWidgetId id, float contentHeight, bool imageScaleForRtl)
        : NimboBaseWidgetContentData(id, contentHeight), ImageScaleForRtl(imageScaleForRtl) {}

    Texts GetTexts() const { return GetContentTexts ? GetContentTexts() : Texts(Title, Text); }
    Colors GetTextColors() const {
        return GetContentTextColors ? GetContentTextColors() : Colors(TitleColor, TextColor);
    }

    engine::Ref<engine::Sprite> Sprite, Background;
    bool OverrideSpriteSize = false;
    engine::Vec2 CustomSpriteSize;
    bool ImageScaleForRtl;  ///< the picture turns round with its window, and isn't turned back

    std::string Title, Text;
    engine::Color TitleColor, TextColor{1, 1, 1, 0.8f};
    // In place of those, when set.
    std::function<Texts()> GetContentTexts;
    std::function<Colors()> GetContentTextColors;

    std::function<void()> OnUnload;
};

struct PromoLayoutSettings {
    float DefaultHeight = 66, DefaultTitleHeight = 20, DefaultTextHeight = 26;
    float TitleTopOffset = 9, TextSpace = 2, TextBottomOffset = 9;

    REFLECT(PromoLayoutSettings, (), DefaultHeight, DefaultTitleHeight, DefaultTextHeight, TitleTopOffset, TextSpace,
            TextBottomOffset)
};

/// Invites to something that the player hasn't started: a picture, a title and a text. It is as high as these need.
class NimboPromoWidgetContent : public NimboAbstractWidgetContent {
public:
    using LayoutSettings = PromoLayoutSettings;

    bool OnInit(std::shared_ptr<NimboAbstractWidgetContentData> data) override;
    float GetContentHeight() const override { return CalculatedHeight; }
    void OnUnload() override;

    void OnSubscribe() override {}
    void OnUnsubscribe() override {}
    void ShowLogic() override {}
    void HideLogic() override {}
    void OnOrientationChanged() override {}

protected:
    void onRectChanged() override;

    LayoutSettings Layout;
    engine::Ref<engine::Label> Title, Text;
    engine::Ref<engine::RectTransform> ImageParentRect;
    engine::Ref<engine::Image> Image, Background;

    std::shared_ptr<NimboPromoWidgetContentData> Data;
    float Width = 0;  ///< for which the height was calculated
    float CalculatedHeight = 0;

private:
    void ShowPictures();
    void CalculateSize();

    REFLECT(NimboPromoWidgetContent, (NimboAbstractWidgetContent), Layout, Title, Text, ImageParentRect, Image,
            Background)
};

}  // namespace quillora::widgets
