#pragma once

#include "core/data/PlayerPrefsDataProvider.h"
#include "engine/base/Log.h"
#include "storage/files/CryptoProvider.h"
#include "storage/files/FileBinaryDataProvider.h"

namespace quillora::data_management {

/// A value as bytes and back.
struct BinarySerializer {
    template <class T>
    static Bytes Serialize(const T& data) {
        const std::string text = ToText(data, json::CorvaneJsonProvider());
        const auto bytes = std::as_bytes(std::span(text));
        return {bytes.begin(), bytes.end()};
    }
    /// The default for bytes that hold no such value.
    template <class T>
    static T Deserialize(std::span<const std::byte> bytes, const T& defaultValue = {}) {
        try {
            return FromText<T>({reinterpret_cast<const char*>(bytes.data()), bytes.size()},
                               json::CorvaneJsonProvider());
        } catch (const std::exception&) {
            return defaultValue;
        }
    }
};

struct GZipCompressDataProvider {
    static Bytes Compress(const Bytes& data);
    /// Throws for bytes that aren't gzip.
    static Bytes Decompress(const Bytes& data);
};

/// A store of settings with a file for each. It also reads and writes files elsewhere, by their full path.
class IPathDataProvider : public IDataProvider {
public:
    template <class T>
    void SetValueByFullPath(const std::filesystem::path& fullPath, const T& value) {
        SetTextByFullPath(fullPath, ToText(value, Json()));
    }
    template <class T>
    T GetValueByFullPath(const std::filesystem::path& fullPath, const T& defaultValue = {}) const {
        try {
            const std::string text = GetTextByFullPath(fullPath);
            return text.empty() ? defaultValue : FromText<T>(text, Json());
        } catch (const std::filesystem::filesystem_error&) {
            throw;
        } catch (const std::exception& error) {
            engine::Log::error(std::string("Failed to deserialize. Reason: ") + error.what());
            return defaultValue;
        }
    }
    /// The default also for a damaged file.
    template <class T>
    T GetValue(const std::string& key, const T& defaultValue = {}) const {
        return GetValueByFullPath(GetPath(key), defaultValue);
    }

    virtual std::filesystem::path GetPath(const std::string& key) const { return PathOfKey(_prepath, key); }
    bool HasKey(const std::string& key) const override { return std::filesystem::exists(GetPath(key)); }
    void Delete(const std::string& key) override { std::filesystem::remove(GetPath(key)); }
    void DeleteAll() override;
    void ForceSave() override {}  // every write reaches its file at once

protected:
    /// Throws without a folder.
    IPathDataProvider(std::shared_ptr<json::IJsonProvider> json, std::filesystem::path prepath);

    // How the text of a value becomes the content of its file.
    virtual Bytes Encode(const std::string& text) const = 0;
    virtual std::string Decode(const Bytes& content) const = 0;

    virtual void SetTextByFullPath(const std::filesystem::path& fullPath, const std::string& text);
    std::string GetTextByFullPath(const std::filesystem::path& fullPath) const;
    void SetText(const std::string& key, const std::string& text) override { SetTextByFullPath(GetPath(key), text); }
    std::string GetText(const std::string& key) const override { return GetTextByFullPath(GetPath(key)); }

    const std::filesystem::path _prepath;
};

class BinaryFileDataProvider : public IPathDataProvider {
public:
    /// Makes the folder.
    explicit BinaryFileDataProvider(std::filesystem::path prepath);

protected:
    Bytes Encode(const std::string& text) const override { return BinarySerializer::Serialize(text); }
    std::string Decode(const Bytes& content) const override {
        return BinarySerializer::Deserialize<std::string>(content);
    }
};

/// The same in gzip files.
class CompressedBinaryFileDataProvider : public IPathDataProvider {
public:
    explicit CompressedBinaryFileDataProvider(std::filesystem::path prepath);

    template <class T>
    static Bytes SerializeToBytes(const T& data) {
        return GZipCompressDataProvider::Compress(BinarySerializer::Serialize(data));
    }
    template <class T>
    static T DeserializeBytes(const Bytes& bytes, const T& defaultValue = {}) {
        return BinarySerializer::Deserialize(GZipCompressDataProvider::Decompress(bytes), defaultValue);
    }

protected:
    Bytes Encode(const std::string& text) const override { return SerializeToBytes(text); }
    std::string Decode(const Bytes& content) const override { return DeserializeBytes<std::string>(content); }
};

/// The same, encrypted. In a folder that came with the application it only reads; a write that fails is logged.
class EncryptedFileDataProvider : public IPathDataProvider {
public:
    EncryptedFileDataProvider(std::shared_ptr<json::IJsonProvider> jsonProvider,
                              std::shared_ptr<crypto::ICryptoProvider> cryptoProvider, std::filesystem::path prepath,
                              std::string extension);
    std::filesystem::path GetPath(const std::string& key) const override;

protected:
    Bytes Encode(const std::string& text) const override { return _cryptoProvider->EncryptString(text); }
    std::string Decode(const Bytes& content) const override { return _cryptoProvider->DecryptString(content); }
    void SetTextByFullPath(const std::filesystem::path& fullPath, const std::string& text) override;

private:
    const std::shared_ptr<crypto::ICryptoProvider> _cryptoProvider;
    const std::string _extension;
    bool _isStreaming;
};

/// Keeps settings in the engine's preferences, keys and values encrypted. An empty key or text can't be, and throws.
class EncryptedPrefsDataProvider : public PlayerPrefsDataProvider {
public:
    EncryptedPrefsDataProvider(std::shared_ptr<json::IJsonProvider> jsonProvider,
                               std::shared_ptr<crypto::ICryptoProvider> cryptoProvider);
    void Delete(const std::string& key) override { PlayerPrefsDataProvider::Delete(Encrypt(key)); }
    bool HasKey(const std::string& key) const override { return PlayerPrefsDataProvider::HasKey(Encrypt(key)); }

protected:
    void SetText(const std::string& key, const std::string& text) override {
        PlayerPrefsDataProvider::SetText(Encrypt(key), Encrypt(text));
    }
    std::string GetText(const std::string& key) const override;

private:
    std::string Encrypt(const std::string& text) const { return _cryptoProvider->GetEncryptedString(text); }

    const std::shared_ptr<crypto::ICryptoProvider> _cryptoProvider;
};

}  // namespace quillora::data_management
