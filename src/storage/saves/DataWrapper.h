#pragma once

#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/platform/Saves.h"
#include "storage/record/GeneratedContainer.h"
#include "storage/saves/AnalyticEvents.h"
#include "storage/saves/IO.h"

namespace quillora::storage {

/// What all data wrappers share, whatever their record. `LocalStorage` makes them.
class DataWrapperCore : public std::enable_shared_from_this<DataWrapperCore> {
public:
    virtual ~DataWrapperCore() = default;
    bool IsExistsOnDisk() const { return _io->IsExists(_path); }

protected:
    virtual void OnInitialize() {}

    std::shared_ptr<IO> _io;
    std::shared_ptr<AnalyticEvents> _analytic;
    std::string _path;

private:
    friend class LocalStorage;
    void Initialize(std::shared_ptr<IO> io, std::shared_ptr<AnalyticEvents> analytic, std::string path);
};

/// One saved record: how it is made, read, repaired and written. Override only what differs.
template <class T>
class DataWrapperBase : public DataWrapperCore {
public:
    /// The cached record, which the owner changes in place before writing it.
    virtual T& Data() = 0;
    WriteResult Write() { return Write(Data()); }
    /// The record may change again as soon as this returns.
    engine::Task<WriteResult> WriteAsync(std::stop_token token = {}) { return WriteAsync(Data(), std::move(token)); }

    // Of another record; the cached one stays. What the disk refuses, of either, is written again when there may be
    // room.
    WriteResult Write(const T& data) {
        ++_writes;
        const auto result =
            std::make_shared<WriteResult>(WriteResult{WriteFailureReason::Undefined, {}, Backups(_path)});
        engine::app().saves().save(_path, Writer(Serialize(data), result));
        if (!result->IsSuccess()) OnWriteFailed(*result);
        return *result;
    }
    engine::Task<WriteResult> WriteAsync(const T& data, std::stop_token token = {}) {
        if (engine::app().saves().isTogether(_path)) {
            const engine::Completion<WriteResult> done;
            done.complete(Write(data));
            return done.task();
        }
        const Bytes bytes = Serialize(data);
        const auto onFailed = [=, this, weak = weak_from_this(), write = ++_writes](const WriteResult& result) {
            const auto alive = weak.lock();
            if (!alive) return;
            if (result.IsRefused() && write == _writes) engine::app().saves().saveLater(_path, Writer(bytes));
            OnWriteFailed(result);
        };
        return _io->WriteAsync(_path, bytes, std::move(token), onFailed);
    }

    /// Deletes the record's files and begins it anew. The old ones may stay until a deed ends, or the disk lets them
    /// go.
    void Delete() {
        _data.emplace(Create());
        DeleteFiles();
    }

protected:
    void DeleteFiles() {
        ++_writes;
        _io->DeleteFileWithBackups(_path);
    }
    virtual T Create() { return T(); }
    /// False, or no record, when the bytes are of no use.
    virtual bool TryDeserialize(std::span<const std::byte> bytes, std::optional<T>& data) {
        return GeneratedContainer<T>::DeserializeContainerSafe(bytes, data);
    }
    /// Nothing when it can't be done.
    virtual Bytes Serialize(const T& data) {
        Bytes bytes;
        std::string error;
        if (!GeneratedContainer<T>::SerializeContainerSafe(data, bytes, &error)) engine::Log::error(error);
        return bytes;
    }
    /// Repairs a record that was read.
    virtual void ValidateDataAfterRead(T&) {}
    /// There are files, but none of them gave a record. The result is that of the newest one.
    virtual T OnReadFailed(const ReadResult&) { return Create(); }
    /// On the main thread.
    virtual void OnWriteFailed(const WriteResult&) {}

    /// The record of the newest file that gives one.
    T HandleReadResult(const ReadResult& newest) {
        std::optional<ReadResult> older;
        for (const ReadResult* read = &newest; read; read = older ? &*older : nullptr) {
            if (std::optional<T> data; read->IsSuccess() && TryDeserialize(read->Bytes, data) && data) {
                if (older) _analytic->SendBackupSuccessfullyRestored(newest, _path);
                ValidateDataAfterRead(*data);
                return std::move(*data);
            }
            older = newest.GetBackups();
        }
        return OnReadFailed(newest);
    }

    std::optional<T> _data;

private:
    std::function<bool()> Writer(Bytes bytes, std::shared_ptr<WriteResult> answer = nullptr) const {
        return [io = _io, path = _path, bytes = std::move(bytes), answer] {
            const WriteResult result = io->Write(path, bytes);
            if (answer) *answer = result;
            return !result.IsRefused();
        };
    }

    int _writes = 0;  // also deletions, so that an earlier write that fails later doesn't come back
};

/// Reads its record when somebody first asks for it, and keeps it.
template <class T>
class LazyDataWrapper : public DataWrapperBase<T> {
public:
    T& Data() override {
        if (!this->_data) this->_data.emplace(ReadOrCreate());
        return *this->_data;
    }

private:
    T ReadOrCreate() {
        return this->IsExistsOnDisk() ? this->HandleReadResult(this->_io->Read(this->_path)) : this->Create();
    }
};

/// Begins to read its record as soon as it is made; the record is created, read and repaired on another thread.
template <class T>
class AsyncDataWrapper : public DataWrapperBase<T> {
public:
    /// Waits until the record is there.
    T& Data() override {
        if (!this->_data)
            this->_data.emplace(_readOrCreateAsync ? std::exchange(_readOrCreateAsync, {}).get() : this->Create());
        return *this->_data;
    }
    /// Reads it anew.
    engine::Task<T> ReadOrCreateAsync(std::stop_token token = {}) {
        return engine::app().tasks().run([this, token, alive = this->shared_from_this()] {
            if (!this->IsExistsOnDisk()) return this->Create();
            return this->HandleReadResult(this->_io->ReadAsync(this->_path, token).get());
        });
    }
    void Delete() {
        Data();  // or what is still being read would come back
        DataWrapperBase<T>::Delete();
    }

protected:
    void OnInitialize() override { _readOrCreateAsync = ReadOrCreateAsync(); }

private:
    engine::Task<T> _readOrCreateAsync;
};

}  // namespace quillora::storage
