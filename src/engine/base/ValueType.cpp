/*
 * Fills the fields of reflected objects from parsed values, without knowing their types at compile
 * time. A type's description gives each field's offset and its operations; the functions here add
 * the offset to the object's address and call the operation. Number lists and colours are read
 * here as well.
 */
#include "engine/base/ValueType.h"

#include <charconv>

#include "engine/assets/Palette.h"

namespace engine {

bool anyFieldPerCopy(const TypeInfo& type) {
    return std::any_of(type.fields().begin(), type.fields().end(),
                       [](const Field& field) { return field.type->perCopy(); });
}

// The object must be of exactly the described type, as the offset is applied to its bare address.
void readField(const TypeInfo& type, void* object, std::string_view name, const Value& value, ReadScope& scope) {
    const Field* field = type.field(name);
    if (!field) throw ValueError(value.line(), fmt::format("{} has no field \"{}\"", type.shortName(), name));
    field->type->read(value, static_cast<char*>(object) + field->offset, scope);
}

void readFields(const TypeInfo& type, void* object, const Value& value, ReadScope& scope) {
    // Goes in file order. When a field fails, those before it are already set.
    for (const auto& [name, part] : value.members()) readField(type, object, name, part, scope);
}

void redirectFields(const TypeInfo& type, void* object, const Copies& copies) {
    // Nested records come back here through their own redirect, so the whole depth is reached.
    for (const Field& field : type.fields()) field.type->redirect(static_cast<char*>(object) + field.offset, copies);
}

void readNumbers(const Value& value, std::span<float> out) {
    if (value.isNumber()) {
        std::fill(out.begin(), out.end(), static_cast<float>(value.asNumber()));
        return;
    }
    // Anything but a number or a list throws in items().
    if (value.items().size() != out.size())
        throw ValueError(value.line(), "expected " + std::to_string(out.size()) + " numbers");
    for (std::size_t i = 0; i < out.size(); ++i) out[i] = static_cast<float>(value.items()[i].asNumber());
}

void Reader<Color>::read(const Value& value, Color& out, ReadScope& scope) {
    if (!value.isString()) {
        // A single number fills alpha too: 0.5 gives half-transparent grey.
        float v[4];
        readNumbers(value, v);
        out = {v[0], v[1], v[2], v[3]};
        return;
    }
    const std::string& text = value.asString();
    if (!text.starts_with('#')) {
        out = Palette::color(value, scope.source());
        return;
    }
    std::uint32_t code = 0;
    const char* end = text.data() + text.size();
    // The length is checked first, so at most eight digits are converted and 32 bits suffice.
    if ((text.size() != 7 && text.size() != 9) || std::from_chars(text.data() + 1, end, code, 16).ptr != end)
        throw ValueError(value.line(), "expected a colour such as \"#3a7bd5\"");
    // Without alpha the colour is opaque: "#3a7bd5" becomes 0x3A7BD5FF, then 58, 123, 213 and 255.
    if (text.size() == 7) code = code << 8 | 0xFF;
    out = Color32(code >> 24 & 0xFF, code >> 16 & 0xFF, code >> 8 & 0xFF, code & 0xFF);
}

}  // namespace engine
