/*
 * Stores each resource as two files: the content under its id, and JSON with its tag, lifetime and
 * last access beside it. Writing, changing and deleting hold one mutex from the first check to the
 * last file operation, so that the pair changes together. Reading takes no lock, as the locked
 * methods call it themselves and the mutex is not recursive.
 */
#include "net/resources/ResourceFiles.h"

#include "core/extensions/Json.h"
#include "core/time/VTime.h"
#include "engine/platform/Files.h"
#include "net/resources/Analytics.h"

namespace quillora::qgas {

namespace fs = std::filesystem;
using enum GameHandledException;

namespace {

// Now writes in TimeFormat and DeleteExpired parses it: after a change, stored times that no
// longer parse would keep their resources from expiring.
constexpr std::string_view MetaExtension = ".qlm", CoordFileName = "coord", TimeFormat = "MM/dd/yyyy HH:mm:ss";

// "a/b.png" passes. "a/../b" fails, as its normal form is "b"; "../b" is already normal and so
// needs the test for ".."; "a/" has no filename. A null character would cut the path short in
// system calls.
bool IsInsideFolder(const fs::path& name) {
    return name.is_relative() && name == name.lexically_normal() && name.has_filename() && *name.begin() != ".." &&
           name.native().find('\0') == std::string::npos;
}

}  // namespace

std::string CachedResourceMeta::Now() {
    return core::VTime::UtcNow().Format(TimeFormat);
}

std::string_view ResourceFiles::FaultOf(const std::string& resourceId) {
    if (resourceId.empty()) return "Validate resource id failed - resourceId is null or empty";
    if (resourceId.ends_with(MetaExtension)) return "Resource can't have format .qlm";
    if (resourceId == CoordFileName) return "Resource id cant be equal to coords filename: coord";
    if (!IsInsideFolder(resourceId)) return "Resource id must be the name of a file in the cache folder";
    return {};
}

// Appends to the whole name, so "a.png" and "a.jpg" get "a.png.qlm" and "a.jpg.qlm"; replacing the
// extension would make them share one file.
fs::path ResourceFiles::MetaPathOf(const std::string& resourceId) const {
    return PathOf(resourceId) += MetaExtension;
}

bool ResourceFiles::Exists(const std::string& resourceId) const {
    std::error_code error;
    return FaultOf(resourceId).empty() && fs::is_regular_file(PathOf(resourceId), error);
}

std::optional<Bytes> ResourceFiles::Read(const std::string& resourceId) const {
    std::optional<Bytes> content = engine::readFile(PathOf(resourceId));
    if (content || !Exists(resourceId)) return content;  // one that was invalidated meanwhile is no failure
    // In the reports these have always been counted among the writes.
    Analytics::Guard(write_exception, resourceId, [&] { content = engine::loadFile(PathOf(resourceId)); });
    return content;
}

// Also tidies up: a note without its content, or one that doesn't parse, is deleted. When reading
// fails or the file is empty, text stays empty and the note is kept, but the caller still gets
// nothing.
std::optional<CachedResourceMeta> ResourceFiles::ReadMeta(const std::string& resourceId) const {
    const fs::path path = MetaPathOf(resourceId);
    std::optional<CachedResourceMeta> meta;
    if (!fs::exists(path)) return meta;
    bool isKept = Exists(resourceId);
    if (isKept) {
        std::string text;
        Analytics::Guard(read_exception, resourceId, [&] {
            const Bytes bytes = engine::loadFile(path);
            text.assign(reinterpret_cast<const char*>(bytes.data()), bytes.size());
        });
        if (!text.empty())
            isKept = Analytics::Guard(parse_error, resourceId,
                                      [&] { meta = extensions::ParseJsonCorvane<CachedResourceMeta>(text); });
    }
    if (!isKept) Analytics::Guard(delete_exeption, path, [&] { fs::remove(path); });
    return meta;
}

// Has no Guard of its own; both callers run it inside one, so that in Write an exception here
// fails the whole write.
void ResourceFiles::WriteMeta(const std::string& resourceId, const CachedResourceMeta& meta) const {
    const std::string json = extensions::ToCorvaneJson(meta);
    engine::NewFile(MetaPathOf(resourceId), std::as_bytes(std::span(json))).putInPlace();
}

bool ResourceFiles::Write(const std::string& resourceId, const Bytes& content, const CachedResourceMeta& meta,
                          std::stop_token calledOff) {
    std::lock_guard lock(_changing);
    // Asked only once the lock is held, so a call that was called off while it waited writes
    // nothing. Later stops are not looked at.
    if (calledOff.stop_requested()) return false;
    // Must be known before the content is written, as Exists would then be true for a new resource
    // too.
    const bool isNew = !Exists(resourceId);
    // The content first: should the program end between the two, the old tag asks for the new content once more.
    const bool isWritten = Analytics::Guard(write_exception, resourceId, [&] {
        fs::create_directories(PathOf(resourceId).parent_path());
        engine::NewFile(PathOf(resourceId), content).putInPlace();
        WriteMeta(resourceId, meta);
    });
    if (isWritten) {
        Analytics::SendResourceStateChanged(resourceId, isNew ? ResourceState::downloaded : ResourceState::updated);
        return true;
    }
    // An older version is still whole. Should only the note of the new one be missing, the old tag asks for it again.
    if (!isNew) return false;
    // Each file has its own Guard, so a failure with one doesn't spare the other, and only a file
    // that was really there is reported as deleted.
    for (const fs::path& path : {MetaPathOf(resourceId), PathOf(resourceId)}) {
        bool isRemoved = false;
        Analytics::Guard(delete_exeption, path, [&] { isRemoved = fs::remove(path); });
        if (isRemoved) Analytics::SendResourceStateChanged(resourceId, ResourceState::deleted_cache_failed);
    }
    return false;
}

void ResourceFiles::ChangeMeta(const std::string& resourceId, bool isMade,
                               const std::function<void(CachedResourceMeta&)>& change) {
    // Held over reading, changing and writing, so that no other change gets lost between them.
    // `change` runs under it and must not call a locking method of this object.
    std::lock_guard lock(_changing);
    auto meta = ReadMeta(resourceId);
    if (!meta && !(isMade && Exists(resourceId))) return;
    if (!meta) meta.emplace();
    change(*meta);
    Analytics::Guard(write_exception, resourceId, [&] { WriteMeta(resourceId, *meta); });
}

void ResourceFiles::Delete(const std::string& resourceId) {
    std::lock_guard lock(_changing);
    DeleteFiles(resourceId);
}

// The caller holds the lock. The note goes first: if the content then can't be removed, it stays
// without a tag; if the note can't be removed, both stay.
void ResourceFiles::DeleteFiles(const std::string& resourceId) const {
    Analytics::Guard(delete_exeption, resourceId, [&] {
        fs::remove(MetaPathOf(resourceId));
        fs::remove(PathOf(resourceId));
    });
}

void ResourceFiles::DeleteExpired(const std::string& now) {
    const auto time = core::DateTime::ParseExact(now, TimeFormat);
    std::error_code noFolder;
    for (const auto& entry : fs::directory_iterator(_folder, noFolder)) {
        const std::string resourceId = entry.path().filename();
        // Passes over subfolders, the .qlm notes and the coord file. The lock is taken for one
        // entry at a time, so that writers get their turn during a long walk.
        if (!Exists(resourceId)) continue;
        std::lock_guard lock(_changing);
        const auto meta = ReadMeta(resourceId);
        if (!meta || meta->ExpirationSeconds <= 0) continue;
        const auto lastAccess = core::DateTime::ParseExact(meta->LastAccessTimeUtc, TimeFormat);
        // Last used at 10:00:00 with 3600 seconds, a resource stays at 10:59:59 and goes at
        // 11:00:00.
        if (!lastAccess || *time < lastAccess->AddSeconds(meta->ExpirationSeconds)) continue;
        DeleteFiles(resourceId);
        Analytics::SendResourceStateChanged(resourceId, ResourceState::deleted_expired);
    }
}

}  // namespace quillora::qgas
