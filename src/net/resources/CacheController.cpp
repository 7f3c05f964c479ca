/*
 * Resources are read and written in background tasks, and the outcome is brought back to the main
 * thread by a routine or a posted step. The tasks share _files, which therefore lives on if the
 * controller goes first. _cachingResources and _writes have no lock: they are changed in the calls
 * and in the posted step, not in the tasks. The host list is handled at once on the calling
 * thread, with errors reported through Guard.
 */
#include "net/resources/CacheController.h"

#include "engine/app/Application.h"
#include "engine/motion/Routine.h"
#include "engine/platform/Files.h"
#include "engine/platform/Tasks.h"
#include "net/resources/Analytics.h"

namespace quillora::qgas {

using enum GameHandledException;

namespace {

constexpr char FolderName[] = "qgas_cache", CoordFileName[] = "coord";

/// A read that somebody waits for, but not for ever.
engine::Routine Await(engine::Task<std::optional<Bytes>> read, int timeOutSeconds, std::function<void(Bytes)> onSuccess,
                      std::function<void()> onFailed) {
    // 0 or less becomes infinity, which no subtraction lowers. Otherwise unscaled frame time is
    // used up, so slowed or stopped game time doesn't lengthen the wait.
    double left = timeOutSeconds > 0 ? timeOutSeconds : std::numeric_limits<double>::infinity();
    while (!read.isDone() && left > 0) {
        co_await engine::nextFrame();
        left -= engine::app().clock().unscaledDeltaTime();
    }
    // Asked again, since a read that finishes in the frame where the time runs out still counts.
    // After a time-out the read goes on, but its content is dropped.
    auto content = read.isDone() ? read.get() : std::nullopt;
    if (content)
        onSuccess(std::move(*content));
    else
        onFailed();
}

}  // namespace

CacheController::CacheController()
    : _files(std::make_shared<ResourceFiles>(engine::app().persistentFolder() / FolderName)) {}

void CacheController::ClearUnusedFiles() {
    // The time is taken here, so a task that starts late still judges by the moment of the call.
    engine::app().tasks().run([files = _files, now = CachedResourceMeta::Now()] { files->DeleteExpired(now); });
}

bool CacheController::ValidateResourceId(const std::string& resourceId) {
    const std::string_view fault = ResourceFiles::FaultOf(resourceId);
    if (!fault.empty()) Analytics::ReportError(invalid_value, resourceId, std::string(fault));
    return fault.empty();
}

bool CacheController::IsResourceCached(const std::string& resourceId) const {
    return ValidateResourceId(resourceId) && _files->Exists(resourceId);
}

bool CacheController::ProvideResourcePath(const std::string& resourceId, std::string& path) const {
    const bool isCached = IsResourceCached(resourceId);
    path = isCached ? GetPathToCachedFile(resourceId) : "";
    return isCached;
}

void CacheController::ProvideResourceAsBytesArray(const std::string& resourceId, int timeOutSeconds,
                                                  std::function<void(Bytes)> onSuccess,
                                                  std::function<void()> onFailed) {
    // In this case onFailed runs before the method returns.
    if (!IsResourceCached(resourceId)) return onFailed();
    const auto read = engine::app().tasks().run([files = _files, resourceId, now = CachedResourceMeta::Now()] {
        auto content = files->Read(resourceId);
        // Apart, as it may have to wait for others that are written.
        if (content)
            engine::app().tasks().run([=] {
                files->ChangeMeta(resourceId, true, [&](CachedResourceMeta& meta) { meta.LastAccessTimeUtc = now; });
            });
        return content;
    });
    engine::app().routines().start(Await(read, timeOutSeconds, std::move(onSuccess), std::move(onFailed)));
}

std::optional<CachedResourceMeta> CacheController::GetCachedResourceMeta(const std::string& resourceId) const {
    return ValidateResourceId(resourceId) ? _files->ReadMeta(resourceId) : std::nullopt;
}

void CacheController::CacheResource(const std::string& resourceId, Bytes resourceContent, CachedResourceMeta meta,
                                    std::function<void(bool)> onCachedStateUpdated) {
    if (!ValidateResourceId(resourceId)) return onCachedStateUpdated(false);
    // A multiset, because writes of one id can overlap: two calls make two entries, and the id
    // counts as being written until both have ended.
    _cachingResources.insert(resourceId);
    // Overlapping writes of an id take their tokens from the same stop source, so one clearing
    // calls them all off.
    engine::app().tasks().run([files = _files, controller = engine::Ref(this), resourceId,
                               content = std::move(resourceContent), meta = std::move(meta),
                               calledOff = _writes[resourceId].get_token(),
                               onCachedStateUpdated = std::move(onCachedStateUpdated)] {
        const bool isWritten = files->Write(resourceId, content, meta, calledOff);
        engine::app().post([=] {
            // Without the controller the callback is dropped too.
            if (!controller) return;
            // Takes out one entry, where erase by key would take all. With two writes running, the
            // first to end leaves one entry and the stop source; the second removes both.
            controller->_cachingResources.extract(resourceId);
            if (!controller->IsCachingResource(resourceId)) controller->_writes.erase(resourceId);
            onCachedStateUpdated(isWritten);
        });
    });
}

void CacheController::UpdateResourceExpirationSeconds(const std::string& resourceId, int expirationSeconds) {
    engine::app().tasks().run([files = _files, resourceId, expirationSeconds] {
        files->ChangeMeta(resourceId, false,
                          [&](CachedResourceMeta& meta) { meta.ExpirationSeconds = expirationSeconds; });
    });
}

void CacheController::ClearCachedResource(const std::string& resourceId) {
    if (!ValidateResourceId(resourceId)) return;
    // The source leaves the map, so a write that starts after this gets a new one and isn't called
    // off.
    if (auto writes = _writes.extract(resourceId)) writes.mapped().request_stop();
    _files->Delete(resourceId);
    Analytics::SendResourceStateChanged(resourceId, ResourceState::invalidated);
}

void CacheController::CacheCoord(const std::string& coordContent) {
    const std::filesystem::path path = _files->PathOf(CoordFileName);
    Analytics::Guard(write_exception, path, [&] {
        std::filesystem::create_directories(path.parent_path());
        engine::NewFile(path, std::as_bytes(std::span(coordContent))).putInPlace();
    });
}

std::string CacheController::GetCoordsContent() const {
    const std::filesystem::path path = _files->PathOf(CoordFileName);
    std::string content;
    // A missing file gives an empty text without a report; a failed read is reported and gives the
    // same.
    if (std::filesystem::exists(path))
        Analytics::Guard(no_file, path, [&] {
            const Bytes bytes = engine::loadFile(path);
            content.assign(reinterpret_cast<const char*>(bytes.data()), bytes.size());
        });
    return content;
}

void CacheController::ClearCoordsContent() {
    const std::filesystem::path path = _files->PathOf(CoordFileName);
    // remove doesn't throw for a missing file, so clearing twice reports nothing.
    Analytics::Guard(delete_exeption, path, [&] { std::filesystem::remove(path); });
}

}  // namespace quillora::qgas
