/*
 * Shows a wallet's total in a pill and animates it to the new total. Initialize picks the layout
 * for the screen's width, on which the text style and all measures depend, so it comes first. The
 * text has to be set before UpdateLayout, which fits the pill to it. For the animation,
 * UpdateSizeSequence tells whether the pill must grow; the caller widens such a chip beforehand,
 * and AddAmountSequence resizes the others after counting.
 */
#include "ui/widgets/wallets/NimboWalletChipsBehaviour.h"

#include "engine/motion/Tween.h"
#include "engine/object/RectTransform.h"
#include "sound/PlaybackController.h"
#include "ui/widgets/Constants.h"
#include "ui/widgets/common/Texts.h"
#include "ui/widgets/wallets/Sequences.h"

namespace quillora::widgets {

namespace {

/// In a window that is turned round, the icon is turned back.
engine::Vec3 IconScaleOf(float factor) {
    return {IsArabic() ? -factor : factor, factor, 1};
}

}  // namespace

void NimboWalletChipsBehaviour::Initialize(std::shared_ptr<NimboWalletData> data,
                                           std::shared_ptr<IAmountFormatter> formatter, float fullscreenWidth,
                                           int index) {
    Data = std::move(data);
    Formatter = std::move(formatter);
    Index = index;
    Icon->setSprite(Data->Icon);
    Icon->rect().setScale(IconScaleOf(1));
    const auto settings =
        std::ranges::find(LayoutSettingsList, GetWalletLayout(fullscreenWidth), &ChipLayoutSettings::LayoutType);
    // A chip cannot be measured without a layout, so a missing entry in the list is an error here,
    // whereas a badge just keeps its old layout.
    if (settings == LayoutSettingsList.end())
        throw std::logic_error(object().name() + " has no layout for this screen");
    ActualLayoutSettings = *settings;
}

engine::Vec2 NimboWalletChipsBehaviour::GetSize() const {
    return rect().size();
}

// The limit itself counts as large: with the default of 360, a width of 360 gives Large and 359
// gives Medium.
NimboWalletLayoutType NimboWalletChipsBehaviour::GetWalletLayout(float fullscreenWidth) const {
    return fullscreenWidth >= LargeItemScreenWidth ? NimboWalletLayoutType::Large : NimboWalletLayoutType::Medium;
}

void NimboWalletChipsBehaviour::UpdateText(bool showResultAmount) {
    UpdateTextWithCustomValue(showResultAmount ? Data->Total(IsDouble) : Data->StartAmount);
}

void NimboWalletChipsBehaviour::UpdateTextWithCustomValue(int value) {
    Font->SetProjectFontStyle(ActualLayoutSettings.AmountFontStyle);
    ShowText(*Text, Formatter->GetAmountLocalized(value, false));
}

float NimboWalletChipsBehaviour::TextInset() const {
    return ActualLayoutSettings.Paddings.x + ActualLayoutSettings.IconSize.x + ActualLayoutSettings.Space;
}

// Paddings of 8 and 10, an icon of 24 and a space of 4 around a text of 30.2 give 36 + 31 + 10 =
// 77, before the limits apply. The text's width is rounded up so that the pill is not a fraction
// too narrow for it.
float NimboWalletChipsBehaviour::WidthFor(const std::string& text) const {
    const ChipLayoutSettings& layout = ActualLayoutSettings;
    return std::clamp(TextInset() + std::ceil(Text->preferredSize(text).x) + layout.Paddings.y, layout.RootMinWidth,
                      layout.RootMaxWidth);
}

void NimboWalletChipsBehaviour::UpdateLayout() {
    const ChipLayoutSettings& layout = ActualLayoutSettings;
    Icon->rect().setSize(layout.IconSize);
    Icon->rect().setAnchoredPosition({layout.Paddings.x + layout.IconSize.x / 2, 0});
    Text->rect().fillParent({.left = TextInset(), .right = layout.Paddings.y});
    rect().setSize({WidthFor(Text->text()), layout.RootHeight});
    Shadow->rect().setOffsetMin(layout.ShadowOffsetMin);
    Shadow->rect().setOffsetMax(layout.ShadowOffsetMax);
    Shadow->setSprite(layout.Shadow);
    Background->setPixelsPerUnitMultiplier(layout.RootPixelsPerUnitMultiplier);
}

NimboWalletChipsBehaviour::Resize NimboWalletChipsBehaviour::UpdateSizeSequence(float duration, bool isDouble) {
    const engine::Vec2 size{WidthFor(Formatter->GetAmountLocalized(Data->Total(isDouble), false)), rect().height()};
    return {SequenceOf(*this, [this, size] { rect().setSize(size); }).append(engine::resize(this, size).over(duration)),
            size.x > rect().width()};
}

engine::Sequence NimboWalletChipsBehaviour::AddAmountSequence(bool isDouble) {
    const int total = Data->Total(isDouble);
    const auto settle = [this, total] {
        Icon->rect().setScale(IconScaleOf(1));
        UpdateTextWithCustomValue(total);
    };
    const auto step = [this](int value) {
        UpdateTextWithCustomValue(value);
        // The chips count at the same time, so one sound per step is enough for all of them.
        if (Index == 0) sound::PlaybackController::PlaySound(Constants::Sounds::CoinCollectSoundId);
    };
    const auto swell = [this](float factor) {
        return engine::scale(Icon, IconScaleOf(factor))
            .over(Animation.IconScaleDuration)
            .ease(Constants::Animations::DefaultCurve);
    };
    engine::Sequence count = SequenceOf(*this, settle).append(swell(Animation.IconScale)).append(swell(1));
    // Counting starts together with the swelling: by default nine steps take 0.45 of the 0.6 in
    // which the icon swells and returns.
    count.insert(0, CountUp(FragmentsSlicer::GetFragments(Data->StartAmount, total, Animation.FragmentsLimit),
                            Animation.FragmentsChangeInterval, step));
    // A pill that gets narrower waits until the count is over, so that the numbers before the last
    // still have their room.
    if (Resize resize = UpdateSizeSequence(Animation.IconScaleDuration, isDouble); !resize.Grows)
        count.append(std::move(resize.Sequence));
    return count;
}

}  // namespace quillora::widgets
