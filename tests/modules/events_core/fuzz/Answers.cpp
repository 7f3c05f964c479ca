// Whatever the live-ops service and its hosts send must give a value or a reason. A record that was read must be
// written and read the same again, and a configuration must equal itself, or every answer would count as a change.
#include <cstdlib>

#include "localization/packages/OptimizedSingleResourceQlrPackageParser.h"
#include "modules/events_core/config/MasterConfig.h"

using namespace quillora;
using events::EventsCoreSerializer;

namespace {

template <class Record>
void read(std::span<const std::byte> bytes) {
    std::optional<Record> record, again;
    std::string error;
    if (!EventsCoreSerializer::TryDeserialize(bytes, record, &error)) {
        if (error.empty()) std::abort();
        return;
    }
    Bytes written, writtenAgain;
    if (!record || !EventsCoreSerializer::TrySerialize(*record, written)) return;
    if (!EventsCoreSerializer::TryDeserialize(written, again)) std::abort();
    if (!EventsCoreSerializer::TrySerialize(*again, writtenAgain) || written != writtenAgain) std::abort();
    if constexpr (std::equality_comparable<Record>)
        if (record != again) std::abort();
}

void readLevels(std::span<const std::byte> package) {
    using Parser = packages::OptimizedSingleResourceQlrPackageParser;
    Bytes catalog;
    packages::QlrFailMessage fail;
    const bool isFound = Parser::TryGetBytes(package, std::string("catalogs/en_us"), catalog, fail);
    if (isFound != (fail.Reason == packages::QlrFailReason::None)) std::abort();
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    const auto bytes = std::as_bytes(std::span(data, size));
    read<events::MasterConfig>(bytes);
    read<events::CdnResponse>(bytes);
    read<events::PackagesCachingControllerData>(bytes);
    readLevels(bytes);
    return 0;
}
