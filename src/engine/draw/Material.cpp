/*
 * Builds shader programs and keeps the values that materials give to their properties.
 * Shader::create joins a fixed vertex part and a fixed beginning with the text of a shader file,
 * links them, and lists the uniforms that materials may set. A Material holds named values of
 * several types, which its readers look up through find. Its look number is replaced when the
 * shader is set or a value changes, so a changed material can be told from its earlier state by
 * that number alone.
 */
#include "engine/draw/Material.h"

#include "engine/app/Application.h"
#include "engine/assets/Assets.h"
#include "engine/base/Value.h"
#include "engine/draw/OpenGL.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Texture.h"

namespace engine {

namespace {

// GLSL wants the version line before everything else, so the text begins right after the
// parenthesis. The view maps its own corner to -1 and the opposite corner to 1: with a corner at 0
// and a width of 800, x = 400 becomes 0.
constexpr char VertexText[] = R"(#version 300 es
layout(location = 0) in vec2 a_position;
layout(location = 1) in vec4 a_color;
layout(location = 2) in vec4 a_uv;
layout(location = 3) in vec4 a_uv1;
layout(location = 4) in vec4 a_uv2;
layout(location = 5) in vec4 a_uv3;
uniform vec4 view;  // the part of the target that is seen: corner and size
out vec2 position;
out vec4 color, uv, uv1, uv2, uv3;
void main() {
    gl_Position = vec4((a_position - view.xy) / view.zw * 2.0 - 1.0, 0.0, 1.0);
    position = a_position;
    color = a_color;
    uv = a_uv;
    uv1 = a_uv1;
    uv2 = a_uv2;
    uv3 = a_uv3;
}
)";

// The line directive at the end restarts the count, so that the compiler's messages give line
// numbers as they are in the shader file.
constexpr char FragmentStart[] = R"(#version 300 es
precision highp float;
in vec2 position;
in vec4 color, uv, uv1, uv2, uv3;
uniform sampler2D _MainTex;
out vec4 pixel;
// A little sharper than the card would choose, which blurs pictures that are shown slightly smaller than they are.
vec4 picture() { return texture(_MainTex, uv.xy, -0.6) * vec4(color.rgb * color.a, color.a); }
#line 1
)";

void compile(GLuint program, GLenum kind, std::initializer_list<std::string_view> parts) {
    const GLuint shader = glCreateShader(kind);
    std::vector<const GLchar*> texts;
    std::vector<GLint> lengths;
    for (const auto part : parts) {
        texts.push_back(part.data());
        // The lengths are passed along because a string view need not end in a zero.
        lengths.push_back(static_cast<GLint>(part.size()));
    }
    glShaderSource(shader, static_cast<GLsizei>(parts.size()), texts.data(), lengths.data());
    glCompileShader(shader);
    GLint good = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
    char message[1024] = "";
    if (!good) glGetShaderInfoLog(shader, sizeof(message), nullptr, message);
    glAttachShader(program, shader);
    // OpenGL keeps an attached shader until its program is deleted, so this only gives up our own
    // hold on it.
    glDeleteShader(shader);
    if (!good) throw std::runtime_error(message);
}

// Its initialiser registers the loader as a side effect, so no other code has to call for it.
const bool loaderKnown = AssetSource::registerLoader(
    {".shader", [](AssetSource&, const std::string&, std::span<const std::byte> file) {
         AssetSource::Loaded loaded;
         loaded.push_back(Shader::create({reinterpret_cast<const char*>(file.data()), file.size()}));
         return loaded;
     }});

}  // namespace

Ref<Shader> Shader::find(std::string_view name) {
    if (name == "UI/Default") return &app().renderer().defaultShader();
    return app().assets().find<Shader>("shaders/" + std::string(name));
}

