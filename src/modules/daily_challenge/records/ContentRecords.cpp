#include "modules/daily_challenge/records/ContentRecords.h"

#include <fmt/format.h>

#include <algorithm>

namespace quillora::daily {

const DailyChallengeBackendFileModel* DailyChallengeBackendResponseModel::FindFile(std::uint32_t fileId) const {
    const auto found = std::ranges::find(Files, fileId, &DailyChallengeBackendFileModel::FileId);
    return found == Files.end() ? nullptr : &*found;
}

void DailyChallengeBackendResponseModel::SortContent(std::uint32_t currentMonth) {
    std::ranges::stable_sort(Content, std::greater(), &DailyChallengeBackendContentModel::Date);
    const auto current = std::ranges::find(Content, currentMonth, &DailyChallengeBackendContentModel::Date);
    if (current != Content.end()) std::iter_swap(Content.begin(), current);
}

std::string DailyChallengeCacheManagerFileToUpdateModel::ToString() const {
    return fmt::format("Content: {}, OriginalPackPath: {}, CurrentPackPath: {}", File.Url, OriginalPackPath,
                       CurrentPackPath);
}

}  // namespace quillora::daily
