#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/base/Math.h"

namespace engine {

class Texture;

/// A program that colours pixels, known by name, such as "UI/Default".
class Shader : public Asset {
public:
    /// None when no shader bears the name.
    static Ref<Shader> find(std::string_view name);

private:
    friend class Renderer;
    unsigned _program = 0;

    REFLECT(Shader, (Asset))
};

/// A shader with values for its named properties. Graphics that share a material are drawn together.
class Material : public Asset {
public:
    using Property = std::variant<float, Vec4, Color, Ref<Texture>>;

    static std::unique_ptr<Material> create(Ref<Shader> shader);
    std::unique_ptr<Material> copy() const;

    const Ref<Shader>& shader() const { return _shader; }
    void setShader(Ref<Shader> shader) { _shader = std::move(shader); }

    void set(std::string_view property, Property value);
    float number(std::string_view property) const;  ///< 0 when unset
    Vec4 vector(std::string_view property) const;
    Color color(std::string_view property) const;  ///< white when unset

    struct Entry {
        std::string name;
        Property value;
    };
    const std::vector<Entry>& properties() const { return _properties; }

private:
    Ref<Shader> _shader;
    std::vector<Entry> _properties;

    REFLECT(Material, (Asset))
};

}  // namespace engine
