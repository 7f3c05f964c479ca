#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/base/Math.h"
#include "engine/base/ValueType.h"

namespace engine {

class Texture;

/// A program that colours pixels. It is known by its place below assets/shaders/, such as
/// "UI/DefaultMultiplyThenOverlay"; "UI/Default" is built in. The file is the fragment part in GLSL ES 3.0, of which
/// this much stands before it already:
///
///     in vec2 position;             // screen pixels from the lower left
///     in vec4 color;                // of the graphic, not multiplied by its alpha
///     in vec4 uv, uv1, uv2, uv3;    // texture coordinates and the further channels of mesh effects
///     uniform sampler2D _MainTex;   // the graphic's texture
///     out vec4 pixel;               // multiplied by its alpha, as are all texels
///     vec4 picture();               // the texture in the graphic's colour: what UI/Default draws
///
/// Every other uniform is a property of its materials. `#pragma blend additive` adds the pixels to what is below.
class Shader : public Asset {
public:
    /// None when no shader bears the name.
    static Ref<Shader> find(std::string_view name);
    /// From the text of such a file. Throws with the compiler's message.
    static std::unique_ptr<Shader> create(std::string_view text);
    ~Shader() override;

private:
    friend class Renderer;
    friend class Texture;
    Shader() = default;

    struct Property {
        std::string name;
        int location;
        unsigned type;
    };
    unsigned _program = 0;
    int _view = -1;
    std::vector<Property> _properties;
    bool _additive = false;

    REFLECT(Shader, (Asset))
};

/// A shader with values for its named properties. Graphics that share a material are drawn together. As a file:
///
///     { "type": "Material", "shader": "shaders/UI/Glow", "properties": { "_Strength": 0.5, "_Color": "#ffcc00" } }
class Material : public Settings {
public:
    using Property = std::variant<float, Vec4, Color, Ref<Texture>>;

    static std::unique_ptr<Material> create(Ref<Shader> shader);
    std::unique_ptr<Material> copy() const;

    /// None draws with "UI/Default".
    const Ref<Shader>& shader() const { return _shader; }
    void setShader(Ref<Shader> shader);

    void set(std::string_view property, Property value);
    // What shaders see too: a property that was never set is 0, four times 1 or white.
    float number(std::string_view property) const;
    Vec4 vector(std::string_view property) const;
    Color color(std::string_view property) const;
    Ref<Texture> texture(std::string_view property) const;

    struct Entry {
        std::string name;
        Property value;
        bool operator==(const Entry&) const = default;
    };
    const std::vector<Entry>& properties() const { return _properties; }

private:
    friend class DrawList;
    const Property* find(std::string_view property) const;
    /// No two looks of any materials have the same number.
    static std::uint64_t nextLook();

    Ref<Shader> _shader;
    std::vector<Entry> _properties;
    std::uint64_t _look = nextLook();

    REFLECT(Material, (Settings), _shader, _properties)
};

template <>
struct Reader<std::vector<Material::Entry>> {
    static void read(const Value& value, std::vector<Material::Entry>& out, ReadScope& scope);
};

}  // namespace engine
