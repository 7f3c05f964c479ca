#include "engine/platform/Saves.h"

#include "engine/base/Log.h"
#include "engine/platform/Files.h"

namespace engine {

namespace {

bool attempt(const Saves::Write& write) {
    bool isWritten = false;
    guarded([&] { isWritten = write(); });
    return isWritten;
}

bool tryCommit(FileBatch& batch) {
    if (batch.isRefused()) return false;
    try {
        batch.commit();
        return true;
    } catch (const std::filesystem::filesystem_error& error) {
        Log::warning(error.what());
        return false;
    }
}

}  // namespace

Saves::Saves(std::filesystem::path folder) : _folder(std::move(folder)) {
    FileBatch::finishInterrupted(_folder);
}
Saves::~Saves() = default;

void Saves::save(const std::string& name, Write write) {
    const AtEnd deed = _isDeedWaiting ? together() : AtEnd();
    _failed.erase(name);
    if (!attempt(write))
        _failed.insert_or_assign(name, std::move(write));
    else if (_batch)
        _saved.insert_or_assign(name, std::move(write));
}

void Saves::saveFile(const std::filesystem::path& path, std::span<const std::byte> content) {
    const auto error = std::make_shared<std::exception_ptr>();
    save(path, [path, content = std::vector(content.begin(), content.end()), error] {
        try {
            std::filesystem::create_directories(path.parent_path());
            replaceFile(path, content);
            return true;
        } catch (const std::filesystem::filesystem_error&) {
            *error = std::current_exception();
            return false;
        }
    });
    if (*error) std::rethrow_exception(*error);
}

void Saves::removeFile(const std::filesystem::path& path) {
    forget(path);
    engine::removeFile(path);
}

void Saves::forget(const std::string& name) {
    _saved.erase(name);
    _failed.erase(name);
}

AtEnd Saves::together() {
    if (_batch) return {};
    _batch = std::make_unique<FileBatch>(_folder);
    return AtEnd([this] { finish(); });
}

void Saves::repeatFailed() {
    if (!_failed.empty()) const auto deed = together();
}

void Saves::finish() {
    for (const auto& [name, write] : std::exchange(_failed, {}))
        (!_batch->isRefused() && attempt(write) ? _saved : _failed).insert_or_assign(name, write);
    const auto batch = std::exchange(_batch, nullptr);
    auto saved = std::exchange(_saved, {});
    _isDeedWaiting = !tryCommit(*batch);
    if (_isDeedWaiting) _failed.merge(saved);
}

}  // namespace engine
