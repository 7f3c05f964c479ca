#pragma once

#include "storage/record/GeneratedContainer.h"

namespace quillora::awards {

/// Throws when a text or a list is too long.
template <storage::Record R>
Bytes Serialize(const R& record) {
    return storage::GeneratedContainer<R>::SerializeContainer(record);
}

/// None for no bytes, and for others that hold no such record, which the reader reports.
template <storage::Record R>
std::optional<R> TryDeserialize(std::span<const std::byte> bytes) {
    std::optional<R> record;
    if (!bytes.empty()) storage::GeneratedContainer<R>::DeserializeContainerSafe(bytes, record);
    return record;
}

}  // namespace quillora::awards
