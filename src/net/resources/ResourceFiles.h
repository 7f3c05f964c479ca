#pragma once

#include <filesystem>
#include <functional>
#include <mutex>
#include <stop_token>

#include "engine/base/Reflect.h"
#include "storage/Bytes.h"

namespace quillora::qgas {

struct CachedResourceMeta {
    std::optional<std::string> ETag;  ///< of this version, if the service has told one
    int ExpirationSeconds = 0;        ///< of disuse, after which the resource is deleted; 0 or less is never
    std::string LastAccessTimeUtc;

    static std::string Now();  ///< for `LastAccessTimeUtc`; on the main thread

    REFLECT(CachedResourceMeta, (), ETag, ExpirationSeconds, LastAccessTimeUtc)
};

/// The resources on the device: for each a file and, beside it, one that says what is known of it. Any thread may use
/// this; changes of one resource follow each other. Errors are reported and end as "not there" or "not written".
class ResourceFiles {
public:
    explicit ResourceFiles(std::filesystem::path folder) : _folder(std::move(folder)) {}

    /// Why there can be no resource of that id; empty when there can.
    static std::string_view FaultOf(const std::string& resourceId);
    std::filesystem::path PathOf(const std::string& resourceId) const { return _folder / resourceId; }
    bool Exists(const std::string& resourceId) const;

    std::optional<Bytes> Read(const std::string& resourceId) const;
    std::optional<CachedResourceMeta> ReadMeta(const std::string& resourceId) const;

    /// Writes nothing when it is called off before its turn. When the disk refuses it, an older version stays.
    bool Write(const std::string& resourceId, const Bytes& content, const CachedResourceMeta& meta,
               std::stop_token calledOff);
    /// Changes what is known of the resource, if something is or `isMade`.
    void ChangeMeta(const std::string& resourceId, bool isMade, const std::function<void(CachedResourceMeta&)>& change);
    void Delete(const std::string& resourceId);
    /// Deletes what has not been used for too long. Resources in folders of their own stay.
    void DeleteExpired(const std::string& now);

private:
    std::filesystem::path MetaPathOf(const std::string& resourceId) const;
    void DeleteFiles(const std::string& resourceId) const;
    void WriteMeta(const std::string& resourceId, const CachedResourceMeta& meta) const;

    const std::filesystem::path _folder;
    std::mutex _changing;
};

}  // namespace quillora::qgas
