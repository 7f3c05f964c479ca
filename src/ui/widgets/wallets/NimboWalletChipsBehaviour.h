#pragma once

#include "engine/draw/Image.h"
#include "engine/motion/Motion.h"
#include "engine/text/Label.h"
#include "localization/components/LocalizedTmpFont.h"
#include "ui/widgets/wallets/WalletData.h"

namespace quillora::widgets {

struct ChipLayoutSettings {
    NimboWalletLayoutType LayoutType = NimboWalletLayoutType::Medium;
    float RootHeight = 0, RootMinWidth = 0, RootMaxWidth = 0, RootPixelsPerUnitMultiplier = 1;
    engine::Vec2 IconSize;
    engine::Vec2 Paddings;  ///< before the icon and behind the text
    float Space = 0;        ///< between them
    engine::Ref<engine::Sprite> Shadow;
    engine::Vec2 ShadowOffsetMin, ShadowOffsetMax;
    localization::ProjectFontStyle AmountFontStyle = localization::ProjectFontStyle::BodyBold;

    REFLECT(ChipLayoutSettings, (), LayoutType, RootHeight, RootMinWidth, RootMaxWidth, RootPixelsPerUnitMultiplier,
            IconSize, Paddings, Space, Shadow, ShadowOffsetMin, ShadowOffsetMax, AmountFontStyle)
};

struct ChipAnimationParams {
    float FragmentsChangeInterval = 0.05f;
    int FragmentsLimit = 9;
    float IconScaleDuration = 0.3f, IconScale = 1.25f;

    REFLECT(ChipAnimationParams, (), FragmentsChangeInterval, FragmentsLimit, IconScaleDuration, IconScale)
};

/// A wallet's total: a pill with its icon, as wide as the number needs.
class NimboWalletChipsBehaviour : public engine::Component {
public:
    std::shared_ptr<NimboWalletData> Data;
    int Index = 0;  ///< among the widget's chips; only the first one is heard
    bool IsDouble = false;
    engine::Ref<engine::Image> Icon;

    virtual void Initialize(std::shared_ptr<NimboWalletData> data, std::shared_ptr<IAmountFormatter> formatter,
                            float fullscreenWidth, int index);
    virtual engine::Vec2 GetSize() const;
    virtual NimboWalletLayoutType GetWalletLayout(float fullscreenWidth) const;

    /// The total after the game, or the one before it.
    virtual void UpdateText(bool showResultAmount);
    virtual void UpdateTextWithCustomValue(int value);
    /// Fits the pill to the text that it shows.
    virtual void UpdateLayout();

    struct Resize {
        engine::Sequence Sequence;
        bool Grows;
    };
    /// To the width of the total after the game.
    virtual Resize UpdateSizeSequence(float duration, bool isDouble);
    /// Counts up to that total while the icon swells. A chip that has to grow must have done so before.
    virtual engine::Sequence AddAmountSequence(bool isDouble);

protected:
    std::vector<ChipLayoutSettings> LayoutSettingsList;
    ChipAnimationParams Animation;
    float LargeItemScreenWidth = 360;
    engine::Ref<engine::Label> Text;
    engine::Ref<localization::LocalizedTmpFont> Font;
    engine::Ref<engine::Image> Background, Shadow;

    std::shared_ptr<IAmountFormatter> Formatter;
    ChipLayoutSettings ActualLayoutSettings;

private:
    float TextInset() const;
    float WidthFor(const std::string& text) const;

    REFLECT(NimboWalletChipsBehaviour, (engine::Component), LayoutSettingsList, Animation, LargeItemScreenWidth, Text,
            Font, Icon, Background, Shadow)
};

}  // namespace quillora::widgets
