#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <cstring>
#include <span>
#include <stdexcept>
#include <string>
#include <utility>

namespace quillora::storage {

/// Why data could not be read or a record not be written.
class SerializerError : public std::runtime_error {
public:
    enum class Kind { General, NotSupported, Argument, OutOfRange, NullReference };
    SerializerError(Kind kind, const std::string& message) : std::runtime_error(message), kind(kind) {}
    const Kind kind;
};

/// What a value is, as data tells it; below 200 stands a record's class id.
enum class TypeId : std::uint8_t {
    Bool = 200,
    UInt8,
    Int16,
    UInt16,
    Int32,
    UInt32,
    Int64,
    UInt64,
    String,
    Array,
    List,
    Dictionary,
    Char,
    Float,
    Wide
};

class SerializationDescription;

/// A place in data that came from outside: no step goes past its end.
class ByteReader {
public:
    explicit ByteReader(std::span<const std::byte> data) : _at(data.data()), _end(data.data() + data.size()) {}

    /// Steps over the bytes and returns where they begin.
    const std::byte* Take(std::size_t size) {
        if (size > Left()) [[unlikely]]
            FailTruncated();
        return std::exchange(_at, _at + size);
    }
    template <class T>
    T Number() {
        T value;
        std::memcpy(&value, Take(sizeof(T)), sizeof(T));
        return value;
    }
    /// The number of a collection's elements that follow. Each takes a byte at least, so a few bytes can't make a
    /// reader allocate for many elements.
    std::size_t Count() {
        const auto count = Number<std::uint16_t>();
        if (count > Left()) [[unlikely]]
            FailTruncated();
        return count;
    }
    /// Records of which the data describes no field would take nothing.
    void RequireTaken(std::size_t mostLeft) const {
        if (Left() > mostLeft) [[unlikely]]
            FailTruncated();
    }
    bool StartsWith(std::span<const std::uint8_t> bytes) const {
        return Left() >= bytes.size() && std::memcmp(_at, bytes.data(), bytes.size()) == 0;
    }
    std::size_t Left() const { return static_cast<std::size_t>(_end - _at); }

    /// How the data describes its records; none when they have the fields that this program would write.
    SerializationDescription* description = nullptr;

    /// Records inside records, counted so that data can't exhaust the stack.
    class Depth {
    public:
        explicit Depth(ByteReader& data) : _depth(data._depth) {
            if (++_depth > 64) [[unlikely]]
                FailDeep();
        }
        ~Depth() { --_depth; }

    private:
        int& _depth;
    };

private:
    [[noreturn]] static void FailTruncated();
    [[noreturn]] static void FailDeep();

    const std::byte *_at, *_end;
    int _depth = 0;
};

/// What data says of the classes in it: which fields a record has there, in which order and of which types.
class SerializationDescription {
public:
    /// Takes the class descriptions that begin within the next `length` bytes; points into the data from then on.
    SerializationDescription(ByteReader& data, std::size_t length, bool isTolerant);

    /// The class's number of fields, followed by the index and type of each; none when the data doesn't describe it.
    const std::uint8_t* GetClass(std::uint8_t classId) const { return _classes[classId]; }
    /// Returns the end of the type that begins here.
    const std::uint8_t* EndOfType(const std::uint8_t* type);
    /// Steps over a value of that type.
    void SkipData(ByteReader& data, const std::uint8_t* type);

private:
    void CountStep();

    std::array<const std::uint8_t*, 256> _classes{};
    bool _isTolerant;
    std::uint64_t _stepsLeft;
};

}  // namespace quillora::storage
