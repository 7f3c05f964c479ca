#pragma once

#include <memory>
#include <string_view>

#include "engine/assets/LazyRef.h"
#include "engine/base/ValueType.h"
#include "engine/object/Object.h"

namespace engine {

class AssetSource;
class Value;
struct TemplateNode;

/// An object tree as data, of which any number of copies can be made:
///
///     { "name": "ButtonsLine", "rect": { "stretch": "bottom", "height": 50, "margin": [16, 0] },
///       "CanvasGroup": {},
///       "GameWindowButtonsContainer": { "_canvasGroup": "." },
///       "children": [
///         { "use": "controls/round_button", "name": "Hint", "set": { "Icon/Image.sprite": "icons/hint" } } ] }
///
/// "use" copies another template here; "set" changes its parts. Everything else with a capital letter is a component.
class Template final : public Asset {
public:
    ~Template() override;

    /// A wired copy whose components have been created; the object at its top.
    Object& instantiate(Object* parent = nullptr) const;
    /// The same, with the wanted component at its top.
    template <class T>
    T& instantiate(Object* parent = nullptr) const {
        if (T* component = instantiate(parent).template get<T>()) return *component;
        throw std::runtime_error(name() + " has no " + typeOf<T>().shortName());
    }
    /// Whether the object at the top has a component of that type.
    bool has(const TypeInfo& component) const;
    /// The types of the components at the top, in their order.
    std::vector<const TypeInfo*> componentTypes() const;
    /// The value that the file gives to a field of such a component at the top, unless it refers to other objects. None
    /// when the file leaves the field as it is.
    template <class V>
    const V* value(const TypeInfo& component, std::string_view field) const {
        return static_cast<const V*>(value(component, field, valueType<V>()));
    }

private:
    friend class AssetSource;
    friend struct TemplateReader;

    Template();
    /// Checks and prepares the text; `source` finds what it refers to. Throws a ValueError.
    void fill(const Value& value, AssetSource& source);
    const TemplateNode& top() const;
    const void* value(const TypeInfo& component, std::string_view field, const ValueType& type) const;

    std::unique_ptr<TemplateNode> _top;

    REFLECT(Template, (Asset))
};

/// A field that holds a template of which one component is wanted: `TemplateOf<BannerView> _bannerTemplate;`
template <class T>
class TemplateOf {
public:
    TemplateOf() = default;
    explicit TemplateOf(Ref<Template> asset) : _template(std::move(asset)) {}
    explicit operator bool() const { return static_cast<bool>(_template); }
    T& instantiate(Object* parent = nullptr) const { return _template->instantiate<T>(parent); }
    const Ref<Template>& asset() const { return _template; }

private:
    Ref<Template> _template;
};

/// The same for long lists of templates of which few are used: each is loaded when first asked for.
template <class T>
class LazyTemplateOf : public LazyRef<Template> {
public:
    using LazyRef::LazyRef;
    TemplateOf<T> load() const { return TemplateOf<T>(&LazyRef::load()); }
};

template <class T>
struct Reader<TemplateOf<T>> {
    static void read(const Value& value, TemplateOf<T>& out, ReadScope& scope) {
        out = value.isNull() ? TemplateOf<T>()
                             : TemplateOf<T>(&dynamic_cast<Template&>(scope.asset(value, typeOf<Template>())));
    }
};
template <class T>
struct Reader<LazyTemplateOf<T>> : Reader<LazyRef<Template>> {};

}  // namespace engine
