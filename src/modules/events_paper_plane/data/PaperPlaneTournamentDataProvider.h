/*
 * Loads and saves one type of record as a file in the module's folder. Open builds the path and
 * lets the storage create the wrapper; the overrides then turn bytes into a record and back with
 * the module's serializer. Failures in either direction, and failed writes that carry an exception
 * text, go through Report. The aliases at the end give the record types in use.
 */
#pragma once

#include "core/app/ApplicationUtils.h"
#include "core/extensions/Unicode.h"
#include "modules/events_paper_plane/Constants.h"
#include "modules/events_paper_plane/data/PaperPlaneTournamentSerializer.h"
#include "storage/LocalStorage.h"

namespace quillora::paper_plane {

/// One of the module's saved records, with backups. It tells analytics when a file can't be read or written.
template <class T>
class PaperPlaneTournamentDataProvider : public storage::LazyDataWrapper<T> {
public:
    /// `name` may lie in a folder of the module's.
    static std::shared_ptr<PaperPlaneTournamentDataProvider> Open(const storage::LocalStorage& storage,
                                                                  const std::filesystem::path& name) {
        // The folder in a name becomes part of the directory: progress/42 is split into a
        // directory that ends in progress and the file name 42.
        const auto path = utils::ApplicationUtils::OpsSaveDirectory() / Constants::ModuleDirectory / name;
        return storage.CreateDataWrapper<PaperPlaneTournamentDataProvider>(path.parent_path().string(),
                                                                           path.filename().string());
    }

    /// The record stays in memory.
    using storage::DataWrapperBase<T>::DeleteFiles;

protected:
    // Reports at each call that fails, so several damaged copies of one file would give several
    // reports.
    bool TryDeserialize(std::span<const std::byte> bytes, std::optional<T>& data) override {
        std::string error;
        if (PaperPlaneTournamentSerializer::TryDeserialize(bytes, data, &error)) return true;
        Report(modules::FailureReason::parse_error, "TryDeserialize", error);
        return false;
    }
    Bytes Serialize(const T& data) override {
        Bytes bytes;
        std::string error;
        if (!PaperPlaneTournamentSerializer::TrySerialize(data, bytes, &error))
            Report(modules::FailureReason::invalid_value, "Serialize", error);
        return bytes;
    }
    // A failure without an exception text is passed over. Otherwise the name of its reason is
    // joined to SaveData, which keeps the kinds of failure apart in the operation.
    void OnWriteFailed(const storage::WriteResult& result) override {
        if (!result.Exception.empty())
            Report(modules::FailureReason::write_exception,
                   fmt::format("SaveData{}", engine::enumName(result.FailureReason)), result.Exception);
    }

private:
    // The operation starts with the record's own name, so a finish file that can't be read shows
    // up as PaperPlaneTournamentFinishDataProvider.TryDeserialize.
    static void Report(modules::FailureReason reason, std::string_view operation, std::string_view message) {
        // Counted in UTF-16 units, not in bytes: 128 Cyrillic letters stay whole, though they take
        // 256 bytes once they are UTF-8 again.
        constexpr std::size_t LongestMessage = 128;
        Constants::Module.ReportFailure("common_data", reason, fmt::format("{}Provider.{}", T::record.name, operation),
                                        extensions::ToUtf8(extensions::ToUtf16(message).substr(0, LongestMessage)));
    }
};

using PaperPlaneTournamentCommonDataProvider = PaperPlaneTournamentDataProvider<PaperPlaneTournamentCommonData>;
using PaperPlaneTournamentFinishDataProvider = PaperPlaneTournamentDataProvider<PaperPlaneTournamentFinishData>;
using PaperPlaneTournamentEventDataProvider = PaperPlaneTournamentDataProvider<PaperPlaneTournamentEventData>;

}  // namespace quillora::paper_plane
