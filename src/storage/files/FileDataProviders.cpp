#include "storage/files/FileDataProviders.h"

#include "core/extensions/GZip.h"
#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/platform/Files.h"

namespace quillora::data_management {

namespace fs = std::filesystem;

Bytes GZipCompressDataProvider::Compress(const Bytes& data) {
    return *utils::GZipUtils::Compress(data);
}
std::optional<Bytes> GZipCompressDataProvider::Decompress(const Bytes& data) {
    return utils::GZipUtils::DecompressFile(data);
}

IPathDataProvider::IPathDataProvider(std::shared_ptr<json::IJsonProvider> json, fs::path prepath)
    : IDataProvider(std::move(json)), _prepath(std::move(prepath)) {
    if (_prepath.empty()) throw std::invalid_argument("prepath");
}

void IPathDataProvider::DeleteAll() {
    if (!fs::is_directory(_prepath)) return;
    for (const auto& entry : fs::directory_iterator(_prepath))
        if (entry.is_regular_file()) fs::remove(entry.path());
}

void IPathDataProvider::SetTextByFullPath(const fs::path& fullPath, const std::string& text) {
    engine::NewFile(fullPath, Encode(text)).putInPlace();
}

std::optional<std::string> IPathDataProvider::GetTextByFullPath(const fs::path& fullPath) const {
    return fs::exists(fullPath) ? std::optional(Decode(engine::loadFile(fullPath))) : std::nullopt;
}

void IPathDataProvider::LogUnreadable(const std::exception& error) {
    engine::Log::error(std::string("Failed to deserialize. Reason: ") + error.what());
}

BinaryFileDataProvider::BinaryFileDataProvider(fs::path prepath)
    : IPathDataProvider(std::make_shared<json::CorvaneJsonProvider>(), std::move(prepath)) {
    fs::create_directories(_prepath);
}

std::optional<std::string> BinaryFileDataProvider::GetText(const std::string& key) const {
    return key.empty() ? std::nullopt : std::optional(Decode(engine::loadFile(GetPath(key))));
}

void BinaryFileDataProvider::OnUnreadable(const std::exception& error) const {
    if (dynamic_cast<const fs::filesystem_error*>(&error))
        engine::Log::info(error.what());
    else
        LogUnreadable(error);
}

CompressedBinaryFileDataProvider::CompressedBinaryFileDataProvider(fs::path prepath)
    : IPathDataProvider(std::make_shared<json::CorvaneJsonProvider>(), std::move(prepath)) {}

void CompressedBinaryFileDataProvider::OnUnreadable(const std::exception& error) const {
    if (dynamic_cast<const fs::filesystem_error*>(&error)) throw;
    LogUnreadable(error);
}

EncryptedFileDataProvider::EncryptedFileDataProvider(std::shared_ptr<json::IJsonProvider> jsonProvider,
                                                     std::shared_ptr<crypto::ICryptoProvider> cryptoProvider,
                                                     fs::path prepath, std::string extension)
    // The first argument that is missing is named.
    : IPathDataProvider(jsonProvider, jsonProvider && !cryptoProvider ? throw std::invalid_argument("cryptoProvider")
                                                                      : std::move(prepath)),
      _cryptoProvider(std::move(cryptoProvider)),
      _extension(std::move(extension)) {
    const auto& packaged = engine::app().settings().assets;
    _isStreaming = std::any_of(packaged.begin(), packaged.end(), [this](const fs::path& folder) {
        return _prepath.native().starts_with(folder.native());
    });
}

fs::path EncryptedFileDataProvider::GetPath(const std::string& key) const {
    return PathOfKey(_prepath, _extension.empty() ? key : key + "." + _extension);
}

void EncryptedFileDataProvider::OnUnreadable(const std::exception& error) const {
    if (!dynamic_cast<const fs::filesystem_error*>(&error)) throw;
}

void EncryptedFileDataProvider::SetTextByFullPath(const fs::path& fullPath, const std::string& text) {
    if (!_isStreaming) engine::guarded([&] { IPathDataProvider::SetTextByFullPath(fullPath, text); });
}

void EncryptedFileDataProvider::SetText(const std::string& key, const std::string& text) {
    if (!_isStreaming) engine::guarded([&] { IPathDataProvider::SetText(key, text); });
}

EncryptedPrefsDataProvider::EncryptedPrefsDataProvider(std::shared_ptr<json::IJsonProvider> jsonProvider,
                                                       std::shared_ptr<crypto::ICryptoProvider> cryptoProvider)
    : PlayerPrefsDataProvider(std::move(jsonProvider)), _cryptoProvider(std::move(cryptoProvider)) {
    if (!_cryptoProvider) throw std::invalid_argument("cryptoProvider");
}

std::optional<std::string> EncryptedPrefsDataProvider::GetText(const std::string& key) const {
    const auto text = PlayerPrefsDataProvider::GetText(Encrypt(key));
    return text ? std::optional(_cryptoProvider->GetDecryptedString(*text)) : std::nullopt;
}

}  // namespace quillora::data_management
