#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/base/Reflect.h"
#include "storage/Bytes.h"
#include "storage/saves/Backups.h"

namespace quillora::storage {

enum class ReadFailureReason { None, Undefined, FileNotFound, FileIsEmpty, OperationCanceled, IncorrectPath };
ENUM_NAMES(ReadFailureReason, None, Undefined, FileNotFound, FileIsEmpty, OperationCanceled, IncorrectPath)

enum class WriteFailureReason { None, Undefined, OutOfDiskSpace, DataIsEmpty, OperationCanceled, IncorrectPath };
ENUM_NAMES(WriteFailureReason, None, Undefined, OutOfDiskSpace, DataIsEmpty, OperationCanceled, IncorrectPath)

struct ReadResult {
    /// Reads the next older file each time it is called; none when there is none left.
    using Sequence = std::function<std::optional<ReadResult>()>;

    bool IsSuccess() const { return FailureReason == ReadFailureReason::None; }

    ReadFailureReason FailureReason;
    std::string Exception;  ///< what the system said, if it was an error
    storage::Backups Backups;
    quillora::Bytes Bytes;
    /// For content that turns out to be unusable.
    Sequence GetBackups = [] { return std::nullopt; };
};

struct WriteResult {
    bool IsSuccess() const { return FailureReason == WriteFailureReason::None; }
    /// By the disk, which may take the same write later.
    bool IsRefused() const {
        return FailureReason == WriteFailureReason::OutOfDiskSpace || FailureReason == WriteFailureReason::Undefined;
    }

    WriteFailureReason FailureReason;
    std::string Exception;
    storage::Backups Backups;
};

}  // namespace quillora::storage
