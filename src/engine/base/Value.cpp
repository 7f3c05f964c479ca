/*
 * Turns JSON text with comments into a tree of values, writes such a tree back as compact JSON,
 * and gives checked access to it. Parsing is one pass of recursive descent: a single position
 * moves through the text, and each value notes the line it starts on. Writing walks the tree and
 * appends to one string. The typed accessors compare the kind first and throw an error with the
 * value's line, so that whoever reads a data file needs few checks of its own.
 */
#include "engine/base/Value.h"

#include <charconv>

namespace engine {

// Methods that take something leave _at behind it. A failure throws, so no half-read tree gets
// out.
class ValueParser {
public:
    explicit ValueParser(std::string_view text) : _at(text.data()), _end(text.data() + text.size()) {}

    Value document() {
        // The outermost value is level 0. Blanks and comments may follow it, anything else is an
        // error.
        Value value = read(0);
        skipSpace();
        if (_at != _end) fail("there is text behind the end");
        return value;
    }

private:
    // Reading recurses once per level, so the limit keeps deeply nested text from using up the
    // call stack.
    static constexpr int MaxDepth = 200;

    // Names the line reached so far, which for an unfinished list can be far below its start.
    [[noreturn]] void fail(const std::string& reason) const { throw ValueError(_line, reason); }

    void skipSpace() {
        while (_at != _end) {
            // A // comment stops before its line break, so that the next round counts it here.
            if (*_at == '\n') {
                ++_line;
                ++_at;
            } else if (*_at == ' ' || *_at == '\t' || *_at == '\r') {
                ++_at;
            } else if (*_at == '/' && _end - _at > 1 && _at[1] == '/') {
                while (_at != _end && *_at != '\n') ++_at;
            } else if (*_at == '/' && _end - _at > 1 && _at[1] == '*') {
                for (_at += 2; _end - _at > 1 && !(*_at == '*' && _at[1] == '/'); ++_at)
                    if (*_at == '\n') ++_line;
                if (_end - _at < 2) fail("a comment does not end");
                _at += 2;
            } else {
                return;
            }
        }
    }
    // Skips blanks even when it returns false. The callers rely on that and look at *_at next,
    // after comparing it with _end.
    bool take(char c) {
        skipSpace();
        if (_at == _end || *_at != c) return false;
        ++_at;
        return true;
    }
    bool takeWord(std::string_view word) {
        if (static_cast<std::size_t>(_end - _at) < word.size() || std::string_view(_at, word.size()) != word)
            return false;
        _at += word.size();
        return true;
    }

    Value read(int depth) {
        if (depth > MaxDepth) fail("too many levels");
        skipSpace();
        if (_at == _end) fail("the text ends too early");
        Value value;
        // Taken after the blanks, so that it is the line of the value and not of what stands
        // before it.
        value._line = _line;
        switch (*_at) {
            case '{':
                ++_at;
                value._kind = Value::Kind::Object;
                // Looking for the end before each member allows {"a":1,} but not {,}, where a name
                // is expected. Lists work the same way.
                while (!take('}')) {
                    if (_at == _end || *_at != '"') fail("expected a name in quotes");
                    std::string name = string();
                    if (!take(':')) fail("expected \":\" behind \"" + name + "\"");
                    // A name that occurs twice is kept twice, in order; find returns the first.
                    value._members.push_back({std::move(name), read(depth + 1)});
                    if (!take(',') && (skipSpace(), _at == _end || *_at != '}')) fail("expected \",\" or \"}\"");
                }
                break;
            case '[':
                ++_at;
                value._kind = Value::Kind::Array;
                while (!take(']')) {
                    value._items.push_back(read(depth + 1));
                    if (!take(',') && (skipSpace(), _at == _end || *_at != ']')) fail("expected \",\" or \"]\"");
                }
                break;
            case '"':
                value._kind = Value::Kind::String;
                value._string = string();
                break;
            default:
                // What is none of the three words must be a number. For null there is nothing to
                // set, as a new value already has that kind.
                if (takeWord("true")) {
                    value._kind = Value::Kind::Bool;
                    value._bool = true;
                } else if (takeWord("false")) {
                    value._kind = Value::Kind::Bool;
                } else if (!takeWord("null")) {
                    number(value);
                }
        }
        return value;
    }

    /// Where the number that begins here ends; the library would also take "01", ".2", "2." and "nan".
    const char* numberEnd() const {
        const char* at = _at;
        // Steps over one character when it is among the given ones. The last operand counts as
        // true, since a pointer into the text is not null.
        const auto skip = [&](std::string_view any) { return at != _end && any.find(*at) != any.npos && ++at; };
        const auto digits = [&] {
            if (!skip("0123456789")) fail("expected a value");
            while (skip("0123456789")) continue;
        };
        skip("-");
        // A leading 0 stands alone: of "01" only the 0 is taken, and the caller stumbles over the
        // 1.
        if (!skip("0")) digits();
        if (skip(".")) digits();
        if (skip("eE")) skip("+-"), digits();
        return at;
    }

