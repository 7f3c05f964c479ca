/*
 * Decides when two configurations count as the same, and finds a package by its type. The
 * comparison goes down from the configuration to its events and on to their meta, each level using
 * the operator of the one below.
 */
#include "modules/events_core/config/MasterConfig.h"

namespace quillora::events {

namespace {

template <class T>
bool AreTheSameSet(const std::vector<T>& a, const std::vector<T>& b) {
    // Duplicates are counted: {1, 1, 2} and {1, 2, 2} differ although they hold the same values.
    return std::is_permutation(a.begin(), a.end(), b.begin(), b.end());
}

}  // namespace

bool operator==(const MasterConfigEventMeta& a, const MasterConfigEventMeta& b) {
    const auto isInB = [&](const auto& condition) {
        const std::uint32_t* parameter = b.StartConditions.find(condition.key());
        return parameter && *parameter == condition.value;
    };
    // The equal sizes make the one-way check of the conditions enough: without them {1: 5} would
    // pass against {1: 5, 2: 7}.
    return a.EventType == b.EventType && a.EventId == b.EventId && a.UpdatedAtUnix == b.UpdatedAtUnix &&
           a.AnalyticsId == b.AnalyticsId && a.DurationSec == b.DurationSec &&
           a.StartConditions.size() == b.StartConditions.size() && std::ranges::all_of(a.StartConditions, isInB);
}

bool operator==(const MasterConfigEvent& a, const MasterConfigEvent& b) {
    return a.Meta == b.Meta && AreTheSameSet(a.Packages, b.Packages) && AreTheSameSet(a.Awards, b.Awards) &&
           AreTheSameSet(a.Avatars, b.Avatars) && a.SpecificConfigData == b.SpecificConfigData;
}

bool operator==(const MasterConfig& a, const MasterConfig& b) {
    return AreTheSameSet(a.Content, b.Content);
}

const MasterConfigEventPackage* GetPackage(std::span<const MasterConfigEventPackage> packages, EventPackageType type) {
    const auto found = std::ranges::find(packages, type, &MasterConfigEventPackage::Type);
    // The pointer leads into the caller's array and is good only as long as that array stays as it
    // is.
    return found == packages.end() ? nullptr : &*found;
}

}  // namespace quillora::events
