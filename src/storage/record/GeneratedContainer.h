#pragma once

#include "storage/Bytes.h"
#include "storage/record/Codec.h"

namespace quillora::storage {

/// Reports a failure of a tolerant record to analytics.
void LogException(const std::exception& error);
[[noreturn]] void FailWrongMarker(std::string_view record, int marker, int expected);

/// The first bytes of a container: the format, then where its parts are.
struct SerializationHeader {
    std::uint16_t PayloadType, PayloadVersion;
    std::uint32_t DescriptionPointer;
    std::uint16_t DescriptionLength;
    std::uint32_t ContentPointer, ContentLength;

    static constexpr std::size_t size = 19;
    void Serialize(std::byte*& at) const;
    /// Throws when the format byte is not the supported one.
    static SerializationHeader Deserialize(ByteReader& data);
};

/// A whole file or body: a record with the description of every class in it, so that readers that know fewer or more
/// fields read it as well. Offered for every record that has a ContainerId.
template <Record R>
class GeneratedContainer {
public:
    /// Throws a SerializerError when a text or collection is too long or a nested record is absent.
    static Bytes SerializeContainer(const R& record) {
        const auto contentSize = Class::GetSize(record);
        Bytes bytes(SerializationHeader::size + description.size() + 1 + contentSize);
        std::byte* at = bytes.data();
        constexpr auto descriptionEnd = SerializationHeader::size + description.size();
        SerializationHeader{R::record.container.value,
                            R::record.container.version,
                            SerializationHeader::size,
                            description.size(),
                            descriptionEnd,
                            static_cast<std::uint32_t>(contentSize)}
            .Serialize(at);
        at = std::copy_n(reinterpret_cast<const std::byte*>(description.data()), description.size(), at);
        *at++ = std::byte{Class::ClassId};
        Class::Serialize(at, record);
        return bytes;
    }

    /// Throws a SerializerError when the bytes hold no such record. None only for a tolerant record whose class the
    /// data doesn't describe.
    static std::optional<R> DeserializeContainer(std::span<const std::byte> bytes) {
        ByteReader data(bytes);
        const auto header = SerializationHeader::Deserialize(data);
        // Most data was written by this very version, and then its fields are the ones this program would write.
        std::optional<SerializationDescription> stored;
        if (header.DescriptionLength == description.size() && data.StartsWith(description))
            data.Take(description.size());
        else
            data.description = &stored.emplace(data, header.DescriptionLength, R::record.isTolerant);

        if (const auto marker = data.Number<std::uint8_t>(); marker != Class::ClassId)
            FailWrongMarker(R::record.name, marker, Class::ClassId);
        std::optional<R> record(std::in_place);
        if (!Class::Deserialize(data, *record)) record.reset();
        return record;
    }

    /// The same without throwing: false comes with the reason and without a result.
    static bool SerializeContainerSafe(const R& record, Bytes& bytes, std::string* error = nullptr) {
        return Try(bytes, error, [&] { return SerializeContainer(record); });
    }
    static bool DeserializeContainerSafe(std::span<const std::byte> bytes, std::optional<R>& record,
                                         std::string* error = nullptr) {
        return Try(record, error, [&] { return DeserializeContainer(bytes); });
    }

private:
    using Class = GeneratedClass<R>;

    static bool Try(auto& result, std::string* reason, auto&& make) {
        try {
            result = make();
            return true;
        } catch (const std::exception& error) {
            if (R::record.isTolerant) LogException(error);
            if (reason) *reason = error.what();
            result = {};
            return false;
        }
    }

    /// Of the root class and every class it refers to.
    static constexpr auto description = [] {
        constexpr auto describe = [](auto out) { return Class::DescribeClasses(out), out; };
        constexpr auto size = describe(DescriptionBytes<0>()).size;
        static_assert(size <= 65535);
        return describe(DescriptionBytes<size>()).bytes;
    }();
};

}  // namespace quillora::storage