    // Reads the same characters as a whole number and as a double, so that large integers keep all
    // their digits.
    void number(Value& value) {
        value._kind = Value::Kind::Number;
        const char* end = numberEnd();
        auto whole = std::from_chars(_at, end, value._integer);
        // From 2^63 to 2^64 - 1 only the unsigned type fits, and its bits are kept:
        // 9223372036854775808 is stored as INT64_MIN. Beyond that both attempts fail and only the
        // double remains.
        if (std::uint64_t large = 0; whole.ec != std::errc()) {
            whole = std::from_chars(_at, end, large);
            value._integer = static_cast<std::int64_t>(large);
        }
        const auto real = std::from_chars(_at, end, value._number);
        // Also fails for what no double can hold, such as 1e999.
        if (real.ec != std::errc() || real.ptr == _at) fail("expected a value");
        // Whole only if both readings end at the same place. For "1.5" the integer stops at the
        // point and for "1e3" at the e, so neither counts as whole.
        value._integral = whole.ec == std::errc() && whole.ptr == real.ptr;
        _at = real.ptr;
    }

    // Without the cast, bytes of UTF-8 from 0x80 on would be negative where char is signed, and
    // count as control characters.
    static bool isControl(char c) { return static_cast<unsigned char>(c) < 0x20; }

    // Expects _at on the opening quote and leaves it behind the closing one. Stretches without
    // escapes are copied in one go.
    std::string string() {
        std::string text;
        for (++_at;;) {
            const char* run = _at;
            while (_at != _end && *_at != '"' && *_at != '\\' && !isControl(*_at)) ++_at;
            text.append(run, _at);
            // A bare line break is taken for a forgotten quote. As none gets into a text, _line
            // needs no counting here.
            if (_at == _end || *_at == '\n') fail("a text does not end");
            if (isControl(*_at)) fail("a control character in a text needs an escape");
            // Steps over the quote or the backslash, the only two characters that can stand here.
            if (*_at++ == '"') return text;
            if (_at == _end) fail("a text does not end");
            switch (const char c = *_at++) {
                case 'n':
                    text += '\n';
                    break;
                case 't':
                    text += '\t';
                    break;
                case 'r':
                    text += '\r';
                    break;
                case 'b':
                    text += '\b';
                    break;
                case 'f':
                    text += '\f';
                    break;
                case 'u':
                    unicode(text);
                    break;
                case '"':
                case '\\':
                case '/':
                    text += c;
                    break;
                default:
                    fail("unknown escape");
            }
        }
    }

    // Comparing the end refuses "12g4", where the conversion stops after two digits.
    unsigned hex4() {
        unsigned code = 0;
        if (_end - _at < 4 || std::from_chars(_at, _at + 4, code, 16).ptr != _at + 4)
            fail("expected four hexadecimal digits");
        _at += 4;
        return code;
    }
    void unicode(std::string& text) {
        unsigned code = hex4();
        if (code >= 0xD800 && code < 0xDC00 && takeWord("\\u")) {
            const unsigned low = hex4();
            if (low < 0xDC00 || low > 0xDFFF) fail("half a character");
            code = 0x10000 + ((code - 0xD800) << 10) + (low - 0xDC00);
        } else if (code >= 0xD800 && code < 0xE000) {
            fail("half a character");
        }
        if (code < 0x80) {
            text += static_cast<char>(code);
            return;
        }
        // The number of UTF-8 bytes after the first. 0xE9 needs one: 0xC0 | 3 and 0x80 | 0x29 give
        // C3 A9.
        const int more = code < 0x800 ? 1 : code < 0x10000 ? 2 : 3;
        static constexpr unsigned lead[] = {0, 0xC0, 0xE0, 0xF0};
        text += static_cast<char>(lead[more] | (code >> (6 * more)));
        for (int i = more - 1; i >= 0; --i) text += static_cast<char>(0x80 | ((code >> (6 * i)) & 0x3F));
    }

