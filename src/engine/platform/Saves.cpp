#include "engine/platform/Saves.h"

#include <algorithm>
#include <fstream>

#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/platform/Files.h"

namespace engine {

namespace {

/// What a few ends of a game take until each record has all its backups.
constexpr std::uintmax_t MostReserved = 256 << 10;

std::uintmax_t sizeOf(const std::filesystem::path& path) {
    std::error_code missing;
    const std::uintmax_t size = std::filesystem::file_size(path, missing);
    return missing ? 0 : size;
}

/// As far as there is room.
void fill(const std::filesystem::path& path, std::uintmax_t size) {
    const std::string block(4096, ' ');
    std::ofstream file(path, std::ios::binary | std::ios::app);
    while (file && static_cast<std::uintmax_t>(file.tellp()) < size) file << block << std::flush;
}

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

auto findDeed(auto& deeds, const std::string& name) {
    return std::ranges::find_if(deeds, [&](const auto& deed) { return deed.contains(name); });
}

}  // namespace

Saves::Saves(const std::filesystem::path& folder) : _reserve(folder / "reserve") {
    FileBatch::begin(folder);
    reserveRoom();
}
Saves::~Saves() = default;

/// Half of what there is at most: all other saves need room too.
void Saves::reserveRoom() const {
    std::error_code unknown;
    const std::uintmax_t free = std::filesystem::space(_reserve.parent_path(), unknown).available;
    fill(_reserve, std::min(MostReserved, free / 2));
}

void Saves::save(const std::string& name, Write write) {
    if (const auto waiting = findDeed(_waiting, name); waiting != _waiting.end()) {
        Deed deed = std::move(*waiting);
        _waiting.erase(waiting);
        deed.insert_or_assign(name, std::move(write));
        return repeat(deed);
    }
    const bool isWritten = attempt(write);
    forget(name);  // an earlier try on another thread may have failed just now
    if (_batch && (isWritten || _batch->isRefused()))
        _deed.insert_or_assign(name, std::move(write));
    else if (!isWritten)
        _waiting.push_back({{name, std::move(write)}});
}

void Saves::saveLater(const std::string& name, Write write) {
    if (!_deed.contains(name) && findDeed(_waiting, name) == _waiting.end())
        _waiting.push_back({{name, std::move(write)}});
}

void Saves::saveFile(const std::filesystem::path& path, std::span<const std::byte> content) {
    change(path, [path, content = std::vector(content.begin(), content.end())] {
        createFolders(path.parent_path());
        replaceFile(path, content);
    });
}

void Saves::removeFile(const std::filesystem::path& path) {
    change(path, [path] { engine::removeFile(path); });
}

void Saves::change(const std::filesystem::path& path, std::function<void()> change) {
    const auto error = std::make_shared<std::exception_ptr>();
    save(path, [change = std::move(change), error] {
        *error = nullptr;  // of an earlier try
        try {
            change();
            return true;
        } catch (const std::filesystem::filesystem_error&) {
            *error = std::current_exception();
            return false;
        }
    });
    if (*error) std::rethrow_exception(*error);
}

void Saves::forget(const std::string& name) {
    _deed.erase(name);
    for (Deed& deed : _waiting) deed.erase(name);
}

AtEnd Saves::together() {
    if (_batch) return {};
    _batch = std::make_unique<FileBatch>();
    return AtEnd([this] { finish(); });
}

bool Saves::isTogether(const std::string& name) const {
    return _batch || findDeed(_waiting, name) != _waiting.end();
}

void Saves::repeatFailed() {
    FileBatch::finish();
    for (const Deed& deed : std::exchange(_waiting, {})) repeat(deed);
    // What a pause still has to save on other threads needs the room itself.
    if (!app().isPaused()) reserveRoom();
}

void Saves::repeat(const Deed& deed) {
    // A save that belongs to no other leaves a quarter of the reserve to those that do.
    const bool mayTakeReserve = deed.size() > 1 || sizeOf(_reserve) > MostReserved / 4;
    const AtEnd end = mayTakeReserve ? together() : AtEnd();
    for (const auto& [name, write] : deed) save(name, write);
}

void Saves::finish() {
    Deed deed = std::exchange(_deed, {});
    const bool isDone = tryCommit(*_batch);
    _batch.reset();
    if (isDone) return;
    const std::uintmax_t reserved = sizeOf(_reserve);
    if (std::error_code none; !std::filesystem::remove(_reserve, none))
        return void(_waiting.push_back(std::move(deed)));
    repeat(deed);
    fill(_reserve, reserved);
}

}  // namespace engine
