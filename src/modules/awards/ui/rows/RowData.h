#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <variant>
#include <vector>

#include "modules/awards/AwardModels.h"

namespace quillora::awards {

struct EmptyRowData {
    std::optional<float> Height;  ///< none: as high as its texts need

    bool IsAutoSize() const { return !Height; }
};

struct RetryRowData {
    std::function<void()> UpdateScrollAction;  ///< builds the tab anew
    std::optional<float> Height;               ///< none: as high as its texts need

    bool IsAutoSize() const { return !Height; }
};

template <class T>
struct AwardsRowDataAbstract {
    std::vector<std::shared_ptr<T>> Awards;
    int CountInRow = 0;  ///< the columns; the last row of a year may have fewer awards
};
using ChallengeRowData = AwardsRowDataAbstract<AwardChallengeModel>;
using EventRowData = AwardsRowDataAbstract<AwardEventModel>;

/// What one row of a tab shows. A text is a header, a number so much blank space.
using RowEntry = std::variant<std::string, int, EmptyRowData, RetryRowData, ChallengeRowData, EventRowData>;

}  // namespace quillora::awards
