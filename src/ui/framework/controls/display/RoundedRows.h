#pragma once

#include <vector>

#include "engine/assets/Asset.h"
#include "engine/draw/Image.h"

namespace quillora::ui {

/// Which corners of a row are round, by its place in its group.
enum class ButtonRounding { None, Top, Bottom, Around };
ENUM_NAMES(ButtonRounding, None, Top, Bottom, Around)

class NimboRoundedUiElementScriptableObject : public engine::Settings {
public:
    engine::Ref<engine::Sprite> PixelSprite, RoundedTopSprite, RoundedAroundSprite;

    REFLECT(NimboRoundedUiElementScriptableObject, (engine::Settings), PixelSprite, RoundedTopSprite,
            RoundedAroundSprite)
};

/// Rounds a row's background, and shows the line below it unless it is the last of its group.
class NimboRoundedUiElement : public engine::Component {
public:
    ButtonRounding Rounding() const { return _rounding; }
    void SetRounding(ButtonRounding rounding);

protected:
    void onCreated() override { SetRounding(_rounding); }

private:
    engine::Ref<NimboRoundedUiElementScriptableObject> _settings;
    engine::Ref<engine::Image> _spriteBackground;
    engine::Ref<engine::Object> _nextSeparator;  ///< optional
    ButtonRounding _rounding = ButtonRounding::None;

    REFLECT(NimboRoundedUiElement, (engine::Component), _settings, _spriteBackground, _nextSeparator, _rounding)
};

struct SpriteDescription {
    engine::Ref<engine::Sprite> Sprite;
    float PixelsPerUnitMultiplier = 1;
    bool VerticalFlip = false;

    REFLECT(SpriteDescription, (), Sprite, PixelsPerUnitMultiplier, VerticalFlip)
};

/// A row's background with a picture of its own for each rounding.
class RoundBackgroundView : public engine::Component {
public:
    /// Nothing happens for a rounding that has no picture.
    void SetItemType(ButtonRounding roundingType);

protected:
    void onCreated() override;

private:
    engine::Ref<engine::Image> _backImage;
    std::vector<SpriteDescription> _spriteDescriptions;  ///< in the order of the roundings
    float originLocalScaleY = 1;

    REFLECT(RoundBackgroundView, (engine::Component), _backImage, _spriteDescriptions)
};

}  // namespace quillora::ui
