/*
 * Searches the service's answer and puts its months in order. Both searches go through the list
 * from the front and return a pointer into it, so a result must not be kept across a change or a
 * sort.
 */
#include "modules/daily_challenge/records/ContentRecords.h"

#include <fmt/format.h>

#include <algorithm>

namespace quillora::daily {

const DailyChallengeBackendContentModel* DailyChallengeBackendResponseModel::FindContent(std::uint32_t month) const {
    const auto found = std::ranges::find(Content, month, &DailyChallengeBackendContentModel::Date);
    return found == Content.end() ? nullptr : &*found;
}

const DailyChallengeBackendFileModel* DailyChallengeBackendResponseModel::FindFile(std::uint32_t fileId) const {
    const auto found = std::ranges::find(Files, fileId, &DailyChallengeBackendFileModel::FileId);
    return found == Files.end() ? nullptr : &*found;
}

void DailyChallengeBackendResponseModel::SortContent(std::uint32_t currentMonth) {
    std::ranges::stable_sort(Content, std::greater(), &DailyChallengeBackendContentModel::Date);
    // Months 5, 4, 3, 2 with 3 as the current one become 3, 4, 5, 2. In an empty list nothing is
    // found, so front() is not reached.
    if (const auto* current = FindContent(currentMonth)) std::swap(Content.front(), Content[current - Content.data()]);
}

std::string DailyChallengeCacheManagerFileToUpdateModel::ToString() const {
    return fmt::format("Content: {}, OriginalPackPath: {}, CurrentPackPath: {}", File.Url, OriginalPackPath,
                       CurrentPackPath);
}

}  // namespace quillora::daily
