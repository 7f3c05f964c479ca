#pragma once

#include "core/data/PlayerPrefsDataProvider.h"
#include "storage/files/CryptoProvider.h"
#include "storage/files/FileBinaryDataProvider.h"

namespace quillora::data_management {

/// A value as bytes and back. Bytes stay as they are.
struct BinarySerializer {
    template <class T>
    static Bytes Serialize(const T& data) {
        const std::string text = ToText(data, json::CorvaneJsonProvider(), true);
        const auto bytes = std::as_bytes(std::span(text));
        return {bytes.begin(), bytes.end()};
    }
    /// Throws for bytes that hold no such value.
    template <class T>
    static T Read(std::span<const std::byte> bytes) {
        const std::string text(reinterpret_cast<const char*>(bytes.data()), bytes.size());
        return FromText<T>(text, json::CorvaneJsonProvider(), true);
    }
    /// The default for them.
    template <class T>
    static T Deserialize(std::span<const std::byte> bytes, const T& defaultValue = {}) {
        try {
            return Read<T>(bytes);
        } catch (const std::exception&) {
            return defaultValue;
        }
    }
};

struct GZipCompressDataProvider {
    static Bytes Compress(const Bytes& data);
    /// None for no bytes. Throws for those that aren't gzip.
    static std::optional<Bytes> Decompress(const Bytes& data);
};

/// A store of settings with a file for each. It also reads and writes files elsewhere, by their full path.
class IPathDataProvider : public IDataProvider {
public:
    template <class T>
    void SetValueByFullPath(const std::filesystem::path& fullPath, const T& value) {
        SetTextByFullPath(fullPath, ToText(value, Json(), KeepsBytes()));
    }
    template <class T>
    T GetValueByFullPath(const std::filesystem::path& fullPath, const T& defaultValue = {}) const {
        return Read([&] { return GetTextByFullPath(fullPath); }, defaultValue);
    }

    virtual std::filesystem::path GetPath(const std::string& key) const { return PathOfKey(_prepath, key); }
    bool HasKey(const std::string& key) const override { return !key.empty() && std::filesystem::exists(GetPath(key)); }
    void Delete(const std::string& key) override { std::filesystem::remove(GetPath(key)); }
    void DeleteAll() override;
    void ForceSave() override {}  // every write reaches its file at once

protected:
    static void LogUnreadable(const std::exception& error);

    /// Throws without a folder.
    IPathDataProvider(std::shared_ptr<json::IJsonProvider> json, std::filesystem::path prepath);

    // How the text of a value becomes the content of its file.
    virtual Bytes Encode(const std::string& text) const = 0;
    virtual std::string Decode(const Bytes& content) const = 0;

    virtual void SetTextByFullPath(const std::filesystem::path& fullPath, const std::string& text);
    std::optional<std::string> GetTextByFullPath(const std::filesystem::path& fullPath) const;
    void SetText(const std::string& key, const std::string& text) override { SetTextByFullPath(GetPath(key), text); }
    std::optional<std::string> GetText(const std::string& key) const override {
        return key.empty() ? std::nullopt : GetTextByFullPath(GetPath(key));
    }

    const std::filesystem::path _prepath;
};

/// What can't be read, or isn't there, is logged and gives the default.
class BinaryFileDataProvider : public IPathDataProvider {
public:
    /// Makes the folder.
    explicit BinaryFileDataProvider(std::filesystem::path prepath);

protected:
    bool KeepsBytes() const override { return true; }
    void OnUnreadable(const std::exception& error) const override;
    std::optional<std::string> GetText(const std::string& key) const override;
    Bytes Encode(const std::string& text) const override { return BinarySerializer::Serialize(text); }
    std::string Decode(const Bytes& content) const override { return BinarySerializer::Read<std::string>(content); }
};

/// The same in gzip files. A file that the device won't read throws.
class CompressedBinaryFileDataProvider : public IPathDataProvider {
public:
    explicit CompressedBinaryFileDataProvider(std::filesystem::path prepath);

    template <class T>
    static Bytes SerializeToBytes(const T& data) {
        return GZipCompressDataProvider::Compress(BinarySerializer::Serialize(data));
    }
    template <class T>
    static T DeserializeBytes(const Bytes& bytes, const T& defaultValue = {}) {
        try {
            return BinarySerializer::Read<T>(GZipCompressDataProvider::Decompress(bytes).value());
        } catch (const std::exception& error) {
            LogUnreadable(error);
            return defaultValue;
        }
    }

protected:
    bool KeepsBytes() const override { return true; }
    void OnUnreadable(const std::exception& error) const override;
    Bytes Encode(const std::string& text) const override { return SerializeToBytes(text); }
    std::string Decode(const Bytes& content) const override {
        return BinarySerializer::Read<std::string>(GZipCompressDataProvider::Decompress(content).value());
    }
};

/// The same, encrypted. In a folder that came with the application it only reads; a write that fails is logged. What
/// doesn't decrypt throws.
class EncryptedFileDataProvider : public IPathDataProvider {
public:
    EncryptedFileDataProvider(std::shared_ptr<json::IJsonProvider> jsonProvider,
                              std::shared_ptr<crypto::ICryptoProvider> cryptoProvider, std::filesystem::path prepath,
                              std::string extension);
    std::filesystem::path GetPath(const std::string& key) const override;

protected:
    Bytes Encode(const std::string& text) const override { return _cryptoProvider->EncryptString(text); }
    std::string Decode(const Bytes& content) const override { return _cryptoProvider->DecryptString(content); }
    void OnUnreadable(const std::exception& error) const override;
    void SetTextByFullPath(const std::filesystem::path& fullPath, const std::string& text) override;
    void SetText(const std::string& key, const std::string& text) override;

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
    std::optional<std::string> GetText(const std::string& key) const override;

private:
    std::string Encrypt(const std::string& text) const { return _cryptoProvider->GetEncryptedString(text); }

    const std::shared_ptr<crypto::ICryptoProvider> _cryptoProvider;
};

}  // namespace quillora::data_management
