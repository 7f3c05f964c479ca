#pragma once

#include <optional>
#include <unordered_map>
#include <vector>

#include "engine/base/Log.h"
#include "localization/packages/HashValue.h"
#include "localization/packages/QlrFormat.h"

namespace quillora::packages {

/// Reads the resources of one package, any number of them, by name or by the hash of the name. One thread at a time.
class QlrPackageParserBase {
public:
    virtual ~QlrPackageParserBase() = default;

    // False when there is no such package or it is damaged.
    bool Initialize(const std::filesystem::path& path);
    bool Initialize(Bytes bytes);
    bool Initialize(std::unique_ptr<std::istream> stream);
    void Dispose() { _resourceStream.reset(); }

    // None when there is no such resource or it is damaged.
    std::optional<Bytes> ResourceBytes(std::string_view name) { return ResourceBytes(HashValue::Hash(name)); }
    std::optional<Bytes> ResourceBytes(std::uint32_t hash);
    bool TryGetResourceBytes(std::uint32_t hash, Bytes& bytes);
    bool TryGetResourceString(std::string_view name, std::string& text, TextEncoding encoding = TextEncoding::Utf8) {
        return TryGetResourceString(HashValue::Hash(name), text, encoding);
    }
    bool TryGetResourceString(std::uint32_t hash, std::string& text, TextEncoding encoding = TextEncoding::Utf8);

    bool ContainsHash(std::uint32_t hash) const { return GetResourceHeader(hash) != nullptr; }
    /// The number of files in a category; -1 when it isn't known.
    int CategoryCount(std::uint32_t hash) const;

protected:
    virtual const QLRResourceHeader* GetResourceHeader(std::uint32_t hash) const = 0;
    virtual const QLRCategoryHeader* GetCategoryHeader(std::uint32_t hash) const = 0;
    virtual void KeepResources(std::vector<QLRResourceHeader> headers) = 0;
    virtual void KeepCategories(std::vector<QLRCategoryHeader> headers) = 0;
    virtual bool AcceptsNoResources() const { return false; }
    /// A table ends before its last entry.
    virtual void OnCutTable() const {}

private:
    Bytes _bytes;  // of a package in memory
    std::unique_ptr<std::istream> _resourceStream;
    QLRDataType _dataType{};
    std::uint64_t _dataOffset = 0;
};

// How a table is kept. Of entries with the same hash the first one counts.

/// In the order of the file; a look-up goes through it.
template <class Header>
class HeaderList {
public:
    void Keep(std::vector<Header> headers) { _headers = std::move(headers); }
    const Header* Find(std::uint32_t hash) const {
        const auto found =
            std::find_if(_headers.begin(), _headers.end(), [&](const Header& one) { return one.hash_name == hash; });
        return found == _headers.end() ? nullptr : &*found;
    }
    const std::vector<Header>& All() const { return _headers; }

private:
    std::vector<Header> _headers;
};

/// For many look-ups.
template <class Header>
class HeaderSet {
public:
    void Keep(const std::vector<Header>& headers) {
        for (const Header& header : headers) _headers.try_emplace(std::uint32_t{header.hash_name}, header);
    }
    const Header* Find(std::uint32_t hash) const {
        const auto found = _headers.find(hash);
        return found == _headers.end() ? nullptr : &found->second;
    }

private:
    std::unordered_map<std::uint32_t, Header> _headers;
};

/// Not at all.
template <class Header>
struct NoHeaders {
    void Keep(const std::vector<Header>&) {}
    const Header* Find(std::uint32_t) const { return nullptr; }
};

template <class Resources, class Categories>
class QlrPackageParserWith : public QlrPackageParserBase {
protected:
    const QLRResourceHeader* GetResourceHeader(std::uint32_t hash) const override { return _resources.Find(hash); }
    const QLRCategoryHeader* GetCategoryHeader(std::uint32_t hash) const override { return _categories.Find(hash); }
    void KeepResources(std::vector<QLRResourceHeader> headers) override { _resources.Keep(std::move(headers)); }
    void KeepCategories(std::vector<QLRCategoryHeader> headers) override { _categories.Keep(std::move(headers)); }

    Resources _resources;
    Categories _categories;
};

using SimpleQlrPackageParser = QlrPackageParserWith<HeaderList<QLRResourceHeader>, NoHeaders<QLRCategoryHeader>>;
using QuickQlrPackageParser = QlrPackageParserWith<HeaderSet<QLRResourceHeader>, NoHeaders<QLRCategoryHeader>>;
using CategorizedSimpleQlrPackageParser =
    QlrPackageParserWith<HeaderList<QLRResourceHeader>, HeaderList<QLRCategoryHeader>>;
using CategorizedQuickQlrPackageParser =
    QlrPackageParserWith<HeaderSet<QLRResourceHeader>, HeaderSet<QLRCategoryHeader>>;
using CategoriesOnlyQlrPackageParser = QlrPackageParserWith<NoHeaders<QLRResourceHeader>, HeaderSet<QLRCategoryHeader>>;

/// The usual one. It can also unpack a whole package, to look into it.
class QLRPackageParser : public CategorizedSimpleQlrPackageParser {
public:
    /// By the names that the package's description gives; false without one, or when a resource is missing.
    bool UnpackByContentFile(const std::filesystem::path& destination);
    /// By the hashes of the names.
    void UnpackByHashes(const std::filesystem::path& destination);

protected:
    bool AcceptsNoResources() const override { return true; }
    void OnCutTable() const override { engine::Log::error("A table of the package is cut short"); }

private:
    std::optional<struct QlrContentData> FindContent();
};

}  // namespace quillora::packages
