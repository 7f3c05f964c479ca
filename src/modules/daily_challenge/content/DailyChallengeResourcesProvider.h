#pragma once

#include <optional>

#include "modules/daily_challenge/content/DailyChallengeCacheManager.h"
#include "storage/Bytes.h"

namespace quillora::daily {

/// Reads from the package of a date's month, whose checksum it tests each time.
class DailyChallengeResourcesProvider {
public:
    DailyChallengeResourcesProvider(DailyChallengeDataController& dataController,
                                    DailyChallengeCacheManager& cacheManager)
        : _dataController(dataController), _cacheManager(cacheManager) {}

    /// None without a good package, or when that lacks the resource.
    std::optional<Bytes> GetResourceBytes(core::DateTime date, std::string_view assetName);
    /// None without a good package; empty when that lacks the resource.
    std::optional<std::string> GetResourceString(core::DateTime date, std::string_view assetName);

    /// A package was damaged and has been deleted.
    engine::Event<> FileInvalidated;

private:
    std::optional<Bytes> ReadPackage(core::DateTime date);

    DailyChallengeDataController& _dataController;
    DailyChallengeCacheManager& _cacheManager;
};

}  // namespace quillora::daily
