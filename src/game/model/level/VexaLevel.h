#pragma once

#include <compare>
#include <cstdint>

#include "storage/record/Record.h"

namespace kelda::vexa {

/// One level of a catalog. A new version of it is a new file.
struct VexaLevel {
    std::uint32_t LevelId = 0;
    std::uint32_t Version = 0;
    std::uint32_t Crc = 0;  ///< CRC-32 of the level file

    friend auto operator<=>(const VexaLevel&, const VexaLevel&) = default;

    static constexpr auto record =
        quillora::describe(quillora::ClassId{5}, "VexaLevel", quillora::field<1>(&VexaLevel::LevelId),
                           quillora::field<2>(&VexaLevel::Version), quillora::field<3>(&VexaLevel::Crc));
};

}  // namespace kelda::vexa
