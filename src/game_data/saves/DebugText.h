#pragma once

#include <fmt/format.h>
#include <fmt/ranges.h>

#include "game_data/saves/Converters.h"
#include "storage/record/Dictionary.h"

namespace quillora::game {

// Parts of records as the log shows them.

inline std::string ListText(const std::vector<std::string>& texts) {
    return texts.empty() ? "<none>" : fmt::format("{}", fmt::join(texts, ", "));
}

// Shows the decoded results, so `None` at the end of the last byte doesn't appear.
inline std::string MatchResultsText(std::span<const std::uint8_t> encodedResults) {
    std::vector<std::string> names;
    for (const auto result : MatchResultsConverter::DecodeMatchResults(encodedResults))
        names.emplace_back(engine::enumName(result));
    return ListText(names);
}

template <class Value>
std::string LevelsText(const Dictionary<std::uint32_t, Value>& levels) {
    std::vector<std::string> texts;
    for (const auto& [id, level] : levels) {
        // Must be decided at compile time: integers have no `ToString`, so that branch may not be
        // compiled for them.
        if constexpr (std::is_integral_v<Value>)
            texts.push_back(fmt::format("{}→{}", id, level));
        else
            texts.push_back(fmt::format("{}→{}", id, level.ToString()));
    }
    return ListText(texts);
}

}  // namespace quillora::game
