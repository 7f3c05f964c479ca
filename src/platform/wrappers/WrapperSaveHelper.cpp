/*
 * Keeps each value in up to two files in its key's folder and tells them apart by write time.
 * Saving replaces the older file or fills the free name, so the newest earlier copy stays
 * untouched until the next save. Reading goes from the newest copy to the older one and stops at
 * the first that has bytes. Dates travel the same path, packed into eight bytes.
 */
#include "platform/wrappers/WrapperSaveHelper.h"

#include <cstring>

#include "core/app/ApplicationUtils.h"
#include "engine/app/Application.h"
#include "engine/platform/Files.h"
#include "engine/platform/Saves.h"
#include "platform/analytics/QuilloraAnalytics.h"

namespace quillora::platform {

namespace {

namespace fs = std::filesystem;

constexpr int Copies = 2;
// The low 62 bits hold the ticks; bit 62 is set for UTC.
constexpr std::uint64_t TicksMask = (1ull << 62) - 1;  // above them stands the kind

void Report(HandledExceptionReason reason, const std::string& object, OptionalText message = {}) {
    QuilloraAnalytics::WrappersException("WrapperSaveHelper", reason, object, message);
}

/// The newest first.
std::vector<std::pair<fs::file_time_type, fs::path>> SavedCopies(const fs::path& folder) {
    std::vector<std::pair<fs::file_time_type, fs::path>> copies;
    for (const auto& entry : fs::directory_iterator(folder))
        if (entry.path().extension() == ".bytes") copies.emplace_back(entry.last_write_time(), entry.path());
    // Sorting through reverse iterators puts the latest time in front, so front() is the newest
    // copy and back() the oldest.
    std::sort(copies.rbegin(), copies.rend());
    return copies;
}

}  // namespace

fs::path WrapperSaveHelper::Folder(const std::string& key) {
    return utils::ApplicationUtils::SaveDirectory() / "com.quillora.wrappers" / key;
}

void WrapperSaveHelper::Save(const std::string& key, const ByteArray& value) {
    if (value.empty()) return Delete(key);
    // The lambda owns copies of the key and the bytes, so it can run after the caller's own are
    // gone.
    engine::app().saves().save(Folder(key), [key, value] { return TryToWrite(key, value); });
}

bool WrapperSaveHelper::TryToWrite(const std::string& key, const ByteArray& value) {
    try {
        const fs::path folder = Folder(key);
        engine::createFolders(folder);
        const auto copies = SavedCopies(folder);
        fs::path target = copies.size() < Copies ? folder / "0.bytes" : copies.back().second;
        // With one copy, the free name is taken: if only "0.bytes" exists the target is "1.bytes",
        // and if only "1.bytes" exists it stays "0.bytes". With two, the line above has already
        // chosen the oldest.
        if (copies.size() < Copies && fs::exists(target)) target = folder / "1.bytes";
        engine::NewFile file(target, value);
        // Reading trusts write times alone, so the new file must be later than the present newest
        // even if the device's clock was set back.
        if (!copies.empty()) file.makeNewerThan(copies.front().second);
        file.putInPlace();
        return true;
    } catch (const std::exception& error) {
        Report(HandledExceptionReason::write_exception, key, error.what());
        return false;
    }
}

void WrapperSaveHelper::Save(const std::string& key, core::DateTime value) {
    // The shift binds tighter than the bitwise or: 5 ticks in UTC become 2^62 + 5, and in another
    // kind just 5.
    const std::uint64_t binary = value.Ticks() | static_cast<std::uint64_t>(value.Kind() == core::DateTimeKind::Utc)
                                                     << 62;
    ByteArray bytes(sizeof(binary));
    std::memcpy(bytes.data(), &binary, sizeof(binary));
    Save(key, bytes);
}

void WrapperSaveHelper::Delete(const std::string& key) {
    engine::app().saves().forget(Folder(key));
    try {
        for (const auto& entry : fs::directory_iterator(Folder(key))) fs::remove(entry.path());
    } catch (const std::exception& error) {
        Report(HandledExceptionReason::write_exception, key, std::string("Delete. ") + error.what());
    }
}

bool WrapperSaveHelper::TryToRead(const std::string& key, ByteArray& bytes) {
    bytes.clear();
    const fs::path folder = Folder(key);
    // No folder means that nothing was saved, which is a success with empty bytes.
    if (!fs::exists(folder)) return true;
    for (const auto& [time, path] : SavedCopies(folder)) {
        try {
            bytes = engine::loadFile(path);
            if (!bytes.empty()) return true;
            Report(HandledExceptionReason::no_data, path.filename());
        } catch (const std::exception& error) {
            Report(HandledExceptionReason::read_exception, path.filename(), error.what());
        }
    }
    return false;
}

bool WrapperSaveHelper::TryToRead(const std::string& key, core::DateTime& value) {
    value = {};
    ByteArray bytes;
    if (!TryToRead(key, bytes)) return false;
    if (bytes.empty()) return true;
    std::uint64_t binary;
    // The size is checked before the copy, which would otherwise read past the end of a short
    // file.
    if (bytes.size() != sizeof(binary)) return false;
    std::memcpy(&binary, bytes.data(), sizeof(binary));
    const auto ticks = static_cast<std::int64_t>(binary & TicksMask);
    // 62 bits can hold more than a date allows, so damaged bytes are refused here and the value
    // stays at its default.
    if (ticks > core::DateTime::MaxTicks) return false;
    // Kinds other than UTC were not recorded, so they come back as Unspecified.
    value = core::DateTime(ticks, binary >> 62 == 1 ? core::DateTimeKind::Utc : core::DateTimeKind::Unspecified);
    return true;
}

}  // namespace quillora::platform