std::unique_ptr<Shader> Shader::create(std::string_view text) {
    // Shaders may be loaded before there is a window, and the commands below need a context.
    gl::require();
    std::unique_ptr<Shader> shader(new Shader);
    // The program is stored at once, so that the destructor deletes it when compiling or linking
    // throws.
    const GLuint program = shader->_program = glCreateProgram();
    compile(program, GL_VERTEX_SHADER, {VertexText});
    compile(program, GL_FRAGMENT_SHADER, {FragmentStart, text});
    glLinkProgram(program);
    GLint good = 0, count = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &good);
    char message[1024] = "";
    if (!good) {
        glGetProgramInfoLog(program, sizeof(message), nullptr, message);
        throw std::runtime_error(message);
    }
    shader->_view = glGetUniformLocation(program, "view");
    shader->_additive = text.find("#pragma blend additive") != text.npos;
    glGetProgramiv(program, GL_ACTIVE_UNIFORMS, &count);
    for (GLint i = 0; i < count; ++i) {
        char name[256];
        GLint size;
        GLenum type;
        glGetActiveUniform(program, i, sizeof(name), nullptr, &size, &type, name);
        // OpenGL lists only active uniforms, so one that is declared but has no effect on the
        // result may get no property. The view has its own field, and _MainTex belongs to the
        // graphic and not to the material.
        if (name != std::string_view("view") && name != std::string_view("_MainTex"))
            shader->_properties.push_back({name, glGetUniformLocation(program, name), type});
    }
    return shader;
}

Shader::~Shader() {
    // Without a context there is no program left to delete, nor anything to carry out the command.
    if (gl::available()) glDeleteProgram(_program);
}

std::unique_ptr<Material> Material::create(Ref<Shader> shader) {
    auto material = std::make_unique<Material>();
    material->_shader = std::move(shader);
    return material;
}

std::unique_ptr<Material> Material::copy() const {
    // The copy starts with a look number of its own, and later changes to either material don't
    // reach the other.
    auto material = create(_shader);
    material->_properties = _properties;
    return material;
}

// The pointer leads into _properties, so it holds only until an entry is added.
const Material::Property* Material::find(std::string_view property) const {
    for (const Entry& entry : _properties)
        if (entry.name == property) return &entry.value;
    return nullptr;
}

std::uint64_t Material::nextLook() {
    static std::uint64_t last = 0;
    return ++last;
}

void Material::setShader(Ref<Shader> shader) {
    _shader = std::move(shader);
    _look = nextLook();
}

void Material::set(std::string_view property, Property value) {
    const Property* known = find(property);
    // Setting an equal value again keeps the look number, so code may do so in every frame without
    // making the material count as changed.
    if (known && *known == value) return;
    // The cast is allowed because the entry belongs to this material, which isn't const here; find
    // is const for the sake of the readers.
    if (known)
        const_cast<Property&>(*known) = std::move(value);
    else
        _properties.push_back({std::string(property), std::move(value)});
    _look = nextLook();
}

// A value of another type counts as unset and gives 0.
float Material::number(std::string_view property) const {
    const Property* value = find(property);
    return value && std::holds_alternative<float>(*value) ? std::get<float>(*value) : 0;
}

// Going through color lets a value set as either Vec4 or Color be read as the other. Numbers and
// textures give the default colour, as does a missing property.
Vec4 Material::vector(std::string_view property) const {
    const Color color = this->color(property);
    return {color.r, color.g, color.b, color.a};
}

Color Material::color(std::string_view property) const {
    const Property* value = find(property);
    if (!value) return {};
    if (const auto* vector = std::get_if<Vec4>(value)) return {vector->x, vector->y, vector->z, vector->w};
    const auto* color = std::get_if<Color>(value);
    return color ? *color : Color();
}

Ref<Texture> Material::texture(std::string_view property) const {
    const Property* value = find(property);
    const auto* texture = value ? std::get_if<Ref<Texture>>(value) : nullptr;
    return texture ? *texture : nullptr;
}

void Reader<std::vector<Material::Entry>>::read(const Value& value, std::vector<Material::Entry>& out,
                                                ReadScope& scope) {
    out.clear();
    for (const auto& [name, part] : value.members()) {
        Material::Property property;
        // The form of the value decides its type: 0.5 becomes a number, "#ffcc00" a colour, and
        // any string without the leading # is taken as the name of a texture. The dynamic_cast
        // throws if the asset is of another kind.
        if (part.isNumber())
            property = static_cast<float>(part.asNumber());
        else if (part.isString() && !part.asString().starts_with('#'))
            property = Ref<Texture>(&dynamic_cast<Texture&>(scope.asset(part, typeOf<Texture>())));
        else
            Reader<Color>::read(part, property.emplace<Color>(), scope);
        out.push_back({name, std::move(property)});
    }
}

}  // namespace engine
