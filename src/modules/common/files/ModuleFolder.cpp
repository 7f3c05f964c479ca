#include "modules/common/files/ModuleFolder.h"

#include "engine/app/Application.h"
#include "engine/platform/Files.h"
#include "engine/platform/Saves.h"

namespace quillora::modules {

namespace fs = std::filesystem;

std::optional<Bytes> ModuleFolder::Read(const std::string& name) const {
    std::error_code unknown;
    if (!fs::exists(_path / name, unknown)) return std::nullopt;
    auto bytes = engine::readFile(_path / name);
    if (bytes && !bytes->empty()) return bytes;
    GiveUp(name, FailureReason::read_exception);
    return std::nullopt;
}

bool ModuleFolder::Write(const std::string& name, std::span<const std::byte> bytes) const {
    constexpr int Attempts = 2;
    if (!CheckDirectory() || bytes.empty()) return false;
    for (int attempt = 0; attempt < Attempts; ++attempt) {
        try {
            engine::app().saves().saveFile(_path / name, bytes);
            return true;
        } catch (const fs::filesystem_error&) {
            _module.ReportFailure(name, FailureReason::write_exception);
        }
    }
    return false;
}

void ModuleFolder::PutAside(const std::string& name) const {
    std::error_code staysWhereItIs;
    fs::rename(_path / name, _path / (name + DamagedSuffix), staysWhereItIs);
}

void ModuleFolder::Delete(const std::string& name) const {
    for (const std::string& file : {name, name + DamagedSuffix}) {
        try {
            engine::app().saves().removeFile(_path / file);
        } catch (const fs::filesystem_error& failure) {
            _module.ReportFailure(name, FailureReason::write_exception, {}, failure.code().message());
        }
    }
}

bool ModuleFolder::CheckDirectory() const {
    std::error_code failure;
    fs::create_directories(_path, failure);
    if (failure)
        _module.ReportFailure(_path.filename().string(), FailureReason::write_exception, {},
                              "Can't create module directory");
    return !failure;
}

void ModuleFolder::GiveUp(const std::string& name, FailureReason reason) const {
    _module.ReportFailure(name, reason);
    PutAside(name);
}

}  // namespace quillora::modules
