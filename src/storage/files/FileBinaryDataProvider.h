#pragma once

#include <filesystem>
#include <optional>
#include <span>
#include <string>

#include "engine/base/Reflect.h"
#include "storage/Bytes.h"

namespace quillora::data_management {

/// The part of the application's files that a store keeps to.
enum class FileDataType { GameSave, GameContent, OpsSave, OpsContent };
ENUM_NAMES(FileDataType, GameSave, GameContent, OpsSave, OpsContent)

/// The file of a key below the folder. Throws for a key that leads out of it.
std::filesystem::path PathOfKey(const std::filesystem::path& folder, const std::string& key);

/// Blocks of bytes under names.
class IBinaryDataProvider {
public:
    virtual ~IBinaryDataProvider() = default;
    /// None when there are none, or they can't be read.
    virtual std::optional<Bytes> GetData(const std::string& key) const = 0;
    virtual bool SaveData(const std::string& key, std::span<const std::byte> bytes) = 0;
    /// Whether they are gone now.
    virtual bool RemoveData(const std::string& key) = 0;
    /// The full path of the key's file.
    virtual std::string GetSaveKey(const std::string& key) const = 0;
};

/// Keeps each block in a file. A key is a path below the store's folder; what leads out of it is refused. Any thread
/// may use it, for different keys at the same time.
class FileBinaryDataProvider : public IBinaryDataProvider {
public:
    FileBinaryDataProvider(FileDataType dataType, const std::string& subfolder);
    static std::filesystem::path GetPathForDataType(FileDataType dataType);

    std::optional<Bytes> GetData(const std::string& key) const override;
    bool SaveData(const std::string& key, std::span<const std::byte> bytes) override;
    bool RemoveData(const std::string& key) override;
    std::string GetSaveKey(const std::string& key) const override { return PathOfKey(_path, key); }

private:
    const std::filesystem::path _path;
};

}  // namespace quillora::data_management
