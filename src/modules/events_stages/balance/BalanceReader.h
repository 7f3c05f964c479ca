#pragma once

#include "modules/events_core/analytics/AnalyticsTypes.h"
#include "modules/events_stages/balance/StagedLevel.h"
#include "storage/record/GeneratedContainer.h"

namespace quillora::stages {

/// Where a balance lies.
struct BalanceFiles {
    /// By the file's name; empty when it is missing.
    std::function<Bytes(const std::string& name)> Load;
    /// What is wrong with a file. Some of it the player gets by with.
    std::function<void(events::ExceptionReason reason, const std::string& name, const std::string& message)> Report;
};

/// Whose levels are wanted.
struct BalancePlayer {
    std::uint32_t EventId = 0;  ///< for the reports
    std::uint32_t Variant = 0;  ///< of the balance
    std::uint32_t Segment = 0;  ///< the player's group
    /// Without levels of their own, the group plays those of variant 0, and not of its own variant.
    bool SharesDefaultLevels = false;
};

/// Reads a player's levels.
///
///     BalanceReader<EventBalance, SegmentBalance> reader({.Load = load, .Report = report});
///     if (const auto read = reader.Read({.EventId = 7, .Segment = 2})) Use(read->Balance, read->Segment);
///
/// A balance has a `LevelsMode` and `FindErrors()`, a segment `FindErrors(canLevelIdBeEmpty)`; both answer one text,
/// which is empty for a good one. A balance may hold its segments itself, in `SegmentsBalance`.
template <class BalanceRecord, class SegmentRecord>
class BalanceReader {
public:
    struct Result {
        std::uint32_t BalanceIndex = 0;  ///< the variant
        BalanceRecord Balance;
        SegmentRecord Segment;
    };

    explicit BalanceReader(BalanceFiles files) : _files(std::move(files)) {}

    /// None when the player can't play; why is reported.
    std::optional<Result> Read(const BalancePlayer& player) const {
        Result result{.BalanceIndex = player.Variant};
        const std::string name = player.Variant == 0 ? "balance" : fmt::format("balance_{}", player.Variant);
        if (!ReadBalance(player, name, result.Balance)) return std::nullopt;
        if constexpr (requires { result.Balance.SegmentsBalance; })
            if (!result.Balance.SegmentsBalance.empty()) {
                result.Segment = ChooseSegment(player, name, result.Balance.SegmentsBalance);
                return result;
            }
        const bool countsAnyLevels = result.Balance.LevelsMode == LevelsMode::AnyLevel;
        if (!ReadSegment(player, countsAnyLevels, result.Segment)) return std::nullopt;
        return result;
    }

private:
    using Player = const BalancePlayer&;
    using Reason = events::ExceptionReason;

    bool ReadBalance(Player player, const std::string& name, BalanceRecord& balance) const {
        const Bytes bytes = _files.Load(name);
        if (bytes.empty()) return Report(player, Reason::no_data, name);
        return Parse(player, bytes, name, balance, [](const BalanceRecord& read) { return read.FindErrors(); });
    }

    const SegmentRecord& ChooseSegment(Player player, const std::string& name,
                                       const std::vector<SegmentRecord>& segments) const {
        if (player.Segment < segments.size()) return segments[player.Segment];
        Report(player, Reason::invalid_value, name, fmt::format("missed segment {}", player.Segment));
        return segments.front();
    }

    bool ReadSegment(Player player, bool countsAnyLevels, SegmentRecord& segment) const {
        std::string name = SegmentName(player.Variant, player.Segment);
        Bytes bytes = _files.Load(name);
        if (bytes.empty()) {
            Report(player, Reason::invalid_value, name, "missing segment");
            if (player.Segment == 0) return false;
            name = SegmentName(player.SharesDefaultLevels ? 0 : player.Variant, 0);
            bytes = _files.Load(name);
        }
        if (bytes.empty()) {
            _files.Report(Reason::no_data, name,
                          fmt::format("event_id:{}, variant: {}, error: 'missing default segment'", player.EventId,
                                      player.Variant));
            return false;
        }
        return Parse(player, bytes, name, segment,
                     [&](const SegmentRecord& read) { return read.FindErrors(countsAnyLevels); });
    }

    static std::string SegmentName(std::uint32_t variant, std::uint32_t segment) {
        return variant == 0 ? fmt::format("segment{}", segment) : fmt::format("segment_{}_{}", variant, segment);
    }

    template <class Record>
    bool Parse(Player player, const Bytes& bytes, const std::string& name, Record& record, auto findErrors) const {
        std::optional<Record> read;
        std::string error;
        if (!storage::GeneratedContainer<Record>::DeserializeContainerSafe(bytes, read, &error))
            return Report(player, Reason::parse_error, name, error);
        if (error = findErrors(*read); !error.empty()) return Report(player, Reason::invalid_value, name, error);
        record = std::move(*read);
        return true;
    }

    /// False, for the caller to pass on.
    bool Report(Player player, Reason reason, const std::string& name, const std::string& error = {}) const {
        std::string message = fmt::format("event_id: {}, variant: {}", player.EventId, player.Variant);
        if (!error.empty()) message += fmt::format(", error: '{}'", error);
        _files.Report(reason, name, message);
        return false;
    }

    const BalanceFiles _files;
};

}  // namespace quillora::stages
