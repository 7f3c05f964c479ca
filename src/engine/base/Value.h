#pragma once

#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace engine {

/// What a data file says, as read: JSON, with `//` and `/* */` comments and commas after the last element allowed.
/// Members keep their order, and every value knows the line it stands on.
class Value {
public:
    enum class Kind : std::uint8_t { Null, Bool, Number, String, Array, Object };
    struct Member;

    // Defined below, where a member is whole: clang asks for that.
    Value();
    Value(bool value);
    template <class T>
        requires(std::is_integral_v<T> && !std::is_same_v<T, bool>)
    Value(T value);
    Value(double value);
    Value(std::string value);
    Value(const char* value);
    Value(const Value&);
    Value(Value&&) noexcept;
    Value& operator=(const Value&);
    Value& operator=(Value&&) noexcept;
    ~Value();
    static Value array();
    static Value array(std::vector<Value> items);
    static Value object();
    static Value object(std::vector<Member> members);

    /// Throws a ValueError when the text is no such file.
    static Value parse(std::string_view text);
    /// Plain JSON without blanks.
    std::string text() const;
    Value& set(std::string name, Value value);  ///< replaces a member of that name
    Value& add(Value value);

    Kind kind() const { return _kind; }
    bool isNull() const { return _kind == Kind::Null; }
    bool isNumber() const { return _kind == Kind::Number; }
    bool isIntegral() const { return _kind == Kind::Number && _integral; }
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

inline Value::Value() = default;
inline Value::Value(bool value) : _kind(Kind::Bool), _bool(value) {}
template <class T>
    requires(std::is_integral_v<T> && !std::is_same_v<T, bool>)
Value::Value(T value)
    : _kind(Kind::Number),
      _integral(true),
      _number(static_cast<double>(value)),
      _integer(static_cast<std::int64_t>(value)) {}
inline Value::Value(double value) : _kind(Kind::Number), _number(value) {}
inline Value::Value(std::string value) : _kind(Kind::String), _string(std::move(value)) {}
inline Value::Value(const char* value) : Value(std::string(value)) {}
inline Value::Value(const Value&) = default;
inline Value::Value(Value&&) noexcept = default;
inline Value& Value::operator=(const Value&) = default;
inline Value& Value::operator=(Value&&) noexcept = default;
inline Value::~Value() = default;
inline Value Value::array() {
    return array({});
}
inline Value Value::object() {
    return object({});
}

/// Says what is wrong and where; the reader of a file puts the file's name in front.
struct ValueError : std::runtime_error {
    ValueError(int line, const std::string& reason) : std::runtime_error(reason), line(line) {}
    int line;
};

}  // namespace engine
