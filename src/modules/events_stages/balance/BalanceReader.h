#pragma once

#include "modules/events_core/packages/BalanceVariantsUtils.h"
#include "modules/events_stages/StagesController.h"
#include "modules/events_stages/StagesEvent.h"

namespace quillora::stages {

/// Reads a player's levels out of an event's Levels package: those of the variant that the player's group in an
/// experiment plays, and in it those of the player's segment. A package without good ones is reported and removed.
///
///     if (const auto read = BalanceReader<EventBalance, SegmentBalance>(*this).Read()) Use(read->Balance,
///     read->Segment);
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

    explicit BalanceReader(StagesEvent& ev) : _ev(ev) {}

    std::optional<Result> Read() {
        if (!_ev.Packages().IsDownloaded(Type::Levels)) return std::nullopt;
        Result result;
        if (FindVariant() && ReadBalance(result.Balance) && ReadSegment(result.Balance, result.Segment)) {
            result.BalanceIndex = _variant;
            return result;
        }
        _ev.Packages().Remove(Type::Levels);
        return std::nullopt;
    }

private:
    using Type = events::EventPackageType;
    using Reason = events::ExceptionReason;

    bool FindVariant() {
        const std::uint32_t index = _ev.Saved().VariantIndex;
        std::string error;
        const auto& packages = *_ev.Controller().CoreInitializationData().Packages;
        if (events::BalanceVariantsUtils::TrySelectBalanceVariant(packages, _ev.Packages().Current(Type::Levels), index,
                                                                  _variant, error))
            return true;
        _ev.Packages().Report(Type::Levels, Reason::invalid_value, "balance_variant_table",
                              fmt::format("event_id: {}. variant_index: {}, error: '{}'", _ev.EventId(), index, error));
        return false;
    }

    bool ReadBalance(BalanceRecord& balance) {
        _balanceName = _variant == 0 ? "balance" : fmt::format("balance_{}", _variant);
        const Bytes bytes = _ev.Packages().LoadBytes(_balanceName);
        if (bytes.empty()) return Report(Reason::no_data, _balanceName);
        return Parse(bytes, _balanceName, balance, [](const BalanceRecord& read) { return read.FindErrors(); });
    }

    bool ReadSegment(const BalanceRecord& balance, SegmentRecord& segment) {
        std::uint32_t number = _ev.Saved().ContentSegment;
        if constexpr (requires { balance.SegmentsBalance; }) {
            const auto& segments = balance.SegmentsBalance;
            if (number >= segments.size() && !segments.empty()) {
                Report(Reason::invalid_value, _balanceName, fmt::format("missed segment {}", number));
                number = 0;
            }
            if (!segments.empty()) return segment = segments[number], true;
        }
        std::string name = SegmentName(_variant, number);
        Bytes bytes = _ev.Packages().LoadBytes(name);
        if (bytes.empty()) {
            Report(Reason::invalid_value, name, "missing segment");
            if (number == 0) return false;
            name = SegmentName(_ev.Controller().Type().SharesDefaultLevels ? 0 : _variant, 0);
            bytes = _ev.Packages().LoadBytes(name);
        }
        if (bytes.empty()) {
            _ev.Packages().Report(
                Type::Levels, Reason::no_data, name,
                fmt::format("event_id:{}, variant: {}, error: 'missing default segment'", _ev.EventId(), _variant));
            return false;
        }
        const bool countsAnyLevels = balance.LevelsMode == LevelsMode::AnyLevel;
        return Parse(bytes, name, segment, [&](const SegmentRecord& read) { return read.FindErrors(countsAnyLevels); });
    }

    static std::string SegmentName(std::uint32_t variant, std::uint32_t segment) {
        return variant == 0 ? fmt::format("segment{}", segment) : fmt::format("segment_{}_{}", variant, segment);
    }

    template <class Record>
    bool Parse(const Bytes& bytes, const std::string& name, Record& record, auto findErrors) {
        std::optional<Record> read;
        std::string error;
        if (!storage::GeneratedContainer<Record>::DeserializeContainerSafe(bytes, read, &error))
            return Report(Reason::parse_error, name, error);
        if (error = findErrors(*read); !error.empty()) return Report(Reason::invalid_value, name, error);
        record = std::move(*read);
        return true;
    }

    /// False, for the caller to pass on.
    bool Report(Reason reason, const std::string& name, const std::string& error = {}) const {
        std::string message = fmt::format("event_id: {}, variant: {}", _ev.EventId(), _variant);
        if (!error.empty()) message += fmt::format(", error: '{}'", error);
        _ev.Packages().Report(Type::Levels, reason, name, message);
        return false;
    }

    StagesEvent& _ev;
    std::uint32_t _variant = 0;
    std::string _balanceName;
};

}  // namespace quillora::stages
