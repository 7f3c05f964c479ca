#pragma once

#include "engine/draw/Image.h"
#include "ui/framework/themes/ThemedComponent.h"

namespace quillora::ui {

/// Colours one graphic, by default the first on its object or below it.
class ThemedColorBase : public ThemedComponent {
public:
    const std::string& Key() const { return _key; }
    void SetKey(std::string key) { _key = std::move(key); }
    const engine::Ref<engine::Graphic>& Graphic() const { return _graphic; }
    void SetGraphic(engine::Ref<engine::Graphic> graphic) { _graphic = std::move(graphic); }
    /// Off: the graphic keeps its own alpha.
    bool UseAlpha() const { return _useAlpha; }
    void SetUseAlpha(bool use) { _useAlpha = use; }

protected:
    void OnApply() override;
    void OnInitialize() override { SelectItem(); }
    virtual void SelectItem();

private:
    engine::Ref<engine::Graphic> _graphic;
    std::string _key;
    bool _useAlpha = true;

    REFLECT(ThemedColorBase, (ThemedComponent), _graphic, _key, _useAlpha)
};
class ThemedColorCommon : public ThemedColorBase {
    REFLECT(ThemedColorCommon, (ThemedColorBase))
};

/// Gives one image its picture, by default the first on its object or below it.
class ThemedSpriteBase : public ThemedComponent {
public:
    const std::string& Key() const { return _key; }
    void SetKey(std::string key) { _key = std::move(key); }
    const engine::Ref<engine::Image>& Image() const { return _image; }
    void SetImage(engine::Ref<engine::Image> image) { _image = std::move(image); }
    /// On: the image takes over the picture's pixels-per-unit multiplier.
    bool UsePPU() const { return _usePPU; }
    void SetUsePPU(bool use) { _usePPU = use; }

protected:
    void OnApply() override;
    void OnInitialize() override { SelectItem(); }
    virtual void SelectItem();

private:
    std::string _key;
    engine::Ref<engine::Image> _image;
    bool _usePPU = false;

    REFLECT(ThemedSpriteBase, (ThemedComponent), _key, _image, _usePPU)
};
class ThemedSpriteCommon : public ThemedSpriteBase {
    REFLECT(ThemedSpriteCommon, (ThemedSpriteBase))
};

/// Base of the components that theme any number of things. Entries without a target or with an unknown key are passed
/// over.
template <class Element>
class ThemedListBase : public ThemedComponent {
public:
    const std::vector<Element>& Elements() const { return _elements; }
    /// Applies it at once when the list's object is active.
    void Add(Element element) {
        _elements.push_back(std::move(element));
        if (object().activeInHierarchy()) Apply(_elements.back());
    }
    /// The first one that equals it.
    void Remove(const Element& element) {
        const auto found = std::find(_elements.begin(), _elements.end(), element);
        if (found != _elements.end()) _elements.erase(found);
    }

    using ThemedComponent::Apply;

protected:
    void OnApply() override {
        for (const Element& element : _elements) Apply(element);
    }
    virtual void Apply(const Element& element) = 0;

    std::vector<Element> _elements;
};

struct ThemedColorData {
    engine::Ref<engine::Graphic> Graphic;
    bool UseAlpha = false;
    std::string Key;

    friend bool operator==(const ThemedColorData&, const ThemedColorData&) = default;
    REFLECT(ThemedColorData, (), Graphic, UseAlpha, Key)
};
class ThemedColorList : public ThemedListBase<ThemedColorData> {
    void Apply(const ThemedColorData& element) override;
    REFLECT(ThemedColorList, (ThemedComponent), _elements)
};

struct ThemedSpriteData {
    engine::Ref<engine::Image> Image;
    bool IsSetNativeSize = false, UsePPU = false;
    std::string Key;

    friend bool operator==(const ThemedSpriteData&, const ThemedSpriteData&) = default;
    REFLECT(ThemedSpriteData, (), Image, IsSetNativeSize, UsePPU, Key)
};
class ThemedSpriteList : public ThemedListBase<ThemedSpriteData> {
    void Apply(const ThemedSpriteData& element) override;
    REFLECT(ThemedSpriteList, (ThemedComponent), _elements)
};

struct ThemedStateData {
    engine::Ref<engine::Object> Object;
    std::string Key;

    friend bool operator==(const ThemedStateData&, const ThemedStateData&) = default;
    REFLECT(ThemedStateData, (), Object, Key)
};
/// Shows some objects in some themes only.
class ThemedStateList : public ThemedListBase<ThemedStateData> {
    void Apply(const ThemedStateData& element) override;
    REFLECT(ThemedStateList, (ThemedComponent), _elements)
};

struct ThemedComponentStateData {
    engine::Ref<engine::Object> Object;
    std::string Component;  ///< its class, such as "Image"
    std::string Key;

    friend bool operator==(const ThemedComponentStateData&, const ThemedComponentStateData&) = default;
    REFLECT(ThemedComponentStateData, (), Object, Component, Key)
};
/// Switches some components on in some themes only.
class ThemedComponentStateList : public ThemedListBase<ThemedComponentStateData> {
    void Apply(const ThemedComponentStateData& element) override;
    REFLECT(ThemedComponentStateList, (ThemedComponent), _elements)
};

struct ThemedColorProperty {
    std::string Key, Name;
    bool UseAlpha = true;

    REFLECT(ThemedColorProperty, (), Key, Name, UseAlpha)
};
/// Sets any colours of an object's components, by the names under which templates know them.
class ThemedColorPropertyList : public ThemedComponent {
protected:
    void OnApply() override;

private:
    engine::Ref<engine::Object> _target;
    std::vector<ThemedColorProperty> _properties;

    REFLECT(ThemedColorPropertyList, (ThemedComponent), _target, _properties)
};

}  // namespace quillora::ui
