#pragma once

#include <string>

#include "core/extensions/Enums.h"

namespace quillora::kit {

class StringSerializedEnumBase {
public:
    const std::string& ValueString() const { return _enumValue; }
    void SetValueString(std::string name) { _enumValue = std::move(name); }

private:
    std::string _enumValue;
};

/// A member of an enumeration, kept as its name and checked only when it is read. Fields that templates set don't need
/// it: they are read by name anyway.
template <class T>
class StringSerializedEnum : public StringSerializedEnumBase {
public:
    StringSerializedEnum() = default;
    StringSerializedEnum(T value) { SetValue(value); }

    /// Throws when the text names no member.
    T Value() const { return extensions::ParseToEnum<T>(ValueString()); }
    void SetValue(T value) { SetValueString(std::string(engine::enumName(value))); }
    operator T() const { return Value(); }
};

}  // namespace quillora::kit
