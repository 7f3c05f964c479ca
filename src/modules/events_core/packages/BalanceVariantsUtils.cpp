#include "modules/events_core/packages/BalanceVariantsUtils.h"

#include "modules/events_core/packages/SubControllerPackages.h"

namespace quillora::events {

using TableCodec = storage::Codec<BalanceVariantsUtils::Table>;

namespace {

bool Refuse(std::string& error, std::string reason) {
    error = std::move(reason);
    return false;
}

}  // namespace

bool BalanceVariantsUtils::TrySelectBalanceVariant(const SubControllerPackages& packages,
                                                   const MasterConfigEventPackage* package, std::uint32_t variantIndex,
                                                   std::uint32_t& variant, std::string& error) {
    variant = 0;
    error.clear();
    if (variantIndex == 0) return true;
    if (!package) return Refuse(error, "package is null");
    const Bytes bytes = packages.GetQlrResourceBytes(package->PackageType, package->PackageId, SaveName);
    if (bytes.empty()) return Refuse(error, "variants table bytes are null or empty");
    Table table;
    try {
        storage::ByteReader reader(bytes);
        TableCodec::Deserialize(reader, table);
    } catch (const storage::SerializerError& failure) {
        return Refuse(error, failure.what());
    }
    if (!table.contains(variantIndex)) return Refuse(error, "variant not found in table");
    variant = table[variantIndex];
    return true;
}

bool BalanceVariantsUtils::TryPackVariantsTable(const Table& variantsTable, Bytes& bytes, std::string& saveName,
                                                std::string& error) {
    saveName = SaveName;
    bytes.clear();
    error.clear();
    if (variantsTable.empty()) return Refuse(error, "variants table is empty");
    bytes.resize(TableCodec::GetSize(variantsTable));
    std::byte* at = bytes.data();
    TableCodec::Serialize(at, variantsTable);
    return true;
}

}  // namespace quillora::events
