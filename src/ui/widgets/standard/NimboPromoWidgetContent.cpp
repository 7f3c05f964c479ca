/*
 * Fills a promo content with its pictures, colours and texts and derives its height from the
 * wrapped texts. OnInit does all of it once. Later a change of width repeats only the measuring
 * and calls ContentHeightUpdate, upon which the widget asks for the new height.
 */
#include "ui/widgets/standard/NimboPromoWidgetContent.h"

#include "ui/widgets/common/Pill.h"
#include "ui/widgets/common/Texts.h"

namespace quillora::widgets {

namespace {

/// Answers the height that the label needs for the text.
float Write(engine::Label& label, const std::string& text, float leastHeight) {
    using engine::Label;
    // The text has to be in the label before preferredSize is read below.
    ShowLines(label, text);
    label.setAlignment({IsArabic() ? Label::Horizontal::Right : Label::Horizontal::Left, Label::Vertical::Middle});
    return std::max(label.preferredSize().y, leastHeight);
}

}  // namespace

bool NimboPromoWidgetContent::OnInit(std::shared_ptr<NimboAbstractWidgetContentData> data) {
    Data = std::dynamic_pointer_cast<NimboPromoWidgetContentData>(data);
    if (!Data) return false;
    HasAnimation = IsNeedFocusForAnimation = false;
    ShowPictures();
    const auto [titleColor, textColor] = Data->GetTextColors();
    Title->setColor(titleColor);
    Text->setColor(textColor);
    CalculateSize();
    return IsInitialized = true;
}

void NimboPromoWidgetContent::ShowPictures() {
    Background->setSprite(Data->Background);
    Image->setSprite(Data->Sprite);
    // A scale of -1 turns the picture back in a mirrored window. ImageScaleForRtl leaves it
    // mirrored.
    Image->rect().setScale({IsArabic() && !Data->ImageScaleForRtl ? -1.f : 1.f, 1, 1});
    const engine::Vec2 ownSize = Data->Sprite ? Data->Sprite->size() : engine::Vec2();
    ImageParentRect->setSize(Data->OverrideSpriteSize ? Data->CustomSpriteSize : ownSize);
}

void NimboPromoWidgetContent::CalculateSize() {
    const auto [title, text] = Data->GetTexts();
    const float titleHeight = Write(*Title, title, Layout.DefaultTitleHeight);
    const float textHeight = Write(*Text, text, Layout.DefaultTextHeight);
    const float textTop = Layout.TitleTopOffset + titleHeight + Layout.TextSpace;
    PlaceFromTop(Title->rect(), Layout.TitleTopOffset, titleHeight);
    PlaceFromTop(Text->rect(), textTop, textHeight);
    Width = rect().width();
    // With the default layout and one-line texts, textTop is 9 + 20 + 2 = 31 and the sum 31 + 26 +
    // 9 = 66, just DefaultHeight. A text 40 high gives 80.
    CalculatedHeight = std::max(textTop + textHeight + Layout.TextBottomOffset, Layout.DefaultHeight);
}

void NimboPromoWidgetContent::onRectChanged() {
    // A change of height alone ends here. Without this test, the new height that the widget sets
    // after the callback could start another round of measuring.
    if (!Data || engine::nearlyEqual(rect().width(), Width)) return;
    CalculateSize();
    // Has to follow CalculateSize, as the widget reads GetContentHeight within this call.
    if (Data->ContentHeightUpdate) Data->ContentHeightUpdate();
}

void NimboPromoWidgetContent::OnUnload() {
    if (Data && Data->OnUnload) Data->OnUnload();
}

}  // namespace quillora::widgets
