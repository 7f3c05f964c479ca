#pragma once

#include "storage/Bytes.h"
#include "storage/record/Codec.h"

namespace quillora::storage {

/// Single values without a container around them. Nothing says what the bytes are, so reader and writer must agree:
///
///     Dictionary<std::uint32_t, std::uint32_t> variants;
///     if (!NimboSerializer::TryDeserialize(bytes, variants)) ...
struct NimboSerializer {
    template <class T>
    static Bytes Serialize(const T& value) {
        Bytes bytes(Codec<T>::GetSize(value));
        std::byte* at = bytes.data();
        Codec<T>::Serialize(at, value);
        return bytes;
    }
    /// False leaves an empty value and a reason.
    template <class T>
    static bool TryDeserialize(std::span<const std::byte> bytes, T& value, std::string* error = nullptr) {
        try {
            ByteReader data(bytes);
            Codec<T>::Deserialize(data, value);
            return true;
        } catch (const SerializerError& reason) {
            value = T();
            if (error) *error = reason.what();
            return false;
        }
    }
};

}  // namespace quillora::storage
