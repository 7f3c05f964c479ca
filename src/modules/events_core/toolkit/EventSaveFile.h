#pragma once

#include "core/app/ApplicationUtils.h"
#include "modules/common/failures/ModuleIdentity.h"
#include "storage/LocalStorage.h"

namespace quillora::events {

/// One of an event type's saved records, with backups, which reports when it can't be read or written. `T::FullName`
/// names the record in those reports.
template <class T>
class EventSaveFile : public storage::LazyDataWrapper<T> {
public:
    /// `folder` lies in that of the modules' saves.
    static std::shared_ptr<EventSaveFile> Open(const storage::LocalStorage& storage, modules::ModuleIdentity module,
                                               const std::filesystem::path& folder, const std::string& name) {
        const auto directory = utils::ApplicationUtils::OpsSaveDirectory() / folder;
        auto file = storage.CreateDataWrapper<EventSaveFile>(directory.string(), name);
        file->_module = module;
        return file;
    }

    /// The record stays in memory.
    using storage::DataWrapperBase<T>::DeleteFiles;

protected:
    T OnReadFailed(const storage::ReadResult& result) override {
        Report(modules::FailureReason::read_exception, result.FailureReason);
        return this->Create();
    }
    void OnWriteFailed(const storage::WriteResult& result) override {
        Report(modules::FailureReason::write_exception, result.FailureReason);
    }

private:
    void Report(modules::FailureReason reason, auto cause) const {
        _module.ReportFailure(this->_path, reason, T::FullName, engine::enumName(cause));
    }

    modules::ModuleIdentity _module;
};

}  // namespace quillora::events
