#pragma once

#include "core/app/ApplicationUtils.h"
#include "game/model/analytics/GameHandledException.h"
#include "storage/LocalStorage.h"

namespace quillora::game {

/// For a record among the game's saves. Reads nothing yet.
template <class Wrapper>
std::shared_ptr<Wrapper> OpenSave(const storage::LocalStorage& storage, const std::string& fileName) {
    return storage.CreateDataWrapper<Wrapper>(utils::ApplicationUtils::SaveDirectory(), fileName);
}

/// Reports every file that can't be read and every record that can't be written.
template <class T>
class DudurazarLazyDataWrapper : public storage::LazyDataWrapper<T> {
protected:
    bool TryDeserialize(std::span<const std::byte> bytes, std::optional<T>& data) override {
        return Try(GameHandledExceptionReason::read_exception, [&] { data = Container::DeserializeContainer(bytes); });
    }
    Bytes Serialize(const T& data) override {
        Bytes bytes;
        Try(GameHandledExceptionReason::write_exception, [&] { bytes = Container::SerializeContainer(data); });
        return bytes;
    }

private:
    using Container = storage::GeneratedContainer<T>;

    static bool Try(GameHandledExceptionReason reason, auto&& convert) {
        try {
            convert();
            return true;
        } catch (const std::exception& error) {
            SendGameHandledException({"T", reason, error});
            return false;
        }
    }
};

/// Keeps one record of the player's progress. Setters change it in memory; whoever ends a moment of progress calls
/// `Save`, which waits until the file is written.
template <class T>
class LocalDataManagerBase {
public:
    virtual ~LocalDataManagerBase() = default;
    void Initialize(const storage::LocalStorage& storage, const std::string& fileName) {
        _dataWrapper = OpenSave<DudurazarLazyDataWrapper<T>>(storage, fileName);
    }

    /// Whoever changes it calls `SetDirty`.
    T& Data() const { return _dataWrapper->Data(); }
    void SetDirty() { _isDirty = true; }
    /// If something has changed since the last successful write, or always.
    virtual void Save(bool force) {
        if ((_isDirty || force) && _dataWrapper->Write().IsSuccess()) _isDirty = false;
    }

protected:
    /// False when it has the value already.
    template <class Value>
    bool Change(Value T::* field, std::type_identity_t<Value> value) {
        if (Data().*field == value) return false;
        Data().*field = std::move(value);
        SetDirty();
        return true;
    }

private:
    std::shared_ptr<DudurazarLazyDataWrapper<T>> _dataWrapper;
    bool _isDirty = false;
};

}  // namespace quillora::game
