#pragma once

#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// What a data file says, as read: JSON, with `//` and `/* */` comments and commas after the last element allowed.
/// Members keep their order, and every value knows the line it stands on.
class Value {
public:
    enum class Kind : std::uint8_t { Null, Bool, Number, String, Array, Object };
    struct Member;

    static Value parse(std::string_view text);

    Kind kind() const { return _kind; }
    bool isNull() const { return _kind == Kind::Null; }
    bool isNumber() const { return _kind == Kind::Number; }
    bool isString() const { return _kind == Kind::String; }
    bool isArray() const { return _kind == Kind::Array; }
    bool isObject() const { return _kind == Kind::Object; }
    int line() const { return _line; }

    // Each throws a ValueError that says what was expected when the value is of another kind.
    bool asBool() const;
    double asNumber() const;
    /// Fails on fractions and on numbers outside the range.
    std::int64_t asInteger(std::int64_t min = INT64_MIN, std::int64_t max = INT64_MAX) const;
    const std::string& asString() const;
    const std::vector<Value>& items() const;
    const std::vector<Member>& members() const;

    const Value* find(std::string_view name) const;  ///< none when absent or not an object
    const Value& at(std::string_view name) const;

private:
    friend class ValueParser;

    Kind _kind = Kind::Null;
    bool _bool = false;
    bool _integral = false;
    int _line = 0;
    double _number = 0;
    std::int64_t _integer = 0;
    std::string _string;
    std::vector<Value> _items;
    std::vector<Member> _members;
};

struct Value::Member {
    std::string name;
    Value value;
};

/// Says what is wrong and where; the reader of a file puts the file's name in front.
struct ValueError : std::runtime_error {
    ValueError(int line, const std::string& reason) : std::runtime_error(reason), line(line) {}
    int line;
};

}  // namespace engine
