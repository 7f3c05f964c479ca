#include "storage/files/FileBinaryDataProvider.h"

#include "core/app/ApplicationUtils.h"
#include "engine/platform/Files.h"

namespace quillora::data_management {

namespace fs = std::filesystem;

fs::path PathOfKey(const fs::path& folder, const std::string& key) {
    const fs::path inside = fs::path(key).lexically_normal();
    if (key.empty() || inside.is_absolute() || !inside.has_filename() || inside == "." || *inside.begin() == ".." ||
        key.ends_with(engine::NewFile::Suffix))
        throw std::invalid_argument("\"" + key + "\" is no key of a file in " + folder.string());
    return folder / inside;
}

FileBinaryDataProvider::FileBinaryDataProvider(FileDataType dataType, const std::string& subfolder)
    : _path(GetPathForDataType(dataType) / subfolder) {}

fs::path FileBinaryDataProvider::GetPathForDataType(FileDataType dataType) {
    using utils::ApplicationUtils;
    switch (dataType) {
        case FileDataType::GameSave:
            return ApplicationUtils::SaveDirectory();
        case FileDataType::GameContent:
            return ApplicationUtils::GameResources();
        case FileDataType::OpsSave:
            return ApplicationUtils::OpsSaveDirectory();
        case FileDataType::OpsContent:
            return ApplicationUtils::OpsResources();
    }
    throw std::invalid_argument(fmt::format("There is no save path for type: {}", static_cast<int>(dataType)));
}

std::optional<Bytes> FileBinaryDataProvider::GetData(const std::string& key) const {
    try {
        return engine::readFile(PathOfKey(_path, key));
    } catch (const std::invalid_argument&) {
        return std::nullopt;
    }
}

bool FileBinaryDataProvider::SaveData(const std::string& key, std::span<const std::byte> bytes) {
    try {
        const fs::path path = PathOfKey(_path, key);
        fs::create_directories(path.parent_path());
        engine::NewFile(path, bytes).putInPlace();
        return true;
    } catch (const std::exception&) {
        return false;
    }
}

bool FileBinaryDataProvider::RemoveData(const std::string& key) {
    try {
        fs::remove(PathOfKey(_path, key));
        return true;
    } catch (const std::exception&) {
        return false;
    }
}

}  // namespace quillora::data_management
