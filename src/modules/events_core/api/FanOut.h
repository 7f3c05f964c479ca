#pragma once

// Asking several event types, in their order. Types without the feature are passed over.

#include "modules/events_core/SubControllerEventsProcessor.h"
#include "modules/events_core/types/Features.h"

namespace quillora::events {

template <class Feature>
std::vector<Feature*> FeaturesOf(const SubControllerEventsProcessor::Types& subs) {
    std::vector<Feature*> features;
    for (const IEventTypeController* sub : subs)
        if (auto* feature = sub->GetFeature<Feature>()) features.push_back(feature);
    return features;
}

/// The lists that they answer, one after the other.
template <class T, class Ask>
auto Gather(const std::vector<T*>& asked, Ask ask) {
    std::invoke_result_t<Ask, T*> all;
    for (T* each : asked) std::ranges::move(std::invoke(ask, each), std::back_inserter(all));
    return all;
}

}  // namespace quillora::events
