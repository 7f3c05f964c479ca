#pragma once

#include "modules/events_core/toolkit/EventSaveFile.h"
#include "modules/events_stages/SavedStages.h"

namespace quillora::stages {

/// A saved record of which the holder knows only the part that all types share.
template <class Part>
class ISavedPart {
public:
    virtual ~ISavedPart() = default;
    /// Change it in place, then save.
    virtual Part& Data() = 0;
    /// Doesn't wait for the disk.
    virtual void Save() = 0;
    virtual void SaveAndWait() = 0;
    /// The files. A view that is on its way out may still use the record, but saves it in vain.
    virtual void Delete() = 0;
};

/// All files of a type.
class IStagesFiles {
public:
    virtual ~IStagesFiles() = default;
    virtual ISavedPart<SavedType>& Type() = 0;
    // Opened anew each time; one that is used for long is kept by its event.
    virtual std::unique_ptr<ISavedPart<SavedEvent>> OpenEvent(std::uint32_t eventId) const = 0;
    virtual std::unique_ptr<ISavedPart<SavedPackages>> OpenPackages(std::uint32_t eventId) const = 0;
};

/// The record may have `Bits`, which are unpacked while it is in memory, and `Repair`, for one that was just read.
template <class Record, class Part>
class SavedPart : public ISavedPart<Part> {
public:
    /// An older version kept the record in a single file of that name.
    SavedPart(const storage::LocalStorage& storage, modules::ModuleIdentity module, const std::filesystem::path& folder,
              const std::string& name) {
        const auto directory = utils::ApplicationUtils::OpsSaveDirectory() / folder;
        if (const auto single = directory / name; std::filesystem::is_regular_file(single))
            storage.Migration().TryMigrate({name, directory.string(), {single.string()}});
        _file = events::EventSaveFile<Record>::Open(storage, module, folder, name);
    }

    Record& Data() override {
        Record& data = _file->Data();
        if (std::exchange(_isRead, true)) return data;
        if constexpr (requires { Record::Bits(); }) ReadBits(data);
        if constexpr (requires { data.Repair(); }) data.Repair();
        return data;
    }
    void Save() override {
        if (Pack()) _file->WriteAsync();
    }
    void SaveAndWait() override {
        if (Pack()) _file->Write();
    }
    void Delete() override {
        _isDeleted = true;
        _file->DeleteFiles();
    }

private:
    bool Pack() {
        if constexpr (requires { Record::Bits(); }) WriteBits(Data());
        return !_isDeleted;
    }

    std::shared_ptr<events::EventSaveFile<Record>> _file;
    bool _isRead = false, _isDeleted = false;
};

/// The usual folders of a type with these three records.
template <class TypeRecord, class EventRecord, class PackagesRecord>
class StagesFiles : public IStagesFiles {
public:
    StagesFiles(const storage::LocalStorage& storage, modules::ModuleIdentity module, std::filesystem::path folder)
        : _storage(storage),
          _module(module),
          _folder(std::move(folder)),
          _type(storage, module, _folder, "common_data") {}

    SavedPart<TypeRecord, SavedType>& Type() override { return _type; }
    std::unique_ptr<ISavedPart<SavedEvent>> OpenEvent(std::uint32_t eventId) const override {
        return Open<EventRecord, SavedEvent>("events", eventId);
    }
    std::unique_ptr<ISavedPart<SavedPackages>> OpenPackages(std::uint32_t eventId) const override {
        return Open<PackagesRecord, SavedPackages>("events/event_packages", eventId);
    }

    /// For a record that only this type has.
    template <class Record, class Part = Record>
    std::unique_ptr<SavedPart<Record, Part>> Open(const char* folder, std::uint32_t eventId) const {
        return std::make_unique<SavedPart<Record, Part>>(_storage, _module, _folder / folder, std::to_string(eventId));
    }

private:
    const storage::LocalStorage& _storage;
    const modules::ModuleIdentity _module;
    const std::filesystem::path _folder;
    SavedPart<TypeRecord, SavedType> _type;
};

}  // namespace quillora::stages
