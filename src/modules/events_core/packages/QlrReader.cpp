/*
 * Looks up single resources in the package file in use or in an asset held in memory, both through
 * `Read`. A missing package or resource gives an empty result without a word; other parser
 * failures are reported as well.
 */
#include "modules/events_core/packages/QlrReader.h"

#include "localization/packages/OptimizedSingleResourceQlrPackageParser.h"
#include "modules/events_core/analytics/EventsCoreAnalytics.h"
#include "modules/events_core/packages/PackagesUtils.h"

namespace quillora::events {

namespace {

/// `content` is a file or its bytes.
Bytes Read(const auto& content, const CachedPackageMeta& package, std::uint32_t hash) {
    Bytes bytes;
    packages::QlrFailMessage fail;
    if (packages::OptimizedSingleResourceQlrPackageParser::TryGetBytes(content, hash, bytes, fail)) return bytes;
    if (fail.Reason != packages::QlrFailReason::ResourceNotFound)
        EventsCoreAnalytics::GameHandledExceptionInternal(
            PackagesUtils::GetPackagePathSaveFull(package).string(), ExceptionReason::read_exception,
            fmt::format("package_{}_{}", package.PackageType, package.PackageId), fail.GetAsStringMessage());
    return {};
}

}  // namespace

Bytes QlrReader::GetBytes(std::uint32_t packageType, std::uint32_t packageId, std::uint32_t hash) {
    // No version is given, as the path in use doesn't contain one.
    const auto file = PackagesUtils::GetPackagePathSaveFull({packageType, packageId});
    // If the check itself fails, `exists` returns false instead of throwing, and the package
    // counts as missing.
    std::error_code unknown;
    return std::filesystem::exists(file, unknown) ? Read(file, {packageType, packageId}, hash) : Bytes();
}

std::string QlrReader::GetString(std::uint32_t packageType, std::uint32_t packageId, std::uint32_t hash) {
    const Bytes bytes = GetBytes(packageType, packageId, hash);
    // Built with the length, so zero bytes inside the resource don't cut the text short.
    return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
}

Bytes QlrReader::GetInternal(std::uint32_t packageType, std::uint32_t packageId, std::uint32_t hash,
                             const std::vector<InternalQlrPackageDev>& packages) {
    const InternalQlrPackageDev* package = GetPackage(packages, packageType, packageId);
    // The order matters: each test makes the next one possible. An asset without bytes counts as
    // missing and never reaches the parser.
    if (!package || !package->Asset || package->Asset->bytes().empty()) return {};
    return Read(std::span<const std::byte>(package->Asset->bytes()), {packageType, packageId}, hash);
}

}  // namespace quillora::events