    // Both point into the caller's text, which must outlive the parser.
    const char* _at;
    const char* _end;
    int _line = 1;
};

// The tree has copies of all names and texts, so the text may go away afterwards.
Value Value::parse(std::string_view text) {
    return ValueParser(text).document();
}

Value Value::array(std::vector<Value> items) {
    Value value;
    value._kind = Kind::Array;
    value._items = std::move(items);
    return value;
}
Value Value::object(std::vector<Member> members) {
    Value value;
    value._kind = Kind::Object;
    value._members = std::move(members);
    return value;
}
// Makes an object of the value whatever its kind was, so a new one can be filled right away. A
// replaced member keeps its place in the order.
Value& Value::set(std::string name, Value value) {
    _kind = Kind::Object;
    for (Member& member : _members)
        if (member.name == name) {
            member.value = std::move(value);
            return *this;
        }
    _members.push_back({std::move(name), std::move(value)});
    return *this;
}
Value& Value::add(Value value) {
    _kind = Kind::Array;
    _items.push_back(std::move(value));
    return *this;
}

namespace {

/// An unsigned number from 2^63 on is kept in the signed one with the same bits.
bool isAboveSigned(std::int64_t integer, double number) {
    // 18446744073709551615 has the bits of -1 but a positive double, which tells the two apart.
    return integer < 0 && number > 0;
}

void writeString(const std::string& text, std::string& out) {
    out += '"';
    for (const char c : text) {
        switch (c) {
            case '"':
                out += "\\\"";
                break;
            case '\\':
                out += "\\\\";
                break;
            case '\n':
                out += "\\n";
                break;
            case '\r':
                out += "\\r";
                break;
            case '\t':
                out += "\\t";
                break;
            default:
                // Bytes from 0x80 on pass unchanged, so UTF-8 stays as it is.
                if (static_cast<unsigned char>(c) < 0x20)
                    out += fmt::format("\\u{:04x}", static_cast<int>(c));
                else
                    out += c;
        }
    }
    out += '"';
}

void write(const Value& value, std::string& out) {
    switch (value.kind()) {
        case Value::Kind::Null:
            out += "null";
            break;
        case Value::Kind::Bool:
            out += value.asBool() ? "true" : "false";
            break;
        case Value::Kind::Number:
            // For whole numbers text() does not call back into this function, so the two do not
            // recurse endlessly.
            if (value.isIntegral())
                out += value.text();
            else  // the shortest text that reads back as the same number; JSON has no infinities
                out += std::isfinite(value.asNumber()) ? fmt::format("{}", value.asNumber()) : "null";
            break;
        case Value::Kind::String:
            writeString(value.asString(), out);
            break;
        case Value::Kind::Array:
            out += '[';
            for (const Value& item : value.items()) {
                // Only directly behind the opening bracket is there no comma. No written item ends
                // in a bracket that opens, so the last character is enough to tell.
                if (out.back() != '[') out += ',';
                write(item, out);
            }
            out += ']';
            break;
        case Value::Kind::Object:
            out += '{';
            for (const auto& [name, member] : value.members()) {
                if (out.back() != '{') out += ',';
                writeString(name, out);
                out += ':';
                write(member, out);
            }
            out += '}';
    }
}

}  // namespace

std::string Value::text() const {
    if (isIntegral())
        return isAboveSigned(_integer, _number) ? std::to_string(static_cast<std::uint64_t>(_integer))
                                                : std::to_string(_integer);
    std::string out;
    write(*this, out);
    return out;
}

bool Value::asBool() const {
    if (_kind != Kind::Bool) throw ValueError(_line, "expected true or false");
    return _bool;
}
double Value::asNumber() const {
    if (_kind != Kind::Number) throw ValueError(_line, "expected a number");
    return _number;
}
// Both limits are included. 2.0 is refused too, since only numbers written without point and
// exponent count as whole.
std::int64_t Value::asInteger(std::int64_t min, std::int64_t max) const {
    if (_kind != Kind::Number || !_integral) throw ValueError(_line, "expected a whole number");
    // Without the last test a number from 2^63 on could pass as a negative one.
    if (_integer < min || _integer > max || isAboveSigned(_integer, _number))
        throw ValueError(_line, "the number is out of range");
    return _integer;
}
const std::string& Value::asString() const {
    if (_kind != Kind::String) throw ValueError(_line, "expected a text");
    return _string;
}
const std::vector<Value>& Value::items() const {
    if (_kind != Kind::Array) throw ValueError(_line, "expected a list");
    return _items;
}
const std::vector<Value::Member>& Value::members() const {
    if (_kind != Kind::Object) throw ValueError(_line, "expected an object");
    return _members;
}
// Does not check the kind, so optional members can be asked for without an exception. The pointer
// is good only until the members change.
const Value* Value::find(std::string_view name) const {
    for (const Member& member : _members)
        if (member.name == name) return &member.value;
    return nullptr;
}
const Value& Value::at(std::string_view name) const {
    if (const Value* value = find(name)) return *value;
    // The line is where the object starts, as a missing member has none.
    throw ValueError(_line, "\"" + std::string(name) + "\" is missing");
}

}  // namespace engine
