#pragma once

#include "modules/events_core/config/MasterConfig.h"

namespace quillora::events {

class SubControllerPackages;

/// The table in a resource package that says which variant of the balance each group of an experiment plays.
struct BalanceVariantsUtils {
    using Table = Dictionary<std::uint32_t, std::uint32_t>;
    static constexpr char SaveName[] = "variants_table";

    /// Index 0 is variant 0 and needs no table. False comes with variant 0 and the reason.
    static bool TrySelectBalanceVariant(const SubControllerPackages& packages, const MasterConfigEventPackage* package,
                                        std::uint32_t variantIndex, std::uint32_t& variant, std::string& error);
    /// Throws for more entries than the format holds.
    static bool TryPackVariantsTable(const Table& variantsTable, Bytes& bytes, std::string& saveName,
                                     std::string& error);
};

}  // namespace quillora::events
