#pragma once

#include <filesystem>
#include <optional>
#include <string>

#include "modules/common/failures/ModuleIdentity.h"
#include "storage/record/GeneratedContainer.h"

namespace quillora::modules {

/// A folder of files that a module reads and writes itself, whole and at once. Nothing throws: what fails is reported
/// under the file's name. The only copy of a file is never overwritten or deleted by a save.
class ModuleFolder {
public:
    /// Of a file that has been put aside.
    static constexpr char DamagedSuffix[] = ".damaged";

    ModuleFolder(ModuleIdentity module, std::filesystem::path path) : _module(module), _path(std::move(path)) {}

    const std::filesystem::path& Path() const { return _path; }

    /// None when there is no such file. One that is empty or unreadable is also reported and put aside.
    std::optional<Bytes> Read(const std::string& name) const;
    /// The same; a file that holds no such record is reported and put aside too.
    template <storage::Record R>
    std::optional<R> ReadRecord(const std::string& name) const {
        const auto bytes = Read(name);
        if (!bytes) return std::nullopt;
        std::optional<R> record;
        storage::GeneratedContainer<R>::DeserializeContainerSafe(*bytes, record);
        if (!record) GiveUp(name, FailureReason::parse_error);
        return record;
    }

    /// Beside the old file, which it replaces once it is on the disk. A failed attempt is repeated once, and each is
    /// reported. False when the old file is still there, until the disk has room again; no bytes write nothing.
    bool Write(const std::string& name, std::span<const std::byte> bytes) const;
    template <storage::Record R>
    bool WriteRecord(const std::string& name, const R& record) const {
        Bytes bytes;
        if (storage::GeneratedContainer<R>::SerializeContainerSafe(record, bytes)) return Write(name, bytes);
        _module.ReportFailure(name, FailureReason::serialize_error);
        return false;
    }

    /// Out of the next save's way, for somebody who may be able to rescue it.
    void PutAside(const std::string& name) const;
    /// With what was put aside of it.
    void Delete(const std::string& name) const;

private:
    bool CheckDirectory() const;
    void GiveUp(const std::string& name, FailureReason reason) const;

    ModuleIdentity _module;
    std::filesystem::path _path;
};

}  // namespace quillora::modules
