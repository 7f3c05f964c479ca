#pragma once

#include "engine/assets/Template.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Image.h"
#include "engine/draw/Material.h"
#include "engine/motion/Motion.h"
#include "engine/text/Label.h"
#include "engine/ui/Canvas.h"
#include "localization/components/LocalizedTmpFont.h"
#include "localization/components/LocalizedTmpTextField.h"
#include "screens/board/styles/StyledElementBase.h"

// The styled elements that templates use. Each works on its own object unless it is given another target:
//
//     "Image": {}, "StyledImage": { "settings": { "Default": "board/default/cell", "Sand": "board/sand/cell" } }

namespace quillora::board {

/// Blends to the colour.
class StyledCameraBackground : public StyledElement<engine::Color> {
protected:
    void ApplyStyle(const engine::Color& data) override;

private:
    engine::Ref<engine::Camera> _camera;
    engine::Animation _tween{this};

    REFLECT(StyledCameraBackground, (StyledElementBase), _settings, _camera)
};

/// Keeps one copy of the style's template below the container; none for a style whose template is null.
class StyledGameObjectPrefab : public StyledElement<engine::LazyRef<engine::Template>> {
protected:
    void ApplyStyle(const engine::LazyRef<engine::Template>& data) override;

private:
    engine::Ref<engine::RectTransform> _container;
    bool _worldPositionStays = false, _asFirstSibling = false;
    engine::Ref<engine::Object> _instance;

    REFLECT(StyledGameObjectPrefab, (StyledElementBase), _settings, _container, _worldPositionStays, _asFirstSibling)
};

struct CanvasGroupSettings {
    float Alpha = 1;
    bool Interactable = true, BlocksRaycasts = true, IgnoreParentGroups = false;

    REFLECT(CanvasGroupSettings, (), Alpha, Interactable, BlocksRaycasts, IgnoreParentGroups)
};

struct StyledTmpSettingsSettings {
    engine::Label::Style FontStyle = engine::Label::Style::Normal;
    engine::Insets Margin;
    engine::Ref<engine::Material> FontMaterial;  ///< none keeps the label's own
    engine::Color Color;
    bool ColorGradient = false;
    engine::Label::Gradient Gradient;

    REFLECT(StyledTmpSettingsSettings, (), FontStyle, Margin, FontMaterial, Color, ColorGradient, Gradient)
};

class StyledCanvasGroup : public StyledElement<CanvasGroupSettings> {
protected:
    void ApplyStyle(const CanvasGroupSettings& data) override;

private:
    engine::Ref<engine::CanvasGroup> _canvasGroup;

    REFLECT(StyledCanvasGroup, (StyledElementBase), _settings, _canvasGroup)
};

/// On its own object it needs that to be active in the template, or it would never hear of a style.
class StyledGameObjectActivation : public StyledElement<bool> {
protected:
    void ApplyStyle(const bool& data) override;

private:
    engine::Ref<engine::Object> _target;

    REFLECT(StyledGameObjectActivation, (StyledElementBase), _settings, _target)
};

class StyledGraphicColor : public StyledElement<engine::Color> {
protected:
    void ApplyStyle(const engine::Color& data) override;

private:
    engine::Ref<engine::Graphic> _graphic;

    REFLECT(StyledGraphicColor, (StyledElementBase), _settings, _graphic)
};

/// Only the pictures of the style in use are loaded.
class StyledImage : public StyledElement<engine::LazyRef<engine::Sprite>> {
protected:
    void ApplyStyle(const engine::LazyRef<engine::Sprite>& data) override;

private:
    engine::Ref<engine::Image> _image;

    REFLECT(StyledImage, (StyledElementBase), _settings, _image)
};

/// The pixels-per-unit multiplier: larger values make the border of a sliced picture thinner.
class StyledImagePPU : public StyledElement<float> {
protected:
    void ApplyStyle(const float& data) override;

private:
    engine::Ref<engine::Image> _image;

    REFLECT(StyledImagePPU, (StyledElementBase), _settings, _image)
};

class StyledLocalizedTmpFont : public StyledElement<localization::ProjectFontStyle> {
protected:
    void ApplyStyle(const localization::ProjectFontStyle& data) override;

private:
    engine::Ref<localization::LocalizedTmpFont> _font;

    REFLECT(StyledLocalizedTmpFont, (StyledElementBase), _settings, _font)
};

class StyledLocalizedTmpTextField : public StyledElement<localization::ProjectFontStyle> {
protected:
    void ApplyStyle(const localization::ProjectFontStyle& data) override;

private:
    engine::Ref<localization::LocalizedTmpTextField> _text;

    REFLECT(StyledLocalizedTmpTextField, (StyledElementBase), _settings, _text)
};

/// The anchored position.
class StyledPosition : public StyledElement<engine::Vec2> {
protected:
    void ApplyStyle(const engine::Vec2& data) override;

private:
    engine::Ref<engine::RectTransform> _rectTransform;

    REFLECT(StyledPosition, (StyledElementBase), _settings, _rectTransform)
};

/// In degrees.
class StyledRotation : public StyledElement<float> {
protected:
    void ApplyStyle(const float& data) override;

private:
    engine::Ref<engine::RectTransform> _rectTransform;

    REFLECT(StyledRotation, (StyledElementBase), _settings, _rectTransform)
};

class StyledScale : public StyledElement<engine::Vec3> {
protected:
    void ApplyStyle(const engine::Vec3& data) override;

private:
    engine::Ref<engine::RectTransform> _rectTransform;

    REFLECT(StyledScale, (StyledElementBase), _settings, _rectTransform)
};

/// The size delta.
class StyledSize : public StyledElement<engine::Vec2> {
protected:
    void ApplyStyle(const engine::Vec2& data) override;

private:
    engine::Ref<engine::RectTransform> _rectTransform;

    REFLECT(StyledSize, (StyledElementBase), _settings, _rectTransform)
};

/// Left, right, top and bottom, inwards from the anchors.
class StyledStretchOffsets : public StyledElement<engine::Insets> {
protected:
    void ApplyStyle(const engine::Insets& data) override;

private:
    engine::Ref<engine::RectTransform> _rectTransform;

    REFLECT(StyledStretchOffsets, (StyledElementBase), _settings, _rectTransform)
};

class StyledTmpText : public StyledElement<StyledTmpSettingsSettings> {
protected:
    void ApplyStyle(const StyledTmpSettingsSettings& data) override;

private:
    engine::Ref<engine::Label> _text;

    REFLECT(StyledTmpText, (StyledElementBase), _settings, _text)
};

}  // namespace quillora::board
