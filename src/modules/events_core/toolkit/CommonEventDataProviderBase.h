#pragma once

#include "modules/events_core/files/PathFilesUtils.h"

namespace quillora::events {

/// One saved file of an event type, whatever record is in it. Every failure is reported under its path.
class CommonEventDataFile {
public:
    using Bytes = std::vector<std::byte>;
    /// False with the reason.
    using Parse = std::function<bool(const Bytes& bytes, std::string& error)>;

    /// The provider must outlive it.
    explicit CommonEventDataFile(const CommonEventBinaryFilesProvider& provider) : _provider(provider) {}
    void Initialize(std::string analyticsSubject, std::string path);

    /// False when there is none or it is of no use. Such a file is put aside, so that no save overwrites it.
    bool Read(const Parse& parse) const;
    /// No bytes leave the file as it is.
    void Write(const Bytes& bytes) const;

private:
    const CommonEventBinaryFilesProvider& _provider;
    std::string _analyticsSubject, _path;
};

/// Keeps one saved record `T` of an event type. After `Read` there always is one.
template <class T>
class CommonEventDataProviderBase {
public:
    explicit CommonEventDataProviderBase(const CommonEventBinaryFilesProvider& provider) : _file(provider) {}
    virtual ~CommonEventDataProviderBase() = default;

    T& Data() { return _data; }
    const T& Data() const { return _data; }
    void Save() { _file.Write(Serialize(_data)); }

protected:
    using Bytes = CommonEventDataFile::Bytes;

    void Initialize(std::string analyticsSubject, std::string path) {
        _file.Initialize(std::move(analyticsSubject), std::move(path));
    }
    void Read() {
        std::optional<T> read;
        const auto parse = [&](const Bytes& bytes, std::string& error) {
            read = TryDeserialize(bytes, error);
            return read.has_value();
        };
        if (!_file.Read(parse)) return CreateNewData();
        _data = *std::move(read);
        AfterRead();
    }

    virtual void CreateNewData() { _data = T{}; }
    /// None comes with the reason.
    virtual std::optional<T> TryDeserialize(const Bytes& bytes, std::string& error) = 0;
    virtual Bytes Serialize(const T& data) = 0;
    virtual void AfterRead() {}

private:
    CommonEventDataFile _file;
    T _data{};
};

}  // namespace quillora::events
