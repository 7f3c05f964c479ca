/*
 * Defines what the device stores about catalogs and downloaded levels, and how those records are
 * loaded and saved. Each record type lists its persisted members in `record`, and a wrapper built
 * on `LazyDataWrapper` holds one such record. Failed reads and writes end in the shared reporting
 * base, which sends them to analytics under the name of the wrapper concerned.
 */
#pragma once

#include "game_data/catalogs/CatalogRecords.h"
#include "platform/analytics/QuilloraAnalytics.h"
#include "storage/LocalStorage.h"
#include "storage/record/Dictionary.h"
#include "storage/record/SerializationFacade.h"

namespace kelda::vexa {

using quillora::storage::Dictionary;

/// The catalog of one locale, as the device keeps it.
struct VexaCatalogStorageDataElement {
    std::string Etag;  ///< under which the server knows it; empty for a built-in one
    VexaRegularCatalogServerData Catalog;
    // Decides what an update may do with the entry: `UpdateLocalCatalogs` chooses anew only where
    // this is false, so a downloaded catalog is never swapped for a built-in one there.
    bool RemoteCatalog = false;  ///< came from the server

    static constexpr auto record = describe(
        ClassId{7}, "VexaCatalogStorageDataElement", field<1>(&VexaCatalogStorageDataElement::Etag),
        field<2>(&VexaCatalogStorageDataElement::Catalog), field<3>(&VexaCatalogStorageDataElement::RemoteCatalog));
};

/// By locale.
using StoredCatalogs = Dictionary<std::string, VexaCatalogStorageDataElement>;

struct VexaCatalogsStorageData {
    // Kept apart by type, so that one locale can have an entry in both, each with its own etag.
    StoredCatalogs Catalogs, MultiplayerCatalogs;

    static constexpr auto record =
        describe(ContainerId{2}, ClassId{6}, "VexaCatalogsStorageData", field<1>(&VexaCatalogsStorageData::Catalogs),
                 field<2>(&VexaCatalogsStorageData::MultiplayerCatalogs));
};

/// The levels whose files have been downloaded.
struct VexaCachedLevelsMeta {
    std::vector<VexaLevel> CachedLevels;

    static constexpr auto record =
        describe(ContainerId{3}, ClassId{8}, "VexaCachedLevelsMeta", array<1>(&VexaCachedLevelsMeta::CachedLevels));
};

class VexaSerializer : public quillora::storage::SerializationFacade<VexaSerializer, VexaRegularCatalogServerData,
                                                                     VexaCatalogsStorageData, VexaCachedLevelsMeta> {};

/// Reports when no file can be read and when one can't be written.
template <class T>
class ReportingDataWrapper : public quillora::storage::LazyDataWrapper<T> {
protected:
    explicit ReportingDataWrapper(std::string_view source) : _source(source) {}

    // The game goes on with an empty record after a failed read. For catalogs this means that no
    // locale has an entry, and `VexaCatalogDataProvider::OnInitialize` then fills in the built-in
    // general ones.
    T OnReadFailed(const quillora::storage::ReadResult& result) override {
        Report(quillora::platform::HandledExceptionReason::read_exception, engine::enumName(result.FailureReason));
        return {};
    }
    // Only reports. The code that called `Write` learns of the failure from its result and has to
    // react itself.
    void OnWriteFailed(const quillora::storage::WriteResult& result) override {
        Report(quillora::platform::HandledExceptionReason::write_exception, engine::enumName(result.FailureReason));
    }

private:
    void Report(quillora::platform::HandledExceptionReason reason, std::string_view message) {
        quillora::platform::QuilloraAnalytics::GameHandledException(_source, reason, {}, message);
    }
    // A view that copies nothing, so the text must outlive the wrapper; both wrappers below pass
    // string literals.
    const std::string_view _source;
};

class CatalogsStorageDataWrapper : public ReportingDataWrapper<VexaCatalogsStorageData> {
public:
    CatalogsStorageDataWrapper() : ReportingDataWrapper("CatalogsStorageDataWrapper") {}
};
class CachedLevelsMetaDataWrapper : public ReportingDataWrapper<VexaCachedLevelsMeta> {
public:
    CachedLevelsMetaDataWrapper() : ReportingDataWrapper("CachedLevelsMetaDataWrapper") {}
};

}  // namespace kelda::vexa
