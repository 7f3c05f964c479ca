/*
 * Lets callers serialize a module's records through one class and turns away types that don't
 * belong to it. The choice is made at compile time, but a foreign type still compiles and fails
 * only when called, with a message that names it and the facade.
 */
#pragma once

#include <fmt/format.h>

#include <array>

#include "engine/base/Reflect.h"
#include "storage/record/GeneratedContainer.h"

namespace quillora::storage {

/// The root records of one module, behind one name:
///
///     class GameDataSerializer : public SerializationFacade<GameDataSerializer, UserProfileData, MigrationFlagsData>
///     {};
template <class Facade, Record... Records>
class SerializationFacade {
public:
    static auto SupportedTypes() { return std::array{&engine::typeOf<Records>()...}; }
    // Compares addresses, so it relies on typeOf giving the same object for a type each time.
    static bool IsTypeSupported(const engine::TypeInfo& type) { return (... || (&type == &engine::typeOf<Records>())); }

    /// False comes with the reason; so does a record that isn't one of the module's.
    template <class R>
    static bool TrySerialize(const R& record, Bytes& bytes, std::string* error = nullptr) {
        if constexpr (isSupported<R>) return GeneratedContainer<R>::SerializeContainerSafe(record, bytes, error);
        // Reached only by a foreign type. The output is emptied so that the caller can't take an
        // earlier result for this one.
        bytes.clear();
        return Refuse<R>(error);
    }
    template <class R>
    static bool TryDeserialize(std::span<const std::byte> bytes, std::optional<R>& record,
                               std::string* error = nullptr) {
        if constexpr (isSupported<R>) return GeneratedContainer<R>::DeserializeContainerSafe(bytes, record, error);
        record.reset();
        return Refuse<R>(error);
    }

private:
    // Only the exact type counts; a class derived from a listed record is refused.
    template <class R>
    static constexpr bool isSupported = (... || std::is_same_v<R, Records>);

    template <class R>
    static bool Refuse(std::string* error) {
        if (error)
            *error = fmt::format("Type '{}' is not supported by '{}' facade", engine::typeOf<R>().shortName(),
                                 engine::typeOf<Facade>().shortName());
        return false;
    }
};

}  // namespace quillora::storage
